namespace Lumenwise.Minigames.Balloons.Levels;

/// <summary>Shows the next tap to a child who does nothing, and lets the button for a new try beckon when nothing else helps.</summary>
public sealed class TapGuide : Component
{
    // The hand comes at once where there is something new to tap.
    private const int NewLevels = 3;

    // In game seconds.
    private const double LookTime = 0.5;
    private const double RestTime = 6;
    private const double AstrayTime = 20;

    public required TapWays ways;
    public required HelpingHand hand;

    /// <summary>On the button for a new try.</summary>
    public required TweenAnimation beckoning;

    private readonly List<Vector2> tapped = [];
    private double tappedAt;
    private bool isAstray; // from the known way: the hand can't help any more
    private bool hasMore; // to tap, since the last one
    private bool isBeckoning;

    public static TapGuide? Instance => Run.Current.Newest<TapGuide>();

    private static GameObject Place => GameObjectsHolder.Instance.place;

    private List<Vector2> Way => ways.ways[GameController_Baloon.Instance.GetCurrentLevel];

    /// <summary>This was tapped, and does something.</summary>
    internal void Note(GameObject thing)
    {
        tapped.Add(CellOf(thing));
        (tappedAt, hasMore) = (Run.Clock.GameTime, false);
        isAstray = !tapped.SequenceEqual(Way.Take(tapped.Count));
    }

    protected override void OnFirstFrame()
    {
        hand.Watch(() => Next() is { } thing ? (thing, null) : null, atOnce: GameController_Baloon.Instance.GetCurrentLevel < NewLevels);
        Start(Look());
    }

    private static Vector2 CellOf(GameObject thing)
    {
        var at = Place.WorldPlace.Inward(thing.WorldPosition.Flat);
        return new Vector2(MathF.Floor(at.X), MathF.Floor(-at.Y));
    }

    private static IEnumerable<GameObject> Answering() =>
        from thing in Place.Branch()
        where thing.IsActive && (thing.Get<DestroyBlock>() is not null || thing.Get<TNTBaloon>() is not null || thing.Get<BaloonScript>() is { CanSwell: true })
        select thing;

    // Only who has gone the known way so far can be shown how it goes on.
    private GameObject? Next() => isAstray || tapped.Count == Way.Count ? null : Answering().FirstOrDefault(thing => CellOf(thing) == Way[tapped.Count]);

    private IEnumerator<Wait> Look()
    {
        while (!isBeckoning)
        {
            yield return Wait.Seconds(LookTime);
            if (GameController_Baloon.Instance.p_LevelComplete || Run.Newest<Level>() is not { IsWon: false } level)
                continue;

            var rest = Run.Clock.GameTime - tappedAt;
            isBeckoning = level.IsLost || isAstray && rest > AstrayTime || !hasMore && rest > RestTime && !(hasMore = Answering().Any());
        }

        hand.Rest();
        beckoning.Play();
    }
}
