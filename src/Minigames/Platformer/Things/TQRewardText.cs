namespace Lumenwise.Platformer.Things;

/// <summary>Tells what a coin was worth.</summary>
public sealed class TQRewardText : Component
{
    public int amount;

    [Callable]
    public void Die() => Object.Parent!.Destroy();

    protected override void OnCreated() => Object.Get<Label>()!.text = $"+{amount}";
}
