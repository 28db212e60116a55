using Brightfold.Lumenwise.Minigames.Deckvale.Battle;

namespace Brightfold.Lumenwise.Minigames.Deckvale.Screens;

/// <summary>Shows the stars, and opens the next level.</summary>
public sealed class WinPopupControl : Component
{
    private const double CoinTime = 2; // real seconds

    public List<GameObject> listStars = [];
    public required DropPanel panel;

    /// <summary>Whoever wins a level for the first time finds a coin.</summary>
    public required GameObject coin;

    /// <summary>Tells all his coins, as soon as that one has fallen. What the story has promised for them is won then.</summary>
    public required Label tCoin;

    /// <summary>Leads on, if there is another level.</summary>
    public required GameObject next;

    /// <summary>In its place after the last level.</summary>
    public required GameObject end;

    /// <summary>Three for two thirds of the hit points, two for one third, one for any.</summary>
    public void InitStar()
    {
        var (most, left) = (GameplayControl.MostHp, GameplayControl.instance.hp);
        var count = left >= 2 * most / 3 ? 3 : left >= most / 3 ? 2 : left > 0 ? 1 : 0;
        for (var i = 0; i < listStars.Count; i++)
            listStars[i].Shown = i < count;
    }

    protected override void OnEnabled()
    {
        AudioManager.instance.PlaySound(AudioClipType.level_win);
        coin.Shown = currentLevel == dataSave.levelMax && dataSave.levelMax < DataSaveModule.LastLevel;
        if (coin.Shown)
        {
            dataSave.levelMax++;
            dataSave.coin++;
            SaveData();
        }

        Start(CountCoins());
        next.Shown = currentLevel < dataSave.levelMax;
        end.Shown = !next.Shown;
        InitStar();
        panel.Open();
    }

    private IEnumerator<Wait> CountCoins()
    {
        yield return Wait.RealSeconds(CoinTime);
        tCoin.text = $"$ {dataSave.coin}";
    }
}
