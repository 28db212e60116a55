using System.Text.Json;
using System.Text.RegularExpressions;

namespace Lumenwise.Voice;

/// <summary>Who speaks in the game, and how.</summary>
internal sealed record Cast(Dictionary<string, Person> People, Dictionary<string, string> Spoken, Dictionary<string, string> Respelled)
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

    public string Respell(string text) =>
        Regex.Replace(text, "[A-Za-z]+", word => Respelled.GetValueOrDefault(word.Value.ToLowerInvariant(), word.Value));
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
