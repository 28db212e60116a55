namespace Corvane.Kindling.Prototyping;

/// <summary>Lets the camera show so many pixels, whatever the window.</summary>
public sealed class OrthographicResolution : Component
{
    public enum Mode { WidthAndHeight, WidthOnly, HeightOnly }

    public AdditionalSettings additionalSettings = new();

    /// <summary>In every frame, not only in the first.</summary>
    public bool dynamic;

    public ResolutionSettings resolutionSettings = new();

    protected override void OnFirstFrame() => Fit();

    protected override void OnFrame()
    {
        if (dynamic)
            Fit();
    }

    private void Fit()
    {
        if ((additionalSettings.camera ??= Object.Get<Camera>() ?? CameraHelpers.MainCamera) is not { } camera)
            return;

        var (width, height) = (resolutionSettings.width, resolutionSettings.height);
        switch (resolutionSettings.mode)
        {
            case Mode.WidthAndHeight: CameraHelpers.SetOrthographic(width, height, camera); break;
            case Mode.WidthOnly: CameraHelpers.SetOrthographicWidth(width, camera); break;
            case Mode.HeightOnly: CameraHelpers.SetOrthographicHeight(height, camera); break;
        }
    }

    public sealed class AdditionalSettings
    {
        /// <summary>None for the one on the same object, or else the main one.</summary>
        public Camera? camera;
    }

    public sealed class ResolutionSettings
    {
        public int height = 1080;
        public Mode mode;
        public int width = 1920;
    }
}
