namespace Mirewold.CryptPaint.Level;

/// <summary>Walls grow together, also with the nothing around the maze. Where they are thick something is carved into them now and then.</summary>
public sealed class OverrideWallRuleTile : JoinedLook
{
    private const int OneInCalm = 3;
    private const int OneInLoud = 37;

    /// <summary>Carved in groups of two, aslant: in rows it would look like a pattern.</summary>
    public Art? calm;

    /// <summary>Carved once or twice in a maze.</summary>
    public Art? loud;

    protected override bool Joins(Tile tile, Tile? neighbour) => neighbour is null || neighbour.rules is OverrideWallRuleTile;

    protected override void Choose(TileMap map, Point cell, List<Art> looks)
    {
        base.Choose(map, cell, looks);
        if (!IsThick(map, cell))
            return;

        if (loud is not null && TileMap.Chance(cell, OneInLoud) == 0)
            looks.Add(loud);
        else if (calm is not null && (cell.X + cell.Y) % 2 == 0 && TileMap.Chance(new Point(cell.X >> 1, cell.Y >> 1), OneInCalm) == 0)
            looks.Add(calm);
    }

    // The rim is not: of that a wide window shows less than a cell.
    private static bool IsThick(TileMap map, Point cell)
    {
        for (var i = 0; i < 9; i++)
            if (map[cell.X - 1 + i % 3, cell.Y - 1 + i / 3]?.rules is not OverrideWallRuleTile)
                return false;

        return true;
    }
}
