namespace Lumenwise.Minigames.WordWheel.Splash;

/// <summary>Turns all the time.</summary>
public sealed class CRotate : Component
{
    /// <summary>Degrees in a game second.</summary>
    public float speed;

    protected override void OnFrame() => Object.Turn += speed * (float)Run.Clock.FrameTime;
}
