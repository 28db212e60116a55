/*
 * Collects, contact by contact, the sides on which ground touches a character. The contact
 * callbacks only add flags, so TQCharacter reads them in its physics step and then clears them
 * with CollSiteNone; otherwise a side it has left would still count.
 */
namespace Lumenwise.Platformer.Runner;

[Flags]
public enum TQSide { None = 0, Up = 1, Right = 2, Down = 4, Left = 8 }

/// <summary>On which sides the ground touches a character.</summary>
public sealed class TQCollsionSide : Component
{
    private const float Near = 0.0001f; // a squared distance

    /// <summary>What counts as ground.</summary>
    public LayerMask groundLayer;

    private TQSide collidingSides;

    public bool Up => (collidingSides & TQSide.Up) != 0;
    public bool Right => (collidingSides & TQSide.Right) != 0;
    public bool Down => (collidingSides & TQSide.Down) != 0;
    public bool Left => (collidingSides & TQSide.Left) != 0;
    public bool OnWall => (Right || Left) && !Down;

    public void CollSiteNone() => collidingSides = TQSide.None;

    /// <summary>Where this is ground, on which side it lies.</summary>
    public TQSide SideOf(Contact contact)
    {
        if (contact.Other.isTrigger || !groundLayer[contact.Other.Object.Layer])
            return TQSide.None;

        // The normal must lie within 0.01 of an axis: (0, 1) gives Down, but (0.1, 0.995) on a
        // slope is about 0.01 away squared, above Near, and gives None.
        return IsNear(0, 1) ? TQSide.Down : IsNear(-1, 0) ? TQSide.Right : IsNear(1, 0) ? TQSide.Left : IsNear(0, -1) ? TQSide.Up : TQSide.None;

        bool IsNear(float x, float y) => Vector2.DistanceSquared(contact.Normal, new Vector2(x, y)) < Near;
    }

    protected override void OnContactBegin(Contact contact) => collidingSides |= SideOf(contact);
    protected override void OnContactStay(Contact contact) => collidingSides |= SideOf(contact);
}
