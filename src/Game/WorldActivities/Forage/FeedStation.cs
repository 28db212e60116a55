using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>A table where somebody comes to eat, in steps. The events of its animation tell how far he is. Who says hello to him in time gets something.</summary>
public sealed class FeedStation : Component
{
    /// <summary>What lies on the table can always be seen.</summary>
    public bool isCollectableShown;

    public bool colliderPresent;
    public BoxCollider? stationCollider;

    /// <summary>The step that it is in.</summary>
    public int feedStationDataIndex;

    public Picture? collectableObjectSpriteRenderer;

    /// <summary>Who comes.</summary>
    public required Picture reactionObjectSpriteRenderer;

    public Picture? stationObjectSpriteRenderer;
    public Picture? rewardObjectSpriteRenderer;
    public Hotspot? rewardHotspot;
    public List<FeedStationTimerData> feedStationData = [];

    public bool collectibleAccepted;
    public bool isHotspotEnabled;

    private int handableIndex;
    private TagMe? tagMe;

    public bool IsTagMeTriggered { get; set; }
    public bool IsTagMeClicked { get; set; }

    /// <summary>The last step in which one can say hello; -1 if there is none.</summary>
    public int FinalTagMeIndex => feedStationData.FindLastIndex(step => step.tagMeInfo is not null);

    /// <summary>None after the last one.</summary>
    internal FeedStationTimerData? Step => feedStationData.ElementAtOrDefault(feedStationDataIndex);

    private Animator Animator => reactionObjectSpriteRenderer.Object.Get<Animator>() ?? Object.Get<Animator>()!;

    [Callable]
    public void SetFeedStationDataIndex(int index) => feedStationDataIndex = index;

    [Callable]
    public void EnableCollectable()
    {
        collectableObjectSpriteRenderer?.Enabled = true;
        collectibleAccepted = true;
    }

    [Callable]
    public void EnableFeedStation()
    {
        Run.Log.Write("Enabling Feed Station");
        stationObjectSpriteRenderer?.Enabled = true;
        if (isCollectableShown)
            collectableObjectSpriteRenderer?.Enabled = true;
        if (colliderPresent)
            stationCollider?.Enabled = true;
    }

    [Callable]
    public void EnableCheatsForActivity() => EnableFeedStation();

    [Callable]
    public void DisableFeedStation() => Object.Get<Hotspot>()!.Enabled = false;

    /// <summary>From now on the second thing happens when it is used.</summary>
    [Callable]
    public void TriggerLoop() => EnableUseInteractions(1);

    [Callable]
    public void EnableUseInteractions(int index)
    {
        var use = Object.Get<Hotspot>()!.use;
        for (var i = 0; i < use.Count; i++)
            use[i].enabled = i == index;
    }

    /// <summary>Everything begins again: somebody else may come.</summary>
    [Callable]
    public void BeginAnew()
    {
        feedStationDataIndex = 0;
        feedStationData.ForEach(step => (step.isHotspotEnabled, step.isEnableTagMe) = (false, step.tagMeInfo is not null));
    }

    [Callable]
    public void OnActTriggerEntered(int step)
    {
        Run.Log.Write($"Act{step} triggered from {Object.Name}");
        feedStationData[step].isHotspotEnabled = true;
        feedStationData[step].onActTriggerCompleteActionList?.Play();
    }

    [Callable]
    public void OnIdleTriggerEntered(int step)
    {
        Run.Log.Write($"Idle{step} triggered from {Object.Name}");
        var data = feedStationData[step];
        if (!data.isHotspotEnabled)
            return;

        DisableFeedStation();
        reactionObjectSpriteRenderer.Enabled = true;
        Animator.Play(data.idleAnimationName);
        data.onIdleTriggerCompleteActionList?.Play();
    }

    [Callable]
    public void OnTagMeTriggerEntered(int step)
    {
        if (!feedStationData[step].isHotspotEnabled || IsTagMeTriggered || !feedStationData[step].isEnableTagMe)
            return;

        Run.Log.Write($"TagMe{step} triggered from {Object.Name}");
        IsTagMeTriggered = true;
    }

    [Callable]
    public void OnDisturbTriggerEntered(int step)
    {
        Run.Log.Write($"Disturb{step} triggered from {Object.Name}");
        var data = feedStationData[step];
        if (!data.isHotspotEnabled)
            return;

        IsTagMeTriggered = false;
        tagMe?.Object.Shown = false;
        PlaySequenceAnimation(data.disturbAnimationName, data.disturbExitAnimationName);
    }

    /// <summary>One after the other; then the guest was disturbed, or has waited for nothing.</summary>
    public void PlaySequenceAnimation(string currentAnimName, string nextAnimName) => Start(PlayBoth(currentAnimName, nextAnimName));

    /// <summary>Something lies there for the player.</summary>
    [Callable]
    public void SpawnRewardObject()
    {
        handableIndex = Step!.tagMeInfo!.itemId;
        if (!rewardHotspot.Exists())
            return;

        Run.Log.Write("Reward Hotspot is not null");
        rewardObjectSpriteRenderer?.art = RuntimeInventory.Instance.items.Find(handableIndex)?.picture;
        rewardHotspot.Object.Shown = true;
    }

    [Callable]
    public void SpawnRewardToPlayerHand()
    {
        rewardHotspot?.Object.Shown = false;
        HandableSpawner.Instance.AddHandable(handableIndex);
    }

    internal void Play(string state) => Animator.Play(state, anew: true);

    protected override void OnCreated()
    {
        tagMe = Object.FindBelow<TagMe>();
        tagMe?.Object.Shown = false;
        rewardHotspot?.Object.Shown = false;

        // What still lies there after a load was left by the first guest who leaves anything.
        handableIndex = feedStationData.Find(step => step.tagMeInfo is { isRewardCollectible: true })?.tagMeInfo!.itemId ?? RuntimeInventory.None;
    }

    protected override void OnEnabled()
    {
        if (isCollectableShown)
            EnableCollectable();
    }

    // Out of view nobody can be greeted: the time for it begins anew when he is seen again.
    protected override void OnFrame()
    {
        if (!IsTagMeTriggered || Step is not { isEnableTagMe: true } || tagMe is null)
            return;

        var place = tagMe.Object.WorldPosition;
        var isSeen = Run.Stage.MainCamera is { WorldBounds: var view } && place.X > view.Min.X && place.X < view.Max.X && place.Y > view.Min.Y && place.Y < view.Max.Y;
        if (isSeen != tagMe.Object.Shown)
        {
            tagMe.Object.Shown = isSeen;
            Run.Log.Write(isSeen ? "TagMe is visible" : "TagMe is invisible");
        }

        if (isSeen)
            tagMe.CheckPlayerDistance();
    }

    private IEnumerator<Wait> PlayBoth(string current, string next)
    {
        foreach (var state in (string[])[current, next])
        {
            Play(state);
            yield return Wait.Seconds(Animator.Length);
        }

        Step?.onDisturbTriggerCompleteActionList?.Play();
    }
}
