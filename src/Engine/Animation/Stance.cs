namespace Lumenwise.Engine.Animation;

/// <summary>How a part stands at a moment of a state, compared to how it stands by itself.</summary>
internal struct Stance()
{
    public Vector2 Position;
    public float Turn;
    public Vector2 Scale = Vector2.One;
    public float Opacity = 1;

    // None of these where no track tells them.
    public Vector4? Colour;
    public Art? Art;
    public bool? IsShown;

    /// <summary>On the way from one stance to another.</summary>
    public static Stance Between(in Stance from, in Stance to, float share) => to with
    {
        Position = Vector2.Lerp(from.Position, to.Position, share),
        Turn = MathHelper.Lerp(from.Turn, to.Turn, share),
        Scale = Vector2.Lerp(from.Scale, to.Scale, share),
        Opacity = MathHelper.Lerp(from.Opacity, to.Opacity, share),
    };
}
