using Lumenwise.Minigames.Bounce.Runner;

namespace Lumenwise.Tests.Minigames;

/// <summary>Rolls over every block of the course, with taps that are known to lead on and come a tenth of a second too early or too late.</summary>
public sealed class RunnerBlockTests
{
    /// <summary>Columns before the first block. What stands in a column of the course is one further to the left.</summary>
    private const int Before = 4;

    private static readonly string[] names =
    [
        "11", "HoldJump", "21", "22", "23", "31", "32", "33", "34", "41", "42", "43", "44", "45", "46", "47",
        "51", "52", "53", "54", "55", "56", "57", "61", "62", "63", "64", "65", "66", "67",
    ];

    public static TheoryData<double, double> Ways => new() { { 60, 0 }, { 60, -0.1 }, { 60, 0.1 }, { 25, 0 }, { 25, -0.08 }, { 25, 0.08 }, { 144, -0.1 }, { 144, 0.1 } };

    [Theory]
    [MemberData(nameof(Ways))]
    public void Every_block_can_be_passed(double framesASecond, double slip)
    {
        var (course, taps, ends) = Join();
        using var game = new RunnerGame(framesASecond, files: ("Skipstone/Blocks/11.txt", course));
        game.Begin();

        for (; game.At.X < ends[^1].End; game.Frame())
        {
            var (name, begin, _) = ends.First(block => game.At.X < block.End);
            Assert.True(game.Course.gameStarted, $"It fell in block {name}, {game.At.X - begin:0.0} columns from its begin and {game.At.Y:0.0} high, with a slip of {slip}.");
            if (taps.TryPeek(out var next) && game.At.X >= next.At + slip * RunnerGame.Speed)
                game.Press(taps.Dequeue().Jumps);
        }
    }

    // All blocks in a row, when to tap on them and for how many jumps, and where each ends.
    private static (string Course, Queue<(float At, int Jumps)> Taps, List<(string Name, float Begin, float End)> Ends) Join()
    {
        var files = new ContentFolder(TestRun.ContentFolder());
        var (start, taps, ends) = (Before - 1f, new Queue<(float, int)>(), new List<(string, float, float)>());
        var rows = Enumerable.Range(0, 10).Select(row => new List<string> { "", row == 2 ? "StartGame" : "", "", "" }).ToList();
        foreach (var name in names)
        {
            var block = Block.Read(System.Text.Encoding.UTF8.GetString(files.Read($"bundles/bounce/Skipstone/Blocks/{name}.txt")!));
            foreach (var (at, jumps) in RunnerGame.WayOver(name))
                taps.Enqueue((start + at, jumps));
            for (var row = 0; row < rows.Count; row++)
                rows[row].AddRange(block.Select(column => row < column.Count && column[row].id != "StartGame" ? column[row].id : ""));
            ends.Add((name, start, start += block.Count));
        }

        return (string.Join('\n', [.. rows.Select(static row => string.Join(',', row)), ""]), taps, ends);
    }
}
