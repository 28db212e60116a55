namespace Lumenwise.Game.WorldState;

/// <summary>Lets two fingers look closer, and back.</summary>
public sealed class DefaultCamera : Component
{
    /// <summary>Half of what the camera shows from bottom to top, in units, when nobody has zoomed.</summary>
    public float defaultvalue = 3.6f;

    /// <summary>The same at its closest and at its widest.</summary>
    public float zoomOutMin = 1;

    public float zoomOutMax = 8;

    /// <summary>The view was changed and can be put back.</summary>
    public bool resetButtonEnabled;

    private GameCamera Camera => Object.Get<GameCamera>()!;

    [Callable]
    public void ResetToDefault()
    {
        Camera.height = 2 * defaultvalue;
        resetButtonEnabled = false;
    }

    /// <summary>Closer by so many units. It never shows more than the place was made for.</summary>
    public void Zoom(float increment)
    {
        var size = Math.Clamp(Camera.height / 2 - increment, zoomOutMin, Math.Min(zoomOutMax, defaultvalue));
        Camera.height = 2 * size;
        resetButtonEnabled = size < defaultvalue;
    }
}
