using Brightfold.Lumenwise.Minigames.ZaviFlies.UIManager;

namespace Tallpine;

/// <summary>Nobody ever sees an advertisement here. What one would bring can still be given.</summary>
public sealed class AdManager : Component
{
    private const int Step = 5;

    public int minRewardedCoins = 40;
    public int maxRewardedCoins = 80;
    public double rewardDelay = 0.2;

    /// <summary>Whether there is one to look at for a reward.</summary>
    public bool IsRewardedVideoAdReady() => false;

    /// <summary>A lost flight goes on, or there are coins; whoever has not seen all of it gets nothing.</summary>
    public void OnRewardedVideoClosed(bool isFinishedVideo)
    {
        var game = ZaviFliesGameManager.Instance;
        var isLost = game.GameState == GameState.Revive;
        if (isFinishedVideo && isLost)
            game.SetContinueGame();
        else if (isFinishedVideo)
            UIManager.Instance.StartReward(rewardDelay, Run.Random.Next(minRewardedCoins, maxRewardedCoins) / Step * Step);
        else if (isLost)
            game.GameOver();
    }
}
