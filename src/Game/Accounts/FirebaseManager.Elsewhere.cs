using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts;

// The account is in use on another device. A child who plays can't answer what shall be: he is told, and asked when he comes to the title.
public sealed partial class FirebaseManager
{
    private SignInTry? waiting; // a grown-up has typed it, and is asked whether he wants to play here
    private bool isForTitle; // there the account is looked at again

    /// <summary>Somebody can answer whether the account shall be used here: nobody plays, or a grown-up has just typed its key.</summary>
    internal static bool CanTakeOver => FirebaseManager.Instance.waiting is not null || Run.Current.Scenes.Current.Name == Title;

    /// <summary>The account stays where it is. The game here goes on, and is asked about again at the next start: also on a device that somebody prepares before the child comes.</summary>
    internal async void StayOut()
    {
        var typed = waiting;
        waiting = null;
        if (typed is not null && !HasChildren)
            await StoreCredential(typed.Entered);
    }

    private void AskWhere()
    {
        isForTitle = !CanTakeOver;
        UserAuthenticationUI.ToggleLoggedInAnotherDevicePanel(true);
    }

    // The account's game and the one here come together where nobody plays.
    private void WaitForTitle()
    {
        (isRefused, isForTitle) = (true, true);
        Leave();
    }

    private async void ComeToTitle()
    {
        if (isForTitle && Run.Scenes.Current.Name == Title && !IsLoginCompleted)
            await SignInAgain(isAtStart: true);
    }

    private void GiveWay(CloudAnswer answer)
    {
        if (answer == CloudAnswer.Elsewhere)
        {
            waiting = null;
            isForTitle = !CanTakeOver;
            UserAuthenticationUI.CanEnableLoggedInAnotherPanel = true;
            SignOutUser();
        }
        else if (answer == CloudAnswer.Apart)
        {
            WaitForTitle();
            ComeToTitle(); // perhaps he is there
        }
        else if (answer == CloudAnswer.Nothing)
        {
            // Somebody has deleted the account, or is about to: the next try to sign in finds out. Until then nobody notes anything for it.
            Chronicle.IsAgreed = false;
            Leave();
        }
    }
}
