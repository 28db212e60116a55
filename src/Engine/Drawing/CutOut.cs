using System.Runtime.InteropServices;

namespace Lumenwise.Engine.Drawing;

/// <summary>A shape filled with colour, as if cut out of paper. Its outline may bend in and out, but not cross itself.</summary>
public sealed class CutOut : Drawn
{
    public List<Vector2> outline = [];

    /// <summary>One for each point of the outline, melting into each other. If there are none, all is of one colour.</summary>
    public List<Color> colours = [];

    // Half as wide as the bands that hide the seams, in view points.
    private const float SeamReach = 1.5f;

    private int[]? corners;
    private (int From, int To)[] seams = [];

    public override Box Bounds => Line.BoundsOf(CollectionsMarshal.AsSpan(outline), 0);

    protected internal override void Paint(Pen pen)
    {
        if (corners is null)
        {
            corners = Triangles.Fill(outline);
            seams = [.. FindSeams(corners)];
        }

        if (corners.Length == 0)
            return;

        // A triangle is a quad whose last two corners are one.
        var painted = pen.Begin(null, corners.Length / 3 * 4);
        for (var i = 0; i < painted.Length; i++)
        {
            var point = corners[i / 4 * 3 + Math.Min(i % 4, 2)];
            painted[i] = CornerAt(pen, point, Vector2.Zero);
        }

        // Each triangle has soft edges, also where another one goes on.
        var bands = pen.Begin(null, colour.A == 255 ? seams.Length * 4 : 0);
        for (var i = 0; i < bands.Length; i += 4)
        {
            var (from, to) = seams[i / 4];
            var along = Vector2.Normalize(outline[to] - outline[from]) * (SeamReach / pen.Scale);
            var side = new Vector2(-along.Y, along.X);
            (bands[i], bands[i + 1]) = (CornerAt(pen, from, along + side), CornerAt(pen, to, side - along));
            (bands[i + 2], bands[i + 3]) = (CornerAt(pen, from, along - side), CornerAt(pen, to, -along - side));
        }
    }

    /// <summary>Where two triangles meet: all their edges that are none of the outline's.</summary>
    private IEnumerable<(int From, int To)> FindSeams(int[] triangles)
    {
        for (var i = 0; i < triangles.Length; i++)
        {
            var (from, to) = (triangles[i], triangles[i % 3 == 2 ? i - 2 : i + 1]);
            if (to - from > 1 && to - from < outline.Count - 1 && outline[from] != outline[to])
                yield return (from, to);
        }
    }

    private Corner CornerAt(Pen pen, int point, Vector2 off) =>
        new(pen.ToView(outline[point] + off), default, pen.Mix(colours.Count > point ? colours[point] : colour));
}
