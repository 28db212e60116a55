namespace Lumenwise.Game.MinigameHost;

/// <summary>The picture on the way into a mini-game and back. Each time it is shown, it unfolds anew.</summary>
public sealed class LoadingScreen : Component
{
    /// <summary>How far the way is.</summary>
    public required Slider bar;

    /// <summary>What can be seen through the door.</summary>
    public required Image thing;

    /// <summary>Game seconds until the bar is full.</summary>
    public double seconds = 4;

    /// <summary>Shows where the way leads.</summary>
    public void LeadTo(Art? place) => thing.art = place;

    protected override void OnEnabled()
    {
        foreach (var part in Object.FindAll<TweenAnimation>())
            part.Restart();
        bar.StopTweens();
        bar.TweenNumber(0, 1, seconds, bar.Set);
    }
}
