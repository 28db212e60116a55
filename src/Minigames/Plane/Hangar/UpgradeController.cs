namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Hangar;

/// <summary>Sells a shield that holds longer, and wings that turn more quickly. Each step costs twice as much as the last one.</summary>
public sealed class UpgradeController : Component
{
    /// <summary>The price of the first step.</summary>
    public int coinToUpgradeShieldTime = 5;

    public int coinToUpgradeTurningSpeed = 5;

    public required Label shieldTimeLevelTxt;
    public required Label turingSpeedLevelTxt;
    public required Label ST_UpgradePriceTxt;
    public required Label TS_UpgradePriceTxt;
    public required Button ST_UpgradeBtn;
    public required Button TS_UpgradeBtn;

    /// <summary>How far one is.</summary>
    public required Slider shieldTimeBar;

    public required Slider turningSpeedBar;

    private static SoundManager Sounds => ServicesManager.Instance.SoundManager;
    private static CoinManager Coins => ServicesManager.Instance.CoinManager;

    [Callable]
    public void UpgradeShieldTimeBtn()
    {
        if (TryPay(DataController.STLevelPPK, DataController.Max_ST_Level, coinToUpgradeShieldTime))
            DataController.STLevelPPK++;
        Keep();
    }

    [Callable]
    public void UpgradTuringSpeedBtn()
    {
        if (TryPay(DataController.TSLevelPPK, DataController.Max_TS_Level, coinToUpgradeTurningSpeed))
            DataController.TSLevelPPK++;
        Keep();
    }

    [Callable]
    public void BackBtn()
    {
        Sounds.PlaySound(Sounds.button);
        Curtain.Instance.LeadTo("Gameplay");
    }

    protected override void OnFirstFrame()
    {
        Run.Log.Write($"STL:{DataController.STLevelPPK} TSL:{DataController.TSLevelPPK}");
        Refresh();
    }

    // What was paid and what was bought are stored together, before he sees it.
    private void Keep()
    {
        Run.Preferences.Save();
        Refresh();
    }

    // The last steps cost more than a whole number of the usual size can tell.
    private static long Price(int first, int level) => (long)first << (level - 1);

    private static bool TryPay(int level, int highest, int firstPrice)
    {
        Sounds.PlaySound(Sounds.unlock);
        return level < highest && Price(firstPrice, level) <= Coins.Coins && Coins.TryPay((int)Price(firstPrice, level));
    }

    private void Refresh()
    {
        Show(DataController.STLevelPPK, DataController.Max_ST_Level, coinToUpgradeShieldTime, shieldTimeLevelTxt, ST_UpgradePriceTxt, ST_UpgradeBtn, shieldTimeBar);
        Show(DataController.TSLevelPPK, DataController.Max_TS_Level, coinToUpgradeTurningSpeed, turingSpeedLevelTxt, TS_UpgradePriceTxt, TS_UpgradeBtn, turningSpeedBar);
    }

    private static void Show(int level, int highest, int firstPrice, Label levelTxt, Label priceTxt, Button button, Slider bar)
    {
        levelTxt.text = $"LEVEL: {level}";
        priceTxt.text = level < highest ? $"<sprite name=minigames/plane/flight#coin> {Price(firstPrice, level)}" : "MAX";
        button.isInteractive = level < highest && Coins.Coins >= Price(firstPrice, level);
        bar.value = (float)level / highest;
    }
}
