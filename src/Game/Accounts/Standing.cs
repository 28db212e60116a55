namespace Lumenwise.Game.Accounts;

/// <summary>How this device stands with its account.</summary>
/// <param name="Account">Who is signed in.</param>
internal abstract record Standing(CredentialInfo? Account = null)
{
    /// <summary>Nobody is signed in.</summary>
    /// <param name="Next">When the device tries it by itself.</param>
    /// <param name="NeedsGrownUp">Nobody else can put it right.</param>
    public sealed record Out(NextTry Next, bool NeedsGrownUp = false) : Standing;

    /// <summary>Somebody has typed a key, but the account is in use elsewhere. He is asked whether he wants to play here.</summary>
    public sealed record Asked(SignInTry Typed) : Standing;

    /// <summary>The key was right. Now the account's game and the one here come together; or there is no child yet.</summary>
    public sealed record Entered(CredentialInfo Account) : Standing(Account);

    /// <summary>What is saved goes to the account.</summary>
    public sealed record In(CredentialInfo Account) : Standing(Account);
}

/// <summary>When a device that is signed out tries to sign in by itself.</summary>
internal enum NextTry
{
    /// <summary>As soon as there is a network.</summary>
    Online,

    /// <summary>Where nobody plays: a child in the middle of his game can't be asked.</summary>
    OnTitle,

    /// <summary>When the game next starts.</summary>
    AtStart,
}
