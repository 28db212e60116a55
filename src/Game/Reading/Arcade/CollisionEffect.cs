/*
 * Grows from three tenths to full size within a quarter of a second when enabled, then destroys
 * its own object.
 */
namespace Lumenwise.Game.Reading.Arcade;

/// <summary>Flashes up where a thorn has ended.</summary>
public sealed class CollisionEffect : Component
{
    private const double GrowTime = 0.25;

    protected override void OnEnabled()
    {
        Object.Scale = new Vector3(0.3f, 0.3f, 1);
        Object.TweenScale(Vector3.One, GrowTime).Eased(Ease.Linear).Then(Object.Destroy);
    }
}
