namespace Lumenwise.Minigames.Bounce.Rings.Menus;

/// <summary>The stars that a level was worth. One after the other falls into its place.</summary>
public sealed class UIStarBar : Component
{
    private const double GrowTime = 1;

    // Real seconds: the card has to be there before the first one.
    private const double FirstAfter = 0.45;
    private const double NextAfter = 0.25;

    public List<Image> Stars = [];
    public required Art won;
    public required Art missed;

    public void ShowStar(int count)
    {
        foreach (var star in Stars)
            star.art = missed;
        Start(Fall(count));
    }

    private IEnumerator<Wait> Fall(int count)
    {
        for (var i = 0; i < count; i++)
        {
            yield return Wait.RealSeconds(i == 0 ? FirstAfter : NextAfter);
            Stars[i].art = won;
            Stars[i].Object.TweenScale(1, GrowTime).Inward().Eased(Ease.OutElastic).InRealTime();
        }
    }
}
