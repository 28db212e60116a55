namespace Lumenwise.Adventure.World;

/// <summary>Plays a list, or calls a method of the hotspot's object.</summary>
public sealed class HotspotButton
{
    public bool enabled = true;

    /// <summary>It waits until the story has come to this goal. So a way says when it opens.</summary>
    public int fromGoal;

    public ActionList? run;

    /// <summary>What the list is told.</summary>
    [Told(nameof(run))] public List<object> with = [];

    [MethodName] public string? call;

    /// <summary>For inventory buttons: the item that is used here.</summary>
    [KnownNumber("item")] public int item = RuntimeInventory.None;

    public bool CanBePressed => enabled && Run.Current.HasReached(fromGoal);

    internal void Press(GameObject owner)
    {
        run?.PlayFor(this);
        if (call is not null && !owner.TryCall(call))
            throw new ContentException($"{owner.Name}: nothing here answers to \"{call}\".");
    }
}
