/*
 * Tests cell types against ranges of WorldTileType, so both results hang on the order of that
 * enum: a member inserted between two bounds counts as inside, and a number outside them gives
 * false.
 */
namespace Mirewold.CryptPaint.Tiles;

public static class WorldTileUtils
{
    /// <summary>Whether the hero paints such a cell.</summary>
    public static bool IsFillableTile(int type) => (WorldTileType)type is
        >= WorldTileType.STARTING_TILE and <= WorldTileType.SHIFTER_DOWN_LEFT
        or >= WorldTileType.TELEPORT_VERTICLE_1 and <= WorldTileType.TELEPORT_HORIZONTAL_7
        or >= WorldTileType.SKULL_FLYING_UP and <= WorldTileType.TIMER_WALL;

    public static bool IsTeleportTile(int type) =>
        (WorldTileType)type is >= WorldTileType.TELEPORT_VERTICLE_1 and <= WorldTileType.TELEPORT_HORIZONTAL_7;
}
