/*
 * Sets the scale of its object along one axis to value / max in each frame, so whoever changes
 * value needs no further call.
 */
namespace Corvane.SimpleGameUI;

/// <summary>Stretches its object as far as something has come.</summary>
public sealed class ProgressBar : Component
{
    public enum Mode { Horizontal, Vertical }

    public float max = 100;
    public Mode mode;
    public float value;

    protected override void OnCreated() => Fit();

    protected override void OnFrame() => Fit();

    private void Fit()
    {
        var share = Math.Clamp(value / max, 0, 1);
        // 25 of 100 gives 0.25; the other axis keeps its scale.
        var scale = mode == Mode.Horizontal ? new Vector3(share, Object.Scale.Y, 0) : new Vector3(Object.Scale.X, share, 0);
        if (Object.Scale != scale)
            Object.Scale = scale;
    }
}
