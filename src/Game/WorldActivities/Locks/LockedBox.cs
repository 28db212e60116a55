using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.WorldActivities.Locks;

/// <summary>What lies in something that was locked, and what the knight says to it.</summary>
public sealed class LockedBox : Component
{
    internal const string OpenState = "open";

    // In game seconds.
    private const double FlyTime = 0.7;
    private const double TimeBetween = 0.35;

    private const float Height = 0.6f; // units over its foot, where things come out
    private const float FlightHeight = 1.6f;
    private const float ItemScale = 0.75f;
    private const int InFront = 600;

    [KnownNumber("item")] public List<int> inside = [];

    /// <summary>The knight says it then.</summary>
    public string found = "";

    /// <summary>Comes after it is open. Parameters: the box, and what the knight says.</summary>
    public required ActionList openBox;

    /// <summary>Flies out first.</summary>
    public GameObject? effect;

    /// <summary>What else the story has to do then.</summary>
    public ActionList? afterwards;

    /// <summary>It flies: the story waits.</summary>
    internal bool IsGiving { get; private set; }

    [Callable]
    public void Open() => openBox.Play([Object, found]);

    /// <summary>One thing after the other flies to the knight.</summary>
    internal void Give()
    {
        IsGiving = true;
        Object.Get<Guise>()?.Become(OpenState);
        Object.Get<Hotspot>()!.Enabled = false;
        Object.Get<Lively>()?.Answer();
        effect?.Copy(Run.Scenes.Current, Object.WorldPosition + new Vector3(0, Height, 0));
        Start(FlyOut());
    }

    // The story has told by now how it looks.
    protected override void OnFirstFrame()
    {
        if (Object.Get<Guise>()?.Now == OpenState)
            Object.Get<Hotspot>()!.Enabled = false;
    }

    private IEnumerator<Wait> FlyOut()
    {
        foreach (var id in inside)
        {
            yield return Wait.Seconds(TimeBetween);
            var item = new GameObject("Gift", Run.Scenes.Current);
            item.Add(new Picture { art = RuntimeInventory.Instance.items.Find(id)!.picture, order = InFront });
            var from = Object.WorldPosition + new Vector3(0, Height, 0);
            var to = Player.Instance.Object.WorldPosition + new Vector3(0, Height, 0);
            (item.Position, item.Scale) = (from, new Vector3(0.2f, 0.2f, 1));
            item.TweenScale(ItemScale, FlyTime / 2).Eased(Ease.OutBack);
            yield return item.TweenPath([(from + to) / 2 + new Vector3(0, FlightHeight, 0), to], FlyTime);
            item.Destroy();
        }

        // All at once: whoever closes the game meanwhile sees them fly again, and gets nothing twice.
        foreach (var id in inside.SkipLast(1))
            HandableSpawner.Instance.AddToRuntimeInventory(id); // the next one would send it away from his hand
        if (inside is [.., var last])
            HandableSpawner.Instance.AddHandable(last);
        IsGiving = false;
        afterwards?.Play();
    }
}
