namespace Lumenwise.Minigames.BallThrowing.Screens;

/// <summary>What is heard of the game. It stays from level to level.</summary>
public sealed class Audiomanager : Component
{
    private const float LoudBounce = 6; // units a second
    private const float LeastBounce = 0.7f;

    public required Source As;
    public required Clip win;
    public required Clip loss;
    public required Clip respawn;

    /// <summary>The ball is taken, flies, and meets something.</summary>
    public required Clip grab;

    public required Clip flight;
    public required Clip bounce;

    public static Audiomanager instance => Run.Current.Newest<Audiomanager>()!;

    public void playsounds(Clip clip) => Play(clip, 1);

    internal void Grab() => Play(grab, 1);
    internal void Throw() => Play(flight, 1);

    internal void Bounce(float speed)
    {
        if (speed > LeastBounce)
            Play(bounce, Math.Min(speed / LoudBounce, 1));
    }

    private void Play(Clip clip, float volume)
    {
        if (GameSounds.Instance.IsSoundOn)
            As.PlayOneShot(clip)?.Volume = volume;
    }
}
