using System.Security.Cryptography;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.MinigameHost.Downloads;

/// <summary>A mini-game's bundle on the net: a zipped folder of the same form as those that come with the game.</summary>
/// <param name="url">Its name where all packs lie, or a whole address.</param>
/// <param name="hash">The hexadecimal SHA-256 of the file: no other one is opened.</param>
internal sealed class GamePack(string url, string hash)
{
    private const long Longest = 256 << 20;

    /// <summary>Loads it once, and keeps it with the player's files. Fails with a CloudException if it can't be had, and with a ContentException if it is no bundle.</summary>
    public async Task<AssetBundle> Load(Run run, IProgress<double>? progress = null)
    {
        var file = Path.Combine(run.DataFolder, "packs", $"{url.Split('/')[^1]}.zip");
        if (!IsWhole(file))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            await run.Cloud.Web.Download(url.Contains("://") ? url : $"{run.Cloud.Settings.GamePacks}/{url}", file, hash, Longest, progress);
        }

        return new AssetBundle(url, new ContentZip(url, HeldFiles.Read(() => File.ReadAllBytes(file))).Read);
    }

    private bool IsWhole(string file)
    {
        if (!File.Exists(file))
            return false;

        using var content = HeldFiles.Read(() => File.OpenRead(file));
        return hash.Equals(Convert.ToHexString(SHA256.HashData(content)), StringComparison.OrdinalIgnoreCase);
    }
}
