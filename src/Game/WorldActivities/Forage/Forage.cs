using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>A place to search. It stirs when the player comes near, and rests when all is found.</summary>
public sealed class Forage : Component
{
    private const double TimeToStir = 3; // game seconds
    private const double PulseTime = 0.5;
    private const float PulseScale = 0.8f;

    public required int forageUIDataIndex;

    /// <summary>In units, across and upwards together.</summary>
    public float announceDistance = 3;

    /// <summary>What it does to be noticed.</summary>
    public string attentionAnimationClipName = "";

    /// <summary>How long it rests.</summary>
    public DateTimeClass hotspotEnableTimer = new();

    /// <summary>Opens the screen.</summary>
    public required ActionList forageUiTurnOn;

    /// <summary>What was found lies here, around the place.</summary>
    public required GameObject rewardListPrefab;

    private string look = "";
    private GameObject? rewardList;
    private double stirsAt;

    public int ForageUIDataIndex => forageUIDataIndex;

    private static ForageUIManager Screen => ForageUIManager.Instance;

    private ForageUIBackupData Record => ForageUIManager.RecordOf(forageUIDataIndex);
    private ForageReward[] Finds => [.. rewardList!.Children.Select(child => child.Get<ForageReward>()!)];
    private bool IsNear => Run.Newest<Player>() is { } player && Vector2.Distance(At(player.Object), At(Object)) < announceDistance;

    [Callable]
    public void HotspotClicked()
    {
        Run.Story.ForageIndex = forageUIDataIndex;
        HideCollectedRewards();
        forageUiTurnOn.Play();
    }

    /// <summary>Lays down what was found here and not taken along.</summary>
    public void GenerateCollectedRewards(int forageUIDataIndex)
    {
        if (forageUIDataIndex != this.forageUIDataIndex)
            return;

        HideCollectedRewards();
        if (Record.collectedRewardSpriteIndexList.Count == 0)
            return;

        Record.Fit(Screen.forageUIData[forageUIDataIndex]);
        foreach (var (number, (kind, find)) in Record.collectedRewardSpriteIndexList.Zip(Finds).Index())
            find.Lie(this, Screen.forageUIData[forageUIDataIndex].rewardObjectInfo[kind], number, kind).TweenScale(PulseScale, PulseTime).Yoyo();
    }

    public void HideCollectedRewards()
    {
        foreach (var find in Finds)
            find.Hide();
    }

    /// <summary>One was taken: each of the others still names its own entry.</summary>
    public void ResetCollectedRewardsIndex()
    {
        foreach (var (number, find) in Finds.Where(find => find.IsLying).OrderBy(find => find.CollectedRewardIndex).Index())
            find.CollectedRewardIndex = number;
    }

    internal void Take(ForageReward find)
    {
        Record.collectedRewardSpriteIndexList.RemoveAt(find.CollectedRewardIndex);
        ResetCollectedRewardsIndex();
        var data = Screen.forageUIData[forageUIDataIndex];
        if (!find.IsRewardCollectable)
            (data.rewardObjectInfo[find.ForageDataUIRewardIndex].isGoodReward ? data.actionListOnKnightChat : data.actionListOnBadConsumable)?.Play();
    }

    protected override void OnEnabled()
    {
        rewardList ??= rewardListPrefab.Copy(Object, Vector3.Zero);
        GenerateCollectedRewards(forageUIDataIndex);
    }

    protected override void OnFrame()
    {
        if (Record.isTimerEnabled && hotspotEnableTimer.IsOver(ref Record.resetDateTime, Run.Clock.UtcNow))
            Record.isAllObjectGenerated = Record.isTimerEnabled = false;

        var hotspot = Object.Get<Hotspot>()!;
        if (hotspot.Enabled == Record.isTimerEnabled)
            hotspot.Enabled = !Record.isTimerEnabled;
        var isAwake = !Record.isTimerEnabled && IsNear;
        Look(Record.isTimerEnabled ? "resting" : isAwake ? "awake" : "idle");
        if (!isAwake || Run.Clock.GameTime < stirsAt)
            return;

        stirsAt = Run.Clock.GameTime + TimeToStir;
        Object.Get<Lively>()?.Play(attentionAnimationClipName);
    }

    private static Vector2 At(GameObject thing) => thing.WorldPosition.Flat;

    // A place that is drawn only once looks the same all the time.
    private void Look(string state)
    {
        if (look == state)
            return;

        look = state;
        if (Object.Get<Guise>() is { } guise && guise.Has(state))
            guise.Become(state);
    }
}
