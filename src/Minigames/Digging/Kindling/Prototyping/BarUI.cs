namespace Corvane.Kindling.Prototyping;

/// <summary>A bar that grows and shrinks with its object.</summary>
public abstract class BarUI : Component
{
    public enum Mode { Horizontal, Vertical }

    public Mode mode;

    /// <summary>It grows while the other would shrink.</summary>
    public bool reverse;

    /// <summary>0 to 1; none while nothing is known.</summary>
    protected abstract float? Fill { get; }

    protected override void OnCreated() => Refill();

    protected override void OnFrame() => Refill();

    private void Refill()
    {
        if (Fill is not { } fill)
            return;

        fill = Math.Clamp(reverse ? 1 - fill : fill, 0, 1);
        var scale = mode == Mode.Horizontal ? new Vector3(fill, Object.Scale.Y, 0) : new Vector3(Object.Scale.X, fill, 0);
        if (Object.Scale != scale)
            Object.Scale = scale;
    }
}
