namespace Lumenwise.Game.Accounts;

/// <summary>Somebody on his way in: what he has entered, and in which form.</summary>
/// <param name="MakesRoom">Who plays here stays behind in another account: a grown-up has said so.</param>
/// <param name="IsAtStart">The device signs in by itself.</param>
internal sealed record SignInTry(CredentialInfo Entered, bool MakesRoom, bool IsAtStart = false)
{
    private readonly int form = IsAtStart ? 0 : UserAuthenticationUI.Opening; // 0 if there is none

    public bool MakesRoom { get; } = MakesRoom && FirebaseManager.HasChildren && FirebaseManager.Owner != Entered.userName;

    public bool IsFormOpen => form == 0 || form == UserAuthenticationUI.Opening;

    /// <summary>Somebody sits before the form in which he has entered it.</summary>
    public bool CanBeAsked => form != 0 && IsFormOpen;

    /// <summary>Whoever closes the form has said no: what he has asked for ends here, and the game stays as it is.</summary>
    /// <exception cref="OperationCanceledException">He has.</exception>
    public void CheckForm()
    {
        if (!IsFormOpen)
            throw new OperationCanceledException("The form was closed.");
    }
}
