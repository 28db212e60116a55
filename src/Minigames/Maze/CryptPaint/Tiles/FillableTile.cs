/*
 * Configure looks up the neighbours on the four sides once, so all cells must be there by then,
 * and Fill tells them when this floor is painted.
 */
namespace Mirewold.CryptPaint.Tiles;

/// <summary>Floor that can be painted.</summary>
public class FillableTile : BaseTileBehaviour
{
    private ITriggerByNeighborTile?[] m_TriggerNeighbors = [];

    public bool hasFilled { get; private set; }

    public override void Configure()
    {
        hasFilled = false;
        IsCovered = true;
        m_TriggerNeighbors = [Find(TileDirection.TOP), Find(TileDirection.RIGHT), Find(TileDirection.DOWN), Find(TileDirection.LEFT)];

        ITriggerByNeighborTile? Find(TileDirection direction) => Neighbour(direction)?.RefGameObject?.Get<ITriggerByNeighborTile>();
    }

    public void Fill()
    {
        // PlayerMovement looks at hasFilled before it calls; a second call would trigger the
        // neighbours again.
        hasFilled = true;
        IsCovered = false;
        foreach (var neighbour in m_TriggerNeighbors)
            neighbour?.Trigger();
    }
}
