namespace Lumenwise.Engine.Interface;

/// <summary>What of its parent's frame holds a frame.</summary>
public enum Hold { Middle, Left, Right, Upper, Lower, UpperLeft, UpperRight, LowerLeft, LowerRight, All }

public static class Holding
{
    /// <summary>The point that stands for it: 0, 0 is the lower left corner, 1, 1 the upper right one.</summary>
    public static Vector2 Point(this Hold hold) => new(
        hold is Hold.Left or Hold.UpperLeft or Hold.LowerLeft ? 0 : hold is Hold.Right or Hold.UpperRight or Hold.LowerRight ? 1 : 0.5f,
        hold is Hold.Lower or Hold.LowerLeft or Hold.LowerRight ? 0 : hold is Hold.Upper or Hold.UpperLeft or Hold.UpperRight ? 1 : 0.5f);
}
