namespace Lumenwise.Game.Accounts;

/// <summary>An account and its secret key. The key is never shown, logged or written anywhere but into the device's protected store.</summary>
public sealed class CredentialInfo(string userName, string password)
{
    /// <summary>The account's e-mail address.</summary>
    public string userName = userName;

    internal string Password => password;
}
