using System.Security.Cryptography;

namespace Lumenwise.Cloud.Keys;

/// <summary>A file that only its owner can read. On Windows it can only be opened by that user on that machine.</summary>
internal sealed class KeyFile(string path) : KeyPlace
{
    protected override bool CanHang => false;

    protected override byte[]? Read()
    {
        if (!File.Exists(path))
            return null;

        var kept = HeldFiles.Read(() => File.ReadAllBytes(path));
        return OperatingSystem.IsWindows() ? ProtectedData.Unprotect(kept, null, DataProtectionScope.CurrentUser) : kept;
    }

    protected override void Write(byte[] key) =>
        OwnFile.Write(path, OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key);
}
