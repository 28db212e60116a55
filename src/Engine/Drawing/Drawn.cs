namespace Lumenwise.Engine.Drawing;

/// <summary>Something to see. In the world the higher order is in front, then the lower z, then whoever came later. On a canvas the order of the tree counts alone, but for the parts of a figure.</summary>
public abstract class Drawn : Component
{
    public int order;

    /// <summary>White leaves a picture as it is.</summary>
    public Color colour = Color.White;

    /// <summary>What it covers, as its object sees it. Nothing outside is drawn.</summary>
    public abstract Box Bounds { get; }

    /// <summary>What it covers in the world.</summary>
    public Box WorldBounds => Bounds.In(Object.WorldPlace);

    /// <summary>Whether any camera has it in view, window or not. What lies on a screen canvas always is.</summary>
    public bool IsInView => IsRunning && (Object.Canvas is { IsOnScreen: true } || Run.Stage.Sees(this));

    protected internal abstract void Paint(Pen pen);
}
