namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Its object's tween begins anew each time it is shown.</summary>
public sealed class ReplayTween : Component
{
    /// <summary>None for that of its own object.</summary>
    public TweenAnimation? tween;

    protected override void OnEnabled()
    {
        tween ??= Object.Get<TweenAnimation>();
        tween?.Restart();
    }
}
