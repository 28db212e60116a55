using Lumenwise.Cloud;
using Lumenwise.Game.MinigameHost.Rewards;

namespace Lumenwise.Game.MinigameHost.Downloads;

/// <summary>Leads into a mini-game that has to be loaded from the net first.</summary>
public abstract class DownloadedGame : Component
{
    /// <summary>The bundle's name where all packs lie, or a whole address.</summary>
    public required string url;

    /// <summary>The hexadecimal SHA-256 of its file: no other one is opened.</summary>
    public required string hash;

    private Step? loading;

    /// <summary>Loads it and goes there. If it can't be had the player stays where he is, and is told so. Does nothing while it is being loaded.</summary>
    /// <param name="scene">With which it begins; none for the one that the bundle names.</param>
    protected void Enter(string? scene)
    {
        if (loading is not { HasEnded: false })
            loading = Start(Load(scene));
    }

    /// <summary>It is not to be had.</summary>
    protected virtual void OnFailed() { }

    private IEnumerator<Wait> Load(string? scene)
    {
        var coming = new GamePack(url, hash).Load(Run);
        yield return Wait.Until(() => coming.IsCompleted);
        AssetBundle bundle;
        try
        {
            bundle = coming.GetAwaiter().GetResult();
            scene ??= BundleCard.Read(Run, bundle.Read).scene;
            Run.Visit.Rehearse(bundle.Read, scene);
        }
        catch (Exception mistake) when (mistake is CloudException or ContentException or IOException)
        {
            Run.Log.Write(mistake.Message, LogType.Error);
            OnFailed();
            MinigamesManager.Instance.notOpened?.Play();
            yield break;
        }

        // What another game was to be rewarded for doesn't count here.
        var profile = Run.Story.ProfileName;
        Run.Preferences.Delete(RewardKeys.Thresholds(profile));
        Run.Preferences.Delete(RewardKeys.Items(profile));
        Run.Log.Write($"AssetBundle {bundle.Name} is downloaded");
        MinigamesManager.Instance.Enter(bundle, scene);
    }
}
