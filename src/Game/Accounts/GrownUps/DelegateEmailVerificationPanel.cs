namespace Lumenwise.Game.Accounts.GrownUps;

/// <summary>Takes a parent's address, which is then written on every note about how the child learns.</summary>
public sealed class DelegateEmailVerificationPanel : MailedKeyForm
{
    protected override void OnEnabled()
    {
        Begin();
        Start(TellOfFirstLook());
    }

    protected override void OnConfirmed(string address)
    {
        Run.Preferences.Set(DelegateEmailPanel.Key, address);
        OptionsUI.CurrentPanel = DelegatePanels.ContentPanel;
    }
}
