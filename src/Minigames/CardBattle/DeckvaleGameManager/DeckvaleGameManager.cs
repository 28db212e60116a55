namespace Brightfold.Lumenwise.Minigames.Deckvale.DeckvaleGameManager;

/// <summary>What all scenes of the game know.</summary>
public static class DeckvaleGameManager
{
    private static readonly PerRun<int> level = new(() => 10);
    private static readonly PerRun<GameState> state = new();
    private static readonly PerVisit<DataSaveModule> save = new(() => new DataSaveModule());
    private static readonly PerVisit<Dictionary<string, string>> levels = new(() => []);
    private static readonly PerVisit<Dictionary<string, string>> enemies = new(() => []);
    private static readonly PerVisit<Dictionary<string, string>> cards = new(() => []);

    /// <summary>The one that is played.</summary>
    public static ref int currentLevel => ref level.Value;

    public static ref GameState gameState => ref state.Value;
    public static ref DataSaveModule dataSave => ref save.Value;

    /// <summary>"3mon2" is who comes second in level 3.</summary>
    public static ref Dictionary<string, string> levelDict => ref levels.Value;

    /// <summary>"1HP4" are the hit points of monster 4.</summary>
    public static ref Dictionary<string, string> enemyDict => ref enemies.Value;

    /// <summary>How strong a pair of each kind is.</summary>
    public static ref Dictionary<string, string> cardDict => ref cards.Value;

    /// <summary>Each child has a save for each version of the game.</summary>
    private static string SaveKey => Own.Key($"MatchGameData_{(int)MinigamesManager.MinigameVersion}");

    public static void LoadSaveData()
    {
        var stored = Run.Current.Preferences.GetText(SaveKey);
        if (DataSaveModule.Read(stored) is { } read)
        {
            dataSave = read;
            return;
        }

        if (stored != "")
        {
            Run.Current.Log.Write($"{SaveKey} can't be read: it begins anew.", LogType.Error);
            Run.Current.Preferences.Set($"{SaveKey}_unreadable", stored);
        }

        dataSave = new DataSaveModule();
        SaveData();
    }

    /// <summary>The story rewards what he has won, and not what the shop has left him.</summary>
    public static void TellLevelsWon() => Run.Current.Preferences.Set(Own.Key("CardLevelsWon"), dataSave.levelMax - 1);

    public static void SaveData()
    {
        Run.Current.Preferences.Set(SaveKey, $"{dataSave}");
        Run.Current.Preferences.Save();
    }
}
