using Lumenwise.Game.Journal;
using Lumenwise.Game.Sync;

namespace Lumenwise.Game.Accounts;

// The account is in use on another device. A child who plays can't answer what shall be: he is told, and asked when he comes to the title.
public sealed partial class FirebaseManager
{
    /// <summary>Somebody can answer whether the account shall be used here: nobody plays, or a grown-up has just typed its key.</summary>
    internal static bool CanTakeOver => FirebaseManager.Instance.standing is Standing.Asked || Run.Current.Scenes.Current.Name == Title;

    /// <summary>The account stays where it is. The game here goes on, and is asked about again at the next start: also on a device that somebody prepares before the child comes.</summary>
    internal async void StayOut()
    {
        if (standing.Account is not null || !CanTakeOver)
            return; // he was only told

        var asked = standing as Standing.Asked;
        Become(new Standing.Out(NextTry.AtStart));
        if (asked is not null && !HasChildren)
            await StoreCredential(asked.Typed.Entered);
    }

    // The account's game and the one here come together where nobody plays.
    private void WaitForTitle() => Leave(new Standing.Out(NextTry.OnTitle));

    private async void ComeToTitle()
    {
        if (standing is Standing.Out { Next: NextTry.OnTitle } && Run.Scenes.Current.Name == Title)
            await SignInAgain(isAtStart: true);
    }

    private void GiveWay(CloudAnswer answer)
    {
        if (answer == CloudAnswer.Elsewhere)
        {
            UserAuthenticationUI.CanEnableLoggedInAnotherPanel = !UserAuthenticationUI.IsActive(); // or some later opening would say so
            SignOutUser();
            Become(new Standing.Out(NextTry.OnTitle));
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
