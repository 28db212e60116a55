using System.Runtime.InteropServices;

namespace Lumenwise.Engine.Drawing;

/// <summary>A line through its points, in the world or on a canvas. The list may grow and change at any time; an empty one shows nothing.</summary>
public sealed class Line : Drawn
{
    public List<Vector2> points = [];

    /// <summary>In the units of its object: on a canvas in view points.</summary>
    public float width = 0.1f;

    /// <summary>At its end, if it isn't as wide as at its start.</summary>
    public float? endWidth;

    /// <summary>At its end, if it isn't the colour of its start.</summary>
    public Color? endColour;

    /// <summary>Its end meets its start.</summary>
    public bool isClosed;

    /// <summary>The points are places in the world, wherever its object is.</summary>
    public bool isInWorld;

    /// <summary>How long its dashes are. 0 for a whole line.</summary>
    public float dash;

    /// <summary>From dash to dash.</summary>
    public float gap = 0.1f;

    private readonly List<Vector2> dashPoints = [];
    private readonly List<Vector2> worldPoints = [];

    public override Box Bounds => BoundsOf(OwnPoints(), Math.Max(width, endWidth ?? 0));

    protected internal override void Paint(Pen pen)
    {
        var own = OwnPoints();
        if (own.Length == 0)
            return;

        var ribbon = new Ribbon(pen, width, endWidth ?? width, colour, endColour ?? colour);
        if (dash > 0 && gap > 0)
            ribbon.Dash(own, isClosed, dash, gap, dashPoints);
        else
            ribbon.Paint(own, isClosed);
    }

    internal static Box BoundsOf(ReadOnlySpan<Vector2> points, float width)
    {
        if (points.Length == 0)
            return default;

        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        return new Box(min - new Vector2(width), max + new Vector2(width));
    }

    private ReadOnlySpan<Vector2> OwnPoints()
    {
        if (!isInWorld)
            return CollectionsMarshal.AsSpan(points);

        var place = Object.WorldPlace;
        worldPoints.Clear();
        foreach (var point in points)
            worldPoints.Add(place.Inward(point));
        return CollectionsMarshal.AsSpan(worldPoints);
    }
}
