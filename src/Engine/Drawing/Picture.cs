namespace Lumenwise.Engine.Drawing;

/// <summary>A picture in the world, with its pivot on its object. 100 of its pixels are one unit.</summary>
public sealed class Picture : Drawn
{
    public Art? art;

    /// <summary>Mirrored at its pivot.</summary>
    public bool isFlipped;

    public Ink ink;

    public override Box Bounds
    {
        get
        {
            if (art is null)
                return default;

            var box = art.WorldBox;
            return isFlipped ? new Box(new Vector2(-box.Max.X, box.Min.Y), new Vector2(-box.Min.X, box.Max.Y)) : box;
        }
    }

    protected internal override void Paint(Pen pen)
    {
        if (art is not null)
            pen.Draw(art, Bounds, colour, ink, isFlipped);
    }
}
