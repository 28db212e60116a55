using System.Runtime.InteropServices;

namespace Lumenwise.Game.Accounts;

/// <summary>What the event log says of the device.</summary>
public static class Device
{
    private static readonly PerRun<string?> id = new();

    /// <summary>Made once for each folder of player's files, and kept beside them.</summary>
    public static string Id => id.Value ??= FindId(Path.Combine(Run.Current.DataFolder, "device.txt"));

    public static string Model => Environment.MachineName;
    public static string Processor => $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";
    public static string System => RuntimeInformation.OSDescription;

    /// <summary>In megabytes.</summary>
    public static long Memory => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 1_000_000;

    private static string FindId(string path)
    {
        if (Run.Current.DataFolder.Length == 0)
            return "none";
        if (File.Exists(path))
            return File.ReadAllText(path);

        var made = Guid.NewGuid().ToString("N");
        File.WriteAllText(path, made);
        return made;
    }
}
