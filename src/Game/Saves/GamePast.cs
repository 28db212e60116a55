using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Serialization;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Saves;

/// <summary>How a saved game came to be: so an older state of it is told from a game that was played on in another way. Stored: names stay.</summary>
internal sealed class GamePast
{
    public const string Name = "GamePast";

    private const int Longest = 100; // loads in full, as older versions know them
    private const int LongestInShort = 48 << 10; // letters: 4000 loads, or years
    private const int Short = 8; // letters of an id
    private const char Old = '#';

    private static readonly PerRun<(GamePast Past, bool IsGoingOn)> played = new(static () => (new(), false));

    /// <summary>What was played between one load and the next, in this order. The first one tells which game it is, and is never forgotten.</summary>
    public List<PlayedStretch> stretches = [];

    /// <summary>What came between the first one and the others, in short: a device may have lain in a drawer since then. ",1a2b3c4d7" is a stretch with 7 saves.</summary>
    public string earlier = "";

    /// <summary>It is among the saved games because two devices have met, and not because the child has put it there.</summary>
    public bool hasComeAlong;

    /// <summary>It is there because a finger has tapped the backup: another game has all of it but what was played until its last save.</summary>
    public bool hasSlipped;

    /// <summary>The child has not put it there himself, as far as is known.</summary>
    [JsonIgnore] public bool MayGiveWay => hasComeAlong || hasSlipped || stretches is [{ id: [Old, ..] }];

    /// <summary>Which state of which game it is, in short.</summary>
    [JsonIgnore] public string State => $"{stretches[^1].id} {stretches[^1].saves}";

    private string Origin => $"{stretches[0].id} {stretches[^1].device}";

    /// <summary>That of the game that is played. What comes after a load is a stretch of its own.</summary>
    public static GamePast Played
    {
        get
        {
            var (past, isGoingOn) = played.Value;
            if (!isGoingOn)
                past.Add(Device.Id);
            played.Value = (past, true);
            return past;
        }
    }

    public static void NoteSave() => Played.stretches[^1].saves++;

    /// <summary>A game is loaded, or begins anew.</summary>
    public static void GoOnFrom(GamePast past)
    {
        past.hasComeAlong = past.hasSlipped = false;
        played.Value = (past, false);
    }

    /// <summary>A game that an older version has saved is known by what it holds.</summary>
    public static GamePast Of(SaveData game) => Records.Read<GamePast>(game.progress?.GetValueOrDefault(Name) ?? "") is { stretches: not [] } past ? past
        : new() { stretches = [new() { id = Old + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Records.ToText(game.mainData))))[..12], saves = 1 }] };

    /// <summary>Words have come into the game from elsewhere: it is a new state, though nobody has played.</summary>
    public static void NoteMeeting(SaveData game) => Change(game, past =>
    {
        past.Add(past.stretches[^1].device);
        past.stretches[^1].saves++;
    });

    /// <summary>The game is about to hold something else, though nobody has played: it stays known as what it is.</summary>
    public static void NoteItself(SaveData game) => Change(game, static _ => { });

    /// <summary>The game gets a place among the saved ones because two devices have met.</summary>
    public static void NoteComing(SaveData game) => Change(game, past => past.hasComeAlong = true);

    /// <summary>Whether the other one was played on from this state.</summary>
    public bool LeadsTo(GamePast other) => State != other.State && other.Has(State);

    /// <summary>Whether it was played on from this state, or is the same.</summary>
    public bool Has(string state) =>
        state.Split(' ') is [var id, var count] && int.TryParse(count, CultureInfo.InvariantCulture, out var saves)
        && (stretches.Exists(stretch => stretch.id == id && stretch.saves >= saves) || SavesEarlier(id) >= saves);

    /// <summary>Whether both were once the same game, wherever they were played since then.</summary>
    public bool HasBegunAs(GamePast other) => stretches[0].id == other.stretches[0].id;

    /// <summary>Whether both are states of one game that was played on the same device.</summary>
    public bool IsAkinTo(GamePast other) => Origin == other.Origin;

    /// <summary>The child has tapped the backup, and goes on from there. If this game has nothing else than its last save, that was a finger's slip.</summary>
    public static void NoteLeaving(SaveData game, SaveData backup) => Change(game, past =>
    {
        var (last, other) = (past.stretches[^1], Of(backup));
        var before = last.saves > 1 ? $"{last.id} {last.saves - 1}" : past.stretches is [.., var earlier, _] ? $"{earlier.id} {earlier.saves}" : "";
        past.hasSlipped = other.Has(before) && !other.Has(past.State);
    });

    private static void Change(SaveData game, Action<GamePast> change)
    {
        var past = Of(game);
        change(past);
        (game.progress ??= [])[Name] = Records.ToText(past);
    }

    private void Add(string device)
    {
        stretches.ForEach(static stretch => stretch.device = "");
        stretches.Add(new PlayedStretch { id = $"{Guid.NewGuid():N}"[..12], device = device });
        if (stretches.Count <= Longest)
            return;

        earlier += $"{InShort(stretches[1].id)}{stretches[1].saves}";
        if (earlier.Length > LongestInShort)
            earlier = earlier[earlier.IndexOf(',', 1)..];
        stretches.RemoveAt(1);
    }

    private int SavesEarlier(string id) => earlier.IndexOf(InShort(id), StringComparison.Ordinal) is >= 0 and var start
        && int.TryParse(earlier[(start + 1 + Short)..].Split(',')[0], CultureInfo.InvariantCulture, out var saves) ? saves : -1;

    private static string InShort(string id) => $",{id.PadRight(Short)[..Short]}";
}

/// <summary>Stored: names stay.</summary>
internal sealed class PlayedStretch
{
    public string id = "";

    /// <summary>Where it was played. Only the last one tells.</summary>
    public string device = "";

    public int saves;
}
