namespace Lumenwise.Game.MinigameKit;

/// <summary>The black in which one scene of a game gives way to the next. One that "lives": "Visit" serves all scenes, and rises by itself in the next.</summary>
public sealed class Curtain : Component
{
    private const double FadeTime = 0.5;

    public required Drawn cover;

    private Step? way;

    /// <summary>On its way to another scene: nobody can ask for one until it is there.</summary>
    public bool IsLeading => way is { HasEnded: false };

    /// <summary>Black from now on, until it rises.</summary>
    public void Close() => cover.colour = Color.Black;

    public void Fall(Action? then = null) => Fade(1, then);

    public void Rise(Action? then = null) => Fade(0, then);

    /// <summary>Leads to another scene of the game, or to the same one anew, also from a panel that holds time.</summary>
    [Callable]
    public void LeadTo(string scene)
    {
        if (!IsLeading)
            way = Start(Lead(scene));
    }

    private IEnumerator<Wait> Lead(string scene)
    {
        yield return Fade(1, null).InRealTime();
        Run.Scenes.Open(scene);
        yield return Wait.Frame;
        Fade(0, null).InRealTime();
    }

    private Tween Fade(float opacity, Action? then)
    {
        cover.StopTweens();
        return cover.TweenOpacity(opacity, FadeTime).Then(() => then?.Invoke());
    }
}
