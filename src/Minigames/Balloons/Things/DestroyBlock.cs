/*
 * A press notes the tap with the guide, if there is one, plays a sound, leaves the shards in its
 * place for a while and destroys its object.
 */
namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>Glass: a tap breaks it.</summary>
public sealed class DestroyBlock : Component
{
    private const double ShardTime = 1;

    /// <summary>What flies from it.</summary>
    public required GameObject shards;

    protected override void OnPress(Touch touch)
    {
        TapGuide.Instance?.Note(Object);
        SoundController.Instacne.PlaySound("Glass");
        GameObjectsHolder.Instance.Put(shards, Object.WorldPosition, ShardTime);
        Object.Destroy();
    }
}
