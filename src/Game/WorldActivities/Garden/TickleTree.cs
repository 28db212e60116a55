using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A tree that likes to laugh. Its frowns come one by one, and each wants to be tickled.</summary>
public sealed class TickleTree : Component
{
    // Game seconds between two frowns; from the last smile until it laughs; and from then on until the player gets his reward.
    private const double FrownDelay = 0.5;
    private const double HappyDelay = 1;
    private const double RewardDelay = 0.5;

    /// <summary>Played as it begins.</summary>
    public ActionList? disablePlayer;

    public ActionList? playerEnergy;

    // What makes it ready: the laughs of its own kind of tree, or whatever is done in the place.
    public bool guardianTree1;
    public bool guardianTree2;
    public bool guardianTree3;

    /// <summary>It wants exactly so much done.</summary>
    public int requiredActivityCount;

    public string happyTone = "";
    public string darkTone = "";

    /// <summary>What takes on these tones.</summary>
    public GameObject? ticklePlantTone;

    public List<GameObject> frownPrefab = [];

    /// <summary>In the world.</summary>
    public List<Vector2> frownPositions = [];

    public GameObject? readyInRangeObject;
    public GameObject? notReadyInRangeObject;
    public Vector3 inRangeObjectPosition;
    public ActionList? activityNotReady;
    public ActionList? activityReady;

    /// <summary>In units, flat.</summary>
    public float announceDistance = 3;

    public bool activatedAnimation;
    public bool treeReady;

    private int countedActivities = -1;
    private int frownCount;
    private bool isGlad; // and its reward is on the way
    private bool isRunning;
    private NearMark mark = null!;

    /// <summary>How many have smiled. With the last one it begins anew.</summary>
    public int FrownCount
    {
        get => frownCount;
        set
        {
            frownCount = value;
            if (value != frownPositions.Count)
                return;

            frownCount = 0;
            isGlad = true;
            Start(Laugh());
        }
    }

    private bool IsResting => Object.Get<ActivityReadiness>() is { CurrentActivityState: ActivityState.NotReady };

    private bool IsGuardian => guardianTree1 || guardianTree2 || guardianTree3;

    private int Count => guardianTree1 ? ActivityManager.CountOf(ActivityNames.SodaTree)
        : guardianTree2 ? ActivityManager.CountOf(ActivityNames.JellyTree)
        : guardianTree3 ? ActivityManager.CountOf(ActivityNames.PopTree)
        : ActivityManager.TotalActivityCountInCurrentScene;

    // A look at one kind of activity leaves garbage: it is looked at again when something more was done here.
    private bool HasEnough()
    {
        var all = ActivityManager.TotalActivityCountInCurrentScene;
        if (all == countedActivities)
            return false;

        countedActivities = all;
        return Count == requiredActivityCount;
    }

    [Callable]
    public void SpawnFrowns()
    {
        Object.Get<Hotspot>()!.Enabled = false;
        mark.Hide();
        isRunning = true;
        disablePlayer?.Play();
        ticklePlantTone?.PlayState(darkTone);
        Start(BringFrowns());
    }

    [Callable]
    public void ActivityNotReady() => activityNotReady?.Play();

    [Callable]
    public void ActivatedAnimation() => activatedAnimation = true;

    [Callable]
    public void DestroyAnnouncer() => mark.Hide();

    /// <summary>No more marks.</summary>
    [Callable]
    public void AnnounceOff() => announceDistance = 0;

    protected override void OnCreated() => mark = new NearMark(this);

    protected override void OnEnabled() => Run.Newest<SaveSystem>()?.Ending += RewardOnce;
    protected override void OnDisabled() => Run.Newest<SaveSystem>()?.Ending -= RewardOnce;

    protected override void OnFrame()
    {
        treeReady = treeReady || HasEnough();
        if (treeReady && Object.Get<Hotspot>() is { use: [var start, var notYet, ..] })
            (start.enabled, notYet.enabled) = (!IsResting, IsResting);
        if (treeReady && IsGuardian && !activatedAnimation)
            activityReady?.Play();

        CheckForPlayerInRange();
    }

    /// <summary>Shows its mark while the player is near, unless it rests.</summary>
    [Callable]
    public void CheckForPlayerInRange()
    {
        var isRested = Object.Get<ActivityReadiness>() is { CurrentActivityState: ActivityState.Ready };
        if (isRested && !isRunning && Object.DistanceTo(Player.Instance) < announceDistance)
            mark.Show(treeReady ? readyInRangeObject : notReadyInRangeObject, inRangeObjectPosition);
        else
            mark.Hide();
    }

    private IEnumerator<Wait> BringFrowns()
    {
        foreach (var place in frownPositions)
        {
            var frown = Run.Random.Pick(frownPrefab).Copy(Object);
            frown.WorldPosition = new Vector3(place, 0);
            frown.Shown = true;
            frown.Get<FrownFaces>()!.Begin(this);
            yield return Wait.Seconds(FrownDelay);
        }
    }

    private IEnumerator<Wait> Laugh()
    {
        yield return Wait.Seconds(HappyDelay);
        ticklePlantTone?.PlayState(happyTone);
        foreach (var place in frownPositions)
            Run.Content.Template("effect/hearts")?.FlyOff(Run.Scenes.Current, new Vector3(place, 0));
        yield return Wait.Seconds(RewardDelay);
        RewardOnce();
    }

    // The window may be closed while it laughs.
    private void RewardOnce()
    {
        if (!isGlad)
            return;

        isGlad = isRunning = false;
        playerEnergy?.Play();
    }
}
