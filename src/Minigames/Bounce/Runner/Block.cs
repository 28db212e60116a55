namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>The whole course of this run as far as it is made, column by column.</summary>
public static class Block
{
    private static readonly PerVisit<List<IReadOnlyList<Unit>>> columns = new(static () => []);

    /// <summary>Each column goes upwards from its lowest cell.</summary>
    public static List<IReadOnlyList<Unit>> map => columns.Value;

    public static void Clear() => columns.Value = [];

    /// <summary>Blocks that come again share their columns: the course grows by a name a metre.</summary>
    public static void AddUnits(IReadOnlyList<IReadOnlyList<Unit>> grid) => map.AddRange(grid);

    public static IReadOnlyList<Unit> getColumn(int col) => map[col];

    /// <summary>A block as it is written: rows from the lowest one up, with commas between the cells. What follows the last line feed doesn't count.</summary>
    public static IReadOnlyList<IReadOnlyList<Unit>> Read(string text)
    {
        var rows = text.Split('\n')[..^1].Select(line => line.Split(',')).ToList();
        return [.. Enumerable.Range(0, rows[0].Length).Select(column => (IReadOnlyList<Unit>)[.. rows.Select(row => new Unit(row[column]))])];
    }
}
