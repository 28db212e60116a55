namespace Lumenwise.Adventure.Screens;

/// <summary>A breath of light over a picture, in its own colour: how much of it tells how bright.</summary>
public sealed class Glow : Drawn
{
    public required Picture picture;

    public override Box Bounds => picture.Bounds;

    protected override void Paint(Pen pen)
    {
        if (picture.Enabled)
            pen.Draw(picture.art, Bounds, colour, Ink.Light, picture.isFlipped);
    }
}
