using System.Security.Cryptography;
using System.Text;
using Lumenwise.Game.Journal;

namespace Lumenwise.Minigames.Bounce.Shell.MoreGames;

/// <summary>A small picture from the net. It is asked for once, and then kept with the player's files.</summary>
internal static class AppIcon
{
    private const int Longest = 1 << 20; // bytes

    /// <summary>Tells whether it is there.</summary>
    public static IEnumerator<Wait> Load(Image icon, string address, Action<bool> then)
    {
        var run = Run.Current;
        var file = Path.Combine(run.DataFolder, "icons", $"{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(address)))}.png");
        if (!File.Exists(file) && run.DataFolder != "" && Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "https" or "http")
        {
            var coming = Fetch(run, address, file);
            yield return Wait.Until(() => coming.IsCompleted);
            _ = coming.Exception; // it stays away: that is all there is to say
        }

        icon.Pixels = Png.TryRead(file);
        if (icon.Pixels is null && File.Exists(file))
            Disk.Delete(file); // it is damaged: the next time it is asked for anew
        icon.colour = Color.White;
        then(icon.Pixels is not null);
    }

    private static async Task Fetch(Run run, string address, string file)
    {
        var bytes = await run.Cloud.Web.GetBytes(address, Longest);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        await File.WriteAllBytesAsync(file, bytes);
    }
}
