namespace Lumenwise.Minigames.Bounce.Rings;

/// <summary>The stars that a level was worth.</summary>
public sealed class UIStarBar : Component
{
    private const double GrowTime = 1;

    public List<Image> Stars = [];
    public required Art won;
    public required Art missed;

    public void ShowStar(int count)
    {
        for (var i = 0; i < Stars.Count; i++)
        {
            Stars[i].art = i < count ? won : missed;
            Stars[i].Object.TweenScale(1, GrowTime).Inward().Eased(Ease.OutElastic).InRealTime();
        }
    }
}
