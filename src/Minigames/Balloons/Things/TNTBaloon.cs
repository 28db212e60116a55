/*
 * A press puts an explosion and its effector where the balloon is, then destroys the balloon.
 */
namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>Goes off at a tap.</summary>
public sealed class TNTBaloon : Component
{
    // In game seconds.
    private const double EffectTime = 1;
    private const double PushTime = 0.5;

    protected override void OnPress(Touch touch)
    {
        TapGuide.Instance?.Note(Object);
        SoundController.Instacne.PlaySound("TNT");
        var (holder, at) = (GameObjectsHolder.Instance, Object.WorldPosition);
        holder.Put(holder.ExplosionEffect, at, EffectTime);
        // At the same place as the effect, but gone after half its time.
        holder.Put(holder.ExplosionEffector, at, PushTime);
        Object.Destroy();
    }
}
