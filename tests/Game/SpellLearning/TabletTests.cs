/*
 * Follows stones and crystals from asleep to awake to done, and checks when they can be touched on
 * the way. The tests wake them by time, by count, by the story's own calls or by the cheats, then
 * let the game clock run and read hotspot and guise. Some change the known words or leave the
 * place in the middle of it. Where a whole lesson is needed, a Pupil plays it in the same run.
 */
using Lumenwise.Adventure.Actions;

namespace Lumenwise.Tests.Game;

public sealed class TabletTests
{
    /// <summary>
    /// All three begin with a hotspot that is off, so one that is on later was switched on by the
    /// object itself. Late waits for 2 seconds, Busy for 2 completed activities.
    /// </summary>
    private const string Stones = """
        { "name": "Late", "Hotspot": { "label": "Stone", "enabled": false }, "SpellLearningTemplate": { "spellName": "The", "activateBasedOnTimer": true, "activateTimer": 2 } },
        { "name": "Busy", "Hotspot": { "label": "Stone", "enabled": false }, "SpellLearningTemplate": { "spellName": "A", "activateBasedOnActivityCount": true, "requiredActivityCount": 2 } },
        { "name": "Crystal", "Hotspot": { "label": "Crystal", "enabled": false }, "Crystal": {} }
        """;

    [Fact]
    public void A_stone_wakes_after_its_time_or_when_enough_was_done()
    {
        using var run = Story.Start(("QEV_PlayerHome", Stones));
        var (late, busy) = (run.Get<SpellLearningTemplate>("Late"), run.Get<SpellLearningTemplate>("Busy"));
        // Starting has already taken 0.3 seconds, so this makes 1.3 of the 2 that Late needs. The
        // next advance brings it to 3.7.
        run.Advance(1);
        Assert.Equal((false, false), (late.isSpellActivated, busy.isSpellActivated));
        run.Advance(2.4);
        Assert.Equal((true, true, false), (late.isSpellActivated, run.Get<Hotspot>("Late").Enabled, busy.isSpellActivated));

        // A word counts once, however often it is learned.
        run.Call("Late.SpellLearningTemplate.CompleteSpellCheat");
        // The second call must not raise the count. If it did, Busy would have its 2 here and wake
        // too early.
        run.Call("Late.SpellLearningTemplate.CompleteSpellCheat");
        run.Advance(0.1);
        Assert.False(busy.isSpellActivated);
        // The word made 1, this makes 2: now Busy has enough. It shows that activities of
        // different kinds are added up.
        run.Do(() => ActivityManager.IncrementActivityCount(ActivityNames.Boiler));
        run.Advance(0.1);
        Assert.True(busy.isSpellActivated);
        Assert.Equal([Spells.The], InRun(run, () => ActivityManager.CompletedSpells));
    }

    [Fact]
    public void A_crystal_calls_until_its_tale_was_read()
    {
        using var run = Story.Start(("QEV_PlayerHome", Stones));
        var called = new List<bool>();
        // Every announcement is kept, and only the last is compared: how often the crystal calls
        // in between doesn't matter.
        run.Do(() => AnnouncementManager.OnWizardsTaleAvailable += called.Add);
        run.Call("Crystal.Crystal.EnableCheatsForActivity");
        run.Advance(1.4);
        Assert.Equal((true, true), (called[^1], run.Get<Hotspot>("Crystal").Enabled));

        run.Call("Crystal.Crystal.CompleteWizardsTale");
        run.Advance(0.2);
        Assert.Equal((false, false), (called[^1], run.Get<Hotspot>("Crystal").Enabled));
        Assert.Equal(1, InRun(run, () => ActivityManager.GetCompletedActivityCount(ActivityNames.WizardsTale)));
    }

