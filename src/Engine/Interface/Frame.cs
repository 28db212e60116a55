namespace Lumenwise.Engine.Interface;

/// <summary>
/// A rectangle on a canvas, in view points. It is held by two anchors on the frame of its object's parent, and keeps its distance
/// from them whatever happens to that one. In a file its object's "at" is that distance.
/// </summary>
public sealed class Frame : Component
{
    /// <summary>Short for both anchors and the pivot: the same side or corner of both frames. With "All" it is as large as its parent, and the size comes on top.</summary>
    public Hold? hold;

    /// <summary>Where the anchors are on the parent's frame: 0, 0 is its lower left corner, 1, 1 the upper right one. Apart, they stretch this frame.</summary>
    public Vector2 anchorMin = new(0.5f, 0.5f);

    public Vector2 anchorMax = new(0.5f, 0.5f);

    /// <summary>The point of this frame where its object is.</summary>
    public Vector2 pivot = new(0.5f, 0.5f);

    /// <summary>What the frame has beyond what the anchors span.</summary>
    public Vector2 size = new(100, 100);

    /// <summary>A press on it goes no further, even if nobody here answers.</summary>
    public bool isSolid;

    private Vector2 anchorPoint;
    private Vector2 span;

    /// <summary>In view points, before its object's scale.</summary>
    public Vector2 Size
    {
        get => span + size;
        set
        {
            if (value == Size)
                return;

            size = value - span;
            RefitChildren();
        }
    }

    /// <summary>Around the pivot, as its object sees it.</summary>
    public Box Box => new(-pivot * Size, (Vector2.One - pivot) * Size);

    /// <summary>What it covers of the screen, in view points, y down. Nothing if it lies on no canvas.</summary>
    public Box InView => Object.Canvas is { } canvas ? canvas.ToView(Box.In(Object.WorldPlace)) : default;

    /// <summary>How far the pivot is from its place between the anchors.</summary>
    public Vector2 At
    {
        get => Object.Position.Flat - anchorPoint;
        set => Object.Position = new Vector3(anchorPoint + value, Object.Position.Z);
    }

    /// <summary>How it is held, and its distance from there: kept, it can be put back.</summary>
    public (Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 At) Held
    {
        get => (anchorMin, anchorMax, pivot, At);
        set
        {
            (anchorMin, anchorMax, pivot) = (value.AnchorMin, value.AnchorMax, value.Pivot);
            Refit();
            At = value.At;
            RefitChildren(); // they hang on its pivot
        }
    }

    /// <summary>Moves the anchors. The frame keeps its distance and its size beyond them.</summary>
    public void Anchor(Vector2 min, Vector2 max)
    {
        (anchorMin, anchorMax) = (min, max);
        Refit();
    }

    /// <summary>Lets another side or corner of the parent hold it, as if it had been written so.</summary>
    public void HoldTo(Hold side, Vector2 at)
    {
        hold = side;
        Refit();
        At = at;
        RefitChildren(); // they hang on its pivot
    }

    /// <summary>A point of the screen, as its object sees it.</summary>
    public Vector2 FromView(Vector2 view) => Object.WorldPlace.Inward(Object.Canvas?.FromView(view) ?? default);

    /// <summary>Whether a point of the canvas's own space lies on it: turned and scaled as it is.</summary>
    public bool Covers(Vector2 point) => Box.Contains(Object.WorldPlace.Inward(point));

    /// <summary>Takes its place on the parent as it now is, or finds out where it has been put.</summary>
    internal void Refit(bool staysPut = false)
    {
        TakeHold();
        var parent = Object.Parent?.Frame?.Box ?? default;
        var (low, high) = (parent.Min + anchorMin * parent.Size, parent.Min + anchorMax * parent.Size);
        var point = low + pivot * (high - low);
        var (isResized, moved) = (span != high - low, point - anchorPoint);
        (span, anchorPoint) = (high - low, point);
        if (moved != Vector2.Zero && !staysPut)
            Object.Position += new Vector3(moved, 0);
        if (isResized)
            RefitChildren();
    }

    /// <summary>It stands where that one stands.</summary>
    internal void StandLike(Frame original) => (anchorPoint, span) = (original.anchorPoint, original.span);

    private void TakeHold()
    {
        if (hold is not { } side)
            return;

        pivot = side.Point();
        (anchorMin, anchorMax) = side == Hold.All ? (Vector2.Zero, Vector2.One) : (pivot, pivot);
        hold = null;
    }

    private void RefitChildren()
    {
        foreach (var child in Object.Children)
            child.Frame?.Refit();
    }
}
