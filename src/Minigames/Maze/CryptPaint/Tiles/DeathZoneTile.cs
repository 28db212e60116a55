namespace Mirewold.CryptPaint.Tiles;

/// <summary>A pit. Whoever slides into it is lost.</summary>
public sealed class DeathZoneTile : BaseTileBehaviour, ITriggerByNeighborTile
{
    public override void Configure() => IsCovered = true;

    public void Trigger() => IsCovered = false;
}
