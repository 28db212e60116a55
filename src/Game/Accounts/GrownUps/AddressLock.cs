namespace Lumenwise.Game.Accounts.GrownUps;

/// <summary>Beside a line to write in. A button rests until the account's address stands there: whoever taps pictures without reading them deletes nothing, and joins nobody.</summary>
public sealed class AddressLock : Component
{
    public required Button button;

    private InputLine Line => Object.Get<InputLine>()!;

    protected override void OnEnabled()
    {
        Line.Changed = Compare;
        Line.Text = "";
        Compare("");
    }

    protected override void OnDisabled() => button.isInteractive = true;

    // While nobody is signed in no address is right: somebody may be again before the button is pressed.
    private void Compare(string typed) =>
        button.isInteractive = Line.isDone = FirebaseManager.AccountToDelete is { Length: > 0 } address && typed.Trim().Equals(address, StringComparison.OrdinalIgnoreCase);
}
