namespace Lumenwise.Engine.Interface;

/// <summary>Makes its frame as large as what is in it: the label or the layout on its object.</summary>
public sealed class Fit : Component
{
    public bool width;
    public bool height = true;

    internal void To(Frame frame, Vector2 content) =>
        frame.Size = new Vector2(width ? content.X : frame.Size.X, height ? content.Y : frame.Size.Y);
}
