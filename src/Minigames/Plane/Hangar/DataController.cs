namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Hangar;

/// <summary>How long the shield holds, and how quickly the plane turns: both can be bought, step by step.</summary>
public static class DataController
{
    public const int Max_ST_Level = 30;
    public const int Max_TS_Level = 30;

    /// <summary>In seconds.</summary>
    private const float originalShieldTime = 5;

    private const float maxShieldTime = 50;

    /// <summary>In degrees a second.</summary>
    private const float originalTurningSpeed = 150;

    private const float maxTurningSpeed = 500;

    /// <summary>What is bought counts in this look of the game alone.</summary>
    public static string Version => $"{MinigamesManager.MinigameVariationName}_{(int)MinigamesManager.MinigameVersion}";

    public static int STLevelPPK
    {
        get => Level($"STLevel_{Version}", Max_ST_Level);
        set => Run.Current.Preferences.Set($"STLevel_{Version}", value);
    }

    public static int TSLevelPPK
    {
        get => Level($"TSLevel_{Version}", Max_TS_Level);
        set => Run.Current.Preferences.Set($"TSLevel_{Version}", value);
    }

    public static float GetShieldTime() => ValueAt(STLevelPPK, Max_ST_Level, originalShieldTime, maxShieldTime);

    public static float GetTurningSpeed() => ValueAt(TSLevelPPK, Max_TS_Level, originalTurningSpeed, maxTurningSpeed);

    private static float ValueAt(int level, int highest, float original, float most) => original + (most - original) / highest * level;

    private static int Level(string key, int highest) => Math.Clamp(Run.Current.Preferences.GetInt(key, 1), 1, highest);
}
