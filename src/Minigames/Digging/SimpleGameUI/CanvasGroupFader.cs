namespace Corvane.SimpleGameUI;

/// <summary>Lets signs vanish while the game is busy with something else.</summary>
public sealed class CanvasGroupFader : Component
{
    public Group? canvasGroup;

    /// <summary>How much of it comes or goes in a real second.</summary>
    public float fadeSpeed = 5;

    private float target;

    protected override void OnCreated()
    {
        canvasGroup ??= Object.Get<Group>();
        target = canvasGroup?.opacity ?? 0;
    }

    protected override void OnFirstFrame()
    {
        if (SimpleGameUI.instance is not null)
            canvasGroup?.opacity = 0;
    }

    protected override void OnFrame()
    {
        if (SimpleGameUI.instance is not { } shell || canvasGroup is null)
            return;

        var step = fadeSpeed * (float)Run.Clock.RealFrameTime;
        canvasGroup.opacity = shell.isBusy ? MathF.Max(0, canvasGroup.opacity - step) : MathF.Min(target, canvasGroup.opacity + step);
    }
}
