namespace Mirewold.CryptPaint.UI;

/// <summary>The player's coins, with those that he has just picked up.</summary>
public sealed class GUICoinMeter : BaseBehaviour
{
    public required Label m_CoinText;

    private int shown = -1;

    protected override void OnFrame()
    {
        var game = GameManager.Instance;
        var coins = PrefsUtils.GetInt(Consts.PREFS_CURRENT_COINS, 0) + (game.State == GameState.Win ? 0 : game.CollectedCoins);
        if (coins == shown)
            return;

        shown = coins;
        m_CoinText.text = $"{coins}";
    }
}
