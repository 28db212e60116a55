using System.Globalization;
using Mirewold.CryptPaint;
using Mirewold.CryptPaint.Tiles;

namespace Lumenwise.Tests.Minigames;

public sealed class MazeLevelTests
{
    // Seconds. A child needs some time between two swipes, and waits for bats to pass.
    private const double Reaction = 0.7;
    private const double LongestWait = 6;
    private const double Slide = 0.3;
    private const double ShutTime = 2.1;
    private const double Step = 0.2;

    // The hardest stage takes 34.
    private const int MostTries = 300;

    // For new and changed stages: "MAZE_SEARCH=1" notes another way wherever the known one doesn't win.
    private static readonly bool mayNote = Environment.GetEnvironmentVariable("MAZE_SEARCH") == "1";

    public static TheoryData<string> Stages => [.. StageNames];

    private static IEnumerable<string> StageNames =>
        Directory.GetFiles(Path.Combine(TestRun.ContentFolder(), "bundles/maze/templates"), "level_*_*.json").Select(file => Path.GetFileNameWithoutExtension(file)!);

    [Theory]
    [MemberData(nameof(Stages))]
    public void Every_stage_can_be_won(string stage)
    {
        KnownWays ways = new("maze");
        var known = ways.Find(stage);
        if (known is not null && IsWon(stage, known))
            return;

        Assert.True(mayNote, $"{stage} is not won by {known ?? "any way in ways/maze.txt"}. If it was meant to change, search for a new one with MAZE_SEARCH=1.");
        var found = FindWay(stage);
        Assert.True(IsWon(stage, found));
        ways.Note(stage, found);
    }

    /// <summary>No stage can be begun anew, so nobody may ever have to.</summary>
    [Fact]
    public void Nobody_gets_stuck()
    {
        using MazeGame maze = new("level_1_0");

        var traps = from stage in StageNames
                    from trap in new MazeMap(maze.Run.Content.Template(stage)!.Get<TileMap>()!.rows).FindTraps()
                    select $"{stage}: {trap}";

        Assert.Empty(traps);
    }

    /// <summary>The floor is a letter: it stays upright, whole, and free of signs, however somebody drags the window while he plays.</summary>
    [Fact]
    public void A_letter_is_to_be_read_in_every_window()
    {
        using var maze = new MazeGame("level_2_2").Begin();
        maze.Slide("LRD");
        var (hero, unpainted) = (maze.Hero, maze.Unpainted.ToArray());

        maze.Run.Take(new PressEvent(0, new Vector2(10, 700)));
        maze.Wait(0.1);
        foreach (var (width, height) in ((int, int)[])[(1280, 720), (1024, 768), (1000, 990), (1000, 1000), (720, 1280)])
        {
            maze.Run.Do(() => maze.Run.Screen.Window = new Point(width, height));
            maze.Run.Take(new MoveEvent(0, new Vector2(10, maze.Run.Screen.Size.Y / 2))); // has only rested there
            maze.Wait(0.1);

            Assert.Equal((GameState.Playing, hero), (maze.Game.State, maze.Hero));
            Assert.Equal(unpainted, maze.Unpainted);
            var (view, screen) = (maze.Run.Stage.MainCamera!, Box.Around(maze.Run.Screen.Size / 2, maze.Run.Screen.Size));
            Box[] signs = [maze.BoxOf("WayOut"), maze.BoxOf("LevelCard"), maze.BoxOf("Coins"), maze.BoxOf("Gear")];
            foreach (var floor in maze.Run.Root.FindAll<FillableTile>())
            {
                var stone = Box.Around(view.ToView(floor.Object.WorldPosition.Flat), new Vector2(view.Points));
                Assert.True(screen.Contains(stone.Min) && screen.Contains(stone.Max));
                Assert.DoesNotContain(signs, stone.Meets);
            }
        }
    }

    private static bool IsWon(string stage, string way)
    {
        using var maze = new MazeGame(stage).Begin();
        foreach (var swipe in way.Split(' '))
        {
            maze.Wait(double.Parse(swipe[..^1], CultureInfo.InvariantCulture));
            maze.Swipe(swipe[^1]);
            maze.Wait(Slide);
        }

        return maze.Game.State == GameState.Win;
    }

    /// <summary>Finds the fewest swipes, then the moments for them: whenever one goes wrong it is tried again, a little later.</summary>
    private static string FindWay(string stage)
    {
        List<string> rows;
        using (var maze = new MazeGame(stage))
            rows = maze.Run.Content.Template(stage)!.Get<TileMap>()!.rows;
        var moves = new MazeMap(rows).Solve();
        Assert.NotNull(moves);

        double[] waits = [.. moves.Select((move, i) => !move.IsQuick && i > 0 && moves[i - 1].ShutsWalls ? ShutTime : Reaction)];
        var (soonest, tries) = (waits.ToArray(), 0);
        for (var failed = Play(stage, moves, waits); failed >= 0; failed = Play(stage, moves, waits))
        {
            Assert.True(++tries < MostTries, $"Swipe {failed + 1} of {string.Concat(moves.Select(move => move.Way))} still goes wrong after {tries} tries.");
            while (waits[failed] + Step > (moves[failed].IsHasty ? Reaction : moves[failed].IsQuick ? ShutTime - Slide : LongestWait))
            {
                Assert.True(--failed >= 0, "Whenever he sets out, he never arrives.");
            }

            waits[failed] += Step;
            soonest.AsSpan(failed + 1).CopyTo(waits.AsSpan(failed + 1));
        }

        return string.Join(' ', moves.Zip(waits, (move, wait) => string.Create(CultureInfo.InvariantCulture, $"{wait:0.0}{move.Way}")));
    }

    /// <summary>Tells which swipe came at the wrong moment, or -1 if the stage was won.</summary>
    private static int Play(string stage, List<MazeMap.Move> moves, double[] waits)
    {
        using var maze = new MazeGame(stage).Begin();
        for (var i = 0; i < moves.Count; i++)
        {
            maze.Wait(waits[i]);
            if (maze.Game.State != GameState.Playing)
                return i - 1; // it was wrong to come here just then

            maze.Swipe(moves[i].Way);
            maze.Wait(Slide);
            if (i < moves.Count - 1 && (maze.Game.State != GameState.Playing || maze.Hero != new Point(moves[i].End.X, -1 - moves[i].End.Y)))
                return i;
        }

        return maze.Game.State == GameState.Win ? -1 : moves.Count - 1;
    }
}
