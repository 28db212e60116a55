namespace Lumenwise.Game.Accounts;

// The account is in use on another device. A child who plays can't answer what shall be: he is told, and asked when he comes to the title.
public sealed partial class FirebaseManager
{
    private CredentialInfo? waiting; // a grown-up has typed it, and is asked whether he wants to play here
    private bool isAskedLater; // the same question, when the child is on the title

    /// <summary>Somebody can answer whether the account shall be used here: nobody plays, or a grown-up has just typed its key.</summary>
    internal static bool CanTakeOver => FirebaseManager.Instance.waiting is not null || Run.Current.Scenes.Current.Name == Title;

    /// <summary>The account stays where it is. The game here goes on, and is asked about again at the next start.</summary>
    internal void StayOut() => waiting = null;

    private void AskWhere()
    {
        isAskedLater = !CanTakeOver;
        UserAuthenticationUI.ToggleLoggedInAnotherDevicePanel(true);
    }

    private void AskAgain()
    {
        if (isAskedLater && Run.Scenes.Current.Name == Title && !IsLoginCompleted)
            AskWhere();
    }

    /// <summary>Another device plays with this account.</summary>
    private void GiveWay()
    {
        waiting = null;
        isAskedLater = !CanTakeOver;
        UserAuthenticationUI.CanEnableLoggedInAnotherPanel = true;
        SignOutUser();
    }
}
