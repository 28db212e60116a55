using Mirewold.CryptPaint.Level;

namespace Mirewold.CryptPaint.Tiles;

/// <summary>What makes a cell of the maze behave.</summary>
public abstract class BaseTileBehaviour : BaseBehaviour
{
    protected static LevelLoader Loader => GameManager.Instance.levelLoader;

    /// <summary>Bare stone; without it there is paint to be seen.</summary>
    protected bool IsCovered { set => Loader.SetCover(Cell, value); }

    private Point Cell => Loader.TileMapHandler.CellAt(Object.WorldPosition.Flat);

    /// <summary>Called once, when all cells of the level are there.</summary>
    public virtual void Configure() { }

    protected WorldTile? Neighbour(TileDirection direction) => Loader.GetWorldTileByTilePos(Cell + direction.Offset());
}
