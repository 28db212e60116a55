namespace Mirewold.CryptPaint.Tiles;

/// <summary>A cell that changes when the one beside it is painted.</summary>
public interface ITriggerByNeighborTile
{
    void Trigger();
}
