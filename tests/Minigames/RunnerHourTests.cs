/*
 * Plays the shipped runner for some minutes of game time and checks that the ball never falls,
 * covers the right distance, and stays within bounds for memory and real time. The constructor
 * reads the shipped blocks. Before each frame the Pilot compares them with the columns in the map
 * and queues the taps that lead over the block it recognises.
 */
using System.Diagnostics;
using System.Globalization;
using Lumenwise.Minigames.Bounce.Runner;

namespace Lumenwise.Tests.Minigames;

/// <summary>Somebody runs on and on, over whatever chance puts before him.</summary>
public sealed class RunnerHourTests
{
    /// <summary>Bytes in a frame, on the average of a minute: names of distances, sounds, jumps.</summary>
    private const double LittleGarbage = 1500;

    private readonly Dictionary<string, List<IReadOnlyList<Unit>>> blocks = [];

    public RunnerHourTests()
    {
        var files = new ContentFolder(TestRun.ContentFolder());
        foreach (var file in files.Names.Where(static name => name.StartsWith("bundles/bounce/Skipstone/Blocks/")))
            blocks.Add(Path.GetFileNameWithoutExtension(file), [.. Block.Read(System.Text.Encoding.UTF8.GetString(files.Read(file)!))]);
    }

    [Fact]
    public void A_long_run_leaves_no_more_garbage_than_a_short_one()
    {
        // At least two minutes are needed: the first is skipped below, and Max throws when nothing
        // is left.
        var minutes = int.Parse(Environment.GetEnvironmentVariable("RUNNER_MINUTES") ?? "5", CultureInfo.InvariantCulture);
        using var game = new RunnerGame();
        game.Begin();
        var pilot = new Pilot(game, blocks);
        List<double> garbage = [];
        var watch = Stopwatch.StartNew();

        for (var minute = 0; minute < minutes; minute++)
        {
            // This count only grows, whatever is collected, so the difference is what 3600 frames
            // allocated, the pilot's share included.
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var frame = 0; frame < 3600; frame++)
            {
                pilot.Steer();
                game.Frame();
                Assert.True(game.Course.gameStarted, $"It fell after {game.At.X} metres, in block {pilot.Block}.");
            }

            garbage.Add((GC.GetAllocatedBytesForCurrentThread() - before) / 3600.0);
        }

        // Five minutes at 7.8 metres a second make 2340 metres, so the ball must be between 2310
        // and 2370.
        Assert.InRange(game.At.X, minutes * 60 * RunnerGame.Speed - 30, minutes * 60 * RunnerGame.Speed + 30);
        Assert.InRange(garbage.Skip(1).Max(), 0, LittleGarbage);
        Assert.True(watch.Elapsed.TotalSeconds < minutes * 2, $"{minutes} minutes took {watch.Elapsed.TotalSeconds:0.0} seconds.");
    }

    /// <summary>Knows the blocks, and a way over each.</summary>
    private sealed class Pilot(RunnerGame game, Dictionary<string, List<IReadOnlyList<Unit>>> blocks)
    {
        private readonly Queue<(float At, int Jumps)> taps = [];
        private bool isGiant;
        private int known;

        public string Block { get; private set; } = "";

        public void Steer()
        {
            // The first column not yet looked at is kept in known. One call takes in one block or
            // one transformer at most.
            if (game.At.X + 12 > known)
                Look();
            if (taps.TryPeek(out var next) && game.At.X >= next.At)
                game.Press(taps.Dequeue().Jumps);
        }

        // A column stands one to the left of its number.
        private void Look()
        {
            var map = Lumenwise.Minigames.Bounce.Runner.Block.map;
            if (known >= map.Count)
                return;
            // A transformer is a column of its own between blocks, and decides whether the blocks
            // after it get taps.
            if (map[known][^1].id is "GiantTransformer" or "NormalTransformer")
            {
                isGiant = map[known++][^1].id == "GiantTransformer";
                return;
            }

            // Some begin as shorter ones do.
            (Block, var block) = blocks.Where(block => block.Value.Count <= map.Count - known).OrderByDescending(static block => block.Value.Count)
                .First(block => block.Value.Zip(map.Skip(known)).All(static pair => pair.First.SequenceEqual(pair.Second)));
            // A giant gets none. Otherwise a tap at 3 in a block that begins at column 20 is due
            // at 20 - 1 + 3 = 22 metres.
            foreach (var (at, jumps) in isGiant ? [] : RunnerGame.WayOver(Block))
                taps.Enqueue((known - 1 + at, jumps));
            known += block.Count;
        }
    }
}
