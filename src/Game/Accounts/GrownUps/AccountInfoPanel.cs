using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts.GrownUps;

/// <summary>Which account is signed in here, and the way out of it. Its key is shown nowhere.</summary>
public sealed class AccountInfoPanel : Component
{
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

    /// <summary>Where all lies that this device knows of the family. Without it nobody is signed in at the next start.</summary>
    public required Label gameFolderText;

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
        closeButton.Clicked = () => Object.Shown = false;
    }

    protected override void OnDisabled() => registeredEmailText.text = deviceIDText.text = "";
}
