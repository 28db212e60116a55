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
}
