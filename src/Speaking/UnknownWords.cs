using System.Text.Json;

namespace Lumenwise.Speaking;

/// <summary>A small model reads the words that nobody knows: names, mostly.</summary>
internal sealed class UnknownWords
{
    private readonly Lazy<(Model Model, Signs Signs)> reader = new(() =>
    {
        using var signs = Model.Open("unknown-words.json");
        return (Model.Own("unknown-words.onnx"), JsonSerializer.Deserialize<Signs>(signs, JsonSerializerOptions.Web)!);
    });

    public string Read(string word)
    {
        var (model, signs) = reader.Value;
        var letters = word.Take(signs.Longest).Select(letter => (long)signs.Letters.IndexOf(letter) + 1).ToArray();
        var found = model.Run<long>(["ids"], ("chars", letters, true))[0];

        // It answers several times a letter; 0 is nothing new.
        return string.Concat(found.Where((sound, place) => sound != 0 && (place == 0 || sound != found[place - 1])).Select(sound => signs.Sounds[(int)sound - 1]));
    }

    private sealed record Signs(string Letters, string Sounds, int Longest);
}
