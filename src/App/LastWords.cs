using System.Runtime.CompilerServices;
using Lumenwise.App.Device;

namespace Lumenwise.App;

/// <summary>What is said when the program ends and nobody has asked for it.</summary>
internal static class LastWords
{
    /// <param name="reason">For people.</param>
    /// <param name="details">For the console.</param>
    public static void Say(string reason, string details)
    {
        if (Environment.GetCommandLineArgs().Length == 1)
            Sdl.Tell("Lumenwise", reason); // a double click has no console
        try
        {
            Write(details);
        }
        catch (Exception e) when (e is IOException or TypeInitializationException)
        {
            // It was closed, or has gone with the game's folder.
        }
    }

    // By itself: what it needs is looked for only now.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Write(string details) => Console.Error.WriteLine(details);
}
