namespace Lumenwise.Game.MinigameKit;

/// <summary>The black in which one scene of a game gives way to the next.</summary>
public sealed class Curtain : Component
{
    private const double FadeTime = 0.5;

    public required Drawn cover;

    /// <summary>Black from now on, until it rises.</summary>
    public void Close() => cover.colour = Color.Black;

    public void Fall(Action? then = null) => Fade(1, then);

    public void Rise(Action? then = null) => Fade(0, then);

    /// <summary>Leads to another scene of the game, or to the same one anew.</summary>
    [Callable]
    public void LeadTo(string scene) => Fall(() => Run.Scenes.Open(scene));

    private void Fade(float opacity, Action? then)
    {
        cover.StopTweens();
        cover.TweenOpacity(opacity, FadeTime).Then(() => then?.Invoke());
    }
}
