using System.Collections.Immutable;

namespace Lumenwise.Engine.Tiles;

public enum Marks
{
    /// <summary>A sum of what is open: up 1, right 2, down 4, left 8; a corner between two closed sides 16, 32, 64, 128, clockwise from the upper right.</summary>
    Numbers,

    /// <summary>The open sides, of n, e, s and w. Open corners lie over them, as "corner-ne"; "-2" and "-3" take turns with the first.</summary>
    Letters,
}

/// <summary>Tiles of a kind that grow together: each shows where it ends.</summary>
public class JoinedLook : TileRules
{
    // Clockwise from above, first the sides and then the corners.
    private static readonly ImmutableArray<Point> around = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0), new(1, 1), new(1, -1), new(-1, -1), new(-1, 1)];
    private static readonly ImmutableArray<string> corners = ["corner-ne", "corner-se", "corner-sw", "corner-nw"];

    /// <summary>An art file.</summary>
    public required string file;

    /// <summary>How the names of its pictures begin.</summary>
    public required string name;

    public Marks marks;

    /// <summary>It goes on where the map has nothing, beyond its rim for instance.</summary>
    public bool joinsEmpty;

    /// <summary>Whether a neighbour belongs to this tile. None stands for an empty cell.</summary>
    protected virtual bool Joins(Tile tile, Tile? neighbour) => neighbour == tile || neighbour is null && joinsEmpty;

    protected internal override void Choose(TileMap map, Point cell, List<Art> looks)
    {
        var tile = map[cell.X, cell.Y]!;
        var open = 0;
        for (var i = 0; i < around.Length; i++)
            if (!Joins(tile, map[cell.X + around[i].X, cell.Y + around[i].Y]) && (i < 4 || (open & (1 << i - 4 | 1 << (i - 3) % 4)) == 0))
                open |= 1 << i;

        if (marks == Marks.Numbers)
        {
            looks.Add(Find(map, $"{name}-{open}") ?? throw new ContentException($"art/{file}.svg has no \"{name}-{open}\"."));
            return;
        }

        var sides = string.Concat("nesw".Where((_, i) => (open & 1 << i) != 0));
        var plain = sides == "" ? name : $"{name}-{sides}";
        var turn = TileMap.Chance(cell, 14) + 2; // every seventh is another one
        looks.Add((turn < 4 ? Find(map, $"{plain}-{turn}") : null) ?? Find(map, plain) ?? throw new ContentException($"art/{file}.svg has no \"{plain}\"."));
        for (var i = 0; i < 4; i++)
            if ((open & 16 << i) != 0 && Find(map, corners[i]) is { } corner)
                looks.Add(corner);
    }

    private Art? Find(TileMap map, string piece) => map.Run.Content.Find<Art>($"{file}#{piece}");
}
