namespace Lumenwise.Engine.Sound;

/// <summary>A volume on its way to another one. Moments are real seconds of the run.</summary>
internal readonly record struct Fade(float From, float To, double Start, double Length)
{
    public float At(double time) => time >= Start + Length ? To : float.Lerp(From, To, (float)((time - Start) / Length));
}
