namespace Lumenwise.Game;

/// <summary>Which game this is, so that a report can be tied to it.</summary>
public static class Edition
{
    /// <summary>One more for each version that families get.</summary>
    public static int Number { get; } = typeof(Edition).Assembly.GetName().Version!.Major;

    /// <summary>"(1a2b3c4d)": what it was built from. Empty if nobody knew.</summary>
    public static string Commit { get; } = AppContext.GetData("Lumenwise.Commit") as string ?? "";

    /// <summary>"Lumenwise 2 (1a2b3c4d)".</summary>
    public static string Name => $"Lumenwise {Number} {Commit}".TrimEnd();
}
