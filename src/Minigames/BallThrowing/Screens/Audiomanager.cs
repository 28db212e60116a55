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

    public void playsounds(Clip clip, float volume = 1)
    {
        if (GameSounds.Instance.IsSoundOn)
            As.PlayOneShot(clip, volume);
    }

    internal void Grab() => playsounds(grab);
    internal void Throw() => playsounds(flight);

    internal void Bounce(float speed)
    {
        if (speed > LeastBounce)
            playsounds(bounce, Math.Min(speed / LoudBounce, 1));
    }
}
