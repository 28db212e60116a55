using System.Text.Json;
using System.Text.RegularExpressions;

namespace Lumenwise.Voice;

/// <summary>Who speaks in the game, and how.</summary>
/// <param name="People">By name.</param>
/// <param name="Spoken">Keys of tables that hold spoken texts, and who speaks them.</param>
/// <param name="Lists">Action lists that speak what they are given: the text's place in it, and the speaker's if one is named.</param>
/// <param name="Respelled">Words, and whole lines, that would be said wrong.</param>
internal sealed record Cast(Dictionary<string, Person> People, Dictionary<string, string> Spoken, Dictionary<string, int[]> Lists, Dictionary<string, string> Respelled)
{
    public static readonly JsonDocumentOptions Relaxed = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private static readonly JsonSerializerOptions strict = new(JsonSerializerOptions.Strict)
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
    };

    public static Cast Read(string path) => JsonSerializer.Deserialize<Cast>(File.ReadAllText(path), strict)!;

    /// <summary>A person's own name, from any of their names.</summary>
    public string NameOf(string name) =>
        People.ContainsKey(name) ? name : People.FirstOrDefault(person => person.Value.Also.Contains(name)).Key
            ?? throw new InvalidDataException($"Nobody is called \"{name}\": add them to cast.json.");

    /// <summary>What is heard of a text: nothing of its tags, and each line by itself.</summary>
    public string Respell(string text)
    {
        var heard = Regex.Replace(text.Replace("<br>", "\n", StringComparison.Ordinal), "<[^>]*>", "");
        return Respelled.GetValueOrDefault(heard.ToLowerInvariant())
            ?? Regex.Replace(heard, "[A-Za-z]+", word => Respelled.GetValueOrDefault(word.Value.ToLowerInvariant(), word.Value));
    }
}

/// <param name="Voice">One of flite's.</param>
/// <param name="Slower">Factor for the length.</param>
/// <param name="Throat">Above 1 is smaller.</param>
/// <param name="Pitch">In Hz.</param>
/// <param name="Melody">Above 1 is livelier.</param>
internal sealed record Person(string Voice, double Throat, double Pitch, double Slower = 1, double Melody = 1.5, string[]? Also = null)
{
    public string[] Also { get; } = Also ?? [];
}
