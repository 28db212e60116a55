using System.Runtime.InteropServices;
using System.Text;

namespace Lumenwise.App.Device;

/// <summary>The library behind the window, for the few things that MonoGame keeps to itself.</summary>
internal static unsafe class Sdl
{
    private const uint SystemEvent = 0x201;

    private static readonly nint library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0", typeof(Sdl).Assembly, null);

    private static readonly delegate* unmanaged[Cdecl]<uint, void> delay =
        (delegate* unmanaged[Cdecl]<uint, void>)NativeLibrary.GetExport(library, "SDL_Delay");

    private static readonly delegate* unmanaged[Cdecl]<int, Rectangle*, int> usableBounds =
        (delegate* unmanaged[Cdecl]<int, Rectangle*, int>)NativeLibrary.GetExport(library, "SDL_GetDisplayUsableBounds");

    private static readonly delegate* unmanaged[Cdecl]<nint, int, int> awaitEvent =
        (delegate* unmanaged[Cdecl]<nint, int, int>)NativeLibrary.GetExport(library, "SDL_WaitEventTimeout");

    private static readonly delegate* unmanaged[Cdecl]<nint, uint> flags =
        (delegate* unmanaged[Cdecl]<nint, uint>)NativeLibrary.GetExport(library, "SDL_GetWindowFlags");

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    public delegate int Watch(nint user, byte* happened);

    public enum WindowSystem
    {
        Windows = 1, X11 = 2,
    }

    /// <summary>How it shows windows; none before the first one.</summary>
    public static string? Driver => Marshal.PtrToStringUTF8(((delegate* unmanaged[Cdecl]<nint>)NativeLibrary.GetExport(library, "SDL_GetCurrentVideoDriver"))());

    /// <summary>What somebody has copied elsewhere, as far as it is a text.</summary>
    public static string Clipboard
    {
        get
        {
            var text = ((delegate* unmanaged[Cdecl]<nint>)NativeLibrary.GetExport(library, "SDL_GetClipboardText"))();
            var copied = Marshal.PtrToStringUTF8(text) ?? "";
            ((delegate* unmanaged[Cdecl]<nint, void>)NativeLibrary.GetExport(library, "SDL_free"))(text);
            return copied;
        }
    }

    /// <summary>Told of each event as it comes. Keep the watch alive.</summary>
    public static void AddWatch(Watch watch) =>
        ((delegate* unmanaged[Cdecl]<nint, nint, void>)NativeLibrary.GetExport(library, "SDL_AddEventWatch"))(Marshal.GetFunctionPointerForDelegate(watch), 0);

    /// <summary>Sleeps. It costs less than any other way, which counts when nothing else is going on.</summary>
    public static void Delay(int milliseconds) => delay((uint)milliseconds);

    /// <summary>Sleeps until the player or the system does something, or so long.</summary>
    public static void AwaitEvent(int milliseconds) => awaitEvent(0, milliseconds);

    /// <summary>The game isn't played with them. Where one is plugged in it would be asked a thousand times a second while the game sleeps.</summary>
    public static void IgnoreGamepads() => Hint("SDL_AUTO_UPDATE_JOYSTICKS\0"u8, "0\0"u8);

    /// <summary>Who taps something while another window has the keyboard means just that. Otherwise the first tap would only bring the window forward.</summary>
    public static void TakeFirstTap() => Hint("SDL_MOUSE_FOCUS_CLICKTHROUGH\0"u8, "1\0"u8);

    /// <summary>
    /// The first button's presses come as those of a touch, too: each of them. If the mouse was let go while the window was away, the next press of the
    /// button itself is kept from us: it counts as held. Not on a Mac: there every finger that lies on a trackpad would come as such a touch.
    /// </summary>
    public static void TellMouseAsTouch()
    {
        if (!OperatingSystem.IsMacOS())
            Hint("SDL_MOUSE_TOUCH_EVENTS\0"u8, "1\0"u8);
    }

    /// <summary>What X11 and Windows say comes as events, too. A Mac has nothing to say that the game would need.</summary>
    public static void TellSystemEvents()
    {
        if (!OperatingSystem.IsMacOS())
            ((delegate* unmanaged[Cdecl]<uint, int, byte>)NativeLibrary.GetExport(library, "SDL_EventState"))(SystemEvent, 1);
    }

    /// <summary>What the system itself has told, as it writes it; null if it is another one, or the event is SDL's own.</summary>
    public static byte* Told(byte* happened, WindowSystem by)
    {
        const int toldAt = 8, systemAt = 4, textAt = 8;

        if (*(uint*)happened != SystemEvent)
            return null;

        var told = *(byte**)(happened + toldAt);
        return *(WindowSystem*)(told + systemAt) == by ? told + textAt : null;
    }

    /// <summary>Or the desktop may darken the screen, and lock it, when it thinks that nobody is there.</summary>
    public static void KeepScreenOn(bool isOn) =>
        ((delegate* unmanaged[Cdecl]<void>)NativeLibrary.GetExport(library, isOn ? "SDL_DisableScreenSaver" : "SDL_EnableScreenSaver"))();

    /// <summary>Begins to take what is typed as text, or ends it. A device that has no keyboard of its own shows one on the screen meanwhile.</summary>
    public static void TakeText(bool isTaken) =>
        ((delegate* unmanaged[Cdecl]<void>)NativeLibrary.GetExport(library, isTaken ? "SDL_StartTextInput" : "SDL_StopTextInput"))();

    /// <summary>The part of the first screen that bars and docks leave free; none if there is no screen.</summary>
    public static Rectangle? FreeScreen()
    {
        Rectangle free;
        return usableBounds(0, &free) == 0 ? free : null;
    }

    /// <summary>Whether a window is put away: nothing of it can be seen.</summary>
    public static bool IsAway(nint window)
    {
        const uint hidden = 0x8, minimized = 0x40;

        return (flags(window) & (hidden | minimized)) != 0;
    }

    /// <summary>Shows a window that is hidden behind others, or put away.</summary>
    public static void Raise(nint window)
    {
        if (IsAway(window))
            Call("SDL_RestoreWindow", window); // one that fills the screen would become small
        Call("SDL_RaiseWindow", window);

        static void Call(string function, nint window) => ((delegate* unmanaged[Cdecl]<nint, void>)NativeLibrary.GetExport(library, function))(window);
    }

    /// <summary>Tells something in a small window of the system's own, and waits until it was read.</summary>
    public static void Tell(string title, string text)
    {
        fixed (byte* titleBytes = Encoding.UTF8.GetBytes($"{title}\0"), textBytes = Encoding.UTF8.GetBytes($"{text}\0"))
            ((delegate* unmanaged[Cdecl]<uint, byte*, byte*, nint, int>)NativeLibrary.GetExport(library, "SDL_ShowSimpleMessageBox"))(0, titleBytes, textBytes, 0);
    }

    private static void Hint(ReadOnlySpan<byte> name, ReadOnlySpan<byte> value)
    {
        fixed (byte* nameBytes = name, valueBytes = value)
            ((delegate* unmanaged[Cdecl]<byte*, byte*, int>)NativeLibrary.GetExport(library, "SDL_SetHint"))(nameBytes, valueBytes);
    }
}
