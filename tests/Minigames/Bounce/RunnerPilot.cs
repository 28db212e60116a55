using Lumenwise.Minigames.Bounce.Runner;

namespace Lumenwise.Tests.Minigames;

/// <summary>Taps for somebody who runs on and on: knows the blocks, and a way over each.</summary>
/// <param name="slip">How many seconds a tap comes too late, or too early below zero.</param>
internal sealed class RunnerPilot(RunnerGame game, Func<double>? slip = null)
{
    private static readonly Dictionary<string, List<IReadOnlyList<Unit>>> blocks = Read();

    private readonly Queue<(double At, int Jumps)> taps = [];
    private bool isGiant;
    private int known;

    /// <summary>The last one that it has seen.</summary>
    public string Block { get; private set; } = "";

    public void Steer()
    {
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
        if (map[known][^1].id is "GiantTransformer" or "NormalTransformer")
        {
            isGiant = map[known++][^1].id == "GiantTransformer";
            return;
        }

        // Some begin as shorter ones do.
        (Block, var columns) = blocks.Where(block => block.Value.Count <= map.Count - known).OrderByDescending(static block => block.Value.Count)
            .First(block => block.Value.Zip(map.Skip(known)).All(static pair => pair.First.SequenceEqual(pair.Second)));
        foreach (var (at, jumps) in isGiant ? [] : RunnerGame.WayOver(Block))
            taps.Enqueue((known - 1 + at + (slip?.Invoke() ?? 0) * RunnerGame.Speed, jumps));
        known += columns.Count;
    }

    private static Dictionary<string, List<IReadOnlyList<Unit>>> Read()
    {
        var files = new ContentFolder(TestRun.ContentFolder());
        return files.Names.Where(static name => name.StartsWith("bundles/bounce/Skipstone/Blocks/")).ToDictionary(
            static name => Path.GetFileNameWithoutExtension(name),
            name => Lumenwise.Minigames.Bounce.Runner.Block.Read(System.Text.Encoding.UTF8.GetString(files.Read(name)!)).ToList());
    }
}
