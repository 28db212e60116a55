namespace Lumenwise.Game.MinigameKit.GridEditor2D;

/// <summary>Marks a layer whose tiles are put together, and says how.</summary>
public sealed class TileManager : Component
{
    public bool addCollider;
    public bool dirty;
}
