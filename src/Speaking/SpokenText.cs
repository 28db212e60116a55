using System.Text.RegularExpressions;

namespace Lumenwise.Speaking;

/// <summary>The way from a text to its sound, whoever speaks.</summary>
public static partial class SpokenText
{
    // Seconds at "…"; what is trimmed adds 0.15.
    private const double Rest = 0.25;

    /// <summary>Says phonemes.</summary>
    /// <param name="isWord">They are a single word, which is harder to understand.</param>
    public delegate float[] Speaker(string phonemes, bool isWord);

    /// <summary>Nothing, if the text has nothing in it that can be said.</summary>
    public static float[] Speak(string text, Pronunciation pronunciation, Speaker speaker)
    {
        // The voices make hardly any rests, so what stands between them is spoken part by part.
        var sound = new List<float>();
        foreach (var part in AfterRest().Split(HeardText.Of(text)))
        {
            var isWord = Word().Count(part) == 1;
            foreach (var phonemes in pronunciation.Of(part).Where(phonemes => phonemes.Any(char.IsLetter)))
            {
                if (sound.Count > 0)
                    sound.AddRange(new float[(int)(Rest * Finish.Rate)]);
                var spoken = speaker(phonemes, isWord);
                sound.AddRange(Finish.Trimmed(OpenEnd().IsMatch(phonemes) ? Finish.WithoutHiss(spoken) : spoken));
            }
        }

        return sound.Count == 0 ? [] : Finish.Of([.. sound]);
    }

    // A vowel, m, n, l or r; ː makes it long.
    [GeneratedRegex(@"[AIOQWYaiuæɑɔɛɜɪʊʌəɐmnŋlɹ]ː?\W*$")]
    private static partial Regex OpenEnd();

    [GeneratedRegex("(?<=…)")]
    private static partial Regex AfterRest();

    [GeneratedRegex(@"\w+(?:['’]\w+)*")]
    private static partial Regex Word();
}
