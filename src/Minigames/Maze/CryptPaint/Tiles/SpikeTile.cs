/*
 * Configure looks at the four neighbours and puts a copy of the trap on each that is starting or
 * fillable floor; other types, and sides without a cell, get none.
 */
namespace Mirewold.CryptPaint.Tiles;

/// <summary>A block with a trap on each plain floor beside it.</summary>
public sealed class SpikeTile : BaseTileBehaviour
{
    public required SpikeTrigger m_TriggerPrefab;

    private readonly List<SpikeTrigger> m_Triggers = [];

    public override void Configure()
    {
        // The angle turns the trap away from the block: 0 is up, 90 left.
        foreach (var (direction, angle) in new[] { (TileDirection.TOP, 0), (TileDirection.LEFT, 90), (TileDirection.RIGHT, -90), (TileDirection.DOWN, 180) })
            if (Neighbour(direction) is { Type: WorldTileType.STARTING_TILE or WorldTileType.FILLABLE_TILE } floor)
                AddSpikes(floor.WorldLocation, angle);
    }

    private void AddSpikes(Vector2 worldPos, float angle)
    {
        var trap = m_TriggerPrefab.Object.Copy(Object);
        // From the cell's corner to its middle: (3, 2) becomes (3.5, 2.5).
        trap.WorldPosition = new Vector3(worldPos + new Vector2(0.5f), 0);
        trap.Turn = angle;
        m_Triggers.Add(trap.Get<SpikeTrigger>()!);
        m_Triggers[^1].Configure();
    }
}
