/*
 * Writes out numbers, simplifies accented letters, reads the text sentence by sentence, and cuts
 * the sounds if they grow too long for the voices. A word is looked up in WordList together with
 * the words before it, then alone, then with fewer repeated letters or without its ending. Only
 * when all that fails does the model in UnknownWords read it, or is it spelled letter by letter.
 * The signs in Marks pass through and stay among the phonemes.
 */
using System.Collections.Immutable;
using System.Text.RegularExpressions;

namespace Lumenwise.Speaking;

/// <summary>Turns English into the phonemes that the voices read.</summary>
public sealed partial class Pronunciation
{
    private const string Marks = ".,!?;:—…";
    private const string FullVowels = "AIOQWYaiuæɑɔɛɜɪʊʌ";
    private const string Vowels = FullVowels + "ɐəᵻ";
    /// <summary>
    /// Paired by place with Plain, so both must keep the same length. The curly apostrophe becomes
    /// a straight one, or Token would break "don’t" in three.
    /// </summary>
    private const string Accented = "àáâãäåçèéêëìíîïñòóôõöøùúûüýÿ’";
    private const string Plain = "aaaaaaceeeeiiiinoooooouuuuyy'";

    // The voices take a little more than 500 phonemes at once.
    private const int Longest = 400;

    private static readonly ImmutableArray<string> small =
    [
        "zero", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten", "eleven", "twelve",
        "thirteen", "fourteen", "fifteen", "sixteen", "seventeen", "eighteen", "nineteen",
    ];

    /// <summary>
    /// Starts at twenty, so the tens digit less 2 is the place: 25 gives 0.
    /// </summary>
    private static readonly ImmutableArray<string> tens = ["twenty", "thirty", "forty", "fifty", "sixty", "seventy", "eighty", "ninety"];

    private readonly UnknownWords unknownWords = new();

    /// <summary>The phonemes of what is said, in as many parts as the voices need.</summary>
    public IReadOnlyList<string> Of(string heard)
    {
        var text = Accents().Replace(Endless().Replace(heard, "$1"), "").Replace("...", "…");
        text = string.Concat(text.Select(letter => Accented.IndexOf(letter) is >= 0 and var place ? Plain[place] : letter));
        // Seven digits or more are said one by one. This must run before Digits, which then parses
        // six at most: int can't overflow, and InWords needs nothing above thousands.
        text = LongNumber().Replace(text, digits => string.Join(' ', digits.Value.AsEnumerable()));
        // Blanks on both sides keep "2x" from becoming "twox".
        text = Digits().Replace(text, number => $" {InWords(int.Parse(number.Value))} ");

        var sounds = string.Join(' ', SentenceEnd().Split(text).Where(part => !string.IsNullOrWhiteSpace(part)).Select(Read)).Trim();
        return sounds.Length > Longest ? [.. Part().Matches(sounds).Select(part => part.Value.Trim())]
            : sounds.Length > 0 ? [sounds]
            : [];
    }

    // 25 is "twenty five".
    private static string InWords(int number)
    {
        if (number < 20)
            return small[number];
        if (number < 100)
            return tens[number / 10 - 2] + Rest(10, " ");

        return number < 1000 ? $"{InWords(number / 100)} hundred{Rest(100, " ")}" : $"{InWords(number / 1000)} thousand{Rest(1000, " ")}";

        // Nothing is added to an even hundred, or 300 would be "three hundred zero"; 1205 becomes
        // "one thousand two hundred five".
        string Rest(int size, string gap) => number % size == 0 ? "" : gap + InWords(number % size);
    }

    // How a word sounds depends on what follows, so a sentence is read backwards.
    private string Read(string sentence)
    {
        var tokens = Token().Matches(sentence).Select(token => token.Value).ToArray();
        var parts = new Stack<string>();
        var after = "";
        for (var place = tokens.Length - 1; place >= 0; place--)
        {
            var token = tokens[place];
            if (Marks.Contains(token))
            {
                // The part on top of the stack is the one that follows in the sentence. If that is
                // a mark too, no blank goes between, so "?!" stays together.
                parts.Push(parts.TryPeek(out var next) && !(next.Length > 0 && Marks.Contains(next[0])) ? token + " " : token);
                after = "";
                continue;
            }

            // Some words sound different behind others: "a close", "take a bow".
            var forms = Behind(2) ?? Behind(1);
            // A sign that WordList lacks is passed over and leaves "after" as it was, so the word
            // before it still takes its form from the word behind it.
            if (forms is null && !char.IsLetter(token[0]) && WordList.Find(token) is null)
                continue;

            var sounds = Form(forms ?? FormsOf(token), after);
            // A capitalised word without any stress gets a ˌ before its first full vowel: "ðɛm"
            // becomes "ðˌɛm".
            if (char.IsUpper(token[0]) && !sounds.AsSpan().ContainsAny('ˈ', 'ˌ') && sounds.AsSpan().IndexOfAny(FullVowels) is >= 0 and var vowel)
                sounds = sounds.Insert(vowel, "ˌ");
            parts.Push(after.Length > 0 ? sounds + " " : sounds);
            if (sounds.Length > 0)
                after = sounds;

            // Chooses the form of this token only; the words before it are still read in their own
            // turn.
            string[]? Behind(int words) => place < words ? null : WordList.Find(string.Join(' ', tokens[(place - words)..(place + 1)]).ToLowerInvariant());
        }

        // A stack gives back the last part first, which restores the order of the sentence.
        return string.Concat(parts);
    }

