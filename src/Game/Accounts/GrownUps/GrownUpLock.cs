namespace Lumenwise.Game.Accounts.GrownUps;

/// <summary>Lies before what only a grown-up may do, and wants a key from his mail. The family's address alone proves nothing: children who read know it.</summary>
public sealed class GrownUpLock : MailedKeyForm
{
    /// <summary>Real seconds after the last deed in which nobody is asked again. Perhaps the door bell has rung, and a child sits here now.</summary>
    private const double Patience = 120;

    /// <summary>Says what the key is for: whoever is fetched by a child has seen nothing of what came before.</summary>
    public required Label question;

    /// <summary>Said of any other key.</summary>
    public string wrongKey = "This is not the key from our newest mail. You can send a new one.";

    /// <summary>Told to whoever waits for the mail in vain: the address may be an old one.</summary>
    public string noMail = "No mail? Look among the spam. Can you no longer read this address? Then please write to us.";

    private (string Address, double GameTime) proved;
    private double doneAt = double.NegativeInfinity;
    private Action? then;

    protected override EmailType Mail => EmailType.SecretKeyForExistingUser;
    protected override string Advice => noMail;

    /// <summary>Does it as soon as the key has come back that is mailed to this address. Whoever has typed one isn't asked again until the game goes on, or he has gone.</summary>
    /// <param name="question">What was asked before, and is agreed to with the key.</param>
    /// <param name="deed">What stands on the button that does it.</param>
    public static void Open(string address, string question, string deed, Action then) => GrownUpLock.Instance.Ask(address, question, deed, then);

    protected override string? FindMistake() => TypedKey.Length == 0 || IsMailedKey ? base.FindMistake() : wrongKey;

    protected override void OnConfirmed(string address)
    {
        proved = (address, Run.Clock.GameTime);
        Object.Shown = false;
        Act();
    }

    private void Ask(string address, string question, string deed, Action act)
    {
        then = act;
        if (proved == (address, Run.Clock.GameTime) && Run.Clock.RealTime < doneAt + Patience)
        {
            Act();
            return;
        }

        Object.Shown = true;
        Begin();
        (emailInputField.Text, emailInputField.isInteractive) = (address, false);
        (this.question.text, confirmButton.Object.Get<Label>()!.text) = (question, deed);
    }

    private void Act()
    {
        doneAt = Run.Clock.RealTime;
        then?.Invoke();
    }
}
