using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts;

// Whose game lies on this device: its account can be signed out, or another one can be on its way in.
public sealed partial class FirebaseManager
{
    private const string CredentialKey = "CredentialInfo";

    /// <summary>The account whose game lies on this device, signed in or not; or an empty text.</summary>
    internal static string Owner => Records.Read<Stored>(Run.Current.Preferences.GetText(CredentialKey))?.userName ?? "";

    private Task<string?> ReadKey(string owner)
    {
        var secrets = Run.Cloud.Secrets;
        return Run.Cloud.Helper.Do(() => secrets.Read(owner));
    }

    /// <summary>The game on this device belongs to the account that is signed in. Its key, and no other, is kept where only the device can read it.</summary>
    private async Task StoreCredential(CredentialInfo owner)
    {
        var (secrets, before) = (Run.Cloud.Secrets, Owner);
        Run.Preferences.Set(CredentialKey, Records.ToText(new Dictionary<string, string> { ["userName"] = owner.userName }));
        try
        {
            await Run.Cloud.Helper.Do(() => secrets.Store(owner.userName, owner.Password));
            if (before != owner.userName)
                await Run.Cloud.Helper.Do(() => secrets.Remove(before));
        }
        catch (Exception trouble) when (trouble is IOException or UnauthorizedAccessException)
        {
            Run.Log.Write($"The key could not be kept: {trouble.Message}", LogType.Warning); // it will be asked for again
        }
    }

    // Older versions wrote the key beside the name. If one comes later it is a stranger's, in a file of his: the children here would go to his account.
    private async Task TakeOverOldKey()
    {
        if (Records.Read<Stored>(Run.Preferences.GetText(CredentialKey)) is not { password: { Length: > 0 } key } old || !Device.WasOlder)
            return;

        await StoreCredential(new CredentialInfo(old.userName.ToLowerInvariant(), key));
    }

    /// <summary>How the owner of the game is stored. His key is not.</summary>
    private sealed class Stored
    {
        public string userName = "";

        /// <summary>Written by older versions alone.</summary>
        public string password = "";
    }
}
