/*
 * Pays out a reward that was promised to CoinManager beforehand, as UIManager does before it shows
 * this object and calls StartReward. One coroutine hands over the coins, turns the rays for a
 * while and then hides the object.
 */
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

    public void StartReward(int coinAmount) => Start(CountOut(coinAmount));

    private IEnumerator<Wait> CountOut(int coinAmount)
    {
        var services = ServicesManager.Instance;
        sunbrust.Shown = false;
        for (var i = 1; i <= coinAmount; i++)
        {
            services.SoundManager.PlaySound(services.SoundManager.coin);
            // Takes from the promised coins, so it adds nothing once UIManager.OnDisabled has
            // handed over the rest.
            services.CoinManager.Hand(1);
            coinTxt.text = $"{i}";
            // 40 coins take at least 1.6 seconds.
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
