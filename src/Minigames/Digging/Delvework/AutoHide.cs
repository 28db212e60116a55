namespace Delvework;

/// <summary>Lets a picture of the interface fade, once everybody has seen it.</summary>
public sealed class AutoHide : Component
{
    // In a second: all of it within ten frames.
    private const float Fading = 6;

    /// <summary>So much of it stays.</summary>
    public float alpha;

    public Image? image;

    /// <summary>Game seconds until it begins to fade.</summary>
    public float timer = 3;

    protected override void OnCreated() => image ??= Object.Get<Image>();

    protected override void OnFrame()
    {
        var time = (float)Run.Clock.FrameTime;
        if (timer > 0)
            timer -= time;
        else if (image is not null && image.colour.A / 255f > alpha)
            image.colour = image.colour.Fade(MathF.Max(alpha, image.colour.A / 255f - Fading * time));
    }
}
