namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Hides its picture until the story shows it.</summary>
public sealed class EnableSprite : Component
{
    public required Picture spriteRenderer;

    /// <summary>Shown with 1, hidden with 0.</summary>
    [Callable]
    public void EnableSpriteRenderer(int activeState)
    {
        if (activeState is 0 or 1 && spriteRenderer.Exists())
            spriteRenderer.Enabled = activeState == 1;
    }

    protected override void OnEnabled() => EnableSpriteRenderer(0);
}
