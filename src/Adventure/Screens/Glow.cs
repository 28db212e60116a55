namespace Lumenwise.Adventure.Screens;

/// <summary>A breath of light over a picture.</summary>
public sealed class Glow : Drawn
{
    private const float Strength = 0.22f;

    public required Picture picture;

    /// <summary>The light has this colour. Without it that of the picture itself.</summary>
    public Color? tint;

    public override Box Bounds => picture.Bounds;

    protected override void Paint(Pen pen) =>
        pen.Draw(picture.art, Bounds, tint ?? picture.colour.Fade(Strength), tint is null ? Ink.Light : Ink.Silhouette, picture.isFlipped);
}
