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

    public static TheoryData<string> Stages => [.. StageNames];

    private static IEnumerable<string> StageNames =>
        Directory.GetFiles(Path.Combine(TestRun.ContentFolder(), "bundles/maze/templates"), "level_*_*.json").Select(file => Path.GetFileNameWithoutExtension(file)!);

    /// <summary>Goes the way that is known. Only where a stage is new, or has changed so that it leads nowhere, another one is searched and noted.</summary>
    [Theory]
    [MemberData(nameof(Stages))]
    public void Every_stage_can_be_won(string stage)
    {
        KnownWays ways = new("maze");
        if (ways.Find(stage) is { } known && IsWon(stage, known))
            return;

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

    /// <summary>In a window that lies each stage lies on its side, and is won by the same swipes, turned as it is.</summary>
    [Theory]
    [MemberData(nameof(Stages))]
    public void On_its_side_a_stage_plays_as_before(string stage)
    {
        using var maze = new MazeGame(stage, new Point(1280, 720)).Begin();

        Go(maze, string.Concat(new KnownWays("maze").Find(stage)!.Select(letter => "RULD".IndexOf(letter) is >= 0 and var way ? "DLUR"[way] : letter)));

        Assert.Equal((true, GameState.Win), (maze.Level.IsOnItsSide, maze.Game.State));
    }

    /// <summary>It lies or stands as it began, and all of it stays in view. The next one fits the window again.</summary>
    [Theory]
    [InlineData(1280, 720, 720, 1280)]
    [InlineData(720, 1280, 1280, 720)]
    [InlineData(1280, 720, 1000, 1000)]
    public void A_window_can_change_its_shape_in_the_middle_of_a_stage(int width, int height, int laterWidth, int laterHeight)
    {
        using var maze = new MazeGame("level_2_2", new Point(width, height)).Begin();
        maze.Slide(width > height ? "UDR" : "LRD");
        var (hero, unpainted) = (maze.Hero, maze.Unpainted.ToArray());

        maze.Run.Screen.Window = new Point(laterWidth, laterHeight);
        maze.Wait(0.1);

        Assert.Equal((GameState.Playing, hero, width > height), (maze.Game.State, maze.Hero, maze.Level.IsOnItsSide));
        Assert.Equal(unpainted, maze.Unpainted);
        var seen = maze.Run.Stage.MainCamera!.WorldBounds;
        Assert.All(maze.Run.Root.FindAll<FillableTile>(), floor => Assert.True(seen.Contains(new Vector2(floor.Object.WorldPosition.X, floor.Object.WorldPosition.Y))));

        maze.Run.Do(maze.Game.RestartLevel);
        maze.Until(() => maze.Game.State == GameState.StartUp);
        Assert.Equal(laterWidth > laterHeight, maze.Begin().Level.IsOnItsSide);
    }

    private static bool IsWon(string stage, string way)
    {
        using var maze = new MazeGame(stage).Begin();
        Go(maze, way);
        return maze.Game.State == GameState.Win;
    }

    /// <summary>Swipes as they are noted, such as "0.7R 1.1U": after so many seconds, that way.</summary>
    private static void Go(MazeGame maze, string way)
    {
        foreach (var swipe in way.Split(' '))
        {
            maze.Wait(double.Parse(swipe[..^1], CultureInfo.InvariantCulture));
            maze.Swipe(swipe[^1]);
            maze.Wait(Slide);
        }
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
        var soonest = waits.ToArray();
        for (var failed = Play(stage, moves, waits); failed >= 0; failed = Play(stage, moves, waits))
        {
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
