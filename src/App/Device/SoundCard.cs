using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>
/// What is heard goes through it. MonoGame looks for one once, and keeps to it: headphones that are pulled out while the game plays would take all sound with
/// them, and those that are put in would stay silent.
/// </summary>
internal static unsafe class SoundCard
{
    private const string Library = "openal"; // MonoGame asks for it by this name, too, so it is the same one

    private const int Connected = 0x313;
    private const int DefaultChanged = 0x19D6;
    private const int ForPlaying = 0x19D4;
    private const int StopWhenGone = 0x19AB;

    private static volatile bool isPassedOver;
    private static volatile bool isOtherThere;

    /// <summary>Whether there is any that works.</summary>
    public static bool IsThere
    {
        get
        {
            var device = alcOpenDevice(0);
            var context = alcCreateContext(device, 0);
            alcDestroyContext(context);
            _ = alcCloseDevice(device);
            return context != 0;
        }
    }

    /// <summary>The one that was opened is gone, or the system has come to prefer another that works.</summary>
    public static bool IsOutdated
    {
        get
        {
            var isConnected = 1;
            alcGetIntegerv(Current, Connected, 1, &isConnected);
            return isConnected == 0 || isOtherThere;
        }
    }

    private static nint Current => alcGetContextsDevice(alcGetCurrentContext());

    /// <summary>
    /// Before anything is heard. On Linux the library's own choice doesn't notice when the sound server is started anew, and the game would be silent until its end.
    /// Whoever has chosen for himself keeps what he has.
    /// </summary>
    public static void ChooseServer()
    {
        fixed (byte* name = "ALSOFT_DRIVERS\0"u8, drivers = "pulse,\0"u8) // after the comma: all others
            _ = setenv(name, drivers, 0);
    }

    /// <summary>From now on whatever plays when the device goes waits for the next one. Otherwise it would be over.</summary>
    public static void HoldWhenGone() => alDisable(StopWhenGone);

    /// <summary>From now on it is noticed what the system prefers.</summary>
    public static void Watch()
    {
        var change = DefaultChanged;
        if (Find("alcEventCallbackSOFT"u8) is var listen and not 0 && Find("alcEventControlSOFT"u8) is var choose and not 0)
        {
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<int, int, nint, int, byte*, nint, void>, nint, void>)listen)(&Hear, 0);
            _ = ((delegate* unmanaged[Cdecl]<int, int*, byte, byte>)choose)(1, &change, 1);
        }
    }

    /// <summary>Opens whichever the system now prefers. False if that can't be done. It takes long.</summary>
    public static bool TryReopen()
    {
        isPassedOver = isOtherThere = false;
        return Find("alcReopenDeviceSOFT"u8) is var reopen and not 0 && ((delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)reopen)(Current, 0, 0) != 0;
    }

    // The library's own thread tells it.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int happened, int purpose, nint device, int length, byte* message, nint user)
    {
        if (purpose != ForPlaying)
            return;

        isPassedOver = true;
        AwaitOther();
    }

    // Headphones without a wire take a moment, and another program may have a device for itself: until the new one works, the old one does.
    private static void AwaitOther() =>
        Task.Delay(1000).ContinueWith(
            static _ =>
            {
                if (IsThere)
                    isOtherThere = isPassedOver; // unless it has been opened by now
                else if (isPassedOver)
                    AwaitOther();
            },
            TaskScheduler.Default);

    // None in an older library.
    private static nint Find(ReadOnlySpan<byte> function)
    {
        fixed (byte* name = function) // a literal ends with a zero
            return alcGetProcAddress(0, name);
    }

    // .NET keeps an environment of its own, which no library sees.
    [DllImport("libc")]
    private static extern int setenv(byte* name, byte* value, int isReplaced);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void alDisable(int capability);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcOpenDevice(nint name);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern byte alcCloseDevice(nint device);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcCreateContext(nint device, nint attributes);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void alcDestroyContext(nint context);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetCurrentContext();

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetContextsDevice(nint context);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void alcGetIntegerv(nint device, int what, int count, int* values);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetProcAddress(nint device, byte* name);
}
