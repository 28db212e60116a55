using System.Globalization;
using Lumenwise.Cloud;
using Lumenwise.Game.Journal;

namespace Tallpine;

/// <summary>The best pilots, on a board on the net.</summary>
public sealed class LeaderboardManager : Component
{
    public const string SAVED_USER_NAME_PPK = "TPGAMES_SAVED_USERNAME";

    private const int All = -1;

    /// <summary>So many rows are shown; -1 for all.</summary>
    public int maxUser = 20;

    public int MaxUser => maxUser == All ? int.MaxValue : maxUser;

    /// <summary>Under which this device's pilot stands there.</summary>
    public string Username
    {
        get => Run.Preferences.GetText(SAVED_USER_NAME_PPK);
        set => Run.Preferences.Set(SAVED_USER_NAME_PPK, value);
    }

    private string SetLeaderboardDataUrl => $"{Run.Cloud.Settings.Scores}/lb/{Run.Cloud.Settings.ScoresWriteCode}";
    private string GetLeaderboardDataUrl => $"{Run.Cloud.Settings.Scores}/lb/{Run.Cloud.Settings.ScoresReadCode}";

    /// <summary>Everybody can read the board: for a child it opens when a grown-up has agreed to an account.</summary>
    public Task<bool> CheckConnectedInternet() => Chronicle.IsAgreed || CloudSettings.IsInside(Run.Cloud.Settings.Scores) ? Run.Cloud.Web.IsReachable() : Task.FromResult(false);

    public bool IsSetUsername() => Username != "";

    /// <summary>None if nobody can tell.</summary>
    public async Task<bool?> CheckUsernameExists(string username) =>
        await GetPlayerLeaderboardData() is { } rows ? rows.Exists(row => row.Name == username) : null;

    /// <summary>Sends the best flight. What doesn't get through is sent when the board is looked at again.</summary>
    public async Task SetPlayerLeaderboardData()
    {
        var score = ServicesManager.Instance.ScoreManager.BestScore.ToString(CultureInfo.InvariantCulture);
        await Load($"{SetLeaderboardDataUrl}/add-pipe/{Uri.EscapeDataString(Username)}/{score}");
    }

    /// <summary>All rows, the best one first; none if the board can't be read.</summary>
    public async Task<List<PlayerLeaderboardData>?> GetPlayerLeaderboardData()
    {
        if (await Load($"{GetLeaderboardDataUrl}/pipe") is not { } text || text.TrimStart().Split('\n')[0] is { Length: > 0 } first && !first.Contains('|'))
            return null; // or it is a page for people, from something in between

        List<PlayerLeaderboardData> rows = [.. text.Split('\n').Select(PlayerLeaderboardData.Read).OfType<PlayerLeaderboardData>()];
        rows.Sort(new PlayerLeaderboardDataComparer());
        return rows;
    }

    private async Task<string?> Load(string address)
    {
        try
        {
            return await Run.Cloud.Web.GetText(address);
        }
        catch (CloudException e)
        {
            Run.Log.Write($"Error downloading: {e.Message}", LogType.Warning);
            return null;
        }
    }
}
