using Brightfold.Lumenwise.Minigames.Deckvale.Battle;

namespace Brightfold.Lumenwise.Minigames.Deckvale.Screens;

/// <summary>Shows the stars, and opens the next level.</summary>
public sealed class WinPopupControl : Component
{
    // In real seconds: when the first star has come, how long after it the next one, when the coin has fallen, and when it is counted.
    private const double StarAfter = 0.7;
    private const double StarTime = 0.3;
    private const double FallTime = 1.55;
    private const double CoinTime = 2;

    public List<GameObject> listStars = [];
    public required DropPanel panel;
    public required Clip starSound;
    public required Clip coinSound;

    /// <summary>Whoever wins a level for the first time finds a coin.</summary>
    public required GameObject coin;

    /// <summary>Tells all his coins, also that one as soon as it has fallen. What the story has promised for the level is won then.</summary>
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

    // Whoever has tapped on before his last coin had fallen has his gift now.
    protected override void OnCreated() => TellCoins();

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
        Start(SoundStars());
        panel.Open();
    }

    private IEnumerator<Wait> SoundStars()
    {
        yield return Wait.RealSeconds(StarAfter);
        var effects = AudioManager.instance.AS_SOUND;
        for (var i = 0; i < listStars.Count; i++)
        {
            if (listStars[i].Shown)
                effects.PlayOneShot(starSound, streak: i);
            yield return Wait.RealSeconds(StarTime);
        }

        yield return Wait.RealSeconds(FallTime - StarAfter - listStars.Count * StarTime);
        if (coin.Shown)
            effects.PlayOneShot(coinSound);
    }

    private IEnumerator<Wait> CountCoins()
    {
        yield return Wait.RealSeconds(CoinTime);
        if (!LoadSceneFading.instance.fading.IsLeading) // nobody would see his gift in the dark
            TellCoins();
    }

    private void TellCoins()
    {
        tCoin.text = $"$ {dataSave.coin}";
        TellLevelsWon();
    }
}
