namespace Lumenwise.Minigames.Cubes.Board;

/// <summary>Something that slides. Its place is counted in quarters of a cell, from the upper left one.</summary>
internal sealed class Piece
{
    /// <summary>Where it stands, or will be after this step.</summary>
    public Point gohere;

    /// <summary>Where it was a step before.</summary>
    public Point Before;

    /// <summary>0 for a stopper.</summary>
    public int Number;

    /// <summary>It stands. Otherwise it is on its way, or waits behind somebody who is.</summary>
    public bool thiscanmove = true;

    /// <summary>The next quarter is free.</summary>
    public bool movement;

    /// <summary>It becomes a part of another one, and is no more.</summary>
    public bool Tranforming;
}
