namespace Lumenwise.Minigames.Bounce.Maps;

/// <summary>A layer of a tile map: the numbers of its tiles, row by row from the top left; 0 is an empty cell.</summary>
public sealed record LayerProxy(string name, uint[] tiles);
