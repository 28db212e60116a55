using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Lumenwise.App.Device;

namespace Lumenwise.App;

/// <summary>What is said when the program ends and nobody has asked for it.</summary>
internal static partial class LastWords
{
    private const string Title = "Lumenwise";

    /// <summary>For a parent whose copy of the game isn't whole.</summary>
    public static string Damaged(Exception fault) =>
        "The game's files don't belong together, or one is damaged.\nPlease close the game, and copy all of it once more.\n"
        + $"Whatever was played is kept elsewhere.\n\n({fault.Message})";

    /// <param name="reason">For people.</param>
    /// <param name="details">For the console.</param>
    public static void Say(string reason, string details)
    {
        try
        {
            Write(details);
            if (Environment.GetCommandLineArgs().Length == 1)
                Tell(reason); // a double click has no console
        }
        catch (Exception e) when (e is IOException or TypeInitializationException)
        {
            // The console was closed, or all has gone with the game's folder.
        }
    }

    // Whoever starts the program alone, as out of a zip, has no SDL. Windows itself is there.
    private static void Tell(string reason)
    {
        if (OperatingSystem.IsWindows())
            MessageBox(0, reason, Title, 0);
        else
            Sdl.Tell(Title, reason);
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint window, string text, string title, uint kind);

    // By itself: what it needs is looked for only now.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Write(string details) => Console.Error.WriteLine(details);
}
