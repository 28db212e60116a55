using System.Globalization;

namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Pilots;

/// <summary>A pilot on the board, with the seconds of his best flight.</summary>
public sealed record PlayerLeaderboardData(string Name, int BestScore)
{
    /// <summary>A line of the board: "Ann|75", and perhaps more that doesn't matter here. None if it is no such line: the others still count.</summary>
    public static PlayerLeaderboardData? Read(string line) =>
        line.Split('|') is [var name, var score, ..] && !string.IsNullOrWhiteSpace(name) && int.TryParse(score, NumberStyles.Integer, CultureInfo.InvariantCulture, out var seconds)
            ? new PlayerLeaderboardData(name, seconds)
            : null;
}

/// <summary>The best one comes first.</summary>
public sealed class PlayerLeaderboardDataComparer : IComparer<PlayerLeaderboardData>
{
    public int Compare(PlayerLeaderboardData? a, PlayerLeaderboardData? b) => b!.BestScore.CompareTo(a!.BestScore);
}
