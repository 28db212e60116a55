namespace Lumenwise.Adventure.World;

/// <summary>A piece of the ground: a rectangle around its object, which turns and grows with it.</summary>
public abstract class Area : Component
{
    /// <summary>Width and depth, in units.</summary>
    public Vector2 size = Vector2.One;

    /// <summary>Its middle, within the object.</summary>
    public Vector2 offset;

    internal Vector2[] Corners
    {
        get
        {
            var (place, half) = (Object.WorldPlace, size / 2);
            return
            [
                place.Outward(offset - half),
                place.Outward(offset + new Vector2(half.X, -half.Y)),
                place.Outward(offset + half),
                place.Outward(offset + new Vector2(-half.X, half.Y)),
            ];
        }
    }

    /// <summary>Whether this point of the world lies in it.</summary>
    public bool Contains(Vector2 point) => Box.Around(offset, size).Contains(Object.WorldPlace.Inward(point));
}
