namespace Corvane.Kindling.Framework;

/// <summary>What a camera sees. Where none is given it is the main one.</summary>
public static class CameraHelpers
{
    // 100 pixels are a unit.
    private const float Pixels = Art.PixelsPerUnit;

    /// <summary>The main one, also while its scene is still being built; none where there is no camera at all.</summary>
    public static Camera? MainCamera => Run.Current.Stage.MainCamera ?? Run.Current.Newest<Camera>();

    private static Camera Main => MainCamera ?? throw new InvalidOperationException("There is no camera.");

    public static Box OrthographicBounds(Camera? camera = null) => (camera ?? Main).WorldBounds;

    /// <summary>Where the pointer is in the world.</summary>
    public static Vector2 GetMousePosition(Camera? camera = null) => (camera ?? Main).ToWorld(Run.Current.Input.Pointer);

    public static bool IsVisible(Drawn renderer, Camera? camera = null) => (camera ?? Main).WorldBounds.Meets(renderer.WorldBounds);

    /// <summary>Shows at least so many pixels in both directions.</summary>
    public static void SetOrthographic(float virtualWidth, float virtualHeight, Camera? camera = null)
    {
        camera ??= Main;
        camera.height = MathF.Max(virtualHeight, virtualWidth / AspectOf(camera)) / Pixels;
    }

    public static void SetOrthographicWidth(float virtualWidth, Camera? camera = null)
    {
        camera ??= Main;
        camera.height = virtualWidth / AspectOf(camera) / Pixels;
    }

    public static void SetOrthographicHeight(float virtualHeight, Camera? camera = null) => (camera ?? Main).height = virtualHeight / Pixels;

    private static float AspectOf(Camera camera) => camera.Size.X / camera.Size.Y;
}
