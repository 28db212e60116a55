namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Spins like a coin on its edge.</summary>
public sealed class Rotate : Component
{
    private const float Speed = 100; // degrees a second

    /// <summary>Where it begins, in degrees.</summary>
    public float angle;

    private float width;

    protected override void OnFirstFrame() => width = Object.Scale.X;

    protected override void OnFrame()
    {
        angle = (angle + Speed * (float)Run.Clock.FrameTime) % 360;
        Object.Scale = Object.Scale with { X = width * MathF.Cos(float.DegreesToRadians(angle)) };
    }
}
