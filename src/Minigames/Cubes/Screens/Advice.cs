namespace Lumenwise.Minigames.Cubes.Screens;

/// <summary>Lets the hand show the next good swipe to whoever does nothing. If no way leads on any more, it shows how to begin anew.</summary>
public sealed class Advice : Component
{
    private const int PositionsAFrame = 60;
    private const float Stroke = 1.7f; // cells

    /// <summary>Nobody has ever seen such a game: the hand comes soon.</summary>
    [SceneName] public string firstLevel = "";

    public required HelpingHand hand;

    /// <summary>Between these two it strokes. Both lie on the board.</summary>
    public required GameObject from;

    public required GameObject to;

    /// <summary>Where the button lies that begins anew.</summary>
    public required GameObject again;

    /// <summary>It hops as soon as nothing else helps.</summary>
    public required TweenAnimation beckoning;

    private WayFinder? finder;

    protected override void OnFirstFrame()
    {
        Merging.Instance.Settled += Think;
        finder = Merging.Instance.LookAhead();
        hand.Watch(FindWay, Run.Scenes.Current.Name == firstLevel);
    }

    protected override void OnFrame()
    {
        if (finder is not { IsDone: false })
            return;

        finder.Think(PositionsAFrame);
        if (finder is { IsDone: true, Swipe: null })
            beckoning.Restart();
    }

    private void Think()
    {
        finder = Merging.Instance.IsWon ? null : Merging.Instance.LookAhead();
        hand.Watch(FindWay, atOnce: false);
    }

    private List<GameObject>? FindWay()
    {
        if (Merging.Instance is { IsSliding: true } or { IsWon: true } || finder is not { IsDone: true })
            return null;
        if (finder.Swipe is not { } swipe)
            return [again];

        var middle = Merging.Instance.Cubes.First().Object.Position;
        var way = new Vector3(swipe.X, -swipe.Y, 0) * Stroke;
        (from.Position, to.Position) = (middle, middle + way);
        return [from, to];
    }
}
