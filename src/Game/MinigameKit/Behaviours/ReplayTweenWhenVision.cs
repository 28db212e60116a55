namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Its object's tween begins anew each time it comes into view.</summary>
public sealed class ReplayTweenWhenVision : Component
{
    private Sight sight;

    protected override void OnFirstFrame()
    {
        if (Object.Get<TweenAnimation>() is null)
            Remove();
    }

    protected override void OnFrame()
    {
        if (sight.Look(Object) == true)
            Object.Get<TweenAnimation>()?.Restart();
    }
}
