using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts.GrownUps;

/// <summary>Which account is signed in here, and the way out of it. Its key is shown nowhere.</summary>
public sealed class AccountInfoPanel : Component
{
    public required Label registeredEmailText;
    public required Label deviceIDText;

    /// <summary>It says by itself that there is none yet.</summary>
    public required Label delegateEmailText;

    public required Button delegateEmailButton;
    public required Button signOutButton;
    public required Button confirmationYesButton;
    public required Button confirmationNoButton;
    public required Button closeButton;

    /// <summary>Asks before it signs out.</summary>
    public required GameObject confirmationPanel;

    protected override void OnEnabled()
    {
        (registeredEmailText.text, deviceIDText.text) = (FirebaseManager.UserName, Device.Id);
        if (Run.Preferences.GetText(DelegateEmailPanel.Key) is { Length: > 0 } address)
            delegateEmailText.text = address;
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
