using System.Text.Json;
using System.Text.RegularExpressions;
using Lumenwise.Speaking;

namespace Lumenwise.Tests.Studio;

public sealed partial class StudioTests
{
    public static TheoryData<string> Games => [.. Directory.GetDirectories(Path.Combine(TestRun.ContentFolder(), "bundles")).Select(game => Path.GetFileName(game)).Order(StringComparer.Ordinal)];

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

    /// <summary>A line that nobody has recorded would be heard in another voice.</summary>
    [Fact]
    public void Whatever_is_said_in_the_game_is_recorded()
    {
        var content = TestRun.ContentFolder();
        var cast = Voice.Cast.Read(Path.Combine(content, "../tools/voice/cast.json"));
        var studio = new Voice.Studio(cast, "", Path.Combine(content, "sounds"));
        string[] silent = ["animations", "art", "bundles", "instruments", "sounds"];
        string[] onlyRead = ["grown-ups", "makers"]; // below the templates

        var lines = from folder in Directory.GetDirectories(content)
                    where !silent.Contains(Path.GetFileName(folder))
                    from table in Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories)
                    where !onlyRead.Contains(Path.GetFileName(Path.GetDirectoryName(table)))
                    from line in Voice.Line.In(table, cast)
                    select line;

        Assert.All(lines.GroupBy(line => line.Clip), said => Assert.Contains(said, studio.Has)); // a text can be written in two ways
    }

    /// <summary>A child who can't read hears all that a small game says, and in the word wheel all that it spells. The game's own sounds hide the shared ones.</summary>
    [Theory]
    [MemberData(nameof(Games))]
    public void Whatever_is_said_in_a_small_game_is_recorded(string game)
    {
        var content = TestRun.ContentFolder();
        var folder = Path.Combine(content, "bundles", game);
        var cast = Voice.Cast.Read(Path.Combine(content, "../tools/voice/cast.json"));
        var sounds = Path.Combine(folder, "sounds");
        var (own, shared) = (new Voice.Studio(cast, "", sounds), new Voice.Studio(cast, "", Path.Combine(content, "sounds")));

        var lines = from table in Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
                    where Path.GetExtension(table) is ".json" or ".xml"
                    from line in Voice.Line.In(table, cast)
                    select line;

        Assert.All(lines, line => Assert.True((File.Exists(Path.Combine(sounds, $"{line.Clip}.ogg")) ? own : shared).Has(line), line.Text));
    }

    /// <summary>Who learns to read sees each mark in one form only: the one that the lessons teach.</summary>
    [Fact]
    public void Whatever_is_read_is_written_in_one_way()
    {
        var odd = from table in Directory.GetFiles(TestRun.ContentFolder(), "*.json", SearchOption.AllDirectories)
                  from text in TextsIn(JsonDocument.Parse(File.ReadAllBytes(table), Voice.Cast.Relaxed).RootElement)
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
