using System.Runtime.InteropServices;

namespace Lumenwise.Cloud.Keys;

/// <summary>The key store of Linux desktops, where there is one: it takes texts.</summary>
internal sealed partial class SecretService : KeyPlace
{
    private const string Glib = "libglib-2.0.so.0";
    private const string Library = "libsecret-1.so.0";
    private const string Name = "Lumenwise";

    protected override byte[]? Read()
    {
        if (Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is null && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is null)
            return null; // nobody has logged in here

        using var attributes = new Attributes();
        var text = secret_password_lookupv_sync(0, attributes.Table, 0, 0);
        if (text == 0)
            return null;

        var key = Convert.FromBase64String(Marshal.PtrToStringUTF8(text)!);
        secret_password_free(text);
        return key;
    }

    protected override void Write(byte[] key)
    {
        using var attributes = new Attributes();
        _ = secret_password_storev_sync(0, attributes.Table, null, Name, Convert.ToBase64String(key), 0, 0);
    }

    [LibraryImport(Library)]
    private static partial nint secret_password_lookupv_sync(nint schema, nint attributes, nint cancel, nint error);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int secret_password_storev_sync(nint schema, nint attributes, string? collection, string label, string password, nint cancel, nint error);

    [LibraryImport(Library)]
    private static partial void secret_password_free(nint text);

    [LibraryImport(Glib)]
    private static partial nint g_hash_table_new(nint hash, nint equal);

    [LibraryImport(Glib)]
    private static partial int g_hash_table_insert(nint table, nint key, nint value);

    [LibraryImport(Glib)]
    private static partial void g_hash_table_unref(nint table);

    /// <summary>By which the text is found: application = Lumenwise.</summary>
    private sealed class Attributes : IDisposable
    {
        private readonly nint key = Marshal.StringToCoTaskMemUTF8("application");
        private readonly nint value = Marshal.StringToCoTaskMemUTF8(Name);

        public Attributes()
        {
            var library = NativeLibrary.Load(Glib);
            Table = g_hash_table_new(NativeLibrary.GetExport(library, "g_str_hash"), NativeLibrary.GetExport(library, "g_str_equal"));
            _ = g_hash_table_insert(Table, key, value);
        }

        public nint Table { get; }

        public void Dispose()
        {
            g_hash_table_unref(Table);
            Marshal.FreeCoTaskMem(key);
            Marshal.FreeCoTaskMem(value);
        }
    }
}
