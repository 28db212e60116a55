namespace Corvane.Kindling.Framework;

public static class MathHelpers
{
    /// <summary>The rest has the sign of the divisor: -1 of 360 is 359.</summary>
    public static float Mod(float dividend, float divisor) => dividend - MathF.Floor(dividend / divisor) * divisor;
}