    [Fact]
    public void A_stone_that_wakes_is_seen_to_wake_before_it_can_be_touched()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "tablet", "name": "Stone", "SpellLearningTemplate": { "spellName": "The" } }"""), ("QEV_Basement", ""));
        // The list switches the hotspot on before it wakes the stone. The stone has to hold it off
        // all the same until its eyes are open.
        run.Play(new ActionSwitchHotspot { hotspot = run.Get<Hotspot>("Stone"), on = true }, new ActionCall { target = run.Root.Find("Stone"), method = "ActivateSpell" });
        // Looked at after 0.3, 0.9 and 1.5 seconds: still asleep, then awake but not to be
        // touched, then both awake and open to touch. A change in the length of the waking moves
        // these moments.
        run.Advance(0.3);
        Assert.Equal(("asleep", false, "waken"), Look());
        run.Advance(0.6);
        Assert.Equal(("awake", false, "waken"), Look());
        run.Advance(0.6);
        Assert.Equal(("awake", true), (Look().Item1, Look().Item2));

        (string, bool, string) Look() => (run.Get<Guise>("Stone").Now, run.Get<Hotspot>("Stone").Enabled, run.Get<Animator>("Stone").State);
    }

    [Fact]
    public void A_stone_whose_word_came_from_another_device_can_be_touched_when_the_story_wakes_it()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "tablet", "name": "Stone", "SpellLearningTemplate": { "spellName": "The" } }"""));
        // The word is known before the stone is woken, so the stone has nothing to teach for the
        // first time. It must still end up touchable, in its "done" guise.
        run.Do(() => ActivityManager.AddSpellToList(Spells.The));
        run.Play(new ActionCall { target = run.Root.Find("Stone"), method = "ActivateSpell" }); // as on arrival
        run.Advance(2);
        Assert.Equal(("done", true), (run.Get<Guise>("Stone").Now, run.Get<Hotspot>("Stone").Enabled));
    }

    /// <summary>On another device; here the game went on while the stone opened its eyes, or was saved then.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_stone_whose_word_becomes_known_while_it_wakes_can_be_touched(bool isSaved)
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "tablet", "name": "Stone", "id": 9001, "SpellLearningTemplate": { "spellName": "The" } }"""), ("QEV_Basement", ""));
        run.Play(new ActionCall { target = run.Root.Find("Stone"), method = "ActivateSpell" });
        // Long enough for the waking to begin, too short for it to end: the hotspot is still off
        // when the word arrives.
        run.Advance(0.3);
        if (isSaved)
            run.Open("QEV_Basement");
        // In the saved case this happens in the other place, while the stone isn't there to hear
        // of it. It has to find out when the place is opened again.
        run.Do(() => ActivityManager.AddSpellToList(Spells.The));
        if (isSaved)
            run.Open("QEV_PlayerHome");
        run.Advance(2);
        Assert.Equal(("done", true), (run.Get<Guise>("Stone").Now, run.Get<Hotspot>("Stone").Enabled));

        run.Get<Hotspot>("Stone").Enabled = false; // so older games have saved it
        // Leaving and coming back restores the hotspot as it was left, switched off. The stone has
        // to put that right by itself on arrival, since nothing calls ActivateSpell again.
        run.Open("QEV_Basement");
        run.Open("QEV_PlayerHome");
        run.Advance(0.1);
        Assert.True(run.Get<Hotspot>("Stone").Enabled);
    }

    [Fact]
    public void Learned_again_a_word_leaves_the_crystal_of_its_tale_awake()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "crystal", "name": "CrystalRun", "id": 9002 }"""));
        run.Story.IsGameInProgress = true;
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 40));
        // The first round learns the word, the second learns it again. After both the crystal has
        // to be awake, since its tale hasn't been read yet.
        for (var times = 0; times < 2; times++)
        {
            var pupil = new Pupil(run);
            pupil.Open(Spells.Period);
            pupil.Learn();
            run.Advance(3);
            Assert.True(run.Get<Hotspot>("CrystalRun").Enabled);
        }

        run.Call("CrystalRun.Crystal.CompleteWizardsTale");
        new Pupil(run).Open(Spells.Period);
        // Another pupil than the one that opened the lesson can go on with it: the lesson belongs
        // to the run, and a pupil only looks at what is on the screen.
        new Pupil(run).Learn();
        run.Advance(3);
        // Once the tale was read, learning the word again must not wake the crystal a second time.
        Assert.Equal((false, "done"), (run.Get<Hotspot>("CrystalRun").Enabled, run.Get<Guise>("CrystalRun").Now));
    }

    [Fact]
    public void A_stone_is_met_first_then_it_teaches_and_a_word_learned_again_takes_nothing_back()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "tablet", "name": "TabletThe", "SpellLearningTemplate": { "spellName": "The" } }"""));
        run.Story.IsGameInProgress = true;
        var (lesson, pupil) = (run.Root.Find("Lesson")!, new Pupil(run));
        run.Call("TabletThe.SpellLearningTemplate.EnableCheatsForActivity");
        run.Advance(1.4);
        // The first tap only meets the stone: it is discovered, and no lesson opens. The second
        // tap opens it.
        Use();
        Assert.Equal((true, false), (run.Get<SpellLearningTemplate>("TabletThe").isDiscovered, lesson.IsActive));

        Use();
        Assert.True(lesson.IsActive);
        pupil.Learn();
        run.Advance(1.5);
        SkipWords();
        // Learning the word has moved the goal to 3. The goal is set to 10 next, so that a second
        // lesson which announced 3 again would be noticed.
        Assert.Equal((3, "done"), (run.Story.CurrentGoal, run.Get<Guise>("TabletThe").Now));

        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 10));
        Use();
        Assert.True(run.Root.Find("LearnAgain")!.IsActive);
        pupil.Learn();
        run.Advance(1.5);
        Assert.Equal(2, pupil.Deeds.Count(deed => deed == "LessonDone"));
        // The goal stays at 10. The sum covers both places where a learned word could be counted,
        // so it would be 2 if the second lesson had added to either.
        Assert.Equal((10, 1), (run.Story.CurrentGoal, InRun(run, () => ActivityManager.GetCompletedActivityCount(ActivityNames.Spell) + ActivityManager.CompletedSpells.Count)));

        void Use()
        {
            // Half a second lets the words of the stone come up, so that there is something to
            // skip.
            run.Call("TabletThe.Hotspot.Tap");
            run.Advance(0.5);
            SkipWords();
        }

        void SkipWords()
        {
            run.Newest<SubtitlePanel>()!.Skip();
            run.Advance(0.5);
        }
    }

    /// <summary>
    /// Do takes an action without a result, so the answer is carried out in a captured variable.
    /// This needs Do to have run the action by the time it returns; otherwise the default would
    /// come back.
    /// </summary>
    private static T InRun<T>(Run run, Func<T> ask)
    {
        var answer = default(T)!;
        run.Do(() => answer = ask());
        return answer;
    }
}
