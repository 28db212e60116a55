using Lumenwise.Game.Saves;

namespace Lumenwise.Game.MinigameHost;

/// <summary>Leads into mini-games and back.</summary>
public sealed partial class MinigamesManager : Component
{
    /// <summary>Leads from the village to the game, and back.</summary>
    internal const string HandOverScene = "MinigameLoader";

    private static readonly PerRun<Minigames> minigame = new();
    private static readonly PerRun<MinigamesVersion> minigameVersion = new();
    private static readonly PerRun<string> minigameVariationName = new(() => "");
    private static readonly PerVisit<Action?> leaving = new();

    /// <summary>Brings the adventure back.</summary>
    public ActionList? LoadMainGame;

    public ActionList? LoadingScreenUIActionListAsset;

    /// <summary>Tells the player that a game can't be opened.</summary>
    public ActionList? notOpened;

    public static ref Minigames Minigame => ref minigame.Value;
    public static ref MinigamesVersion MinigameVersion => ref minigameVersion.Value;
    public static ref string MinigameVariationName => ref minigameVariationName.Value;

    /// <summary>Told when the player goes back to the village, while the game is still there.</summary>
    public static ref Action? Leaving => ref leaving.Value;

    /// <summary>Which way the hand-over scene leads next.</summary>
    public bool IsReturnToMainScene { get; set; }

    /// <summary>Back to the village. Objects, sounds and settings of the game end with the scene on screen.</summary>
    public void ReturnToMainGame(Games game)
    {
        Run.Log.Write("Lumenwise loading...");
        Run.Newest<LoadingScreen>()?.LeadTo(null);
        LoadingScreenUIActionListAsset?.Play();
        SetPhysics(Games.Lumenwise);
        Leaving?.Invoke();
        if (game == Games.Pebbleworks)
            EnableDefaultPhysics2DLayers();
        if (IsPortrait(game))
            ChangeScreenOrientation(isPortrait: false);
        if (LoadMainGame is not null)
            Run.Scenes.Open(HandOverScene);
        Run.Visit.End();
        MiniGameLoader.AssetBundle = null;
        Run.Log.Write("Minigame asset bundle unloaded");
    }

    [Callable]
    public void ChangeScreenOrientation(bool isPortrait)
    {
        Run.Story.IsInPortraitGame = isPortrait;
        Run.Screen.IsPortrait = isPortrait;
    }

    /// <summary>The player stands again where he stood before the game.</summary>
    [Callable]
    public void BringPlayerBack() => PersistentEngineManager.SetPlayerDataAfterMinigame();

    /// <summary>Into the game: its visit begins, and the next hand-over leads back.</summary>
    internal void Enter(AssetBundle bundle, string scene)
    {
        IsReturnToMainScene = true;
        Run.Visit.Begin(bundle.Read);
        Run.Scenes.Open(scene);
    }

    // From the first moment the adventure has the physics that it comes back to after each game.
    protected override void OnCreated()
    {
        SetPhysics(Games.Lumenwise);
        EnableDefaultPhysics2DLayers();
    }

    private static bool IsPortrait(Games game) => game is Games.Deckvale or Games.Wordloom or Games.Mazeholt;
}
