/*
 * Plays the shipped cubes game through pressed, moved and released fingers, as a device would.
 * Swipe turns letters into strokes and lets the board come to rest after each; Standing then gives
 * cells as sorted text that tests can compare. The board is asked from the run at each use, so a
 * caller that keeps it across a change of level holds the old one.
 */
using Lumenwise.Minigames.Cubes.Board;

namespace Lumenwise.Tests.Minigames;

/// <summary>The number cubes as they are shipped, with somebody who swipes.</summary>
internal sealed class CubesGame : PlayedGame
{
    private const float StrokeLength = 60; // view points

    public CubesGame(string level = "Level 1", double framesASecond = 60, params (string, string)[] files)
        : base("cubes", level, framesASecond, MinigamesVersion.Version1, () => { }, files)
    {
    }

    /// <summary>With a board of its own in the upper left corner.</summary>
    public static CubesGame On(params string[] rows)
    {
        // Missing rows and short ones are filled up with walls to six by six: "1..1" becomes
        // "1..1##".
        var map = string.Join("\", \"", Enumerable.Range(0, 6).Select(y => (rows.ElementAtOrDefault(y) ?? "").PadRight(6, '#')));
        var shipped = File.ReadAllText(Path.Combine(TestRun.ContentFolder(), "bundles/cubes/levels/cubes.json"));
        // What the shipped file says before its levels is kept, so settings must stand ahead of
        // that list.
        return new CubesGame(files: ("levels/cubes", $$"""{{shipped[..shipped.IndexOf("\"levels\"")]}}"levels": [ { "name": "Level 1", "map": [ "{{map}}" ] } ] }"""));
    }

    public Merging Board => Run.Newest<Merging>()!;
    public string Scene => Run.Scenes.Current.Name;

    /// <summary>What stands where: "2 at 3, 0".</summary>
    public IEnumerable<string> Standing =>
        from thing in Run.Root.FindAll<Sliding>()
        let at = thing.Object.Position
        let cell = new Point((int)at.X, (int)-at.Y)
        orderby cell.Y, cell.X
        select $"{(thing as Movement)?.NumberName.ToString() ?? "s"} at {cell.X}, {cell.Y}";

    /// <summary>Quick strokes such as "RUL", one after the other.</summary>
    public void Swipe(string ways)
    {
        foreach (var way in ways)
        {
            Stroke(StrokeLength * way switch { 'R' => new Vector2(1, 0), 'U' => new(0, -1), 'L' => new(-1, 0), _ => new(0, 1) });
            // The slide needs a moment to begin; asked at once, IsSliding could still be false and
            // the next stroke would come too early.
            Wait(0.1);
            Until(() => !Board.IsSliding);
        }
    }

    public void Stroke(params Vector2[] strokes)
    {
        var at = new Vector2(640, 360);
        Run.Take(new PressEvent(0, at));
        foreach (var stroke in strokes)
        {
            // A single stroke arrives without a frame between press and release; several are 0.05
            // seconds apart.
            Run.Take(new MoveEvent(0, at += stroke));
            if (strokes.Length > 1)
                Wait(0.05);
        }

        Run.Take(new ReleaseEvent(0, at));
    }
}
