/*
 * Plays the last part of the story, from goal 46 to the feast, and checks what must hold on the
 * way and afterwards. Each test makes a StoryPlayer at the goal it needs, so none builds on
 * another, and lets it follow the light, use single things or try out whatever is there. The
 * outcome is then read from the running scene, or from the inventory and the activity counts,
 * which are reached through statics and not through the player. Tests that change the inventory
 * themselves do so inside Run.Do.
 */
using Lumenwise.Adventure.Inventory;
using Lumenwise.Adventure.Saves;
using Lumenwise.Adventure.Speech;
using Lumenwise.Adventure.World;
using Lumenwise.Game.Media;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Tests;

/// <summary>The end of the story, from the wood that snores to the feast.</summary>
public sealed class LastGoalsTests
{
    /// <summary>
    /// One of the pieces, but left out when a test takes pieces away from the child.
    /// </summary>
    private const int Heart = 41;

    // More than any child needs, even one with many other things in mind.
    private const int MostDeeds = 900;

    /// <summary>
    /// Range takes a start and a count, so these are the 25 numbers from 24 to 48.
    /// </summary>
    private static IEnumerable<int> Pieces => Enumerable.Range(24, 25);

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Whoever_follows_the_light_comes_from_the_red_door_to_the_last_piece(int talksBefore)
    {
        using var child = new StoryPlayer(46);
        child.FollowTo(50, talksBefore);
    }

    [Theory]
    [InlineData("QEV_SmittysYardNorthernForest")]
    [InlineData("QEV_SmittysYardArena")]
    [InlineData("QEV_QuarrySY")]
    public void Whatever_there_is_to_do_in_a_place_can_be_done(string place)
    {
        using var child = new StoryPlayer(46);
        child.FollowTo(50);
        // TryEverythingIn returns the tasks that stayed open, so an empty list means that nothing
        // was left undone.
        Assert.Empty(child.TryEverythingIn(place));
    }

    /// <summary>Duvuz only sleeps when it wobbles, and with a stone in her sock Torto doesn't.</summary>
    [Fact]
    public void Somebody_small_comes_out_of_a_sock_and_Duvuz_sleeps_again()
    {
        using var child = new StoryPlayer(49);
        // This is the scene as it is before anybody leaves it. After the two Opens further down it
        // has to be looked up again through Scenes.Current.
        var (run, quarry) = (child.Run, child.Run.Scenes.Current);
        Assert.Equal("QEV_QuarrySY", child.Here);
        run.Until(() => quarry.Find("Duvuz")!.Get<Hotspot>()!.Enabled);
        child.Use(quarry.Find("Duvuz")!.Get<Hotspot>()!);
        // Using Duvuz must not be enough: the boulder appears after Torto has been used.
        Assert.False(quarry.Find("BoulderIsHere/Boulder")!.IsActive);

        child.Use(quarry.Find("Torto")!.Get<Hotspot>()!);
        run.Until(() => quarry.Find("BoulderIsHere/Boulder")!.IsActive);
        Assert.Equal((false, "shut"), (quarry.Find("StoneInSock")!.Get<Picture>()!.Enabled, quarry.Find("Torto")!.Get<Face>()!.look));

        // Leaves the quarry and comes back, because the boulder and the empty sock have to outlast
        // the visit in which they changed.
        run.Open("QEV_SmittysYardArena");
        run.Open("QEV_QuarrySY");
        run.Advance(1);
        Assert.True(run.Scenes.Current.Find("BoulderIsHere/Boulder")!.IsActive);
        Assert.False(run.Scenes.Current.Find("StoneInSock")!.Get<Picture>()!.Enabled);
    }

    [Fact]
    public void Smitty_asks_for_his_hammer_before_he_takes_a_bun()
    {
        const int bun = 92;
        using var child = new StoryPlayer(48);
        child.Run.Do(() => RuntimeInventory.Instance.Add(bun));
        // Counted after the gift, so it doesn't matter whether the child carried buns before: if
        // this is 3, there must still be 3 after the first talk and 2 after the second.
        var buns = RuntimeInventory.Instance.Count(bun);
        var smitty = child.Run.Root.Find("Smitty")!.Get<Hotspot>()!;
        child.Use(smitty);
        child.Run.Until(() => child.Run.Newest<Guide>()!.Things.Any(thing => thing.Name == "TabletNot"));
        Assert.Equal(buns, RuntimeInventory.Instance.Count(bun));

        child.Use(smitty);
        Assert.Equal(buns - 1, RuntimeInventory.Instance.Count(bun));
    }

    [Fact]
    public void Nia_reads_her_letter_and_the_light_leads_to_the_feast()
    {
        using var child = new StoryPlayer(51);
        child.FollowTo(52);
        Assert.True(child.Run.Root.Find("Grandpa")!.IsActive);

        child.FollowToTheEnd();
        Assert.Equal("QEV_MarshesFestival", child.Here);
    }

    /// <summary>"From" and "not" are still to be learned by then.</summary>
    [Fact]
    public void The_letter_fills_up_with_each_word_that_was_learned()
    {
        using var child = new StoryPlayer(46);
        child.Run.Open("QEV_MailRoom");
        child.Settle();
        child.Run.Do(child.Run.Root.Find("LetterScreen")!.Get<Panel>()!.Open);
        child.Run.Advance(0.5);

        // One sentence stands on each line, and empty lines are dropped. A word not yet learned is
        // heard as a gap of four underscores, and the line on the screen must not give "from" away
        // either.
        var heard = child.Run.Root.Find("LetterEar")!.Get<TextToSpeechButton>()!.text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(["It is me!", "The kite is ____ me.", "We have a cake at the marsh.", "I am ____ in the ship.", "I am by the door!"], heard);
        Assert.DoesNotContain("from", child.Run.Root.Find("LetterLine2")!.Get<Label>()!.text);
    }

