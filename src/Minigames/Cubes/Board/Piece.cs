namespace Lumenwise.Minigames.Cubes.Board;

/// <summary>Something that slides. Its place is counted in quarters of a cell, from the upper left one.</summary>
internal sealed class Piece
{
    public Point At;

    /// <summary>Where it was a quarter before.</summary>
    public Point Before;

    /// <summary>0 for a stopper.</summary>
    public int Number;

    /// <summary>On its way, or waiting behind somebody who is.</summary>
    public bool IsSliding;

    /// <summary>The next quarter is free.</summary>
    public bool Goes;

    /// <summary>It has become a part of another one.</summary>
    public bool IsGone;
}
