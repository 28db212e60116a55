namespace Lumenwise.Engine.Interface;

/// <summary>What of its parent's frame holds a frame.</summary>
public enum Hold { Middle, Left, Right, Upper, Lower, UpperLeft, UpperRight, LowerLeft, LowerRight, All }

public static class Holding
{
    /// <summary>The point that stands for it: 0, 0 is the lower left corner, 1, 1 the upper right one.</summary>
    public static Vector2 Point(this Hold hold) => hold switch
    {
        Hold.UpperLeft => new(0, 1),
        Hold.Upper => new(0.5f, 1),
        Hold.UpperRight => new(1, 1),
        Hold.Left => new(0, 0.5f),
        Hold.Right => new(1, 0.5f),
        Hold.LowerLeft => new(0, 0),
        Hold.Lower => new(0.5f, 0),
        Hold.LowerRight => new(1, 0),
        _ => new(0.5f, 0.5f),
    };
}
