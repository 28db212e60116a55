using Lumenwise.Cloud;
using Lumenwise.Speaking;

namespace Lumenwise.Game.Journal;

/// <summary>The cloud that a run speaks to. Without other settings it lives in a folder beside the player's own files.</summary>
public static class GameCloud
{
    private const string SettingsFile = "cloud.json";

    private static readonly PerRun<string?> folder = new();
    private static readonly PerRun<string?> mistake = new();
    private static readonly PerRun<CloudServices?> services = new();

    extension(Run run)
    {
        public CloudServices Cloud => services.Of(run) ??= Open(run);
    }

    /// <summary>Says where the cloud's folder is, before anybody speaks to it. Devices that share it share their accounts.</summary>
    public static void LiveIn(string path) => folder.Value = path;

    /// <summary>Whether an account reaches no further than this device. Who has said where the cloud's folder is may share it with others.</summary>
    public static bool IsAlone(Run run) => folder.Value is null && CloudSettings.IsInside(run.Cloud.Settings.Accounts);

    /// <summary>Where the mails of a service lie that can't send any; or none. Who has said where the cloud's folder is knows that himself.</summary>
    /// <param name="run">The game that mails.</param>
    /// <param name="service">Its address, if it has one.</param>
    public static string? FindOutbox(Run run, string? service) => folder.Value is null && (service is null || CloudSettings.IsInside(service)) ? Path.Combine(FolderOf(run), "outbox") : null;

    /// <summary>What is wrong in the file of settings. Without a file there is nothing to look for.</summary>
    public static string? FindMistake(Run run)
    {
        if (File.Exists(SettingsOf(run)))
            _ = run.Cloud;
        return mistake.Value;
    }

    private static CloudServices Open(Run run)
    {
        var cloud = new CloudServices(
            Read(run),
            run.DataFolder,
            FolderOf(run),
            run.Alarms,
            run.IsWatched);
        var speak = new Lazy<Func<string, byte[]>>(() => new HouseVoice().Speak);
        cloud.Local.Speaker = text => cloud.Helper.Do(() => speak.Value(text));
        return cloud;
    }

    // A typing mistake must not keep a child from playing: the cloud inside the program needs no settings.
    private static CloudSettings Read(Run run)
    {
        try
        {
            return CloudSettings.Read(SettingsOf(run));
        }
        catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            mistake.Value = $"{SettingsOf(run)}: {e.Message}";
            run.Log.Write($"The cloud's settings are left aside: {mistake.Value}", LogType.Error);
            return new CloudSettings(static _ => null);
        }
    }

    private static string FolderOf(Run run) => folder.Of(run) ?? Path.Combine(run.DataFolder, "cloud");

    // Those of a release lie beside the program. Whoever builds on it has his own among his saved games.
    private static string SettingsOf(Run run) => Path.Combine(run.DataFolder, SettingsFile) is var own && File.Exists(own) ? own : Path.Combine(AppContext.BaseDirectory, SettingsFile);
}
