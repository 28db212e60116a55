namespace Brightfold.Lumenwise.Minigames.ZaviFlies.UIManager;

/// <summary>Counts out coins, one by one.</summary>
public sealed class RewardedCoinsController : Component
{
    private const double CoinTime = 0.04;
    private const double JoyTime = 3;
    private const float TurnSpeed = 100;

    /// <summary>Rays behind the coins, when all are there.</summary>
    public required GameObject sunbrust;

    public required Label coinTxt;

    private int left;

    public void StartReward(int coinAmount) => Start(CountOut(coinAmount));

    // Whoever doesn't wait for the end gets the rest at once.
    protected override void OnDisabled()
    {
        if (left > 0)
            CoinManager.Instance.Hand(left);
        left = 0;
    }

    private IEnumerator<Wait> CountOut(int coinAmount)
    {
        var services = ServicesManager.Instance;
        sunbrust.Shown = false;
        for (left = coinAmount; left > 0;)
        {
            services.SoundManager.PlaySound(services.SoundManager.coin);
            left--;
            services.CoinManager.Hand(1);
            coinTxt.text = $"{coinAmount - left}";
            yield return Wait.Seconds(CoinTime);
        }

        services.SoundManager.PlaySound(services.SoundManager.rewarded);
        sunbrust.Shown = true;
        for (var end = Run.Clock.GameTime + JoyTime; Run.Clock.GameTime < end;)
        {
            sunbrust.Turn += TurnSpeed * (float)Run.Clock.FrameTime;
            yield return Wait.Frame;
        }

        Object.Shown = false;
    }
}
