using System.Runtime.InteropServices;

namespace Lumenwise.Engine.Drawing;

/// <summary>A shape filled with colour, as if cut out of paper. Its outline may bend in and out, but not cross itself.</summary>
public sealed class CutOut : Drawn
{
    public List<Vector2> outline = [];

    /// <summary>One for each point of the outline, melting into each other. If there are none, all is of one colour.</summary>
    public List<Color> colours = [];

    private int[]? corners;

    public override Box Bounds => Line.BoundsOf(CollectionsMarshal.AsSpan(outline), 0);

    /// <summary>Takes over a changed outline.</summary>
    public void Renew() => corners = null;

    protected internal override void Paint(Pen pen)
    {
        corners ??= Triangles.Fill(outline);
        if (corners.Length == 0)
            return;

        // A triangle is a quad whose last two corners are one.
        var painted = pen.Begin(null, corners.Length / 3 * 4);
        for (var i = 0; i < painted.Length; i++)
        {
            var point = corners[i / 4 * 3 + Math.Min(i % 4, 2)];
            painted[i] = new Corner(pen.ToView(outline[point]), default, pen.Mix(colours.Count > point ? colours[point] : colour));
        }
    }
}
