namespace Mirewold.CryptPaint.Tiles;

/// <summary>A cell of the maze that is being played.</summary>
/// <param name="WorldLocation">Its lower left corner.</param>
/// <param name="RefGameObject">What makes it behave; none for a cell that only is there.</param>
public sealed record WorldTile(Point LocalPlace, Vector2 WorldLocation, WorldTileType Type, GameObject? RefGameObject)
{
    public Vector2 Centre => WorldLocation + new Vector2(0.5f);
}
