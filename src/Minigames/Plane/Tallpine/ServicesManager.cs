/*
 * Gathers the game's shared services in one place and does no work itself. Callers such as
 * UIManager reach them through ServicesManager.Instance, and so do the services among themselves:
 * LeaderboardManager gets the best score this way.
 */
namespace Tallpine;

/// <summary>What all scenes of the game share: it comes with the first one, and stays.</summary>
public sealed class ServicesManager : Component
{
    /// <summary>
    /// Whoever creates this must set all of these; the properties below only pass them on.
    /// </summary>
    public required SoundManager soundManager;
    public required ScoreManager scoreManager;
    public required CoinManager coinManager;
    public required ShareManager shareManager;
    public required DailyRewardManager dailyRewardManager;
    public required AdManager adManager;
    public required CharacterManager characterManager;
    public required LeaderboardManager leaderboardManager;

    public SoundManager SoundManager => soundManager;
    public ScoreManager ScoreManager => scoreManager;
    public CoinManager CoinManager => coinManager;
    public ShareManager ShareManager => shareManager;
    public DailyRewardManager DailyRewardManager => dailyRewardManager;
    public AdManager AdManager => adManager;
    public CharacterManager CharacterManager => characterManager;
    public LeaderboardManager LeaderboardManager => leaderboardManager;
}
