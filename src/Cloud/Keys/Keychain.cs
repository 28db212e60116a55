using System.Runtime.InteropServices;

namespace Lumenwise.Cloud.Keys;

/// <summary>
/// The key store of macOS. It knows a program by its signature: a new version of the game may be another one to it, and it would ask for the family's password, of a
/// child, too. So whatever it doesn't give at once counts as none.
/// </summary>
internal sealed partial class Keychain : KeyPlace
{
    private const string Security = "/System/Library/Frameworks/Security.framework/Security";

    private static ReadOnlySpan<byte> Name => "Lumenwise"u8;

    protected override byte[]? Read()
    {
        _ = SecKeychainSetUserInteractionAllowed(0);
        if (SecKeychainFindGenericPassword(0, Name.Length, Name, Name.Length, Name, out var length, out var data, 0) != 0)
            return null;

        var key = new byte[length];
        Marshal.Copy(data, key, 0, length);
        _ = SecKeychainItemFreeContent(0, data);
        return key;
    }

    protected override void Write(byte[] key)
    {
        _ = SecKeychainSetUserInteractionAllowed(0);
        _ = SecKeychainAddGenericPassword(0, Name.Length, Name, Name.Length, Name, key.Length, key, 0);
    }

    [LibraryImport(Security)]
    private static partial int SecKeychainSetUserInteractionAllowed(byte isAllowed);

    [LibraryImport(Security)]
    private static partial int SecKeychainFindGenericPassword(nint keychain, int serviceLength, ReadOnlySpan<byte> service, int accountLength, ReadOnlySpan<byte> account, out int length, out nint data, nint item);

    [LibraryImport(Security)]
    private static partial int SecKeychainAddGenericPassword(nint keychain, int serviceLength, ReadOnlySpan<byte> service, int accountLength, ReadOnlySpan<byte> account, int length, ReadOnlySpan<byte> data, nint item);

    [LibraryImport(Security)]
    private static partial int SecKeychainItemFreeContent(nint attributes, nint data);
}
