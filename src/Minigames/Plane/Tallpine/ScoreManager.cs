namespace Tallpine;

/// <summary>The seconds of this flight, and those of the child's longest.</summary>
public sealed class ScoreManager : Component
{
    private static readonly PerVisit<Action<int>?> scoreUpdated = new();
    private static readonly PerVisit<Action<int>?> bestScoreUpdated = new();

    /// <summary>Told the score whenever it grows.</summary>
    public static ref Action<int>? ScoreUpdated => ref scoreUpdated.Value;

    public static ref Action<int>? BestScoreUpdated => ref bestScoreUpdated.Value;

    public int Score { get; private set; }
    public int BestScore { get; private set; }

    /// <summary>No flight was ever as long as this one is now.</summary>
    public bool HasNewBestScore { get; private set; }

    private static string BestScoreKey => Own.Key($"Zavi_BESTSCORE_{MinigamesManager.MinigameVersion}");

    /// <summary>A new flight begins.</summary>
    public void Reset() => (Score, BestScore, HasNewBestScore) = (0, Run.Preferences.GetInt(BestScoreKey), false);

    public void AddScore(int amount)
    {
        Score += amount;
        ScoreUpdated?.Invoke(Score);
        HasNewBestScore = Score > BestScore;
        UpdateHighScore(Score);
    }

    /// <summary>Kept at once, if it is one.</summary>
    public void UpdateHighScore(int value)
    {
        if (BestScore >= value)
            return;

        BestScore = value;
        Run.Preferences.Set(BestScoreKey, value);
        BestScoreUpdated?.Invoke(value);
    }

    protected override void OnFirstFrame() => Reset();
}
