using Lumenwise.Cloud;

namespace Lumenwise.Game.Journal;

/// <summary>The cloud that a run speaks to. Without other settings it lives in a folder beside the player's own files.</summary>
public static class GameCloud
{
    private static readonly PerRun<string?> folder = new();
    private static readonly PerRun<CloudServices?> services = new();

    extension(Run run)
    {
        public CloudServices Cloud => services.Value ??= new CloudServices(
            CloudSettings.Read(Path.Combine(run.DataFolder, "cloud.json")),
            run.DataFolder,
            folder.Value ?? Path.Combine(run.DataFolder, "cloud"),
            run.Alarms);
    }

    /// <summary>Says where the cloud's folder is, before anybody speaks to it. Devices that share it share their accounts.</summary>
    public static void LiveIn(string path) => folder.Value = path;
}
