using System.Collections.Frozen;
using System.Text.Json;

namespace Lumenwise.Speaking;

/// <summary>The phonemes' numbers, by which the voices know them.</summary>
public static class Phonemes
{
    private static readonly Lazy<FrozenDictionary<char, long>> numbers = new(() =>
    {
        using var file = Model.Open("alphabet.json");
        return JsonSerializer.Deserialize<Dictionary<char, long>>(file)!.ToFrozenDictionary();
    });

    /// <summary>Those that the voices know.</summary>
    public static string Known(string phonemes) => string.Concat(phonemes.Where(numbers.Value.ContainsKey));

    /// <summary>Of known phonemes, with a 0 at both ends.</summary>
    public static long[] Numbers(string known) => [0, .. known.Select(phoneme => numbers.Value[phoneme]), 0];

    /// <summary>A speed for each number; the ends have their own, or a slow voice would begin with a hum.</summary>
    public static float[] Speeds(string known, double speed) => [1, .. Enumerable.Repeat((float)speed, known.Length), 1];
}
