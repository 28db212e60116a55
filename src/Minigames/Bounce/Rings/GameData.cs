namespace Lumenwise.Minigames.Bounce.Rings;

/// <summary>How far each child is with the rings, in each version of the game. Levels begin with 1.</summary>
public sealed class GameData : SingletonClass<GameData>
{
    private const int SummedLevels = 20;

    /// <summary>The one that is played, or comes next.</summary>
    public int currentLevel { get; set; } = 1;

    /// <summary>The highest one that is open.</summary>
    public int CurrentUnlockLevel
    {
        get => Preferences.GetInt(UnlockedKey, 1);
        set => Preferences.Set(UnlockedKey, value);
    }

    private static Preferences Preferences => Run.Current.Preferences;
    private static string UnlockedKey => Own.Key($"CurrentBubbleLevel_{MiniGameLoader.GameVersion}");

    /// <summary>Never closes one again.</summary>
    public void UpdateLevelUnlock(int level) => CurrentUnlockLevel = Math.Max(CurrentUnlockLevel, level);

    public int GetLevelStar(int level) => Preferences.GetInt(StarKey(level));

    public void SetLevelStar(int level, int star) => Preferences.Set(StarKey(level), star);

    public int GetLevelScore(int level) => Preferences.GetInt(ScoreKey(level));

    public void SetLevelScore(int level, int score) => Preferences.Set(ScoreKey(level), score);

    public int GetTotalScore() => Enumerable.Range(1, SummedLevels).Sum(GetLevelScore);

    private static string StarKey(int level) => Own.Key($"CurrentBubbleLevelStar_{MiniGameLoader.GameVersion}{level}");

    private static string ScoreKey(int level) => Own.Key($"CurrentBubbleLevelSCore_{MiniGameLoader.GameVersion}{level}");
}
