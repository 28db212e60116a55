using Lumenwise.Cloud;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.MinigameHost.Downloads;

/// <summary>More places, from the net. A pack is opened only if it is the one that was expected. None has an address yet.</summary>
public sealed class DLCManager : Component
{
    // In game seconds.
    private const double OpeningTime = 3.5;
    private const double ChangeTime = 0.5;

    private static readonly PerRun<List<string>> loadedScenes = new(() => []);

    /// <summary>In the order of <see cref="DLCPacks"/>.</summary>
    public List<DLCInfo> dlcPackData = [];

    /// <summary>Shown while a pack is on its way, with how far it is.</summary>
    public GameObject? progressPanel;

    public Slider? progressSlider;

    private readonly Dictionary<string, AssetBundle> bundles = [];
    private double progress;
    private Step? opening;

    /// <summary>Goes to the place of a pack, which is loaded before if it must be. Does nothing while one is being opened.</summary>
    [Callable]
    public void LoadBundle(int index)
    {
        if (opening is not { HasEnded: false })
            opening = Start(Open(dlcPackData[index]));
    }

    public static bool CheckAssetBundleAlreadyLoaded(string sceneName) => loadedScenes.Value.Contains(sceneName);

    private IEnumerator<Wait> Open(DLCInfo pack)
    {
        yield return Wait.Seconds(OpeningTime);
        if (bundles.TryGetValue(pack.sceneName, out var bundle))
        {
            yield return Wait.Seconds(OpeningTime);
            Run.Log.Write($"AssetBundle {bundle.Name} is loading");
        }
        else
        {
            var coming = new GamePack(pack.url, pack.hash).Load(Run, new Told(this));
            progressPanel?.Shown = true;
            while (!coming.IsCompleted)
            {
                progressSlider?.Value = (float)progress;
                yield return Wait.Frame;
            }

            progressPanel?.Shown = false;
            try
            {
                bundle = coming.GetAwaiter().GetResult();
                Run.Visit.Rehearse(bundle.Read, pack.sceneName);
            }
            catch (Exception mistake) when (mistake is CloudException or ContentException or IOException)
            {
                Run.Log.Write(mistake.Message, LogType.Error);
                yield break;
            }

            bundles[pack.sceneName] = bundle;
            if (!CheckAssetBundleAlreadyLoaded(pack.sceneName))
                loadedScenes.Value.Add(pack.sceneName);
        }

        yield return Wait.Seconds(ChangeTime);
        PersistentEngineManager.RecordPlayerDataBeforeMinigame(false);
        MinigamesManager.Instance.Enter(bundle, pack.sceneName);
    }

    // The cloud tells it from a thread of its own.
    private sealed class Told(DLCManager manager) : IProgress<double>
    {
        public void Report(double value) => Volatile.Write(ref manager.progress, value);
    }
}

public enum DLCPacks { DLCPack1, DLCPack2 }

/// <summary>A pack with one place in it.</summary>
public sealed class DLCInfo
{
    public required string name;
    public DLCPacks dlcPack;

    /// <summary>Its name where all packs lie, or a whole address.</summary>
    public required string url;

    /// <summary>The hexadecimal SHA-256 of its file.</summary>
    public required string hash;

    public required string sceneName;
}
