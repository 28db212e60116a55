using System.Runtime.InteropServices;
using System.Text;

namespace Lumenwise.Game.Journal;

/// <summary>What the event log says of the device.</summary>
public static class Device
{
    private const string ProductName = "/sys/class/dmi/id/product_name";

    private static readonly PerRun<string?> id = new();

    /// <summary>Made once for each folder of player's files, and kept beside them.</summary>
    public static string Id => id.Value ??= FindId(Path.Combine(Run.Current.DataFolder, "device.txt"));

    /// <summary>What its maker calls it. What its owner calls it is nobody's business.</summary>
    public static string Model => File.Exists(ProductName) ? File.ReadAllText(ProductName).Trim() : RuntimeInformation.RuntimeIdentifier;

    public static string Processor => $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";
    public static string System => RuntimeInformation.OSDescription;

    /// <summary>In megabytes.</summary>
    public static long Memory => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 1_000_000;

    private static string FindId(string path)
    {
        if (Run.Current.DataFolder.Length == 0)
            return "none";
        if (File.Exists(path) && File.ReadAllText(path) is { Length: > 0 } kept)
            return kept;

        var made = Guid.NewGuid().ToString("N");
        Run.Current.Disk.Write(path, [Encoding.ASCII.GetBytes(made)]);
        return made;
    }
}
