using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Stands on whatever a goal is about: it is shown until that was done.</summary>
public sealed class GoalSign : GuideSign
{
    [GoalNumber] public required int goal;

    /// <summary>What has to be done. From then on there is no sign.</summary>
    public ActivityNames? activityName;

    public int count = 1;

    /// <summary>On a stone: it waits until the goal's deed is done.</summary>
    public bool comesAfter;

    /// <summary>It waits until so much was done: of several things in a row, only the next is shown.</summary>
    public int from;

    /// <summary>The goal's activity is done in this other place.</summary>
    [PlaceName] public string sceneName = "";

    /// <summary>This item can be had here: there is no sign while he has one.</summary>
    [KnownNumber("item")] public int gives = RuntimeInventory.None;

    /// <summary>It waits until he carries this item. What else its hotspot takes are gifts.</summary>
    [KnownNumber("item")] public int wants = RuntimeInventory.None;

    /// <summary>Shown and tapped in its place: of the old tree the whole figure, and not where his frowns come.</summary>
    public GameObject? shown;

    /// <summary>How it calls.</summary>
    public Clip? sound;

    public string state = "hop";

    public override GameObject Thing => shown ?? Object;

    public override bool IsLit => Answers && IsWanted;

    /// <summary>The goal asks for it now, even while it doesn't answer.</summary>
    public bool IsWanted => IsDue && (wants == RuntimeInventory.None || RuntimeInventory.Instance.Count(wants) > 0);

    private bool IsDue => AnnouncementManager.GoalAvailable
        && Run.Story.CurrentGoal == goal
        && (!comesAfter || AnnouncementManager.Goals[goal].IsDeedDone)
        && (activityName is not { } activity || ActivityManager.CountOf(activity, sceneName) is var done && done >= from && done < count)
        && (gives == RuntimeInventory.None || RuntimeInventory.Instance.Count(gives) == 0);

    // Tea that is being made glows again when it is done.
    private bool Answers => Object.Get<Hotspot>() is not { } hotspot || hotspot.Enabled && (wants != RuntimeInventory.None || hotspot.use.Count == 0 || hotspot.use.Exists(button => button.CanBePressed));

    /// <summary>Nothing is left to do here for the goal, though it still stands: somebody has to tell the next one.</summary>
    public bool IsDone => activityName is { } activity && ActivityManager.CountOf(activity, sceneName) >= count;

    /// <summary>Nothing is missing here but this item.</summary>
    public bool WaitsFor(int item) => IsDue && wants == item && RuntimeInventory.Instance.Count(item) == 0;

    public override void Call() => Object.Get<Lively>()?.Play(state, sound);
}
