namespace Corvane.Kindling.SpriteSystem;

/// <summary>What a thing has to know of the view, and of its own size. What isn't given is found out.</summary>
public sealed class ScreenSettings
{
    /// <summary>None for the main one.</summary>
    public Camera? camera;

    public Vector2 size;
    public Picture? spriteRenderer;

    /// <summary>What the camera saw when it was asked.</summary>
    public Box screenBounds { get; private set; }

    internal void Get(GameObject obj)
    {
        camera ??= CameraHelpers.MainCamera;
        if (camera is not null)
            screenBounds = CameraHelpers.OrthographicBounds(camera);
        spriteRenderer ??= obj.Get<Picture>();
        if (spriteRenderer is not null && size == Vector2.Zero)
            size = spriteRenderer.WorldBounds.Size;
    }
}
