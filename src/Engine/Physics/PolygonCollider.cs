using System.Runtime.InteropServices;
using nkast.Aether.Physics2D.Collision.Shapes;

namespace Lumenwise.Engine.Physics;

/// <summary>One or several filled outlines of any form that don't cross themselves. After changing a point call <see cref="Collider.Renew"/>.</summary>
public sealed class PolygonCollider : Collider
{
    /// <summary>If there are none, it has the form of the object's picture: its outlines, or else its frame.</summary>
    public List<List<Vector2>> paths = [];

    private protected override Box Extent => Solids.Around(CollectionsMarshal.AsSpan(Paths));

    private protected override Vector3 Measures => new(paths.Count, paths.Count > 0 ? paths[^1].Count : 0, 0);

    private List<List<Vector2>> Paths
    {
        get
        {
            if (paths.Count > 0 || Object.Get<Picture>() is not { art: { } art } picture)
                return paths;
            if (art.Outlines.Count > 0)
                return art.Outlines;

            var (min, max) = picture.Bounds;
            return [[min, new Vector2(max.X, min.Y), max, new Vector2(min.X, max.Y)]];
        }
    }

    private protected override IEnumerable<Shape> MakeShapes(Place place) => Paths.SelectMany(path => Solids.Filled(place, path, offset));
}
