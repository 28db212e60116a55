using Lumenwise.Adventure.Screens;
using Lumenwise.Engine.Scripts;

namespace Lumenwise.Game.Playing;

/// <summary>A child whose game is closed in the middle, whenever something new goes on: another panel is open, or a list has come to another of its steps. It starts the game again, and goes on from there.</summary>
public sealed class Closing(ScriptPlayer player, Func<Child> begin)
{
    private const string Title = "QEV_Existence";

    private readonly HashSet<string> known = [];

    /// <summary>Plays as a <see cref="Child"/> does.</summary>
    public IEnumerable<Func<bool>> Follow(int? goal)
    {
        var isClosed = true;
        while (isClosed)
        {
            isClosed = false;
            foreach (var isSo in begin().Follow(goal))
            {
                yield return () => (isClosed = IsNew()) || isSo();
                if (isClosed)
                    break;
            }

            foreach (var wait in isClosed ? Reopen() : [])
                yield return wait;
        }
    }

    // As it is when a window is closed: between two frames, with a last one that takes no time.
    private IEnumerable<Func<bool>> Reopen()
    {
        SaveSystem.SayGoodbye(player.Run);
        player.Run.Frame(0);
        foreach (var wait in player.StartAnew())
            yield return wait;

        player.Run.Scenes.Open(Title);
        yield return ScriptPlayer.NextFrame;
    }

    private bool IsNew()
    {
        var run = player.Run;
        var lists = run.Newest<ActionRunner>()?.Running.Select(list => $"{list.Object.Name} {list.Step}") ?? [];
        var open = from panel in run.Root.FindAll<Panel>().Select(panel => panel.Object).Append(run.Newest<ContainerMenu>()?.panel) where panel is { IsActive: true } select panel.Name;
        return known.Add(string.Join(' ', [run.Scenes.Current.Name, .. lists, .. open]));
    }
}
