using Brightfold.Lumenwise.Minigames.Deckvale.Board;

namespace Brightfold.Lumenwise.Minigames.Deckvale;

/// <summary>What the game is made of, for as long as the child stays in it. It comes with the menu.</summary>
public sealed class GameDefine : Component
{
    /// <summary>Pictures of a version: all kinds of cards, then four buttons of the map.</summary>
    public const int totalSprites = 20;

    public required GameObject cardPrefap;

    /// <summary>Turns over two cards that change places.</summary>
    public required GameObject changeIconPrefap;

    public List<GameObject> listMonsterPrefap = [];

    /// <summary>Holds the pictures of all versions.</summary>
    public required MinigamesMediaManager minigamesMediaManager;

    private GameState stateBeforeAsked;

    public static GameDefine instance => Run.Current.Newest<GameDefine>()!;

    /// <summary>One for each kind.</summary>
    public List<CardModule> listCard { get; } = [.. Enum.GetValues<CardType>().Select(type => new CardModule { type = type })];

    /// <summary>All that are dealt, in the order of the last shuffle.</summary>
    public List<CardType> listCardTypeCreate { get; } = [.. Pairs, .. Pairs, CardType.X2];

    public Art sprLevelButtonLock { get; private set; } = null!;
    public Art sprLevelButtonOpen { get; private set; } = null!;
    public Art sprLevelButtonBossLock { get; private set; } = null!;
    public Art sprLevelButtonBossOpen { get; private set; } = null!;

    private static CardType[] Pairs =>
    [
        CardType.ARROW_1, CardType.ARROW_2, CardType.ARROW_3, CardType.HP, CardType.MAGIC_1, CardType.MAGIC_2, CardType.MAGIC_3, CardType.SHIELD,
        CardType.SWORD_1, CardType.SWORD_2, CardType.SWORD_3, CardType.SWORD_ARROW_MAGIC,
    ];

    public CardModule? GetCardModuleByType(CardType type) => listCard.Find(module => module.type == type);

    public GameObject? GetMonsterPrefapByName(string name) => listMonsterPrefap.Find(monster => monster.Name == name);

    protected override void OnCreated()
    {
        LoadingControl.LoadCardData();
        LoadingControl.LoadLevelsData();
        LoadingControl.LoadMonsterData();
        LoadSaveData();
        foreach (var module in listCard)
            module.value = int.Parse(cardDict.GetValueOrDefault($"{module.type}", "0"));
    }

    protected override void OnEnabled()
    {
        MinigamesUIManager.Asked += Rest;
        var spriteIndex = (int)MinigamesManager.MinigameVersion * totalSprites;
        var pictures = minigamesMediaManager.mediaInfo.sprites.Skip(spriteIndex).Take(totalSprites).ToArray();
        foreach (var (module, picture) in listCard.Zip(pictures))
            module.sprite = picture;
        (sprLevelButtonLock, sprLevelButtonOpen, sprLevelButtonBossLock, sprLevelButtonBossOpen) = (pictures[^4], pictures[^3], pictures[^2], pictures[^1]);
    }

    protected override void OnDisabled() => MinigamesUIManager.Asked -= Rest;

    protected override void OnFirstFrame()
    {
        if (Run.Newest<AudioManager>() is not { } sounds)
            return;

        sounds.SetSoundStatus(dataSave.isSoundOn);
        sounds.SetMusicStatus(dataSave.isMusicOn);
        sounds.PlayMusic(AudioClipType.overture);
    }

    // Whoever is asked whether he wants to go home, and stays, finds everything as it was. What was won or lost meanwhile stays so.
    private void Rest(bool isAsked)
    {
        if (isAsked)
            (stateBeforeAsked, gameState) = (gameState, GameState.PAUSING);
        else if (gameState == GameState.PAUSING)
            gameState = stateBeforeAsked;
    }
}
