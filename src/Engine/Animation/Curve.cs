namespace Lumenwise.Engine.Animation;

/// <summary>A soft line through its points, from left to right. It never goes higher or lower than the two points around it.</summary>
public sealed class Curve
{
    public List<Vector2> points = [];

    /// <summary>Its height here. Outside it goes on as high as its ends.</summary>
    public float At(float x)
    {
        var next = 0;
        while (next < points.Count && points[next].X <= x)
            next++;
        if (next == 0 || next == points.Count)
            return points.Count == 0 ? 0 : points[Math.Max(next - 1, 0)].Y;

        var (from, to) = (points[next - 1], points[next]);
        var width = to.X - from.X;
        var (time, rise) = ((x - from.X) / width, to.Y - from.Y);
        var (leave, arrive) = (Slope(next - 1) * width, Slope(next) * width);
        return from.Y + time * (leave + time * (3 * rise - 2 * leave - arrive + time * (leave + arrive - 2 * rise)));
    }

    // Flat at ends and summits. Elsewhere the gentler side counts more, which keeps the line between its points.
    private float Slope(int at)
    {
        if (at == 0 || at == points.Count - 1)
            return 0;

        var (before, after) = (Steepness(at), Steepness(at + 1));
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }

    private float Steepness(int next) => (points[next].Y - points[next - 1].Y) / (points[next].X - points[next - 1].X);
}
