using System.Runtime.InteropServices;

namespace Lumenwise.Engine.Drawing;

/// <summary>A band that its object draws behind itself. Hidden or cleared, it begins anew where the object then is.</summary>
public sealed class Trail : Drawn
{
    /// <summary>How long each stretch can be seen.</summary>
    public float seconds = 0.5f;

    /// <summary>Where the object is, in its own units.</summary>
    public float width = 0.2f;

    public float endWidth;

    /// <summary>At its end; if it isn't given, it fades away.</summary>
    public Color? endColour;

    /// <summary>Whether it grows. What there is of it fades all the same.</summary>
    public bool isGrowing = true;

    private readonly List<Vector2> ownPoints = [];
    private readonly List<Vector2> places = []; // in the world, the oldest first
    private readonly List<double> times = [];

    public override Box Bounds => Line.BoundsOf(OwnPoints(), Math.Max(width, endWidth));

    [Callable]
    public void Clear()
    {
        places.Clear();
        times.Clear();
    }

    protected override void OnDisabled() => Clear();

    protected internal override void OnLateFrame()
    {
        var now = Run.Clock.GameTime;
        var old = 0;
        while (old < times.Count && times[old] <= now - seconds)
            old++;
        places.RemoveRange(0, old);
        times.RemoveRange(0, old);

        var here = Object.WorldPosition.Flat;
        if (!isGrowing || places.Count > 0 && places[^1] == here)
            return;

        places.Add(here);
        times.Add(now);
    }

    protected internal override void Paint(Pen pen)
    {
        if (places.Count > 1)
            new Ribbon(pen, endWidth, width, endColour ?? colour.Fade(0), colour).Paint(OwnPoints());
    }

    private ReadOnlySpan<Vector2> OwnPoints()
    {
        var place = Object.WorldPlace;
        ownPoints.Clear();
        foreach (var point in places)
            ownPoints.Add(place.Inward(point));
        return CollectionsMarshal.AsSpan(ownPoints);
    }
}
