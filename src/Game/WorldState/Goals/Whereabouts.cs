namespace Lumenwise.Game.WorldState.Goals;

/// <summary>
/// Where each friend is, from goal to goal: in one place at a time. Nobody vanishes before the player's eyes:
/// whoever is needed elsewhere leaves when the player does. Whoever is expected comes at once.
/// </summary>
public sealed class Whereabouts : Component
{
    /// <summary>Counts as a goal: the tale is told, and everybody has gone home.</summary>
    public const int AfterTheTale = 53;

    // In game seconds. While a place is new, a loaded story may still be on its way.
    private const double LookTime = 0.25;
    private const double NewTime = 0.5;

    public required List<FriendsWay> friends;

    private GameObject? place;
    private List<Visitor> visitors = [];
    private double cameAt;
    private double nextLook;

    private int Now => Run.Story.CurrentGoal is var goal && goal == AfterTheTale - 1 && !AnnouncementManager.GoalAvailable ? AfterTheTale : goal;

    /// <summary>The place where this friend is at a goal.</summary>
    public string PlaceOf(string friend, int goal)
    {
        foreach (var way in friends)
            if (way.friend == friend)
                for (var stay = way.stays.Count - 1; stay >= 0; stay--)
                    if (way.stays[stay].from <= goal)
                        return way.stays[stay].place;
        throw new ArgumentException($"Nobody knows where {friend} is at goal {goal}.");
    }

    protected override void OnFrame()
    {
        var isNewPlace = place != Run.Scenes.Current;
        if (Run.Clock.GameTime < nextLook && !isNewPlace)
            return;

        nextLook = Run.Clock.GameTime + LookTime;
        if (isNewPlace)
        {
            (place, cameAt) = (Run.Scenes.Current, Run.Clock.GameTime);
            visitors = [.. place.Branch().SelectMany(thing => thing.Components).OfType<Visitor>()];
        }

        foreach (var visitor in visitors)
            if (PlaceOf(visitor.friend, Now) == place!.Name)
                visitor.Object.Shown = true;
            else if (Run.Clock.GameTime < cameAt + NewTime)
                visitor.Object.Shown = false;
    }
}

public sealed class FriendsWay
{
    public required string friend;

    /// <summary>In the order of the story.</summary>
    public required List<FriendsStay> stays;
}

public sealed class FriendsStay
{
    /// <summary>The goal with which he comes here.</summary>
    public int from;

    [SceneName] public required string place;
}
