namespace Lumenwise.Game.Gliding;

/// <summary>How the glider answers to its flight: its nose rises and sinks, its pilot swings after it, the streamer comes last, and the wind whistles.</summary>
public sealed class Craft : Component
{
    // Units a second up or down at which all of it is to be seen.
    private const float FullSpeed = 2.4f;

    // In degrees, and in seconds behind.
    private const float Rising = 8;
    private const float Sinking = 10;
    private const float Swing = 5;
    private const float NoseTime = 0.25f;
    private const float SwingTime = 0.5f;
    private const float StreamerTime = 0.8f;

    private const float Whistle = 0.25f; // how much higher the wind sounds

    /// <summary>What hangs from the wing: bar and pilot.</summary>
    public required GameObject hanging;

    public required GameObject streamer;
    public required Source wind;

    private float height;
    private float noseSpeed;
    private float swingSpeed;
    private float streamerSpeed;

    protected override void OnFirstFrame() => height = Height;

    protected override void OnLateFrame()
    {
        var seconds = Run.Clock.FrameTime;
        if (seconds == 0)
            return;

        var climb = Math.Clamp((Height - height) / (float)seconds / FullSpeed, -1, 1);
        height = Height;
        Object.Turn = Damping.Follow(Object.Turn, climb * (climb > 0 ? Rising : Sinking), ref noseSpeed, NoseTime, seconds);
        hanging.Turn = Damping.Follow(hanging.Turn, -climb * Swing, ref swingSpeed, SwingTime, seconds);
        streamer.Turn = Damping.Follow(streamer.Turn, -climb * Sinking, ref streamerSpeed, StreamerTime, seconds);
        wind.pitch = 1 + Whistle * Math.Abs(Object.Turn) / Sinking;
    }

    // Without its own gentle bobbing.
    private float Height => Object.Parent!.WorldPosition.Y;
}
