namespace Lumenwise.Engine.Drawing;

/// <summary>Looks at the world from its object's place.</summary>
public sealed class Camera : Component
{
    /// <summary>How much of the world it sees from bottom to top, in units.</summary>
    public float height = 7.2f;

    /// <summary>The higher one paints over the lower. The lowest is the main camera.</summary>
    public int order;

    /// <summary>None where it paints over others.</summary>
    public Color? background;

    /// <summary>It sees only objects of these layers; all if the list is empty.</summary>
    public List<int> layers = [];

    /// <summary>Where it paints, from the next frame on; none for the window.</summary>
    public Pixels? Into { get; set; }

    /// <summary>Of its view, in points.</summary>
    public Vector2 Size => Into is null ? Run.Screen.Size : new Vector2(Into.Width, Into.Height);

    /// <summary>View points in a unit.</summary>
    public float Points => (Into is null ? Run.Screen.UsualHeight : Into.Height) / height;

    /// <summary>What it sees of the world.</summary>
    public Box WorldBounds => Box.Around(Middle, Size / Points);

    private Vector2 Middle => Object.WorldPosition.Flat;

    /// <summary>A point of the world as it sees it, y down.</summary>
    public Vector2 ToView(Vector2 world)
    {
        var distance = (world - Middle) * Points;
        return new Vector2(Size.X / 2 + distance.X, Size.Y / 2 - distance.Y);
    }

    public Box ToView(Box world) => Box.Between(ToView(world.Min), ToView(world.Max));

    public Vector2 ToWorld(Vector2 view)
    {
        var distance = (view - Size / 2) / Points;
        return new Vector2(Middle.X + distance.X, Middle.Y - distance.Y);
    }

    public Box ToWorld(Box view) => Box.Between(ToWorld(view.Min), ToWorld(view.Max));

    internal bool Sees(GameObject thing) => layers.Count == 0 || layers.Contains(thing.Layer);
}
