namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>Shows for a moment what goes into the pot.</summary>
public sealed class CookingItemDisplay : Component
{
    public required Art cookingItem;

    [Callable]
    public void DisplayTeaLeaf() => Start(Flash.Show(Object.Get<Picture>()!, cookingItem));

    protected override void OnEnabled() => Object.Get<Picture>()!.Enabled = false;
}

/// <summary>Shows for a moment what comes out.</summary>
public sealed class CookItemRewardDisplay : Component
{
    /// <summary>By the dish's number.</summary>
    public List<Art> cookingRewards = [];

    [Callable]
    public void DisplayCookingReward(int cookingItemID) => Start(Flash.Show(Object.Get<Picture>()!, cookingRewards[cookingItemID]));

    protected override void OnEnabled() => Object.Get<Picture>()!.Enabled = false;
}

internal static class Flash
{
    public static IEnumerator<Wait> Show(Picture picture, Art art)
    {
        (picture.art, picture.Enabled) = (art, true);
        yield return Wait.Seconds(1);
        picture.Enabled = false;
    }
}
