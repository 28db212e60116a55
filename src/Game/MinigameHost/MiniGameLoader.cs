using Lumenwise.Game.MinigameHost.Rewards;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.MinigameHost;

/// <summary>The way into a mini-game, on whatever the player taps for it.</summary>
public sealed class MiniGameLoader : Component, IChecked
{
    /// <summary>Game seconds that the loading screen can be looked at, unless a tap leads on.</summary>
    private const double LoadingTime = 3.5;

    /// <summary>Game seconds in which none does: who taps the door twice would skip what he hasn't seen.</summary>
    private const double Soonest = 0.5;

    /// <summary>Game seconds between the last word of the village and the game.</summary>
    private const double Farewell = 0.5;

    /// <summary>Games with a scene of this name stand upright.</summary>
    private const string PortraitScene = "Scene";

    private static readonly PerRun<AssetBundle?> assetBundle = new();
    private static readonly PerRun<string> gameVersion = new(() => "");
    private static readonly PerRun<Step?> loading = new();

    /// <summary>The game's bundle, among all bundles.</summary>
    public required string url;

    /// <summary>With which the game begins.</summary>
    [BundleScene(nameof(url))] public required string sceneName;

    public ActionList? SaveBeforeMinigame;
    public ActionList? disableLoadingUI;

    /// <summary>What must be reached for a reward: one value, or one for each with "," between them.</summary>
    public string RewardValue = "";

    /// <summary>The numbers of the items to be won, in the same order.</summary>
    public string RewardObjId = "";

    /// <summary>Beckons from the door of the loading screen.</summary>
    public Art? sign;

    /// <summary>Some games keep their progress by it.</summary>
    public string m_GameVersion = "";

    /// <summary>The game that is open, if there is one.</summary>
    public static ref AssetBundle? AssetBundle => ref assetBundle.Value;

    public static ref string GameVersion => ref gameVersion.Value;

    public IEnumerable<string> FindMistakes()
    {
        if (RewardObjId.Split(',').Length != RewardValue.Split(',').Length)
            yield return "each value to reach needs an item, and each item a value";
    }

    /// <summary>Does nothing while a game is being opened.</summary>
    [Callable]
    public void LoadBundle()
    {
        if (loading.Value is { HasEnded: false })
            return;

        GameVersion = m_GameVersion;
        Run.Newest<LoadingScreen>()?.LeadTo(sign);
        Run.Clock.Scale = 1;
        MinigamesManager.Instance.IsReturnToMainScene = false; // the last game may have broken off
        SaveBeforeMinigame?.Play();
        PersistentEngineManager.RecordPlayerDataBeforeMinigame(false);
        loading.Value = Start(Load());
    }

    private IEnumerator<Wait> Load()
    {
        yield return Wait.Seconds(Soonest);
        var end = Run.Clock.GameTime + LoadingTime - Soonest;
        yield return Wait.Until(() => Run.Clock.GameTime >= end || Run.Input.IsPressed && !Run.Clock.IsHeld);
        if (!TryOpen())
            yield break;

        disableLoadingUI?.Play();
        HoldPlayer();
        var profile = Run.Story.ProfileName;
        Run.Preferences.Set(RewardKeys.Thresholds(profile), RewardValue);
        Run.Preferences.Set(RewardKeys.Items(profile), RewardObjId);
        if (sceneName == PortraitScene)
            Run.Story.IsInPortraitGame = true;

        yield return Wait.Seconds(Farewell);
        Run.Log.Write("Minigame scene loading");
        Run.Story.MinigameScene = sceneName;
        Run.Scenes.Open(MinigamesManager.HandOverScene);
    }

    /// <summary>If it can't be opened the player is free again, and told so.</summary>
    private bool TryOpen()
    {
        var path = $"bundles/{url}";
        Run.Log.Write($"Minigame url:{path}");
        try
        {
            var bundle = MinigameHost.AssetBundle.Open(Run.Content, path);
            Run.Visit.Rehearse(bundle.Read, sceneName);
            AssetBundle = bundle;
            Run.Log.Write($"Loading scene - {sceneName}");
            Run.Log.Write($"AssetBundle {bundle.Name} is downloaded");
            return true;
        }
        catch (Exception mistake) when (mistake is ContentException or IOException or UnauthorizedAccessException)
        {
            Run.Log.Write(mistake.Message, LogType.Error);
            disableLoadingUI?.Play();
            MinigamesManager.Instance.notOpened?.Play();
            return false;
        }
    }

    // He stands until the visit ends.
    private void HoldPlayer()
    {
        Run.Newest<Player>()?.Stand();
        if (Run.Newest<PlayerInput>() is not { } input)
            return;

        var before = (input.canWalk, input.canUseHotspots);
        (input.canWalk, input.canUseHotspots) = (false, false);
        Run.Visit.Ended += () => (input.canWalk, input.canUseHotspots) = before;
    }
}
