/*
 * Keeps the key as a base64 text in the desktop's secret store, through libsecret and GLib.
 * Reading and writing both stop early where there is no session, and build the same attributes, so
 * that what one stores the other finds. KeyPlace runs them on a thread of their own and waits two
 * seconds at most; an exception, such as for a library that isn't installed, counts there as a
 * place that can't be reached.
 */
using System.Runtime.InteropServices;

namespace Lumenwise.Cloud.Keys;

/// <summary>
/// The key store of Linux desktops, where there is one: it takes texts. Whoever is logged in without a password finds it locked, and to open it the system
/// would ask for that password, of a child, too. So a locked one counts as none.
/// </summary>
internal sealed partial class SecretService : KeyPlace
{
    private const string Glib = "libglib-2.0.so.0";
    private const string GObject = "libgobject-2.0.so.0";
    private const string Library = "libsecret-1.so.0";
    private const string Name = "Lumenwise";

    // Those that are to be had without opening anything.
    private const int LoadSecrets = 1 << 3;

    protected override byte[]? Read()
    {
        if (!IsThere)
            return null;

        using var attributes = new Attributes();
        // A service of 0 means the default one. Errors aren't asked for, so a failed search looks
        // like one that found nothing: both give 0.
        var found = secret_service_search_sync(0, 0, attributes.Table, LoadSecrets, 0, 0);
        if (found == 0)
            return null;

        var item = Marshal.ReadIntPtr(found); // there is one at most
        // A locked item is found as well, but comes without its secret. That gives 0 here and no
        // key below.
        var secret = secret_item_get_secret(item);
        // The text belongs to the secret, so it must be copied and decoded before the secret is
        // released.
        var key = secret == 0 ? null : Convert.FromBase64String(Marshal.PtrToStringUTF8(secret_value_get_text(secret))!);
        if (secret != 0)
            secret_value_unref(secret);
        // Freeing the list frees its links but not the item in it, which needs a release of its
        // own.
        g_object_unref(item);
        g_list_free(found);
        return key;
    }

    /// <summary>
    /// Tells nobody when it stores nothing. KeyPlace.TryKeep notices, because it reads the key back
    /// and compares.
    /// </summary>
    protected override void Write(byte[] key)
    {
        if (!IsThere || !IsOpen())
            return;

        using var attributes = new Attributes();
        // No collection named means the default one, the same that IsOpen has looked at. The label
        // is for people; the key is found by its attributes.
        _ = secret_password_storev_sync(0, attributes.Table, null, Name, Convert.ToBase64String(key), 0, 0);
    }

    // Without one nobody has logged in here.
    private static bool IsThere => Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is not null || Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is not null;

    private static bool IsOpen()
    {
        var service = secret_service_get_sync(0, 0, 0);
        if (service == 0)
            return false;

        // The collection holds its own reference, so the service can be released before it is
        // used. A desktop without a default collection counts as not open, since creating one
        // could ask for a password.
        var place = secret_collection_for_alias_sync(service, "default", 0, 0, 0);
        g_object_unref(service);
        if (place == 0)
            return false;

        var isLocked = secret_collection_get_locked(place) != 0;
        g_object_unref(place);
        return !isLocked;
    }

    [LibraryImport(Library)]
    private static partial nint secret_service_get_sync(int flags, nint cancel, nint error);

    [LibraryImport(Library)]
    private static partial nint secret_service_search_sync(nint service, nint schema, nint attributes, int flags, nint cancel, nint error);

    [LibraryImport(Library)]
    private static partial nint secret_item_get_secret(nint item);

    [LibraryImport(Library)]
    private static partial nint secret_value_get_text(nint secret);

    [LibraryImport(Library)]
    private static partial void secret_value_unref(nint secret);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint secret_collection_for_alias_sync(nint service, string alias, int flags, nint cancel, nint error);

    [LibraryImport(Library)]
    private static partial int secret_collection_get_locked(nint collection);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int secret_password_storev_sync(nint schema, nint attributes, string? collection, string label, string password, nint cancel, nint error);

    [LibraryImport(GObject)]
    private static partial void g_object_unref(nint thing);

    [LibraryImport(Glib)]
    private static partial void g_list_free(nint list);

    [LibraryImport(Glib)]
    private static partial nint g_hash_table_new(nint hash, nint equal);

    [LibraryImport(Glib)]
    private static partial int g_hash_table_insert(nint table, nint key, nint value);

    [LibraryImport(Glib)]
    private static partial void g_hash_table_unref(nint table);

    /// <summary>By which the text is found: application = Lumenwise.</summary>
    private sealed class Attributes : IDisposable
    {
        /// <summary>
        /// Unmanaged memory, because the table stores these two pointers as they are and doesn't
        /// copy the texts.
        /// </summary>
        private readonly nint key = Marshal.StringToCoTaskMemUTF8("application");
        private readonly nint value = Marshal.StringToCoTaskMemUTF8(Name);

        public Attributes()
        {
            var library = NativeLibrary.Load(Glib);
            // GLib's own functions for texts go in as addresses. Without them the table would
            // compare pointers, and equal texts at different places would not match.
            Table = g_hash_table_new(NativeLibrary.GetExport(library, "g_str_hash"), NativeLibrary.GetExport(library, "g_str_equal"));
            _ = g_hash_table_insert(Table, key, value);
        }

        public nint Table { get; }

        public void Dispose()
        {
            // The table goes first: it still points to both texts, and it was made without
            // functions that would free them.
            g_hash_table_unref(Table);
            Marshal.FreeCoTaskMem(key);
            Marshal.FreeCoTaskMem(value);
        }
    }
}
