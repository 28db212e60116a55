using System.Text.Json.Serialization;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Saves;

/// <summary>How a saved game came to be: so an older state of it is told from a game that was played on in another way. Stored: names stay.</summary>
internal sealed class GamePast
{
    public const string Name = "GamePast";

    private const int Longest = 30; // loads: by then the devices have met

    private static readonly PerRun<(GamePast Past, bool IsGoingOn)> played = new(static () => (new(), false));

    /// <summary>What was played between one load and the next, in this order. The first one tells which game it is, and is never forgotten.</summary>
    public List<PlayedStretch> stretches = [];

    /// <summary>It is among the saved games because two devices have met, and not because the child has put it there.</summary>
    public bool hasComeAlong;

    /// <summary>The child has not put it there himself, as far as is known.</summary>
    [JsonIgnore] public bool MayGiveWay => hasComeAlong || stretches is [];

    private string Origin => stretches is [] ? "" : $"{stretches[0].id} {stretches[^1].device}";

    /// <summary>That of the game that is played, for its next save.</summary>
    public static GamePast OfNextSave()
    {
        var (past, isGoingOn) = played.Value;
        if (!isGoingOn)
            past.stretches.Add(new PlayedStretch { id = $"{Guid.NewGuid():N}"[..12], device = Device.Id });
        if (past.stretches.Count > Longest)
            past.stretches.RemoveAt(1);
        past.stretches[^1].saves++;
        played.Value = (past, true);
        return past;
    }

    /// <summary>A game is loaded, or begins anew.</summary>
    public static void GoOnFrom(GamePast past)
    {
        past.hasComeAlong = false;
        played.Value = (past, false);
    }

    /// <summary>None of it if an older version has saved the game.</summary>
    public static GamePast Of(ACSaveSlotData game) => Records.Read<GamePast>(game.saveData.progress?.GetValueOrDefault(Name) ?? "") ?? new();

    /// <summary>The game gets a place among the saved ones because two devices have met.</summary>
    public static void NoteComing(ACSaveSlotData game)
    {
        var past = Of(game);
        past.hasComeAlong = true;
        if (past.stretches is not [])
            (game.saveData.progress ??= [])[Name] = Records.ToText(past);
    }

    /// <summary>Whether the other one was played on from this state.</summary>
    public bool LeadsTo(GamePast other)
    {
        var place = stretches is [.., var last] ? other.stretches.FindIndex(stretch => stretch.id == last.id) : -1;
        return place >= 0 && other.stretches[place].saves - stretches[^1].saves is var more && (more > 0 || more == 0 && place < other.stretches.Count - 1);
    }

    /// <summary>Whether both are states of one game that was played on the same device.</summary>
    public bool IsAkinTo(GamePast other) => Origin.Length > 0 && Origin == other.Origin;
}

/// <summary>Stored: names stay.</summary>
internal sealed class PlayedStretch
{
    public string id = "";
    public string device = "";
    public int saves;
}
