namespace Lumenwise.Game.Accounts.GrownUps;

/// <summary>Shows the parent's address, or the form for it while there is none.</summary>
public sealed class DelegateEmailPanel : Component
{
    internal const string Key = "DelegateEmailAddress";

    public required Label delegateEmailText;
    public required Button changeEmailButton;
    public required Button closeButton;

    /// <summary>With the address.</summary>
    public required GameObject contentPanel;

    /// <summary>With the form.</summary>
    public required GameObject emailVerificationPanel;

    private string delegateEmail = "";

    public GameObject ContentPanel => contentPanel;
    public GameObject EmailVerificationPanel => emailVerificationPanel;

    public void SetEmailText() => delegateEmailText.text = Run.Preferences.GetText(Key);

    public void CheckForDelegateEmailIsRegistered()
    {
        delegateEmail = Run.Preferences.GetText(Key);
        OptionsUI.CurrentPanel = delegateEmail.Length == 0 ? DelegatePanels.EmailVerificationPanel : DelegatePanels.ContentPanel;
    }

    protected override void OnEnabled()
    {
        contentPanel.Shown = emailVerificationPanel.Shown = false;
        changeEmailButton.Clicked = () => OptionsUI.CurrentPanel = DelegatePanels.EmailVerificationPanel;
        closeButton.Clicked = () => Object.Shown = false;
        CheckForDelegateEmailIsRegistered();
    }
}
