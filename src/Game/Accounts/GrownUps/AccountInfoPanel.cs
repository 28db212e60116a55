using Lumenwise.Game.Journal;
using Lumenwise.Game.Sync;

namespace Lumenwise.Game.Accounts.GrownUps;

/// <summary>Which account is signed in here, and the way out of it. Its key is shown nowhere.</summary>
public sealed class AccountInfoPanel : Component
{
    /// <summary>Real seconds that the account has to take what was played just now.</summary>
    private const double Patience = 5;

    public required Label registeredEmailText;
    public required Label deviceIDText;

    /// <summary>What it says by itself is said while there is none.</summary>
    public required Label delegateEmailText;

    public required Button delegateEmailButton;
    public required Button signOutButton;
    public required Button confirmationYesButton;
    public required Button confirmationNoButton;
    public required Button closeButton;

    /// <summary>Asks before it signs out.</summary>
    public required GameObject confirmationPanel;

    /// <summary>For whoever gives the device away, or plays on one that isn't his.</summary>
    public required Button emptyButton;

    /// <summary>Asked before that.</summary>
    public required string askToEmpty;

    /// <summary>Played when it is empty.</summary>
    public required ActionList toTitle;

    /// <summary>Where all lies that this device knows of the family. Without it nobody is signed in at the next start.</summary>
    public required Label gameFolderText;

    /// <summary>Shown where the account has all that was played here. Only then is anybody told how to empty the device.</summary>
    public List<GameObject> whenSent = [];

    /// <summary>Shown where it lacks something.</summary>
    public List<GameObject> whenUnsent = [];

    private string noAddress = "";

    protected override void OnCreated() => noAddress = delegateEmailText.text ?? "";

    protected override void OnEnabled()
    {
        (registeredEmailText.text, deviceIDText.text) = (FirebaseManager.UserName, Device.Id);
        delegateEmailText.text = Run.Preferences.GetText(DelegateEmailPanel.Key) is { Length: > 0 } address ? address : noAddress;
        gameFolderText.text = Run.DataFolder;
        confirmationPanel.Shown = false;

        delegateEmailButton.Clicked = () =>
        {
            Object.Shown = false;
            OptionsUI.ToggleDelegateEmailPanel(true);
        };
        signOutButton.Clicked = () => confirmationPanel.Shown = true;
        confirmationNoButton.Clicked = () => confirmationPanel.Shown = false;
        confirmationYesButton.Clicked = () =>
        {
            FirebaseManager.SignOutUser();
            Object.Shown = false;
        };
        emptyButton.Clicked = () => GrownUpLock.Open(FirebaseManager.UserName, askToEmpty, "Empty it", () =>
        {
            Object.Shown = false;
            FirebaseManager.EmptyDevice();
            Run.Disk.GivenAway = null; // nothing of this family can come back, and the next child's game has to stay
            toTitle.Play();
        });
        closeButton.Clicked = () => Object.Shown = false;
        Tell(null);
        Start(SendFirst(), anew: true);
    }

    // Many leave the game open beside the folder, to see where it lies. Or the last save would bring it back, with the child's name in it.
    protected override void OnFrame()
    {
        if (gameFolderText.Object.IsActive)
            Run.Disk.GivenAway = Run.DataFolder;
    }

    protected override void OnDisabled() => registeredEmailText.text = deviceIDText.text = "";

    private IEnumerator<Wait> SendFirst()
    {
        bool? isSaved = null;
        SaveSystem.Instance.SaveForLeaver(isSafe => isSaved = isSafe);
        yield return Wait.Until(() => isSaved is not null);
        var answer = FirestoreManager.Instance.Send();
        var latest = Run.Clock.RealTime + Patience;
        yield return Wait.Until(() => answer.IsCompleted || Run.Clock.RealTime >= latest);
        if (!answer.IsCompleted)
            Tell(false);
        yield return answer;
        Tell(isSaved == true && answer.Result == CloudAnswer.Done);
    }

    // None: nobody knows yet.
    private void Tell(bool? isSent)
    {
        whenSent.ForEach(text => text.Shown = isSent == true);
        whenUnsent.ForEach(text => text.Shown = isSent == false);
    }
}
