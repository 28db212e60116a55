namespace Lumenwise.Engine.Drawing;

/// <summary>Something to see. In the world the higher order is in front, then the lower z, then whoever came later. On a canvas the order of the tree counts alone.</summary>
public abstract class Drawn : Component
{
    public int order;

    /// <summary>White leaves a picture as it is.</summary>
    public Color colour = Color.White;

    /// <summary>What it covers, as its object sees it. Nothing outside is drawn.</summary>
    public abstract Box Bounds { get; }

    /// <summary>What it covers in the world.</summary>
    public Box WorldBounds => Bounds.In(Object.WorldPlace);

    protected internal abstract void Paint(Pen pen);
}
