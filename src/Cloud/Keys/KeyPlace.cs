using System.Security.Cryptography;

namespace Lumenwise.Cloud.Keys;

/// <summary>Where a device keeps the one key that opens the secrets.</summary>
internal abstract class KeyPlace
{
    // A key store that doesn't answer must not keep the game from starting.
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    /// <summary>The best place comes first. Only the player's own folder uses what the system has: others can be carried away, and take their key with them.</summary>
    public static IReadOnlyList<KeyPlace> For(string secrets)
    {
        var file = new KeyFile($"{secrets}.key");
        var own = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData);
        if (own.Length == 0 || !Path.GetFullPath(secrets).StartsWith(own, StringComparison.Ordinal))
            return [file];

        return OperatingSystem.IsMacOS() ? [new Keychain(), file] : OperatingSystem.IsLinux() ? [new SecretService(), file] : [file];
    }

    /// <summary>None if there is none, or if the place can't be reached.</summary>
    public byte[]? Find()
    {
        var finding = Task.Run(Read);
        return Ended(finding) ? finding.Result : null;
    }

    /// <summary>Keeps a new key. False if that can't be done here.</summary>
    public bool TryKeep(byte[] key) => Ended(Task.Run(() => Write(key))) && Find() is { } kept && CryptographicOperations.FixedTimeEquals(kept, key);

    protected abstract byte[]? Read();
    protected abstract void Write(byte[] key);

    private static bool Ended(Task work) => Task.WaitAny([work], patience) == 0 && work.IsCompletedSuccessfully;
}
