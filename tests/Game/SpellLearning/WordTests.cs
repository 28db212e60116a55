namespace Lumenwise.Tests.Game;

public sealed class WordTests
{
    public static TheoryData<Spells> Words => [.. Enum.GetValues<Spells>()];

    [Theory]
    [MemberData(nameof(Words))]
    public void Every_word_can_be_learned_from_the_stone_to_the_seal(Spells word)
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(word);
        pupil.Learn();

        run.Do(() =>
        {
            var attempt = Assert.Single(Metrics.MetricInfo);
            Assert.Equal("SpellLearning", attempt.activityName);
            Assert.Equal(3, attempt.testObjProps.Count(test => test is { numberOfRepeats: 1, rateOfAccuracy: 1 } && test.testName != "undefined"));
            Assert.True(attempt.averageMastery > 0);
        });
        var puzzle = run.Content.Find<SpellTable>("spells")!.listOfSpells[(int)word].FractureDetails;
        Assert.Equal(!puzzle.FollowV1, pupil.Deeds.Contains("drag"));
        Assert.Equal(!puzzle.FollowV1 && puzzle.CanSpellFracture, pupil.Deeds.Exists(deed => deed is "LetterTile" or "WordTile"));
        Assert.Equal((60 + 12, 1), (run.Story.Energy, pupil.Deeds.Count(deed => deed == "LessonDone")));
    }

    /// <summary>Behind them stands what all friends have to say. A new word moves that on, and the list that asks for it would tell another line.</summary>
    [Fact]
    public void The_knight_has_a_line_for_every_word_before_his_others()
    {
        using var run = Pupil.Start();
        var lines = run.Get<PersistentGameDialogueManager>("Lines").persistentGameDialogue.ToDictionary(all => all.character, all => all.dialogue.Count);
        Assert.Equal(Words.Count + lines[Characters.Rurerid], lines[Characters.LittleKnight]);

        run.Do(() => run.Content.Template("notYet")!.Get<ActionList>()!.Play());
        run.Advance(0.1);
        Assert.StartsWith("Not yet", run.Story.TextToRead);
    }
}
