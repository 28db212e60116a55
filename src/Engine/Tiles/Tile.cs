namespace Lumenwise.Engine.Tiles;

/// <summary>What a cell of a map can hold. All cells share it.</summary>
[Folder("tiles")]
public sealed class Tile : Asset
{
    private Vector2[]? corners;

    /// <summary>Stands for it in the rows of a map.</summary>
    public string letter = "";

    /// <summary>With its pivot in the middle of the cell.</summary>
    public Art? art;

    /// <summary>Now and then one of these takes its place.</summary>
    public List<Art> others = [];

    /// <summary>They choose its look by what is around it.</summary>
    public TileRules? rules;

    /// <summary>All of the cell stops things.</summary>
    public bool isSolid;

    /// <summary>The corners of what stops things, if it isn't the whole cell: from 0, 0 in the lower left to 1, 1.</summary>
    public List<Vector2> shape = [];

    /// <summary>Of its shape, counter-clockwise; none if it has no shape.</summary>
    internal ReadOnlySpan<Vector2> Corners => corners ??= FindCorners();

    internal bool IsWhole => shape.Count == 0 && isSolid;

    /// <summary>Whether a point of the cell lies in its shape.</summary>
    internal bool Covers(Vector2 point) => Corners.Surrounds(point);

    private Vector2[] FindCorners()
    {
        if (shape.Count == 0)
            return IsWhole ? [new(0, 0), new(1, 0), new(1, 1), new(0, 1)] : [];

        return shape.Area() > 0 ? [.. shape] : [.. Enumerable.Reverse(shape)];
    }
}
