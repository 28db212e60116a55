using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts.GrownUps;

/// <summary>Which part of the parent's e-mail panel is shown.</summary>
public enum DelegatePanels { ContentPanel, EmailVerificationPanel, None }

/// <summary>Behind the door for grown-ups: the account, the parent's address, what is agreed.</summary>
public sealed class OptionsUI : Component
{
    public required Button accountInfoButton;
    public required Button delegateEmailButton;
    public required Button termsAndConditionButton;
    public required Button privacyPolicyButton;

    /// <summary>Confirms an address where there is no account.</summary>
    public required Button confirmEmailButton;

    public required GameObject accountInfoPanel;
    public required GameObject delegateEmailPanel;
    public required DelegateEmailPanel delegateEmailPanelReference;

    /// <summary>Names the game's build.</summary>
    public required Label buildNumberText;

    /// <summary>Leads to the sign-in form, while nobody is signed in.</summary>
    public required ActionList signIn;

    private DelegatePanels currentPanel = DelegatePanels.None;

    /// <summary>Set, it shows that part.</summary>
    public static DelegatePanels CurrentPanel
    {
        get => OptionsUI.Instance.currentPanel;
        set
        {
            var (options, parts) = (OptionsUI.Instance, OptionsUI.Instance.delegateEmailPanelReference);
            options.currentPanel = value;
            if (value == DelegatePanels.None)
                return;

            if (value == DelegatePanels.ContentPanel)
                parts.SetEmailText();
            parts.ContentPanel.Shown = value == DelegatePanels.ContentPanel;
            parts.EmailVerificationPanel.Shown = value == DelegatePanels.EmailVerificationPanel;
        }
    }

    /// <summary>It is open, and nothing lies over its buttons.</summary>
    public bool IsInFront => Object.IsActive && !accountInfoPanel.Shown && !delegateEmailPanel.Shown;

    public static void ToggleDelegateEmailPanel(bool state) => OptionsUI.Instance.delegateEmailPanel.Shown = state;

    protected override void OnEnabled()
    {
        accountInfoPanel.Shown = delegateEmailPanel.Shown = false;
        buildNumberText.text = $"{CheatController.BuildNumber}";
        var hasAccounts = FirebaseManager.Instance.firebaseLogin; // without them there are no notes either that an address could stand on
        accountInfoButton.Object.Shown = delegateEmailButton.Object.Shown = hasAccounts;
        confirmEmailButton.Object.Shown = hasAccounts && FirebaseManager.CredentialInfo is null;
        accountInfoButton.Clicked = () =>
        {
            if (FirebaseManager.CredentialInfo is null)
                signIn.Play();
            else
                accountInfoPanel.Shown = true;
        };
        delegateEmailButton.Clicked = () => ToggleDelegateEmailPanel(true);
        Lead(termsAndConditionButton, WebSite.Terms);
        Lead(privacyPolicyButton, WebSite.Privacy);
    }

    private void Lead(Button button, string page)
    {
        button.Object.Shown = page.Length > 0;
        button.Clicked = () => Run.OpenPage(page);
    }
}
