namespace Brightfold.Lumenwise.Minigames.Deckvale.Screens;

/// <summary>The map with all levels, and the coins that lead into the shop.</summary>
public sealed class SelectLevelControl : Component
{
    public required Label tCoin;

    public required GameObject shopPopup;

    /// <summary>There is something that the coins reach for.</summary>
    public required GameObject offer;

    /// <summary>Waits on the level that comes next.</summary>
    public required GameObject guide;

    public static SelectLevelControl instance => Run.Current.Newest<SelectLevelControl>()!;

    [Callable]
    public void MenuClick() => LoadSceneFading.LoadScene(LoadSceneFading.Menu);

    [Callable]
    public void ShowShop()
    {
        AudioManager.instance.PlaySound(AudioClipType.shop);
        if (gameState != GameState.SHOPPING)
            shopPopup.Shown = false; // it may still be on its way out
        shopPopup.Shown = true;
    }

    public void UpdateCoinText()
    {
        tCoin.text = $"$ {dataSave.coin}";
        offer.Shown = shopPopup.Get<ShopControl>()!.CanBuy;
    }

    protected override void OnCreated() => TellLevelsWon();
    protected override void OnEnabled() => UpdateCoinText();

    protected override void OnFirstFrame()
    {
        gameState = GameState.SELECT_LEVEL;
        if (!AudioManager.instance.IsPlaying(AudioClipType.overture))
            AudioManager.instance.PlayMusic(AudioClipType.overture);
    }
}