    // The usual sounds, those before a rest, or those before a vowel.
    private static string Form(string[] forms, string after)
    {
        // Stress marks are skipped to find the vowel, so "ˈæ" behind the word gives place 2. A
        // missing or empty form falls back on the first, so there must be at least one.
        var place = after.Length == 0 ? 1 : after.AsSpan().TrimStart("ˈˌ") is [var first, ..] && Vowels.Contains(first) ? 2 : 0;
        return forms.ElementAtOrDefault(place) is { Length: > 0 } special ? special : forms[0];
    }

    private string[] FormsOf(string token)
    {
        if (WordList.Find(token) is { } known)
            return known;

        var word = token.ToLowerInvariant();
        foreach (var run in new[] { ThreeAndMore(), TwoAndMore(), OneAndMore() }) // noooooo, nooo, noo, no
        {
            // Runs shrink step by step, so "tooo" is tried as "too" before "to".
            var shorter = run.Replace(word, "$1");
            if (WordList.Find(shorter) is { } forms)
                return forms;
            if (WithEnding(shorter) is { } sounds)
                return [sounds];
        }

        // Single letters and words without a vowel are spelled: "bcd" gives the last form listed
        // for B, C and D, and a letter that isn't listed is left out.
        return word.Length > 1 && word.AsSpan().ContainsAny("aeiouy")
            ? [unknownWords.Read(word)]
            : [string.Join(' ', word.ToUpperInvariant().Select(letter => WordList.Find($"{letter}")?[^1]).OfType<string>())];
    }

    /// <summary>The sounds of a known word with -s, 's, -ed or -ing behind it.</summary>
    private static string? WithEnding(string word)
    {
        // 's goes before s, or "dog's" would leave "dog'"; s goes before es, so "cakes" tries
        // "cake" first.
        foreach (var ending in new[] { "'s", "s", "es", "ed", "ing" })
        {
            // Leaves a stem of at least two letters, which stem[^2] needs. "glass" is not taken
            // for "glas" with an s.
            if (!word.EndsWith(ending, StringComparison.Ordinal) || word.EndsWith("ss", StringComparison.Ordinal) || word.Length < ending.Length + 2)
                continue;

            var stem = word[..^ending.Length];
            // "baked" tries "bak", then "bake".
            var stems = ending is "ed" or "ing" ? new List<string> { stem, stem + "e" } : [stem];
            if (stem[^1] == stem[^2])
                stems.Add(stem[..^1]); // hopping, hop
            if (stem[^1] == 'i')
                stems = [stem[..^1] + "y"]; // cried, cries
            if (stems.Select(WordList.Find).OfType<string[]>().FirstOrDefault() is not [{ Length: > 0 } sounds, ..])
                continue;

            var last = sounds[^1];
            if (ending == "ing" || ending == "ed" && last is 't' or 'd')
            {
                if (last == 't' && sounds.Length > 1 && (Vowels + 'ɹ').Contains(sounds[^2]))
                    sounds = sounds[..^1] + 'T'; // the quick t of "waited"
                return sounds + (ending == "ing" ? "ɪŋ" : "ᵻd");
            }

            // The stem's last sound decides: "jumped" gets t and "hugged" d; "boxes" gets ᵻz,
            // "cats" s and "dogs" z.
            return sounds + (ending == "ed" ? "pkfθʃsʧ".Contains(last) ? "t" : "d"
                : "szʃʒʧʤ".Contains(last) ? "ᵻz"
                : "ptkfθ".Contains(last) ? "s" : "z");
        }

        return null;
    }

    // Somebody leans on the keyboard: enough is enough.
    [GeneratedRegex(@"(\S{60})\S+")]
    private static partial Regex Endless();

    [GeneratedRegex("[\u0300-\u036f]")]
    private static partial Regex Accents();

    [GeneratedRegex("[0-9]{7,}")]
    private static partial Regex LongNumber();

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Digits();

    /// <summary>
    /// A small letter behind the blank prevents the cut, so "“Stop!” he said" stays whole.
    /// </summary>
    [GeneratedRegex(@"(?<=[.!?])[""”)]*\s+(?![a-z])")]
    private static partial Regex SentenceEnd();

    /// <summary>
    /// Takes as much as fits up to a sentence's end, else up to a blank, else 400 phonemes flat.
    /// The 400 must match Longest.
    /// </summary>
    [GeneratedRegex(@".{1,400}(?<=[.!?])(?!\S)|.{1,400}(?!\S)|.{400}")]
    private static partial Regex Part();

    [GeneratedRegex(@"[^\W\d_]+(?:'[^\W\d_]+)*|[^\w\s]")]
    private static partial Regex Token();

    [GeneratedRegex(@"((.)\2\2)\2+")]
    private static partial Regex ThreeAndMore();

    [GeneratedRegex(@"((.)\2)\2+")]
    private static partial Regex TwoAndMore();

    [GeneratedRegex(@"((.))\2+")]
    private static partial Regex OneAndMore();
}
