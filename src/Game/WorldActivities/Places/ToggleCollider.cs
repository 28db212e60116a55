namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Something that can be in the way, or not.</summary>
public sealed class ToggleCollider : Component
{
    [Callable]
    public void TurnOffCollider() => Stand(isInTheWay: false);

    [Callable]
    public void TurnOnCollider() => Stand(isInTheWay: true);

    // Bodies bump into the one, whoever walks goes round the other.
    private void Stand(bool isInTheWay)
    {
        Object.Get<BoxCollider>()!.isTrigger = !isInTheWay;
        Object.Get<Wall>()?.Enabled = isInTheWay;
    }
}
