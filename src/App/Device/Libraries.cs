using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>What a window needs of the system. Without it the game would run unseen, or end with a riddle.</summary>
internal static class Libraries
{
    private static readonly (string File, string Package)[] needed =
        [("libX11.so.6", "libx11-6"), ("libXext.so.6", "libxext6"), ("libGL.so.1", "libgl1")];

    // Somebody has said how to paint, and knows why.
    private static bool IsAsked => Environment.GetEnvironmentVariable("SDL_VIDEODRIVER") is not null;

    /// <summary>What makes sounds lies beside the game, and can't be loaded on a Linux from before 2022. All else can be played there.</summary>
    public static bool HasSound => !OperatingSystem.IsLinux() || CanLoad("openal");

    /// <summary>Throws, in plain words, if there can be no window.</summary>
    public static void Demand()
    {
        if (FindMissing() is { } missing)
            throw new PlatformNotSupportedException(missing);
    }

    /// <summary>Throws if the window, which is there by now, can be seen by nobody: where the screen refuses the game, SDL paints without one.</summary>
    public static void DemandScreen()
    {
        if (!IsAsked && Sdl.Driver is "offscreen" or "dummy")
            throw new PlatformNotSupportedException("The screen refuses the game. Perhaps somebody else has logged in there.");
    }

    private static string? FindMissing()
    {
        if (!OperatingSystem.IsLinux() || IsAsked)
            return null;

        if (!CanLoad("libSDL2-2.0.so.0")) // the game's own, or else the system's
            return "This system is too old for the game, which needs Ubuntu 22.04, Linux Mint 21, Debian 12, or a newer one.";

        var packages = needed.Where(library => !NativeLibrary.TryLoad(library.File, out _)).Select(library => library.Package).ToArray();
        if (packages.Length > 0)
            return $"The game needs something that this system lacks. To install it: sudo apt install {string.Join(' ', packages)}";

        return string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")) && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"))
            ? "There is no screen to show the game on."
            : null;
    }

    private static bool CanLoad(string library) => NativeLibrary.TryLoad(library, typeof(Libraries).Assembly, null, out _);
}
