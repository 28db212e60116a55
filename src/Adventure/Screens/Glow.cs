namespace Lumenwise.Adventure.Screens;

/// <summary>A breath of light over a picture.</summary>
internal sealed class Glow : Drawn
{
    private const float Strength = 0.22f;

    public required Picture picture;

    public override Box Bounds => picture.Bounds;

    protected override void Paint(Pen pen) => pen.Draw(picture.art, Bounds, picture.colour.Fade(Strength), Ink.Light, picture.isFlipped);
}
