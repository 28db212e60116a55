using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A tree that gives firewood. It falls down beside it, and lies there until somebody takes it.</summary>
public sealed class FirewoodTree : Component
{
    /// <summary>Where it falls from, if not from the tree's foot.</summary>
    public bool setPosition;
    public Vector3 localPosition;

    [KnownNumber("item")] public required int firewood;

    [Callable]
    public void spawnFirewoodHandable()
    {
        var place = Object.WorldPosition + (setPosition ? localPosition : Vector3.Zero);
        DroppableManager.Instance.SpawnItem(firewood, $"{HandableItem.KindOf(firewood)}", place)?.Fall(place, new Vector2(place.X, Object.WorldPosition.Y));
    }
}
