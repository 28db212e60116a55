namespace Mirewold.CryptPaint.UI;

/// <summary>The player's coins. Those that he has just picked up hang below them: they are his own when the stage is won.</summary>
public sealed class GUICoinMeter : BaseBehaviour
{
    private const float PopSize = 1.3f;
    private const double PopTime = 0.3;

    public required Label m_CoinText;
    public required Label m_FoundText;

    private int found;

    protected override void OnEnabled()
    {
        Purse.Changed += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => Purse.Changed -= Refresh;

    private void Refresh()
    {
        var game = GameManager.Instance;
        var before = found;
        found = game.State == GameState.Win ? 0 : game.CollectedCoins;
        m_CoinText.text = $"{Purse.Coins}";
        m_FoundText.text = $"+ {found}";
        m_FoundText.Object.Shown = found > 0;
        if (found <= before)
            return;

        m_FoundText.Object.StopTweens();
        m_FoundText.Object.Scale = new Vector3(PopSize);
        m_FoundText.Object.TweenScale(1, PopTime).Eased(Ease.OutBack);
    }
}
