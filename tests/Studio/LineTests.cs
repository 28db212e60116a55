using Lumenwise.Voice;
using Line = Lumenwise.Voice.Line;

namespace Lumenwise.Tests.Studio;

public sealed class LineTests
{
    private readonly Cast cast = Cast.Read(Path.Combine(TestRun.ContentFolder(), "../tools/voice/cast.json"));

    [Theory]
    [InlineData("""{ "dialogue": "Hello!", "character": "seal" }""", "Dozu: Hello!")]
    [InlineData("""{ "dialogue": "Hello!", "characterName": "Knight", "voiceOver": "story/hello" }""", "Knight: Hello! (story/hello)")]
    [InlineData("""{ "dialogue": "Hello!", "characterName": "Nobody" }""", "Nobody: Hello!")]
    [InlineData("""{ "use": [ { "run": "say", "with": [ "Lance", "Brrr!" ] } ] }""", "Lance: Brrr!")]
    [InlineData("""{ "conditionTypeA": [ { "introduction": ["Sh.", "A nest."] } ] }""", "Knight: Sh.", "Knight: A nest.")]
    [InlineData("""{ "introduction": "Voice_The", "ripe": "corn", "EnergyDisplay": { "energyReductionFeedback": "sayAsKnight" } }""")]
    [InlineData("""{ "Label": { "text": "0%" }, "children": [ { "Label": { "text": "Play" } } ] }""", "Teller: Play")]
    public void Finds_who_says_what(string table, params string[] lines)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, table);

        Assert.Equal(lines, Line.In(file, cast).Select(line => $"{line.Speaker}: {line.Text}{(line.Clip == SpokenLine.NameOf(line.Speaker, line.Text) ? "" : $" ({line.Clip})")}"));

        File.Delete(file);
    }
}
