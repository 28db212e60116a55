using System.Globalization;
using Lumenwise.Game.Saves;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Sync;

/// <summary>A saved game as the cloud keeps it: a text for each part of it, by the name of the part's document.</summary>
internal sealed class SlotParts
{
    private const string MainData = "mainData";
    private const string PlayerData = "playerData";
    private const string OtherData = "otherData";
    private const string SceneData = "sceneData_";
    private const int Adventure = 36; // the story's variable

    private SlotParts(SaveData game) => Progress = game.progress ?? [];

    public Dictionary<string, string> Texts { get; } = [];

    /// <summary>The texts of all kept lists. Most have documents of their own, for all slots together.</summary>
    public IReadOnlyDictionary<string, string> Progress { get; }

    /// <summary>How far the child has come, as other members of his tribe see it.</summary>
    public required IReadOnlyDictionary<string, object> Counters { get; init; }

    /// <summary>Puts a game into these words. It takes a while: do it beside the game.</summary>
    /// <param name="documented">Names of the lists that have documents of their own.</param>
    public static SlotParts Of(ACSaveSlotData game, IReadOnlySet<string> documented)
    {
        var parts = new SlotParts(game.saveData) { Counters = Count(game.saveData) };
        var others = new Others
        {
            scenes = game.levelData.ConvertAll(level => level.sceneNumber),
            progress = parts.Progress.Where(text => !documented.Contains(text.Key)).ToDictionary(),
        };
        parts.Texts[MainData] = Records.ToText(game.saveData.mainData);
        parts.Texts[PlayerData] = Records.ToText(game.saveData.playerData);
        parts.Texts[OtherData] = Records.ToText(others);
        foreach (var level in game.levelData)
            parts.Texts[$"{SceneData}{level.sceneNumber}"] = Records.ToText(level);
        return parts;
    }

    /// <summary>Back into a game. None if the part without which there is no game is missing, or can't be read.</summary>
    public static ACSaveSlotData? Read(IReadOnlyDictionary<string, string> texts)
    {
        if (Records.Read<MainData>(texts.GetValueOrDefault(MainData, "")) is not { } main)
            return null;

        // The cloud keeps scenes of games that were played before in this slot.
        var others = Records.Read<Others>(texts.GetValueOrDefault(OtherData, ""));
        var levels = texts.Where(text => text.Key.StartsWith(SceneData, StringComparison.Ordinal))
            .Select(text => Records.Read<SingleLevelData>(text.Value)).OfType<SingleLevelData>()
            .Where(level => others is null || others.scenes.Contains(level.sceneNumber))
            .OrderBy(level => others?.scenes.IndexOf(level.sceneNumber))
            .ToList();
        return new ACSaveSlotData
        {
            saveData = { mainData = main, playerData = Records.Read<List<PlayerData>>(texts.GetValueOrDefault(PlayerData, "")) ?? [], progress = others?.progress ?? [] },
            levelData = levels,
        };
    }

    /// <summary>The scene that a part belongs to; none for the others.</summary>
    public static string? SceneOf(string part) => part.StartsWith(SceneData, StringComparison.Ordinal) ? part[SceneData.Length..] : null;

    /// <summary>How far the child of a saved game has come.</summary>
    public static Dictionary<string, object> Count(SaveData game)
    {
        var places = KeptList.ListOf<SceneData>(game.progress?.GetValueOrDefault("SceneData") ?? "");
        return new()
        {
            ["adventure"] = Text((int.TryParse(game.mainData.variables.ElementAtOrDefault(Adventure), CultureInfo.InvariantCulture, out var adventure) ? adventure : 0) + 1),
            ["spells"] = Text(KeptList.ListOf<Spells>(game.progress?.GetValueOrDefault("SpellsData") ?? "").Count),
            ["wizardTales"] = Text(places.Sum(place => place[ActivityNames.WizardsTale])),
            ["murals"] = Text(places.Sum(place => place[ActivityNames.Mural])),
        };

        static string Text(int count) => count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>What has no document of its own. Stored: names stay.</summary>
    private sealed class Others
    {
        public List<int> scenes = [];
        public Dictionary<string, string> progress = [];
    }
}
