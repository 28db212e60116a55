/*
 * Names the eight neighbours of a cell and turns each into a step on the grid, with y growing
 * upwards.
 */
namespace Mirewold.CryptPaint.Tiles;

/// <summary>Where a neighbour lies.</summary>
public enum TileDirection { TOP_LEFT, TOP, TOP_RIGHT, LEFT, RIGHT, DOWN_LEFT, DOWN, DOWN_RIGHT }

public static class TileDirections
{
    /// <summary>
    /// The last arm serves DOWN_RIGHT, and also any value without an arm of its own.
    /// </summary>
    public static Point Offset(this TileDirection direction) => direction switch
    {
        TileDirection.TOP_LEFT => new(-1, 1),
        TileDirection.TOP => new(0, 1),
        TileDirection.TOP_RIGHT => new(1, 1),
        TileDirection.LEFT => new(-1, 0),
        TileDirection.RIGHT => new(1, 0),
        TileDirection.DOWN_LEFT => new(-1, -1),
        TileDirection.DOWN => new(0, -1),
        _ => new(1, -1),
    };
}
