using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>
/// The memory of the C library, where textures and drawings are made. Left to itself it keeps large pieces among small ones: the program would take
/// twice as much, and grow as long as it is played.
/// </summary>
internal static class NativeHeap
{
    // So large a piece is asked of the system itself, and goes back there at once.
    private const int Large = 1024 * 1024;

    // So much may lie free at the end of the rest. What painting borrows for a frame is then there in the next one.
    private const int Spare = 2 * 1024 * 1024;

    private const int Threshold = -3; // M_MMAP_THRESHOLD
    private const int Trim = -1; // M_TRIM_THRESHOLD

    public static void KeepSmall()
    {
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            _ = Set(Threshold, Large);
            _ = Set(Trim, Spare);
        }
        catch (TypeLoadException)
        {
            // Another C library, which has ways of its own.
        }
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    private static extern int Set(int what, int value);
}
