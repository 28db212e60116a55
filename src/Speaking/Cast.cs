using System.Text.Json;

namespace Lumenwise.Speaking;

/// <summary>Who speaks in the game, and how.</summary>
/// <param name="People">By name.</param>
/// <param name="Spoken">Keys of tables that hold spoken texts, and who speaks them. "a/b" is the key b of something that is called a.</param>
/// <param name="Lists">Action lists that speak what they are given: the text's place in it, and the speaker's if it isn't the knight. Several lines stand one after the other.</param>
internal sealed record Cast(Dictionary<string, Person> People, Dictionary<string, string> Spoken, Dictionary<string, int[]> Lists)
{
    /// <summary>Whoever speaks if a list is told of nobody.</summary>
    public const string Knight = "Knight";

    public static readonly JsonDocumentOptions Relaxed = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private static readonly JsonSerializerOptions strict = new(JsonSerializerOptions.Strict)
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
    };

    public static Cast Read(string path) => JsonSerializer.Deserialize<Cast>(File.ReadAllText(path), strict)!;

    /// <summary>A person's own name, from any of their names, or from where their object hangs ("Den/Bear"). Whom nobody has cast keeps the name that the table gives.</summary>
    public string NameOf(string path)
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        return People.ContainsKey(name) ? name : People.FirstOrDefault(person => person.Value.Also.Contains(name)).Key ?? name;
    }
}

/// <param name="Sound">Voices mixed for the timbre, and their shares.</param>
/// <param name="Tune">Those for pace and melody, if not the same.</param>
/// <param name="Speed">1 is their own pace.</param>
/// <param name="Throat">Above 1 is smaller.</param>
/// <param name="Pitch">Factor on their own.</param>
/// <param name="Melody">Above 1 is livelier.</param>
internal sealed record Person(
    Dictionary<string, float> Sound,
    Dictionary<string, float>? Tune = null,
    double Speed = 1,
    double Throat = 1,
    double Pitch = 1,
    double Melody = 1,
    string[]? Also = null)
{
    public string[] Also { get; } = Also ?? [];
}
