namespace Lumenwise.App.Painting;

/// <summary>Pictures are printed in their own size, half of it, twice of it and so on. In between a larger one is shown smaller.</summary>
internal static class PrintSize
{
    public const int Smallest = -4;
    public const int Largest = 2;

    // Nobody sees that a picture is so little larger than its print.
    private const float Stretch = 1.1f;

    /// <summary>0 for its own size, -1 for half of it, 1 for twice.</summary>
    public static int For(float zoom) => zoom is > Stretch / 2 and <= Stretch ? 0
        : zoom <= 0 ? Smallest
        : Math.Clamp((int)MathF.Ceiling(MathF.Log2(zoom / Stretch)), Smallest, Largest);
}
