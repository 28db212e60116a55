namespace Corvane.Kindling.Framework;

/// <summary>What a player has. The first one is number 0.</summary>
public sealed class PlayerData
{
    private static readonly PerVisit<int> defaultLivesNow = new(() => 3);
    private static readonly PerVisit<int> enemyCountNow = new();
    private static readonly PerVisit<int> progressNow = new();
    private static readonly PerVisit<List<PlayerData?>> players = new(() => []);

    public int lives = defaultLives;
    public string name = "";
    public int scoreboard;

    /// <summary>Whatever else a level wants to know of him.</summary>
    public readonly Config statistics = new();

    /// <summary>What a new player begins with.</summary>
    public static ref int defaultLives => ref defaultLivesNow.Value;

    /// <summary>How many enemies this level has in all.</summary>
    public static ref int enemyCount => ref enemyCountNow.Value;

    /// <summary>How many of them are still to go.</summary>
    public static ref int progress => ref progressNow.Value;

    /// <summary>Made when he is first asked for; none below 0.</summary>
    public static PlayerData? Get(int player)
    {
        if (player < 0)
            return null;

        var all = players.Value;
        while (all.Count <= player)
            all.Add(null);
        return all[player] ??= new PlayerData();
    }

    public static PlayerData? Get(string name) => players.Value.Find(player => player?.name == name);

    public static int CountAllLives()
    {
        var sum = 0;
        foreach (var player in players.Value)
            sum += player?.lives ?? 0;
        return sum;
    }

    public static void Reset(int lives)
    {
        SetLives(lives);
        foreach (var player in players.Value)
        {
            player?.scoreboard = 0;
            player?.statistics.Clear();
        }
    }

    public static void SetLives(int lives)
    {
        foreach (var player in players.Value)
            player?.lives = lives;
    }
}
