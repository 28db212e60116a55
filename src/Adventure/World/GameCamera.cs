namespace Lumenwise.Adventure.World;

/// <summary>One way to look at a place. The main camera takes it over.</summary>
public sealed class GameCamera : Component
{
    private const float Margin = 0.5f; // units: at its ends somebody is still seen, and on what lies there

    /// <summary>How much it shows from bottom to top, in units.</summary>
    public float height = 7.2f;

    /// <summary>Lower left corner of what there is to see.</summary>
    public Vector2 corner;

    /// <summary>Of what there is to see, in units. Nothing beyond it is shown.</summary>
    public Vector2 size = new(12.8f, 7.2f);

    /// <summary>Goes along with the player. Otherwise it looks from its object's place.</summary>
    public bool follows = true;

    /// <summary>The nearest place where somebody can stand and be seen.</summary>
    internal Vector2 Inside(Vector2 place) => place with { X = Clamp(place.X, corner.X + Margin, corner.X + size.X - Margin) };

    /// <summary>Where it looks at when its view has this size.</summary>
    internal Vector2 Aim(Vector2 view)
    {
        var looked = follows && Run.Newest<Player>() is { } player ? player.Object : Object;
        return Within(looked.WorldPosition.Flat, view);
    }

    /// <summary>The nearest point where a view of this size shows nothing beyond the place.</summary>
    internal Vector2 Within(Vector2 point, Vector2 view)
    {
        var (low, high) = (corner + view / 2, corner + size - view / 2);
        return new Vector2(Clamp(point.X, low.X, high.X), Clamp(point.Y, low.Y, high.Y));
    }

    // A place smaller than the view stands in its middle.
    private static float Clamp(float value, float low, float high) => low > high ? (low + high) / 2 : Math.Clamp(value, low, high);
}
