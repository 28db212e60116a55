namespace Lumenwise.Minigames.BallThrowing.Throwing;

/// <summary>Lets the hand show a good pull to whoever does nothing.</summary>
public sealed class PullHint : Component
{
    /// <summary>Nobody has ever seen such a game: there the hand comes soon.</summary>
    [SceneName] public string firstLevel = "";

    public required PullWays ways;
    public required HelpingHand hand;

    /// <summary>Between these two it pulls.</summary>
    public required GameObject from;

    public required GameObject to;

    protected override void OnFirstFrame() => hand.Watch(FindPull, Run.Scenes.Current.Name == firstLevel);

    private List<GameObject>? FindPull()
    {
        if (Run.Newest<trajectoryScript>() is not { ballstarted: false, usingHelpGesture: true } ball || !ways.pulls.TryGetValue(Run.Scenes.Current.Name, out var pull))
            return null;

        from.WorldPosition = ball.Object.WorldPosition;
        to.WorldPosition = ball.Object.WorldPosition + new Vector3(pull, 0);
        return [from, to];
    }
}
