/*
 * Checks the content of the lessons by playing it and by reading its tables. A Pupil goes through
 * the lesson of each word without a mistake, and its deeds are compared with what the table says
 * about that word. The other tests look across the tables: whether words come back later, and
 * whether the knight has enough lines.
 */
namespace Lumenwise.Tests.Game;

public sealed class WordTests
{
    /// <summary>
    /// One case for each value of the enum, so a new word is tested as soon as it is added. The
    /// number of lines expected of the knight grows with it.
    /// </summary>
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
            // The pupil makes no mistakes, so three named tests must show one try and full
            // accuracy.
            Assert.Equal(3, attempt.testObjProps.Count(test => test is { numberOfRepeats: 1, rateOfAccuracy: 1 } && test.testName != "undefined"));
            Assert.True(attempt.averageMastery > 0);
        });
        // The word's number is its place in the table, so the table has to keep the order of the
        // enum.
        var puzzle = run.Content.Find<SpellTable>("spells")!.listOfSpells[(int)word].FractureDetails;
        Assert.Equal(!puzzle.FollowV1, pupil.Deeds.Contains("drag"));
        // Tiles turn up only if FollowV1 is off and CanSpellFracture is on; with FollowV1 on there
        // is no dragging either.
        Assert.Equal(!puzzle.FollowV1 && puzzle.CanSpellFracture, pupil.Deeds.Exists(deed => deed is "LetterTile" or "WordTile"));
        Assert.Equal((60 + 12, 1), (run.Story.Energy, pupil.Deeds.Count(deed => deed == "LessonDone")));
    }

    /// <summary>A lesson alone is forgotten. Marks stand among answers instead, and after the last words there is no later lesson.</summary>
    [Fact]
    public void A_word_is_asked_again_some_lessons_later()
    {
        using var run = Pupil.Start();
        var lessons = run.Content.Find<SpellTable>("spells")!.listOfSpells;
        // Takes the first right answer of each sentence apart, at the line breaks if it has any,
        // otherwise at the spaces. "The moon." gives "the" and "moon", each with the lesson it
        // stands in.
        var pieces = from lesson in lessons
                     where !lesson.FractureDetails.FollowV1
                     from sentence in lesson.spellContents.Select(door => door.correctResponses[0])
                     from piece in sentence.Split(sentence.Contains("<br>") ? "<br>" : " ")
                     select (Lesson: lesson.spell, Word: piece.Trim('.', '?', '!').ToLowerInvariant());
        var atRedDoor = run.Content.Find<SpellCasterTable>("spell-casters")!.singleSpellCasterQuestionsData.Single(hand => hand.hotspotName == "TheMoonDoor").spell;

        // Made into a list once; the query would otherwise run anew for each word that is looked
        // up.
        var known = pieces.ToList();
        var words = lessons.Where(lesson => lesson.spell <= Spells.Am && !lesson.spellName.Contains("<br>") && !atRedDoor.Contains(lesson.spell));
        // Three lessons later at the least: a word with number 4 has to turn up in lesson 7 or
        // beyond.
        Assert.All(words, word => Assert.Contains(known, piece => piece.Lesson >= word.spell + 3 && piece.Word == word.spellName.ToLowerInvariant()));
    }

    /// <summary>Behind them stands what all friends have to say. A new word moves that on, and the list that asks for it would tell another line.</summary>
    [Fact]
    public void The_knight_has_a_line_for_every_word_before_his_others()
    {
        using var run = Pupil.Start();
        var lines = run.Get<PersistentGameDialogueManager>("Lines").persistentGameDialogue.ToDictionary(all => all.character, all => all.dialogue.Count);
        // With 50 words and 8 lines of Rurerid the knight needs 58. A word without a line of its
        // own would shift all that follow.
        Assert.Equal(Words.Count + lines[Characters.Rurerid], lines[Characters.LittleKnight]);

        run.Do(() => run.Content.Template("notYet")!.Get<ActionList>()!.Play());
        run.Advance(0.1);
        Assert.StartsWith("Not yet", run.Story.TextToRead);
    }
}
