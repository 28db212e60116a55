/*
 * Turns the JSON tables under data/ into flat dictionaries of texts, which DeckvaleGameManager
 * holds for all scenes. Each load replaces its whole table. GameDefine loads all three before it
 * looks up card values, and this component loads the monsters again when it is created.
 */
using System.Text.Json;

namespace Brightfold.Lumenwise.Minigames.Deckvale.DeckvaleGameManager;

/// <summary>Reads the tables of levels, monsters and cards.</summary>
public sealed class LoadingControl : Component
{
    private static readonly JsonDocumentOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public static void LoadLevelsData() => levelDict = Read("datalevels");
    public static void LoadMonsterData() => enemyDict = Read("datamonster");
    public static void LoadCardData() => cardDict = Read("datacartas");

    protected override void OnCreated() => LoadMonsterData();

    /// <summary>Numbers and texts are the same here.</summary>
    private static Dictionary<string, string> Read(string name)
    {
        var path = $"data/{name}.json";
        try
        {
            using var file = JsonDocument.Parse(Run.Current.Content.Read(path) ?? throw new ContentException($"{path}: it is missing."), options);
            // The number 12 becomes "12", so whoever needs a number parses it. A name that stands
            // twice makes ToDictionary throw, and ends below as a ContentException with the path.
            return file.RootElement.EnumerateObject().ToDictionary(entry => entry.Name, entry => $"{entry.Value}");
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException)
        {
            throw new ContentException($"{path}: {e.Message}");
        }
    }
}
