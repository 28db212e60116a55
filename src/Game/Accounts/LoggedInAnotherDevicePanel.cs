using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts;

/// <summary>Says that the account is in use on another device. Whoever wants to play here takes it over, with the game as it is there.</summary>
public sealed class LoggedInAnotherDevicePanel : Component
{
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
}