    /// <summary>Most children have not found every piece by then: the Odds bring the others.</summary>
    [Theory]
    [InlineData(24)]
    [InlineData(9)]
    [InlineData(0)]
    public void The_picture_becomes_whole_with_as_many_pieces_as_were_found(int found)
    {
        using var child = new StoryPlayer(50);
        child.Run.Do(() =>
        {
            // Without the heart there are 24 pieces. Skip spares the first ones and the rest are
            // removed: with 9 found, 24 to 32 stay and 15 are taken away; with 24 found, nothing
            // is.
            foreach (var piece in Pieces.Except([Heart]).Skip(found))
                RuntimeInventory.Instance.Remove(piece);
        });
        child.FollowTo(51);

        Assert.Equal("QEV_MapRoom", child.Here);
        Assert.DoesNotContain(RuntimeInventory.Instance.Carried, item => Pieces.Contains(item.id));
        // The count must be the full 25 in all three cases, however many pieces the child brought
        // along.
        Assert.Equal(Pieces.Count(), ActivityManager.GetCompletedActivityCount(ActivityNames.Mural));
    }

    [Fact]
    public void The_feast_ends_the_tale_and_the_child_lives_on_in_the_village()
    {
        using var child = new StoryPlayer(52);
        child.FollowToTheEnd();

        // The feast needs time to end. The knight has to be back on the stage before the child can
        // try things out.
        child.Run.Advance(25);
        child.Settle();
        Assert.True(child.Knight.Object.IsActive);
        child.TryEverything(2);
        Assert.Empty(child.OpenTasks(child.Here));
        // The end must survive a restart: the child is still at the feast, and elsewhere the guide
        // has nothing more to show.
        child.Restart();
        Assert.Equal("QEV_MarshesFestival", child.Here);
        child.GoTo("QEV_IGMMotherCod");
        child.Run.Advance(1);
        Assert.Empty(child.Run.Newest<Guide>()!.Things);
    }

    [Fact]
    public void Whoever_comes_back_to_the_empty_table_calls_all_friends_with_the_drums()
    {
        using var child = new StoryPlayer(52);
        child.FollowToTheEnd();
        child.Run.Advance(25);
        child.Restart();
        // Looked up after the restart and used for both checks: first no friend may be active, and
        // after the drums none may be inactive.
        var friends = child.Run.Scenes.Current.FindAll<Visitor>();
        Assert.DoesNotContain(friends, friend => friend.Object.IsActive);

        child.Use(child.Run.Root.Find("Drums")!.Get<Hotspot>()!);
        Assert.DoesNotContain(friends, friend => !friend.Object.IsActive);
    }

    [Fact]
    public void Once_Nia_has_read_every_word_Papa_Zavi_hides_from_nobody()
    {
        using var child = new StoryPlayer(52);
        child.FollowToTheEnd();
        child.Run.Open("QEV_GardenaMinorSkyPort");
        child.Settle();
        child.Run.Do(child.Run.Root.Find("PapaZavi")!.Get<Hotspot>()!.Tap);
        // The subtitle doesn't have to be there right after the tap, so its text is read once the
        // panel has a current line.
        child.Run.Until(() => child.Run.Newest<SubtitlePanel>()!.Current is not null);
        Assert.Contains("Nia read every word", child.Run.Newest<SubtitlePanel>()!.text.text);
    }

    /// <summary>Most children never find them all.</summary>
    [Fact]
    public void No_piece_is_found_once_the_picture_is_whole()
    {
        using var child = new StoryPlayer(51);
        foreach (var place in StoryPlayer.Places)
        {
            child.Run.Open(place);
            child.Run.Advance(0.1);
            // A piece may still be part of the scene as long as its object is inactive.
            Assert.DoesNotContain(child.Run.Scenes.Current.FindAll<Hotspot>(), thing => thing.Object.IsActive && thing.label.StartsWith("Piece of"));
        }

        child.Run.Open("QEV_KnightsYardSouth");
        child.TryEverything(3);
        Assert.DoesNotContain(RuntimeInventory.Instance.Carried, item => Pieces.Contains(item.id));
    }

    /// <summary>They try out whatever they see, go where nobody sent them, come back to older games, and leave in the middle of it all.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_a_child_does_the_story_goes_on_to_the_feast(int seed)
    {
        // The seed fixes the row of choices, so a game that fails can be played again.
        var chance = new Random(seed);
        using var child = new StoryPlayer(46);
        // Saved before the first deed, so a game at goal 46 exists while loading is still allowed.
        child.Run.Do(() => SaveSystem.Instance.Save(2));
        var deeds = 0;
        // Next(3) gives 0, 1 or 2, so about two deeds in three are play and the third follows the
        // light. Loading is allowed in deeds 0 to 299; after that no older game can throw the
        // story back, and 600 deeds remain to reach goal 52.
        for (; child.Goal < 52 && deeds < MostDeeds; deeds++)
            if (chance.Next(3) > 0)
                child.PlayAbout(chance, mayLoad: deeds < MostDeeds / 3);
            else
                child.Follow(chance.Next());

        Assert.True(child.Goal == 52, child.Trouble());
    }
}
