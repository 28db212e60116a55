namespace Lumenwise.Benchmarks;

/// <summary>What the program takes when all places and games have been seen more than once: what is drawn and thrown away must not pile up.</summary>
internal static class Tour
{
    private const int Rounds = 2;
    private const int Pause = 100; // milliseconds

    /// <param name="program">The published one.</param>
    /// <param name="data">A folder for what the player leaves behind.</param>
    public static Result Measure(string program, string data)
    {
        var script = Path.Combine(data, "tour.txt");
        File.WriteAllText(script, $"repeat {Rounds}\n{Places.Visit("real 0.2")}{Places.VisitGames("real 0.2")}end\n");
        using var player = Children.Start(program, "script", script, "--window", "--data", Path.Combine(data, "tour"));
        var last = 0.0;
        while (!player.WaitForExit(Pause))
        {
            player.Refresh();
            if (!player.HasExited && player.WorkingSet64 is > 0 and var now)
                last = now / 1e6;
        }

        return new Result("memory after long play", last, "MB", 380);
    }
}
