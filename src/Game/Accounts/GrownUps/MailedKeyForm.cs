using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts.GrownUps;

/// <summary>Proves that an address belongs to whoever sits here: a key is mailed to it, and typed back.</summary>
public abstract class MailedKeyForm : Component
{
    /// <summary>Real seconds until the form counts as looked at.</summary>
    private const double FirstLook = 3;

    public required InputLine emailInputField;
    public required InputLine secretKeyInputField;
    public required Button sendKeyButton;
    public required Button confirmButton;

    /// <summary>For whoever waits for a mail in vain.</summary>
    public required Button questionMarkButton;

    /// <summary>What the form has to say. It goes when it is tapped.</summary>
    public required Button responsePanelButton;

    public required Label responseText;

    /// <summary>Real seconds until the key can be sent once more.</summary>
    public double timeDelay = 3;

    /// <summary>Said of a key that was mailed elsewhere.</summary>
    public string otherAddress = "This key went to another address. Please send a new one.";

    /// <summary>What the mail says around the key.</summary>
    protected virtual EmailType Mail => EmailType.SecretKeyForNonCloudSyncUser;

    /// <summary>Told to whoever waits for a mail in vain.</summary>
    protected virtual string Advice => "If you have not received the secret key, make sure the email is correct";

    protected string TypedKey => secretKeyInputField.Text.Trim();

    protected bool IsMailedKey => MailedKeys.Judge(Mail, emailInputField.Address(), TypedKey) == KeyWorth.Opens;

    public async void OnSendKeyButtonClicked()
    {
        if (!IsAddress() || !sendKeyButton.isInteractive)
            return;

        var address = emailInputField.Address();
        sendKeyButton.isInteractive = responsePanelButton.isInteractive = false;
        Say($"Sending mail to {address}");
        Run.Focus.Offer(secretKeyInputField);
        var isSent = await FirebaseFunctionsManager.MailKey(address, Mail);
        Say(isSent ? FirebaseFunctionsManager.TellOf(Run.Cloud.Settings.Functions, $"Mail sent to {address}") : "Please Try Again");
        responsePanelButton.isInteractive = true;
        if (isSent && !IsDestroyed && Object.IsActive)
            Start(CoolDown());
        else
            sendKeyButton.isInteractive = true;
    }

    public void OnConfirmButtonClicked()
    {
        if (!IsAddress())
            return;

        if (FindMistake() is { } mistake)
        {
            Say(mistake);
            return;
        }

        MailedKeys.Forget(Mail); // a child may have looked on
        OnConfirmed(emailInputField.Address());
        Tell(EventEmailHandler.EmailVerified); // with the new address on it
    }

    /// <summary>What keeps the key from being accepted, in words; or nothing.</summary>
    protected virtual string? FindMistake() =>
        TypedKey.Length == 0 ? "Please Enter Your Secret Key"
        : MailedKeys.Judge(Mail, emailInputField.Address(), TypedKey) switch
        {
            KeyWorth.Opens => null,
            KeyWorth.IsAnothers => otherAddress,
            _ => "Invalid Secret Key",
        };

    protected abstract void OnConfirmed(string address);

    /// <summary>Empties the form, and listens to its buttons.</summary>
    protected virtual void Begin()
    {
        emailInputField.Text = secretKeyInputField.Text = "";
        responsePanelButton.Object.Shown = questionMarkButton.Object.Shown = false;
        sendKeyButton.isInteractive = true;
        emailInputField.Changed = _ => emailInputField.isDone = emailInputField.HasAddress();
        emailInputField.Entered = _ => OnSendKeyButtonClicked();
        secretKeyInputField.Entered = _ => OnConfirmButtonClicked();
        sendKeyButton.Clicked = OnSendKeyButtonClicked;
        confirmButton.Clicked = OnConfirmButtonClicked;
        questionMarkButton.Clicked = () => Say(Advice);
        responsePanelButton.Clicked = () => responsePanelButton.Object.Shown = false;
    }

    /// <summary>Tells the log that somebody has come to stay. Game time may stand still behind the form.</summary>
    protected IEnumerator<Wait> TellOfFirstLook()
    {
        yield return Wait.RealSeconds(FirstLook);
        Tell(EventEmailHandler.EmailInitialized);
    }

    protected void Say(string text)
    {
        responseText.text = text;
        responsePanelButton.Object.Shown = true;
    }

    private static void Tell(EventEmailHandler state) => Chronicle.Tell($"{Chronicle.Prefix}EmailHandler", "EventEmailHandler", $"{state}");

    private bool IsAddress()
    {
        if (emailInputField.HasAddress())
            return true;

        Say(emailInputField.Address().Length == 0 ? "Please enter your email" : "Entered e-mail is not valid");
        return false;
    }

    private IEnumerator<Wait> CoolDown()
    {
        yield return Wait.RealSeconds(timeDelay);
        sendKeyButton.isInteractive = questionMarkButton.Object.Shown = true;
    }
}
