using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Lumenwise.Game.Journal;

/// <summary>What the event log says of the device.</summary>
public static class Device
{
    private const string MachineId = "/etc/machine-id";
    private const string ProductName = "/sys/class/dmi/id/product_name";

    private static readonly PerRun<string?> id = new();
    private static readonly PerRun<bool> hasPlace = new();

    /// <summary>Made once for each folder of player's files, and kept beside them. A copy of the folder in another place gets its own.</summary>
    public static string Id => id.Value ??= FindId(Path.Combine(Run.Current.DataFolder, "device.txt"));

    /// <summary>Only an older version has played in this folder until now.</summary>
    public static bool WasOlder => Id.Length > 0 && !hasPlace.Value;

    /// <summary>What its maker calls it. What its owner calls it is nobody's business.</summary>
    public static string Model => Disk.TryRead(ProductName, static text => text.Trim()) ?? RuntimeInformation.RuntimeIdentifier;

    public static string Processor => $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";
    public static string System => RuntimeInformation.OSDescription;

    /// <summary>In megabytes.</summary>
    public static long Memory => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 1_000_000;

    // The id, and where it belongs. Older versions wrote the id alone.
    private static string FindId(string path)
    {
        if (Run.Current.DataFolder.Length == 0)
            return "none";

        var (place, kept) = (FindPlace(path), Disk.TryRead(path, static text => text.TrimEnd().ReplaceLineEndings("\n").Split('\n')) ?? []);
        hasPlace.Value = kept.Length > 1;
        if (kept is [{ Length: > 0 } known, _, ..] && kept[1] == place)
            return known;

        var found = kept is [{ Length: > 0 } old] ? old : $"{Guid.NewGuid():N}";
        Run.Current.Disk.Write(path, [Encoding.ASCII.GetBytes($"{found}\n{place}")]);
        return found;
    }

    // Two machines may have the same name, and two people on one machine a folder each. Nobody can read either out of it.
    private static string FindPlace(string path)
    {
        var machine = Disk.TryRead(MachineId, static text => text) ?? Environment.MachineName;
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{machine}\n{Path.GetFullPath(path)}")));
    }
}
