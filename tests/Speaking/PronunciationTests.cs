/*
 * Runs each row of an embedded table through both steps from text to sound: what is heard of it,
 * then its phonemes.
 */
using Lumenwise.Speaking;

namespace Lumenwise.Tests.Speaking;

public sealed class PronunciationTests
{
    public static TheoryData<string, string, string> Cases()
    {
        using var file = new StreamReader(typeof(PronunciationTests).Assembly.GetManifestResourceStream("pronouncing.tsv")!);
        var cases = new TheoryData<string, string, string>();
        // Reading ends at the first line without exactly three fields, so no blank line may stand
        // between rows.
        while (file.ReadLine()?.Split('\t') is [var text, var heard, var phonemes])
            cases.Add(text, heard, phonemes);
        return cases;
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void Knows_what_is_heard_and_how_it_sounds(string text, string heard, string phonemes)
    {
        Assert.Equal(heard, HeardText.Of(text));
        Assert.Equal(phonemes, string.Join('\n', new Pronunciation().Of(heard)));
    }
}
