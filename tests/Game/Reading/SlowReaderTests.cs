

/*
 * Plays the arcade as a child who answers rightly but only after a given number of seconds, and
 * checks that the game waits. The test enters through the theatre, taps through the opening
 * screens and then looks at the answers every tenth of a second. RightWord looks up the answer in
 * the game's own table, so the slowness is the only thing put to the test.
 */
namespace Lumenwise.Tests.Game;

/// <summary>Children with dyslexia, and most of six, need half a minute for a sentence and its words.</summary>
public sealed class SlowReaderTests
{
    /// <summary>A child that knows every word, but needs so many seconds for a sentence and its three words, wins its bell as others do.</summary>
    [Theory]
    [InlineData(13, 0)]
    [InlineData(16, 0)]
    [InlineData(20, 1)]
    [InlineData(30, 1)]
    [InlineData(20, 2)]
    [InlineData(30, 2)]
    public void No_sentence_is_taken_from_who_still_reads_it(double seconds, int game)
    {
        using var run = Story.Start(("QEV_PlayerHome", $$"""{ "template": "theatre", "id": 90, "at": [6, 2], "SpellArcadeHotspot": { "spellArcadeIndex": {{game}} } }"""));
        run.TapOn("Theatre");
        run.Await(() => Arcade(run).Object.IsActive);
        run.Advance(0.8);
        foreach (var next in new[] { "ArcadePlay", "ArcadeGotIt", "ArcadeGo" })
        {
            run.TapOn(next);
            run.Advance(1.2);
        }

        var begin = run.Clock.GameTime;
        // Shown holds the present set of answers, since the time it appeared, and hasCast whether
        // it has been answered.
        var (shown, since, hasCast, answered, taken) = ("", begin, false, 0, 0);
        while (run.Clock.GameTime < begin + 400 && Arcade(run).CurrentState is not (SpellArcadeState.Death or SpellArcadeState.Taunt))
        {
            run.Advance(0.1);
            var options = Arcade(run).Object.FindAll<SpellCasterAnswerOption>();
            // New option objects give a new string, which is how the next question is noticed even
            // if its words are alike.
            var ids = string.Join(",", options.Select(option => option.Object.GetHashCode()));
            if (ids != shown)
            {
                // A set replaced by another before it was answered counts as taken. The first set
                // does not count, as nothing was shown before it, nor does a set that gives way to
                // none.
                taken += !hasCast && shown.Length > 0 && options.Count > 0 ? 1 : 0;
                (shown, since, hasCast) = (ids, run.Clock.GameTime, false);
                continue;
            }

            // With 13 seconds, a set that came at 5.0 is answered from 18.0 on, once all of its
            // options can be tapped.
            if (hasCast || options.Count < 3 || run.Clock.GameTime < since + seconds || !options.TrueForAll(option => option.AnswerButton.isInteractive))
                continue;

            run.TapOn(options.First(option => option.Displaytext == RightWord(run)).Object);
            run.Advance(1);
            if (run.Root.Find("ArcadeConfirm")!.Shown)
                run.TapOn("ArcadeConfirm");
            (hasCast, answered) = (true, answered + 1);
        }

        // Death, or the end of the 400 seconds in any other state, fails here as well.
        Assert.Equal((SpellArcadeState.Taunt, 0), (Arcade(run).CurrentState, taken));
    }

    private static SpellArcadeManager Arcade(Run run) => run.Get<SpellArcadeManager>("Arcade");

    private static string RightWord(Run run)
    {
        // A set, because the options may stand in another order than in the table.
        var words = Arcade(run).Object.FindAll<SpellCasterAnswerOption>().Select(option => option.Displaytext).ToHashSet();
        var sentence = run.Get<TextToSpeechButton>("ArcadeEar").text;
        var questions = run.Content.Find<SpellArcadeTable>("spell-arcade")!.spellArcadeData.SelectMany(game => game.arcadeLevelData).SelectMany(level => level.questionsData);
        // Both sentence and words must match, so two questions with the same sentence are told
        // apart by their answers. First throws if none fits.
        return questions.First(question => question.Sentence.WithGap == sentence && words.SetEquals(question.answers.Select(answer => answer.correctAnswer))).answerText;
    }
}
