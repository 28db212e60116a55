/*
 * Checks which spoken lines are found in a table, who says them and which clip they use. Each case
 * writes a small JSON table to a temporary file, because Line.In reads from a path, and turns what
 * it finds into short strings. These must match the expected ones in number and order.
 */
using Lumenwise.Speaking;
using Line = Lumenwise.Speaking.Line;

namespace Lumenwise.Tests.Studio;

public sealed class LineTests
{
    /// <summary>
    /// The game's real cast, so the cases depend on its names and keys: "seal" must lead to Dozu
    /// there. xUnit makes a new object for each case, and so the file is read anew each time.
    /// </summary>
    private readonly Cast cast = Cast.Read(Path.Combine(TestRun.ContentFolder(), "../tools/voice/cast.json"));

    /// <summary>
    /// A sentence with a gap is expected twice, with the gap and with the right answer in it: "He
    /// __" and "__ on the log." give "He ____ on the log.", then the same with "was". For
    /// askToPlay, speakers and texts come in pairs, and the "play" left over gives no line. A case
    /// with no expected lines demands that nothing is found.
    /// </summary>
    [Theory]
    [InlineData("""{ "dialogue": "Hello!", "character": "seal" }""", "Dozu: Hello!")]
    [InlineData("""{ "dialogue": "Hello!", "characterName": "Knight", "voiceOver": "story/hello" }""", "Knight: Hello! (story/hello)")]
    [InlineData("""{ "dialogue": "Hello!", "characterName": "Nobody" }""", "Nobody: Hello!")]
    [InlineData("""{ "use": [ { "run": "say", "with": [ "Lance", "Brrr!" ] } ] }""", "Lance: Brrr!")]
    [InlineData("""{ "SpeechAction": { "speaker": "Bed/Lance", "text": "Zzz!" } }""", "Lance: Zzz!")]
    [InlineData("""{ "run": "askToPlay", "with": [ "Odd", "One!", "Lance", "Two!", "play" ] }""", "Odd: One!", "Lance: Two!")]
    [InlineData("""{ "run": "askToPlay", "with": [ "Odd", "One!" ] }""", "Odd: One!")]
    [InlineData("""{ "conditionTypeA": [ { "introduction": ["Hush.", "A nest."] } ] }""", "Knight: Hush.", "Knight: A nest.")]
    [InlineData("""{ "introduction": "Voice_The", "ripe": "corn", "EnergyDisplay": { "energyReductionFeedback": "sayAsKnight" } }""")]
    [InlineData("""{ "Label": { "text": "0%" }, "children": [ { "Label": { "text": "Play" } } ] }""", "Teller: Play")]
    [InlineData("""{ "correctAnswer": { "displayAnswer": " was ", "correctAnswer": "was" }, "questionSet": { "question": [ { "questionPart1": "He __", "questionPart2": "__ on the log." } ] } }""", "Teller:  was ", "Teller: He ____ on the log.", "Teller: He   was   on the log.")]
    [InlineData("""{ "correctAnswer": "is", "questions": [ { "questionPart1": "__", "questionPart2": "__ it?" } ], "answers": [ { "displayAnswer": "Do", "correctAnswer": "do" }, { "displayAnswer": "Is", "correctAnswer": "is" } ] }""", "Teller: ____ it?", "Teller:   Is   it?", "Teller: Do", "Teller: Is")]
    [InlineData("""{ "questionPart1": "It is __", "questionPart2": "__ frog.", "answerText": "a", "answers": [] }""", "Teller: It is ____ frog.", "Teller: It is   a   frog.")]
    [InlineData("""{ "panelInfo": [ { "displayText": "He <link=\"is\">__</link> on <link=\"it\">__</link>." } ] }""", "Teller: He <link=\"is\">__</link> on <link=\"it\">__</link>.", "Teller: He <link=\"is\"><u>is</u></link> on <link=\"it\"><u>it</u></link>. ")]
    [InlineData("""{ "listOfSpells": [ { "spellName": "the", "introduction": "Here is the!", "introductionAudioClip": "Voice_The", "spellContents": [ { "correctResponses": ["I<br>run."], "SentanceReadOutVo": "Voice_Run" } ] } ] }""", "Teller: the", "Dozu: Here is the! (Voice_The)", "Teller: I<br>run. (Voice_Run)", "Teller: I", "Teller: run.")]
    [InlineData("""{ "introductionClips": [ { "text": "Oh!", "audio": "Voice_Hello_0" } ], "notificationText": "Soup!", "audioClip": "bell" }""", "Dozu: Oh! (Voice_Hello_0)", "Teller: Soup!")]
    public void Finds_who_says_what(string table, params string[] lines)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, table);

        // The clip is added in brackets only where it differs from the name made of speaker and
        // text. "Soup!" is expected without one, so the "bell" beside it must not be taken for its
        // voice.
        Assert.Equal(lines, Line.In(file, cast).Select(line => $"{line.Speaker}: {line.Text}{(line.Clip == SpokenLine.NameOf(line.Speaker, line.Text) ? "" : $" ({line.Clip})")}"));

        File.Delete(file);
    }
}
