namespace Lumenwise.Engine.Tiles;

/// <summary>Chooses the look of a tile by the eight around it. Games have their own kinds.</summary>
public abstract class TileRules
{
    /// <summary>Adds what a cell shows, from back to front. It is asked again when something around the cell has changed.</summary>
    protected internal abstract void Choose(TileMap map, Point cell, List<Art> looks);
}
