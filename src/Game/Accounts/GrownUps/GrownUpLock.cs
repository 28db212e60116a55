namespace Lumenwise.Game.Accounts.GrownUps;

/// <summary>Lies before what only a grown-up may do, and wants a key from his mail. The family's address alone proves nothing: children who read know it.</summary>
public sealed class GrownUpLock : MailedKeyForm
{
    /// <summary>Said of any other key.</summary>
    public string wrongKey = "This is not the key from our newest mail. You can send a new one.";

    private (string Address, double GameTime) proved;
    private Action? then;

    protected override EmailType Mail => EmailType.SecretKeyForExistingUser;

    /// <summary>Does it as soon as the key has come back that is mailed to this address. Whoever has typed one isn't asked again until the game goes on.</summary>
    public static void Open(string address, Action then) => GrownUpLock.Instance.Ask(address, then);

    protected override string? FindMistake() => TypedKey.Length == 0 || IsMailedKey ? base.FindMistake() : wrongKey;

    protected override void OnConfirmed(string address)
    {
        ForgetKey(); // a child may have looked on
        proved = (address, Run.Clock.GameTime);
        Object.Shown = false;
        then?.Invoke();
    }

    private void Ask(string address, Action act)
    {
        if (proved == (address, Run.Clock.GameTime))
        {
            act();
            return;
        }

        (then, Object.Shown) = (act, true);
        Begin();
        (emailInputField.Text, emailInputField.isInteractive) = (address, false);
    }
}
