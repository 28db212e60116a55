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

    /// <summary>What takes its place in a maze that lies on its side: what was above is on the left then, and what was on the right is below.</summary>
    public static WorldTileType OnItsSide(WorldTileType type) => type switch
    {
        WorldTileType.SHIFTER_TOP_RIGHT => WorldTileType.SHIFTER_DOWN_LEFT,
        WorldTileType.SHIFTER_DOWN_LEFT => WorldTileType.SHIFTER_TOP_RIGHT,
        WorldTileType.CANNON_FIRE_RIGHT => WorldTileType.CANNON_FIRE_DOWN,
        WorldTileType.CANNON_FIRE_DOWN => WorldTileType.CANNON_FIRE_RIGHT,
        WorldTileType.CANNON_FIRE_LEFT => WorldTileType.CANNON_FIRE_UP,
        WorldTileType.CANNON_FIRE_UP => WorldTileType.CANNON_FIRE_LEFT,
        WorldTileType.SKULL_FLYING_RIGHT => WorldTileType.SKULL_FLYING_DOWN,
        WorldTileType.SKULL_FLYING_DOWN => WorldTileType.SKULL_FLYING_RIGHT,
        WorldTileType.SKULL_FLYING_LEFT => WorldTileType.SKULL_FLYING_UP,
        WorldTileType.SKULL_FLYING_UP => WorldTileType.SKULL_FLYING_LEFT,
        >= WorldTileType.TELEPORT_VERTICLE_1 and <= WorldTileType.TELEPORT_HORIZONTAL_7 => Other(type),
        _ => type,
    };

    // Each vertical door is followed by the horizontal one of its number.
    private static WorldTileType Other(WorldTileType door) => door + ((door - WorldTileType.TELEPORT_VERTICLE_1) % 2 == 0 ? 1 : -1);
}
