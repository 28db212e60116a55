namespace Corvane.Kindling.SpriteSystem;

/// <summary>Makes a picture so large that it covers the view.</summary>
public sealed class SpriteToScreenSize : Component
{
    public ScreenSettings additionalSettings = new();

    /// <summary>So many times as large as it must be.</summary>
    public float scale = 1;

    protected override void OnCreated()
    {
        additionalSettings.Get(Object);
        var (view, own) = (additionalSettings.screenBounds.Size, additionalSettings.spriteRenderer?.WorldBounds.Size ?? Vector2.Zero);
        if (view != Vector2.Zero && own is { X: > 0, Y: > 0 })
            Object.Scale *= MathF.Max(view.X / own.X, view.Y / own.Y) * scale;
    }
}
