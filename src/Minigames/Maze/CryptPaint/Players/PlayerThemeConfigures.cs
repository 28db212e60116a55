namespace Mirewold.CryptPaint.Players;

/// <summary>All heroes that a player can have, for each version of the game.</summary>
[Folder("heroes")]
public sealed class PlayerThemeConfigures : Asset, IChecked
{
    public required List<MinigameVariationInfo> minigamesVariationInfo;

    /// <summary>Those of the version that is played.</summary>
    public List<PlayerThemeData> datas => minigamesVariationInfo[(int)MinigamesManager.MinigameVersion].playerThemeData;

    /// <summary>The first one, if this version has none with this number.</summary>
    public PlayerThemeData GetThemeById(int id) => datas.Find(theme => theme.id == id) ?? datas[0];

    /// <summary>The one who runs.</summary>
    public PlayerThemeData Chosen => GetThemeById(Run.Current.Preferences.GetInt(Consts.PREFS_SELECTED_PLAYER_ID));

    public IEnumerable<string> FindMistakes() =>
        from version in minigamesVariationInfo
        where version.playerThemeData.Count == 0 || version.playerThemeData.DistinctBy(theme => theme.id).Count() < version.playerThemeData.Count
        select $"\"{version.name}\" needs heroes, each with a number of its own";
}

public sealed class MinigameVariationInfo
{
    public required string name;
    public required List<PlayerThemeData> playerThemeData;
}

public sealed class PlayerThemeData
{
    /// <summary>Stored as the chosen and the bought ones.</summary>
    public int id;

    public required string name;
    public int coinPrice;

    /// <summary>Seconds for each picture.</summary>
    public float animationRate = 0.1f;

    public required List<Art> idleAnimation;
    public required List<Art> runAnimation;
    public required List<Art> dieAnimation;
}
