/*
 * Builds a capsule from two circles joined by a convex box, or from a single circle when both
 * sides are equally long.
 */
using nkast.Aether.Physics2D.Collision.Shapes;

namespace Lumenwise.Engine.Physics;

/// <summary>A box whose shorter sides are round: it slides over small steps.</summary>
public sealed class CapsuleCollider : Collider
{
    public Vector2 size = new(1, 2);

    private protected override Box Extent => Box.Around(Vector2.Zero, size);

    private protected override Vector3 Measures => new(size, 0);

    private protected override IEnumerable<Shape> MakeShapes(Place place)
    {
        var radius = MathF.Min(size.X, size.Y) / 2;
        // For a size of (1, 2) the radius is 0.5 and end is (0, 0.5): circles half a unit above
        // and below the offset, and a 1 x 1 box between.
        var end = Vector2.Max(Vector2.Zero, size / 2 - new Vector2(radius));
        yield return Solids.Round(place, offset + end, radius);
        if (end == Vector2.Zero)
            yield break;

        yield return Solids.Round(place, offset - end, radius);
        var side = end.X > 0 ? new Vector2(0, radius) : new Vector2(radius, 0);
        foreach (var middle in Solids.Convex(place, [offset - end - side, offset - end + side, offset + end + side, offset + end - side]))
            yield return middle;
    }
}
