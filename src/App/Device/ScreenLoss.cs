using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>At a logout the screen goes away before anybody closes the window. X then ends the program at once, but asks first what is left to do.</summary>
internal static unsafe class ScreenLoss
{
    private static Handler? handler; // kept, or it would be collected

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Handler(nint display);

    /// <summary>The window can't be painted any more, and when the function returns the program ends.</summary>
    public static void Prepare(Action goodbye)
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libX11.so.6", out var x11))
            return;

        var thread = Environment.CurrentManagedThreadId;
        handler = _ =>
        {
            if (Environment.CurrentManagedThreadId == thread) // the game belongs to it
                goodbye();
            return 0;
        };
        ((delegate* unmanaged[Cdecl]<nint, nint>)NativeLibrary.GetExport(x11, "XSetIOErrorHandler"))(Marshal.GetFunctionPointerForDelegate(handler));
    }
}
