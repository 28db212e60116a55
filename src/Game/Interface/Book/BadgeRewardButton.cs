/*
 * Turns a gift of the badge page into a thing in the world, once. BadgePanel copies the button and
 * calls Offer, which shows either the gift or, if it was taken before, its sign. A tap puts a
 * BadgeReward into the current scene, notes the gift as taken and raises the panel's count, which
 * may complete the badge.
 */
using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldActivities.Carrying;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Book;

/// <summary>A gift that waits in the book. A tap lays it before the knight's feet.</summary>
public sealed class BadgeRewardButton : Component
{
    // In units.
    private const float GroundHeight = 1.4f;
    private const float Beside = 0.9f;

    private static readonly Vector2 halfGift = new(0, 0.4f);

    public double tweenDuration = 0.6;
    public float tweenEndValue = 1.08f;
    public required Button badgeRewardButton;
    public required Image badgeRewardButtonImage;

    /// <summary>Comes in its place.</summary>
    public required GameObject taken;

    /// <summary>What lies there then.</summary>
    public required GameObject worldReward;

    /// <summary>
    /// Offer sets both together, so a tap that gets past the check on reward can rely on panel.
    /// </summary>
    private BadgePanel? panel;
    private BadgeRewardInfo? reward;

    public void OnRewardItemButtonClicked()
    {
        if (reward is not { } gift || Find(gift) is not { } item)
            return;

        // The gift's own X counts from the middle of the present view; the height comes from
        // FindPlace.
        var middle = Run.Stage.MainCamera!.ToWorld(Run.Screen.Size / 2);
        var thing = worldReward.Copy(Run.Scenes.Current, new Vector3(FindPlace(middle.X + gift.rewardItemPosition.X), 0));
        thing.Get<BadgeReward>()!.Show(item);
        // Must come before the count: with the last gift, its setter completes the badge and
        // saves.
        AdventuresManager.Instance.NoteTaken(gift);
        panel!.RewardCollectedCount++;
        Chronicle.Tell("BadgeReward", gift.rewardName, $"{EventBadgeReward.Collected}", "none", "none");
        GiveWay(item);
    }

    protected override void OnCreated() => badgeRewardButton.Clicked += OnRewardItemButtonClicked;

    internal void Offer(BadgeRewardInfo gift, BadgePanel from)
    {
        (reward, panel) = (gift, from);
        var item = Find(gift);
        if (item is not null && AdventuresManager.Instance.IsTaken(gift))
        {
            GiveWay(item);
            return;
        }

        badgeRewardButtonImage.art = item?.picture;
        // In real time, as the open book holds the game's time.
        Object.TweenScale(tweenEndValue, tweenDuration).Eased(Ease.InOutSine).Yoyo().InRealTime();
    }

    // In its place is seen that it was taken.
    private void GiveWay(Item item)
    {
        var (number, row) = (Object.Index, Object.Parent!);
        var sign = taken.Copy(row);
        sign.Find("TakenPicture")!.Get<Image>()!.art = item.picture;
        // A copy does not come into the button's place by itself, so it takes over the index read
        // before.
        sign.Index = number;
        Object.Destroy();
    }

    /// <summary>On the ground, beside the others, and behind nobody: there it would be neither seen nor touched.</summary>
    private Vector2 FindPlace(float x)
    {
        var others = Run.Scenes.Current.FindAll<BadgeReward>().Select(other => other.Object).ToList();
        if (Run.Newest<Player>() is { } player)
            others.Add(player.Object);
        // A gift at X 2 rules out spots from 1.1 to 2.9, and so does the knight where he stands.
        return LyingItem.FindSpot(new Vector2(x, GroundHeight), spot => !LyingItem.IsBehindFriend(spot + halfGift) && others.TrueForAll(other => MathF.Abs(spot.X - other.WorldPosition.X) > Beside));
    }

    private static Item? Find(BadgeRewardInfo gift) => HandableSpawner.HandableItems.Find(item => item.id == gift.rewardItemId);
}
