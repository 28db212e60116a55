namespace Lumenwise.Game.Accounts;

/// <summary>Has a new key mailed to whoever has lost his.</summary>
public sealed class ForgotSecretKeyPanel : Component
{
    /// <summary>Real seconds until another key can be sent.</summary>
    public double timeDelayForButtonInteractable = 10;

    public required InputLine emailInputField;
    public required Button sendSecretKeyButton;

    [Callable]
    public void Send()
    {
        var mail = emailInputField.Address();
        if (!emailInputField.HasAddress())
        {
            UserAuthenticationUI.DisplayResponseText("Entered email is invalid", true);
            return;
        }

        UserAuthenticationUI.SetResponseText($"Sending mail to {mail}", true);
        FirebaseManager.CheckAuthAndFetchSecretKey(mail);
        Start(Rest());
    }

    [Callable]
    public void Back() => UserAuthenticationUI.ToggleForgotSecretKeyPanel(false);

    protected override void OnEnabled()
    {
        emailInputField.Changed = text => emailInputField.Text = text.ToLowerInvariant();
        (emailInputField.Text, sendSecretKeyButton.isInteractive) = ("", true);
    }

    protected override void OnDisabled() => emailInputField.Changed = null;

    private IEnumerator<Wait> Rest()
    {
        sendSecretKeyButton.isInteractive = false;
        yield return Wait.RealSeconds(timeDelayForButtonInteractable);
        sendSecretKeyButton.isInteractive = true;
    }
}
