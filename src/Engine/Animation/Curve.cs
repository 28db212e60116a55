namespace Lumenwise.Engine.Animation;

/// <summary>A soft line through its points, from left to right. It never goes higher or lower than the two points around it.</summary>
public sealed class Curve
{
    public List<Vector2> points = [];

    /// <summary>Its height here. Outside it goes on as high as its ends.</summary>
    public float At(float x) => At(points, x);

    /// <summary>The same for bare points. With an ease each stretch goes by that one.</summary>
    internal static float At(List<Vector2> points, float x, Ease? ease = null)
    {
        var next = 0;
        while (next < points.Count && points[next].X <= x)
            next++;
        if (next == 0 || next == points.Count)
            return points.Count == 0 ? 0 : points[Math.Max(next - 1, 0)].Y;

        var (from, to) = (points[next - 1], points[next]);
        var width = to.X - from.X;
        var (time, rise) = ((x - from.X) / width, to.Y - from.Y);
        if (ease is { } way)
            return from.Y + rise * way.At(time);

        var (leave, arrive) = (Slope(points, next - 1) * width, Slope(points, next) * width);
        return from.Y + time * (leave + time * (3 * rise - 2 * leave - arrive + time * (leave + arrive - 2 * rise)));
    }

    // Flat at ends and summits. Elsewhere the gentler side counts more, which keeps the line between its points.
    private static float Slope(List<Vector2> points, int at)
    {
        if (at == 0 || at == points.Count - 1)
            return 0;

        var (before, after) = (Steepness(points, at), Steepness(points, at + 1));
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }

    private static float Steepness(List<Vector2> points, int next) => (points[next].Y - points[next - 1].Y) / (points[next].X - points[next - 1].X);
}
