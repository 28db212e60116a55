namespace Mirewold.CryptPaint.UI;

/// <summary>The player's coins, with those that he has just picked up.</summary>
public sealed class GUICoinMeter : BaseBehaviour
{
    public required Label m_CoinText;

    protected override void OnEnabled()
    {
        Purse.Changed += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => Purse.Changed -= Refresh;

    private void Refresh()
    {
        var game = GameManager.Instance;
        m_CoinText.text = $"{Purse.Coins + (game.State == GameState.Win ? 0 : game.CollectedCoins)}";
    }
}
