using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>What a window needs of the system. Without it the game would run unseen, or end with a riddle.</summary>
internal static class Libraries
{
    private static readonly (string File, string Package)[] needed =
        [("libX11.so.6", "libx11-6"), ("libXext.so.6", "libxext6"), ("libGL.so.1", "libgl1")];

    /// <summary>Throws, in plain words, if there can be no window.</summary>
    public static void Demand()
    {
        if (FindMissing() is { } missing)
            throw new PlatformNotSupportedException(missing);
    }

    private static string? FindMissing()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("SDL_VIDEODRIVER") is not null)
            return null;

        var packages = needed.Where(library => !NativeLibrary.TryLoad(library.File, out _)).Select(library => library.Package).ToArray();
        if (packages.Length > 0)
            return $"The game needs something that this system lacks. To install it: sudo apt install {string.Join(' ', packages)}";

        return string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")) && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"))
            ? "There is no screen to show the game on."
            : null;
    }
}
