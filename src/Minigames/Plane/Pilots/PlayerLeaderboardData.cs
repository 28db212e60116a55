using System.Globalization;
using System.Text.RegularExpressions;

namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Pilots;

/// <summary>A pilot on the board, with the seconds of his best flight.</summary>
public sealed partial record PlayerLeaderboardData(string Name, int BestScore)
{
    private const int LongestName = 100;

    /// <summary>
    /// A line of the board: "Ann|75", and perhaps more that doesn't matter here. None if it is no such line: the others still count. Anybody can write to the board,
    /// and children read it: so a name that nobody could choose in the game is left out, too. Whoever has chosen "B " stands there as "B".
    /// </summary>
    public static PlayerLeaderboardData? Read(string line) =>
        line.Split('|') is [{ Length: <= LongestName } name, var score, ..] && IsName().IsMatch($"{name} ") && int.TryParse(score, NumberStyles.Integer, CultureInfo.InvariantCulture, out var seconds)
            ? new PlayerLeaderboardData(name, seconds)
            : null;

    /// <summary>Letters, points and blanks. The board parts its columns by "|", so a name can't have one.</summary>
    [GeneratedRegex(@"^[A-z][A-z.\s]+$")]
    internal static partial Regex IsName();
}

/// <summary>The best one comes first.</summary>
public sealed class PlayerLeaderboardDataComparer : IComparer<PlayerLeaderboardData>
{
    public int Compare(PlayerLeaderboardData? a, PlayerLeaderboardData? b) => b!.BestScore.CompareTo(a!.BestScore);
}
