using System.Text.Json;
using System.Text.RegularExpressions;
using Lumenwise.Speaking;

namespace Lumenwise.Tests.Studio;

public sealed partial class StudioTests
{
    // Half a second of a tone, then 0.12 s of silence.
    [Theory]
    [InlineData(0.62, 0.62)]
    [InlineData(0.55, 0.55)]
    [InlineData(0.7, 0.7)]
    [InlineData(0.8, 0.62)] // it was spoken far slower: that was meant
    [InlineData(0.3, 0.62)]
    public void A_line_recorded_anew_takes_as_long_as_before(double before, double now)
    {
        var sound = new float[(int)(0.62 * Finish.Rate)];
        for (var i = 0; i < Finish.Rate / 2; i++)
            sound[i] = MathF.Sin(i * 0.1f);

        var fitting = Voice.Studio.AsLongAs(before, sound);

        Assert.Equal(now, fitting.Length / (double)Finish.Rate, 0.0001);
        Assert.Equal(sound.Take(Finish.Rate / 2), fitting.Take(Finish.Rate / 2));
        Assert.Equal(0, fitting[^1]);
    }

    /// <summary>A line that nobody has recorded would be heard in another voice, in the village as in the small games. One that was changed since would be heard as it was.</summary>
    [Fact]
    public void Whatever_is_said_in_the_game_is_recorded()
    {
        var content = TestRun.ContentFolder();

        Assert.Empty(Recordings.FindMissing(content, Cast.Read(Path.Combine(content, "../tools/voice/cast.json"))));
    }

    /// <summary>Who learns to read sees each mark in one form only: the one that the lessons teach.</summary>
    [Fact]
    public void Whatever_is_read_is_written_in_one_way()
    {
        var odd = from table in Directory.GetFiles(TestRun.ContentFolder(), "*.json", SearchOption.AllDirectories)
                  from text in TextsIn(JsonDocument.Parse(File.ReadAllBytes(table), Cast.Relaxed).RootElement)
                  where OtherForms().IsMatch(Tags().Replace(text, ""))
                  select $"{Path.GetFileName(table)}: {text}";

        Assert.Empty(odd);
    }

    private static IEnumerable<string> TextsIn(JsonElement part) => part.ValueKind switch
    {
        JsonValueKind.Array => part.EnumerateArray().SelectMany(TextsIn),
        JsonValueKind.Object => part.EnumerateObject().SelectMany(key => TextsIn(key.Value)),
        JsonValueKind.String => [part.GetString()!],
        _ => [],
    };

    // “ ” – ' ... are ours, and so are Hush, Hm, Brrr, and Whee.
    [GeneratedRegex("""["‘’—…]| - |\bcan not\b|\bMr\.|\b(sh+\b|hmm|brr\b|wheee)""", RegexOptions.IgnoreCase)]
    private static partial Regex OtherForms();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();
}
