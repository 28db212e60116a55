using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>What is heard goes through it. Headphones can be pulled out while the game plays: MonoGame would then be silent until the next start.</summary>
internal static unsafe class SoundCard
{
    private const string Library = "openal"; // MonoGame asks for it by this name, too, so it is the same one

    private const int Connected = 0x313;

    /// <summary>The device that was opened is no longer there.</summary>
    public static bool IsGone
    {
        get
        {
            var isConnected = 1;
            alcGetIntegerv(Current, Connected, 1, &isConnected);
            return isConnected == 0;
        }
    }

    private static nint Current => alcGetContextsDevice(alcGetCurrentContext());

    /// <summary>Opens whichever the system now prefers. False if that can't be done. It takes long.</summary>
    public static bool TryReopen() =>
        Find("alcReopenDeviceSOFT"u8) is var reopen and not 0 && ((delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)reopen)(Current, 0, 0) != 0;

    // None in an older library.
    private static nint Find(ReadOnlySpan<byte> function)
    {
        fixed (byte* name = function) // a literal ends with a zero
            return alcGetProcAddress(0, name);
    }

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetCurrentContext();

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetContextsDevice(nint context);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void alcGetIntegerv(nint device, int what, int count, int* values);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetProcAddress(nint device, byte* name);
}
