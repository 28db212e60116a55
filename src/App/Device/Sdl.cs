using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>The library behind the window, for the few things that MonoGame keeps to itself.</summary>
internal static unsafe class Sdl
{
    private static readonly nint library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0", typeof(Sdl).Assembly, null);

    private static readonly delegate* unmanaged[Cdecl]<uint, void> delay =
        (delegate* unmanaged[Cdecl]<uint, void>)NativeLibrary.GetExport(library, "SDL_Delay");

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    public delegate int Watch(nint user, byte* happened);

    /// <summary>Told of each event as it comes. Keep the watch alive.</summary>
    public static void AddWatch(Watch watch) =>
        ((delegate* unmanaged[Cdecl]<nint, nint, void>)NativeLibrary.GetExport(library, "SDL_AddEventWatch"))(Marshal.GetFunctionPointerForDelegate(watch), 0);

    /// <summary>Sleeps. It costs less than any other way, which counts when nothing else is going on.</summary>
    public static void Delay(int milliseconds) => delay((uint)milliseconds);
}
