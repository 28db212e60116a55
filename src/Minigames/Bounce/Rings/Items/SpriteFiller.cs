namespace Lumenwise.Minigames.Bounce.Rings.Items;

/// <summary>The upper part of a picture, which hangs from its pivot. The rest is cut off.</summary>
public sealed class SpriteFiller : Drawn
{
    public required Art art;

    /// <summary>The share that is left.</summary>
    public float percent = 1;

    public override Box Bounds
    {
        get
        {
            var whole = new Box(art.Box.Min / Art.PixelsPerUnit, art.Box.Max / Art.PixelsPerUnit);
            return new Box(whole.Min with { Y = whole.Max.Y - whole.Size.Y * percent }, whole.Max);
        }
    }

    protected override void Paint(Pen pen)
    {
        if (percent > 0)
            pen.Draw(art, Bounds, new Box(Vector2.Zero, new Vector2(1, percent)), colour);
    }
}
