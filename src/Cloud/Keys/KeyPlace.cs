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
        byte[]? found = null;
        return TryDo(() => found = Read()) ? found : null;
    }

    /// <summary>Keeps a new key. False if that can't be done here.</summary>
    public bool TryKeep(byte[] key) => TryDo(() => Write(key)) && Find() is { } kept && CryptographicOperations.FixedTimeEquals(kept, key);

    /// <summary>It belongs to another program, which may never answer.</summary>
    protected virtual bool CanHang => true;

    protected abstract byte[]? Read();
    protected abstract void Write(byte[] key);

    private bool TryDo(Action work)
    {
        var task = new Task(work, TaskCreationOptions.LongRunning); // a thread of its own: with those that all share it would wait for others
        if (CanHang)
            task.Start(TaskScheduler.Default);
        else
            task.RunSynchronously(TaskScheduler.Default);
        return Task.WaitAny([task], patience) == 0 && task.IsCompletedSuccessfully;
    }
}
