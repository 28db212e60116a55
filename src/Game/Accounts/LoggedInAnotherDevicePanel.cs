using Lumenwise.Game.Sync;

namespace Lumenwise.Game.Accounts;

/// <summary>Says that the account is in use on another device. Whoever wants to play here takes it over, and all that was played here comes along.</summary>
public sealed class LoggedInAnotherDevicePanel : Component
{
    /// <summary>Asks whoever can answer.</summary>
    public required GameObject question;

    /// <summary>Only tells: a child is in the middle of his game, and plays on.</summary>
    public required GameObject notice;

    [Callable]
    public async void OnOkButtonClicked()
    {
        FirebaseManager.SignOutUser();
        FirestoreManager.CanChangeLastLoggedInDeviceId = true;

        // The key is still here: nobody has to type it.
        UserAuthenticationUI.ShowProgress("Fetching your game data . . .");
        if (!await FirebaseManager.Instance.SignInAgain(isAtStart: false))
            UserAuthenticationUI.SetResponseText("", false);
        if (UserAuthenticationUI.IsActive())
            UserAuthenticationUI.ShowForm();
    }

    [Callable]
    public void OnNotNowButtonClicked() => FirebaseManager.Instance.StayOut();

    protected override void OnEnabled() => Choose();
    protected override void OnFrame() => Choose();

    private void Choose() => (question.Shown, notice.Shown) = (FirebaseManager.CanTakeOver, !FirebaseManager.CanTakeOver);
}
