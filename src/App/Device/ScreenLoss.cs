using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>At a logout the screen goes away before anybody closes the window. The program is ended at once, but is asked first what is left to do.</summary>
internal static unsafe class ScreenLoss
{
    private static Handler? handler; // kept, or they would be collected
    private static Sdl.Watch? watch;

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Handler(nint display);

    /// <summary>The window can't be painted any more, and when the function returns the program ends.</summary>
    public static void Prepare(Action goodbye)
    {
        if (OperatingSystem.IsWindows())
            HearWindows(goodbye);
        else if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out var x11))
            HearX11(x11, goodbye);
    }

    private static void HearX11(nint x11, Action goodbye)
    {
        var thread = Environment.CurrentManagedThreadId;
        handler = _ =>
        {
            if (Environment.CurrentManagedThreadId == thread) // the game belongs to it
                goodbye();
            return 0;
        };
        ((delegate* unmanaged[Cdecl]<nint, nint>)NativeLibrary.GetExport(x11, "XSetIOErrorHandler"))(Marshal.GetFunctionPointerForDelegate(handler));
    }

    // Windows is shut down, or the user logs off. SDL keeps that from the game, and Windows ends the program as soon as all windows have heard of it.
    private static void HearWindows(Action goodbye)
    {
        const uint endSession = 0x16;
        const int messageAt = 8, isMeantAt = 16; // somebody else may have stopped it

        watch = (_, happened) =>
        {
            var told = Sdl.Told(happened, Sdl.WindowSystem.Windows);
            if (told is null || *(uint*)(told + messageAt) != endSession || *(nint*)(told + isMeantAt) == 0)
                return 1;

            goodbye();
            Environment.Exit(0);
            return 0;
        };
        Sdl.AddWatch(watch);
    }
}
