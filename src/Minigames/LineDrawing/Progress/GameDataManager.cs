namespace om.driftwing.minigames.inkreachphysics.Progress;

/// <summary>What was won, and where the child is. All children of a device have it together.</summary>
public static class GameDataManager
{
    public const int LEVEL_PER_CHAPTER = 10;
    public const int CHAPTER_COUNT = 10;
    public const int MostStars = 3;

    private const string KEY_LEVEL_FINISH_PRE = "LevelUsedInk-";
    private const string OWN_LEVELS = "WonLevels";
    private const string LEVEL_IN_GAME = "LevelInGame";
    private const string CURRENT_CHAPTER_INDEX = "CurrentChapterIndex";
    private const string LOAD_STARTSCENE_MODE = "LoadStartSceneMode";
    private const string KEY_HAS_SHOW_RATE = "HasShowRate";
    private const string KEY_NEED_RATE = "NeedRate";
    private const string KEY_LAST_RATE_DATE = "LastRateDate";
    private const string KEY_3_STAR_COUNT_SINCE_LAST_RATE = "Rate3StarCountSinceLastRate";

    // With which each chapter opens.
    private static ReadOnlySpan<int> NeededStars => [0, 18, 38, 58, 78, 98, 128, 158, 188, 218];

    public static int getLevelCount() => CHAPTER_COUNT * LEVEL_PER_CHAPTER;

    /// <summary>The page with which the game begins, or to which it comes back.</summary>
    public static StartPage StartPage
    {
        get => (StartPage)Preferences.GetInt(LOAD_STARTSCENE_MODE);
        set => Preferences.Set(LOAD_STARTSCENE_MODE, (int)value);
    }

    public static int CurrentChapter
    {
        get => Math.Clamp(Preferences.GetInt(CURRENT_CHAPTER_INDEX, 1), 1, CHAPTER_COUNT);
        set => Preferences.Set(CURRENT_CHAPTER_INDEX, value);
    }

    private static Preferences Preferences => Run.Current.Preferences;

    public static int getLevelForGameScene() => Preferences.GetInt(LEVEL_IN_GAME, 1);
    public static void setLevelForGameScene(int level) => Preferences.Set(LEVEL_IN_GAME, level);

    /// <summary>The smallest share of the ink with which it was won; -1 if it never was.</summary>
    public static float getLevelUsedInk(int levelIndex) => (float)Preferences.GetDecimal($"{KEY_LEVEL_FINISH_PRE}{levelIndex}", -1);

    /// <summary>Begins to count what this child wins himself: the story rewards it.</summary>
    public static void BeginOwn()
    {
        var won = Enumerable.Range(1, getLevelCount()).Where(isLevelFinish).ToList();
        Own.Begin(OWN_LEVELS, "line drawing levels", won.Count, won.Select(static level => $"{level}"));
    }

    public static void CountOwn(int levelIndex) => Own.Count(OWN_LEVELS, $"{levelIndex}");

    public static void finishLevel(int levelIndex, float usedInk)
    {
        Preferences.Set($"{KEY_LEVEL_FINISH_PRE}{levelIndex}", Math.Round((double)usedInk, 2));
        Preferences.Save();
    }

    public static bool isLevelFinish(int levelIndex) => getLevelUsedInk(levelIndex) > 0;

    public static bool isAllLevelFinish() => Enumerable.Range(1, getLevelCount()).All(isLevelFinish);

    /// <summary>-1 beyond the last.</summary>
    public static int getChapterByLevelIndex(int levelIndex) => levelIndex > getLevelCount() ? -1 : (levelIndex - 1) / LEVEL_PER_CHAPTER + 1;

    public static int getChapterFirstLevelIndex(int chapterIndex) => (chapterIndex - 1) * LEVEL_PER_CHAPTER + 1;

    public static IEnumerable<int> LevelsOf(int chapterIndex) => Enumerable.Range(getChapterFirstLevelIndex(chapterIndex), LEVEL_PER_CHAPTER);

    /// <summary>The first level of a chapter that is still to be won, from 1 on; 0 if there is none.</summary>
    public static int getFirstUnpassLevel(int chapterIndex) => LevelsOf(chapterIndex).TakeWhile(isLevelFinish).Count() is var won && won < LEVEL_PER_CHAPTER ? won + 1 : 0;

    /// <summary>The first chapter with such a level; the first of all if everything is won.</summary>
    public static int getFirstUnpassChapter() => Enumerable.Range(1, CHAPTER_COUNT).FirstOrDefault(static chapter => getFirstUnpassLevel(chapter) > 0, 1);

    /// <summary>0 for what was never won.</summary>
    public static int StarsOf(int levelIndex) => Math.Max(0, InkHelper.usedInkToStars(getLevelUsedInk(levelIndex)));

    public static int StarsOfAll() => Enumerable.Range(1, getLevelCount()).Sum(StarsOf);

    public static int getChapterNeededStar(int chapterIndex) => NeededStars[chapterIndex - 1];

    /// <summary>Somebody was asked for his stars in level 15.</summary>
    public static bool hasShowRate() => Preferences.GetInt(KEY_HAS_SHOW_RATE) == 1;
    public static void setHasShowRate(bool isSo) => Set(KEY_HAS_SHOW_RATE, isSo);

    /// <summary>Nobody has given his last word yet.</summary>
    public static bool needRate() => Preferences.GetInt(KEY_NEED_RATE, 1) == 1;
    public static void setNeedRate(bool isSo) => Set(KEY_NEED_RATE, isSo);

    public static string getLastRateDate() => Preferences.GetText(KEY_LAST_RATE_DATE);
    public static void setLastRateDate(string date) => Preferences.Set(KEY_LAST_RATE_DATE, date);
    public static int get3StarCountSinceLastRate() => Preferences.GetInt(KEY_3_STAR_COUNT_SINCE_LAST_RATE);
    public static void set3StarCountSinceLastRate(int count) => Preferences.Set(KEY_3_STAR_COUNT_SINCE_LAST_RATE, count);

    /// <summary>Today, as the calendar here has it.</summary>
    public static string getDateString() => $"{Run.Current.Clock.Now:yyyyMMdd}";

    private static void Set(string key, bool isOn) => Preferences.Set(key, isOn ? 1 : 0);
}
