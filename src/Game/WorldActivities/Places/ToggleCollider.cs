namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Something that can be in the way, or not.</summary>
public sealed class ToggleCollider : Component
{
    private BoxCollider Box => Object.Get<BoxCollider>()!;

    [Callable]
    public void TurnOffCollider() => Box.isTrigger = true;

    [Callable]
    public void TurnOnCollider() => Box.isTrigger = false;
}
