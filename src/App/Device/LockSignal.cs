using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>
/// Linux desktops tell all programs when they lock the screen, or darken it. With Wayland nothing else does: a window for X11, as the game has there, keeps the keyboard.
/// </summary>
internal sealed unsafe partial class LockSignal
{
    private const string Library = "libdbus-1.so.3";

    // The interface's name begins with that of the desktop.
    private const string Teller = ".ScreenSaver";
    private const string Told = "ActiveChanged";

    private const int SessionBus = 0;
    private const int Flag = 'b';
    private const int ReaderSize = 128; // of an opaque structure, and more than it takes

    private readonly nint bus = Connect();
    private bool isLocked;

    /// <summary>As far as anybody has told. Asked once a frame.</summary>
    public bool IsLocked
    {
        get
        {
            if (bus == 0 || dbus_connection_read_write(bus, 0) == 0)
                return isLocked = false; // the desktop has gone

            while (dbus_connection_pop_message(bus) is not 0 and var message)
            {
                Read(message);
                dbus_message_unref(message);
            }

            return isLocked;
        }
    }

    // Where nobody has logged in the library would start a bus of its own.
    private static nint Connect()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is null || !NativeLibrary.TryLoad(Library, out _))
            return 0;

        var bus = dbus_bus_get_private(SessionBus, 0);
        if (bus == 0)
            return 0;

        dbus_connection_set_exit_on_disconnect(bus, 0);
        dbus_bus_add_match(bus, $"type='signal',member='{Told}'", 0);
        return bus;
    }

    private void Read(nint message)
    {
        var reader = stackalloc long[ReaderSize / sizeof(long)];
        if (Marshal.PtrToStringUTF8(dbus_message_get_member(message)) != Told || Marshal.PtrToStringUTF8(dbus_message_get_interface(message))?.EndsWith(Teller, StringComparison.Ordinal) != true
            || dbus_message_iter_init(message, reader) == 0 || dbus_message_iter_get_arg_type(reader) != Flag)
            return;

        int flag;
        dbus_message_iter_get_basic(reader, &flag);
        isLocked = flag != 0;
    }

    [LibraryImport(Library)]
    private static partial nint dbus_bus_get_private(int kind, nint error);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial void dbus_bus_add_match(nint bus, string rule, nint error);

    [LibraryImport(Library)]
    private static partial void dbus_connection_set_exit_on_disconnect(nint bus, int exits);

    [LibraryImport(Library)]
    private static partial int dbus_connection_read_write(nint bus, int milliseconds);

    [LibraryImport(Library)]
    private static partial nint dbus_connection_pop_message(nint bus);

    [LibraryImport(Library)]
    private static partial nint dbus_message_get_member(nint message);

    [LibraryImport(Library)]
    private static partial nint dbus_message_get_interface(nint message);

    [LibraryImport(Library)]
    private static partial int dbus_message_iter_init(nint message, void* reader);

    [LibraryImport(Library)]
    private static partial int dbus_message_iter_get_arg_type(void* reader);

    [LibraryImport(Library)]
    private static partial void dbus_message_iter_get_basic(void* reader, void* value);

    [LibraryImport(Library)]
    private static partial void dbus_message_unref(nint message);
}
