using Lumenwise.Adventure.Scripts;
using Lumenwise.App.Device;
using Lumenwise.Engine.Scripts;
using Lumenwise.Game.MinigameHost;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Playing;

namespace Lumenwise.App;

/// <summary>Lets a player script play, and tells by the exit code whether all was as it expects.</summary>
internal static class ScriptCommand
{
    // What a person would need to see why it failed.
    private const int LastLines = 10;

    /// <summary>The function starts a run on a data folder. Other devices have theirs beside the first one's.</summary>
    public static int Play(string name, string text, Options options, Func<string, Run> start)
    {
        using var player = new ScriptPlayer(name, text, new Vocabulary().WithAdventure().WithCloud().WithMinigames().WithStory(), device => start(device is null ? options.Data : $"{options.Data}-{device}"));
        player.Printed += Console.WriteLine;
        try
        {
            if (options.InWindow)
                PlayInWindow(player, options);
            else
                player.PlayAll();
            return 0;
        }
        catch (ScriptException e)
        {
            Console.Error.WriteLine(e.Message);
            foreach (var line in player.Run.Log.Lines.TakeLast(LastLines))
                Console.Error.WriteLine($"  log: {line}");
            return 1;
        }
    }

    private static void PlayInWindow(ScriptPlayer player, Options options)
    {
        Libraries.Demand();
        using var log = new LogFile(options.Data);
        log.Follow(player.Run);
        player.Restarted += log.Follow;
        using var window = new Window(player.Frame, options.IsUpright) { IsOver = () => player.IsOver, KeepsFocus = true };
        window.Show(player.Run);
        player.Shot += window.Shoot;
        player.Restarted += window.Show;
        window.Run();
    }
}
