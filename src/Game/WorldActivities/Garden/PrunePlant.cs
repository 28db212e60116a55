using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A plant with frowns on its branches. It shows itself when enough was done in its place, and is happy when all frowns are gone.</summary>
public sealed class PrunePlant : Component
{
    // Game seconds from the last smile until it is happy, and from then on until the player gets his reward.
    private const double HappyDelay = 1;
    private const double RewardDelay = 0.5;

    /// <summary>Played as it begins.</summary>
    public ActionList? disablePlayer;

    public ActionList? playerEnergy;
    public ActionList? activityNotReady;
    public string happyTone = "happy";
    public string darkTone = "dark";

    /// <summary>What takes on these tones.</summary>
    public List<GameObject> prunePlantTone = [];

    public GameObject? inRangeObject;
    public Vector3 inRangeObjectPosition;
    public List<Branch> branches = [];

    /// <summary>So much has to be done in the place before.</summary>
    public int requiredActivityCount;

    /// <summary>In units, flat.</summary>
    public float announceDistance = 3;

    private int branchCount;
    private bool isHappy; // and its reward is on the way
    private NearMark mark = null!;

    /// <summary>Its frowns can be cheered up.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>How many have smiled. With the last one it begins anew.</summary>
    public int BranchCount
    {
        get => branchCount;
        set
        {
            branchCount = value;
            if (value != branches.Count)
                return;

            branchCount = 0;
            isHappy = true;
            Start(BeHappy());
        }
    }

    private ActivityReadiness Readiness => Object.Get<ActivityReadiness>()!;

    [Callable]
    public void TurnOnBranches()
    {
        Object.Get<Hotspot>()!.Enabled = false;
        mark.Hide();
        disablePlayer?.Play();
        IsRunning = true;
        Show(darkTone);
        branches.ForEach(branch => branch.StartTween());
    }

    /// <summary>No more marks.</summary>
    [Callable]
    public void AnnounceOff() => announceDistance = 0;

    [Callable]
    public void PlayerInRange() => mark.Show(inRangeObject, inRangeObjectPosition);

    [Callable]
    public void DestroyAnnouncer() => mark.Hide();

    [Callable]
    public void ActivityNotReady() => activityNotReady?.Play();

    protected override void OnCreated() => mark = new NearMark(this);

    protected override void OnEnabled() => Run.Newest<SaveSystem>()?.Ending += RewardOnce;
    protected override void OnDisabled() => Run.Newest<SaveSystem>()?.Ending -= RewardOnce;

    protected override void OnFrame()
    {
        if (ActivityManager.TotalActivityCountInCurrentScene < requiredActivityCount || Object.Get<Hotspot>() is not { use: [var start, var notYet, ..] })
            return;

        (start.enabled, notYet.enabled) = (true, false);
        var distance = Object.DistanceTo(Player.Instance);
        if (distance < announceDistance && !IsRunning && Readiness.CurrentActivityState == ActivityState.Ready)
            PlayerInRange();
        else if (distance > announceDistance || Readiness.CurrentActivityState == ActivityState.NotReady)
            mark.Hide();
    }

    private IEnumerator<Wait> BeHappy()
    {
        yield return Wait.Seconds(HappyDelay);
        Show(happyTone);
        foreach (var branch in branches)
        {
            branch.Rest();
            Run.Content.Template("effect/hearts")?.FlyOff(Run.Scenes.Current, branch.Object.WorldPosition);
        }

        yield return Wait.Seconds(RewardDelay);
        RewardOnce();
    }

    // The window may be closed while it shows itself.
    private void RewardOnce()
    {
        if (!isHappy)
            return;

        isHappy = IsRunning = false;
        playerEnergy?.Play();
    }

    private void Show(string tone) => prunePlantTone.ForEach(part => part.PlayState(tone));
}
