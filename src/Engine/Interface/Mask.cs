namespace Lumenwise.Engine.Interface;

/// <summary>Of all below its object only what lies within its frame can be seen and touched. The frame stands upright.</summary>
public sealed class Mask : Component
{
    /// <summary>Kept free in the frame: left, top, right and bottom.</summary>
    public Vector4 margin;

    internal Rectangle? Cut(Rectangle? outer, Pen pen)
    {
        if (Object.Frame?.Box.Without(margin) is not { } box)
            return outer;

        var (a, b) = (pen.ToView(box.Min), pen.ToView(box.Max));
        var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
        var (left, top) = ((int)MathF.Round(min.X), (int)MathF.Round(min.Y));
        var cut = new Rectangle(left, top, (int)MathF.Round(max.X) - left, (int)MathF.Round(max.Y) - top);
        return outer is null ? cut : Rectangle.Intersect(outer.Value, cut);
    }
}
