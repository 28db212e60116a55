/*
 * Pushes a touching body only while its position lies within this collider's bounds, so one that
 * just grazes the edge is left alone.
 */
namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>Blows at whatever has its middle in here.</summary>
public sealed class windArea : Component
{
    public float Strength = 5;
    public Vector2 WindDirection = Vector2.UnitX;

    protected override void OnContactStay(Contact contact)
    {
        var body = contact.Other.Body;
        var middle = body.Object.WorldPosition.Flat;
        if (contact.Mine.Bounds.Contains(middle))
            body.Push(WindDirection * Strength);
    }
}
