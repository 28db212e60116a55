using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Book;

/// <summary>A badge for each part of the village that was found. Who comes back to one after a day is welcomed with gifts.</summary>
public sealed class BadgePanel : Component
{
    // In real seconds: the book holds the game's time.
    private const double BlinkPause = 4;
    private const double FeastPause = 0.8;

    /// <summary>Holds the badges.</summary>
    public required GameObject badges;

    public required GameObject badgeButton;

    /// <summary>The chosen one, with the friend who gives it.</summary>
    public required Image badgeImage;

    public required Image avatarImage;
    public required Label badgeName;
    public required Label welcomeBackText;

    /// <summary>Told in place of a greeting, while nothing is ready.</summary>
    public string restText = "";

    /// <summary>Told of a place where gifts wait for the child.</summary>
    public string awayText = "";

    public required GameObject badgeRewardButtonsPanel;
    public required GameObject badgeRewardButton;

    /// <summary>Seen in the place of the gifts at all other badges: those there are asleep.</summary>
    public required GameObject sleepingRewards;

    public required GameObject sleepingReward;

    /// <summary>All gifts are taken: on with the adventure.</summary>
    public required AdventureDetailsPanel completionPanel;

    public required GameObject welcome;

    private int rewardCollectedCount;
    private BadgeInfo? currentSceneBadgeInfo;
    private Voice? greeting;

    /// <summary>With the last one the badge is complete, and rests: however the child leaves the page.</summary>
    public int RewardCollectedCount
    {
        get => rewardCollectedCount;
        set
        {
            rewardCollectedCount = value;
            if (currentSceneBadgeInfo is not { } badge || value < CountRewards(badge))
                return;

            Chronicle.Tell("BadgeReward", "BadgeReward", $"{EventBadgeReward.Completed}", "none", "none");
            AdventuresManager.Instance.CompleteBadge();
            PersistentEngineManager.SavePersistentEngineData(0);
            Start(Complete(badge));
        }
    }

    /// <summary>A gift for each, in any order. Those that were taken before are seen as such.</summary>
    public void SpawnRewards()
    {
        DestroyBadgeRewardButtons();
        if (currentSceneBadgeInfo is not { } badge)
            return;

        var order = RewardsOf(badge).ToArray();
        Run.Random.Shuffle(order);
        foreach (var reward in order)
            badgeRewardButton.Copy(badgeRewardButtonsPanel).Get<BadgeRewardButton>()!.Offer(reward, this);
    }

    public void DestroyBadgeRewardButtons() => badgeRewardButtonsPanel.Clear();

    protected override void OnCreated() => completionPanel.Continued = AdventuresPanel.CloseAdventurePanel;

    protected override void OnEnabled()
    {
        var manager = AdventuresManager.Instance;
        currentSceneBadgeInfo = manager.IsBadgeTimerCompleted ? manager.GetCurrentSceneBadgeInfo() : null;
        rewardCollectedCount = currentSceneBadgeInfo is { } here ? RewardsOf(here).Count(manager.IsTaken) : 0;
        SpawnRewards();
        badges.Fill(badgeButton, manager.badgeInfo, (button, badge) =>
        {
            var isFound = ActivityManager.UnlockedScenes.Contains(badge.sceneName);
            var toggle = button.Get<Toggle>()!;
            button.Find("BadgePicture")!.Get<Image>()!.art = isFound ? badge.badge : badge.badgeAsleep;
            toggle.isInteractive = isFound;
            toggle.Changed = isChosen =>
            {
                if (isChosen)
                    Show(badge);
            };
        });

        var first = currentSceneBadgeInfo ?? manager.GetCurrentSceneBadgeInfo();
        var chosen = first is null ? badges.FindAll<Toggle>().Find(toggle => toggle.isInteractive) : badges.Children[manager.badgeInfo.IndexOf(first)].Get<Toggle>();
        chosen?.IsOn = true;
        if (currentSceneBadgeInfo is not { } waiting)
            return;

        greeting = Run.Sound.Play(waiting.welcomeAudioClip, SoundKind.Speech);
        Start(Call(waiting));
    }

    protected override void OnDisabled()
    {
        greeting?.Stop();
        DestroyBadgeRewardButtons();
        badges.Clear();
    }

    private static IEnumerable<BadgeRewardInfo> RewardsOf(BadgeInfo badge) => badge.badgeRewardInfo.Take(badge.totalRewardCount);

    private static int CountRewards(BadgeInfo badge) => RewardsOf(badge).Count();

    private void Show(BadgeInfo badge)
    {
        var (isHere, isReady) = (badge == currentSceneBadgeInfo, AdventuresManager.Instance.IsBadgeTimerCompleted);
        var isDone = isHere && rewardCollectedCount >= CountRewards(badge);
        (completionPanel.Object.Shown, welcome.Shown) = (isDone, !isDone);
        if (isDone)
            completionPanel.Show(AdventuresManager.Instance.Current, isCurrent: true);
        (badgeImage.art, avatarImage.art, badgeName.text) = (badge.badge, badge.avatarImage, badge.label);
        welcomeBackText.text = isHere ? badge.welcomeBackText : isReady ? awayText : restText;
        (badgeRewardButtonsPanel.Shown, sleepingRewards.Shown) = (isHere, !isHere);
        sleepingRewards.Fill(sleepingReward, RewardsOf(badge), (_, _) => { });
        badgeImage.Object.StopTweens();
        badgeImage.Object.Scale = Vector3.One;
        badgeImage.Object.TweenScale(1.12f, 0.15).Yoyo(2).InRealTime();
    }

    private IEnumerator<Wait> Call(BadgeInfo badge)
    {
        while (rewardCollectedCount < CountRewards(badge))
        {
            yield return Wait.RealSeconds(BlinkPause);
            if (badge.rewardBlinkAudioClip is { } blink && rewardCollectedCount < CountRewards(badge))
                Run.Sound.Play(blink);
        }
    }

    private IEnumerator<Wait> Complete(BadgeInfo badge)
    {
        yield return Wait.RealSeconds(FeastPause);
        badges.Children[AdventuresManager.Instance.badgeInfo.IndexOf(badge)].Get<Toggle>()!.IsOn = true; // he may look at another one by now
        Show(badge);
        Run.Sound.Play(badge.completionPanelAudioClip);
    }
}
