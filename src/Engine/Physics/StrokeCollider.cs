using nkast.Aether.Physics2D.Collision.Shapes;

namespace Lumenwise.Engine.Physics;

/// <summary>A drawn line with its width. It may cross itself.</summary>
public sealed class StrokeCollider : Collider
{
    /// <summary>One side from end to end, then the other side back: as many points on each.</summary>
    public List<Vector2> outline = [];

    private protected override Box Extent => Solids.Around(outline);

    private protected override Vector3 Measures => outline.Count == 0 ? Vector3.Zero : new Vector3(outline[^1], outline.Count);

    // A piece for each stretch between two points: an outline that crosses itself has no inside that could be filled.
    private protected override IEnumerable<Shape> MakeShapes(Place place)
    {
        var last = outline.Count - 1;
        for (var i = 0; i + 1 < outline.Count / 2; i++)
            foreach (var piece in Solids.Convex(place, [outline[i] + offset, outline[i + 1] + offset, outline[last - i - 1] + offset, outline[last - i] + offset]))
                yield return piece;
    }
}
