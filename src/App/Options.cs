using Lumenwise.Game;

namespace Lumenwise.App;

/// <summary>What the command line asks for.</summary>
internal sealed record Options
{
    public const string Help = """
        Lumenwise [OPTION...]            play
        Lumenwise check                  read all content, and list every mistake with file and line
        Lumenwise script FILE            let a player script play, as fast as it can

          --scene NAME     begin in that scene
          --shot FILE      save a picture of it after a second, and end
          --content DIR    look there for content first; "check" reads it, too
          --data DIR       keep what the player does there. A script has a new folder otherwise, which goes with it
          --cloud DIR      keep the local cloud there: several devices can share it
          --window         show people what a script does
          --upright        have a window that stands, as a phone does
          --in-hand        be a device that can be shaken: the mouse moves it while its second button is held
          --version        tell which game this is
          --help           tell this

        On a machine with no screen put "xvfb-run -a" before it.
        """;

    /// <summary>Looked through before the game's own content.</summary>
    public string? Content { get; private init; }

    /// <summary>The player's own files. A script plays on new ones, unless it is told where.</summary>
    public string Data { get => field ??= Script is null && Shot is null ? PlayersFolder : Path.Combine(MakePassingFolder(), "data"); private init; }

    /// <summary>Where the local cloud keeps its files, so that several devices share them: all those of a script do. None: beside the player's own.</summary>
    public string? Cloud { get => field ?? (Script is null ? null : Path.Combine(Data, "cloud")); private init; }

    /// <summary>Where the game begins, if not at its beginning.</summary>
    public string? Scene { get; private init; }

    /// <summary>Something to read in the console, and no more.</summary>
    public string? Answer { get; private init; }

    /// <summary>Looks for mistakes in the content instead of playing.</summary>
    public bool IsCheck { get; private init; }

    /// <summary>A text that plays in the player's place.</summary>
    public string? Script { get; private init; }

    /// <summary>People see what happens. A script or a check needs no window.</summary>
    public bool InWindow { get => field || Script is null && !IsCheck; private init; }

    /// <summary>The second mouse button holds a device that can be shaken and tilted.</summary>
    public bool IsInHand { get; private init; }

    /// <summary>The window stands, as a phone does.</summary>
    public bool IsUpright { get; private init; }

    /// <summary>The window is saved as a picture, then the game ends.</summary>
    public string? Shot { get; private init; }

    /// <summary>Where the game keeps a player's files by itself. Not made here: where that can't be done, the game is played all the same.</summary>
    public static string PlayersFolder =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Lumenwise");

    public static Options Read(IReadOnlyList<string> words)
    {
        var options = new Options();
        var i = 0;
        for (; i < words.Count; i++)
            options = words[i] switch
            {
                "--content" => options with { Content = Next() },
                "--data" => options with { Data = Next() },
                "--cloud" => options with { Cloud = Next() },
                "check" => options with { IsCheck = true },
                "script" => options with { Script = Next() },
                "--window" => options with { InWindow = true },
                "--upright" => options with { IsUpright = true },
                "--in-hand" => options with { IsInHand = true },
                "--scene" => options with { Scene = Next() },
                "--shot" => options with { Shot = Next(), InWindow = true },
                "--version" => options with { Answer = Edition.Name },
                "--help" or "-h" or "/?" => options with { Answer = Help },
                var other => throw new ArgumentException($"There is no option {other}. All are told by --help."),
            };
        return options;

        string Next() => ++i < words.Count ? words[i] : throw new ArgumentException($"{words[i - 1]} needs something after it.");
    }

    // Other devices of a script have theirs beside the first one's.
    private static string MakePassingFolder()
    {
        var folder = Directory.CreateTempSubdirectory("lumenwise-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            try
            {
                Directory.Delete(folder, recursive: true);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // It was ended in the middle of a save.
            }
        };
        return folder;
    }
}
