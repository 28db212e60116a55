namespace Lumenwise.Benchmarks;

/// <summary>What the small games do while a child only looks at their menus: the busiest one counts.</summary>
internal static class Menus
{
    // Seconds: until the last of its first pictures has gone, and nobody greets the player any more; and from then on.
    private const int Arrival = 9;
    private const int Look = 2;

    /// <param name="program">The published one.</param>
    /// <param name="data">A folder for what the player leaves behind.</param>
    public static Result Measure(string program, string data)
    {
        var script = Path.Combine(data, "menus.txt");
        File.WriteAllText(script, $"{Places.EnterGames($"real {Arrival}\nprint scene\nreal {Look}\nprint scene")}real 1\n");
        using var player = Children.Start(program, "script", script, "--window", "--data", Path.Combine(data, "menus"));
        var (busiest, most) = ("", 0.0);
        while (player.StandardOutput.ReadLine() is { } menu)
        {
            var before = PublishedProgram.OwnTime(player);
            player.StandardOutput.ReadLine();
            var share = (PublishedProgram.OwnTime(player) - before).TotalSeconds / Look * 100;
            if (share > most)
                (busiest, most) = (menu, share);
        }

        player.WaitForExit();
        return new Result($"idle in the menu {busiest}", most, "% of a core", 2);
    }
}
