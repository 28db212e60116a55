namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>Berries grow on it while the player is near. When all were picked it rests.</summary>
public sealed class GoobBerryTree : Component
{
    private const double GrowDelay = 0.4; // game seconds between two berries

    /// <summary>In units, flat.</summary>
    public float highlightDistance = 3;

    /// <summary>Game seconds of rest.</summary>
    public double inActiveTimer;

    public required GameObject berryParentObject;
    public List<GameObject> berryTemplates = [];

    /// <summary>In the world.</summary>
    public List<Vector2> spawnPositions = [];

    internal int berryCount;
    internal double currentTimer;
    internal bool replenishBerries;

    private readonly List<GameObject> clones = [];
    private bool spawnedBerries;

    /// <summary>How many were picked. With the last one it begins to rest.</summary>
    public int BerryCount
    {
        get => berryCount;
        set
        {
            berryCount = value;
            if (value == spawnPositions.Count)
                (berryCount, currentTimer, replenishBerries) = (0, Run.Clock.GameTime, true);
        }
    }

    [Callable]
    public void CallForBerries()
    {
        spawnedBerries = true;
        Start(Grow());
    }

    protected override void OnFrame()
    {
        var distance = Object.DistanceTo(Player.Instance);
        if (distance < highlightDistance && !spawnedBerries && !replenishBerries)
            CallForBerries();
        else if (distance > highlightDistance && spawnedBerries)
        {
            spawnedBerries = false;
            Stop(nameof(Grow));
            clones.ForEach(berry => berry.Destroy());
            clones.Clear();
        }

        if (replenishBerries && Run.Clock.GameTime > currentTimer + inActiveTimer)
            replenishBerries = false;
    }

    private IEnumerator<Wait> Grow()
    {
        foreach (var place in spawnPositions.Skip(berryCount))
        {
            var berry = Run.Random.Pick(berryTemplates).Copy(berryParentObject);
            berry.WorldPosition = new Vector3(place, 0);
            berry.Get<GoobBerry>()!.tree = this;
            berry.Shown = true;
            clones.Add(berry);
            yield return Wait.Seconds(GrowDelay);
        }
    }
}
