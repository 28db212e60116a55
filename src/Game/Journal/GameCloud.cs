using Lumenwise.Cloud;
using Lumenwise.Speaking;

namespace Lumenwise.Game.Journal;

/// <summary>The cloud that a run speaks to. Without other settings it lives in a folder beside the player's own files.</summary>
public static class GameCloud
{
    private static readonly PerRun<string?> folder = new();
    private static readonly PerRun<CloudServices?> services = new();

    extension(Run run)
    {
        public CloudServices Cloud => services.Value ??= Open(run);
    }

    /// <summary>Says where the cloud's folder is, before anybody speaks to it. Devices that share it share their accounts.</summary>
    public static void LiveIn(string path) => folder.Value = path;

    private static CloudServices Open(Run run)
    {
        var cloud = new CloudServices(
            CloudSettings.Read(Path.Combine(run.DataFolder, "cloud.json")),
            run.DataFolder,
            folder.Value ?? Path.Combine(run.DataFolder, "cloud"),
            run.Alarms);

        // Until somebody is to be heard, not even the voice's library is loaded.
        var speak = new Lazy<Func<string, byte[]>>(() => new HouseVoice().Speak);
        cloud.Local.Speaker = text => speak.Value(text);
        return cloud;
    }
}
