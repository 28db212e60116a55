/*
 * Checks that a child who can't read always finds the way on: by the arrow, the light at the edge,
 * the flag with the goal's words, the tune of a thing and the offer to go there at once. Most
 * tests take a StoryPlayer at some goal, bring him into an awkward spot and let FollowTo prove
 * that the signs still lead to the next goal. Others build a bare Run, announce a goal and measure
 * where things lie. Goals are announced first and time is advanced afterwards, because the signs
 * need some game time to appear, and the open goal needs more to roll up.
 */
using Lumenwise.Adventure.Inventory;
using Lumenwise.Adventure.Saves;
using Lumenwise.Adventure.Screens;
using Lumenwise.Adventure.Speech;
using Lumenwise.Adventure.World;
using Lumenwise.Game;
using Lumenwise.Game.Interface.Book;
using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.Playing;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Tests;

public sealed class GuideTests : IDisposable
{
    private const int MapsPage = 1;
    private const int HouseSign = 39;

    /// <summary>
    /// For the runs that are built here by hand. In the test of the clock it also takes a copy of
    /// another run's saves.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Of two arrows for the same thing one would be cut off.</summary>
    [Fact]
    public void What_is_out_of_view_has_its_arrow_at_the_edge_only()
    {
        using var child = new StoryPlayer(45);
        var (run, cart) = (child.Run, child.Run.Newest<Guide>()!.Things[0]);
        // At 20 the cart is out of view, at its own X the knight stands before it. Of arrow and
        // edge button exactly one is to be seen each time.
        foreach (var (x, isNear) in ((float, bool)[])[(20, false), (cart.WorldPosition.X, true)])
        {
            run.Do(() => child.Knight.Object.WorldPosition = child.Knight.Object.WorldPosition with { X = x });
            run.Advance(3);
            Assert.Equal(isNear, run.Newest<GoalLight>()!.arrow.Shown);
            Assert.Equal(!isNear, run.Root.Find("EdgeButton")!.IsActive);
        }
    }

    /// <summary>A footstep calls nobody: the tune is louder.</summary>
    [Fact]
    public void Whatever_leads_on_can_be_heard()
    {
        var content = new ContentFolder(TestRun.ContentFolder());
        using var run = new Run(content.Read, TestRun.Components) { DataFolder = folder };
        List<string> unheard = [];
        foreach (var place in StoryPlayer.Places)
        {
            run.Open(place);
            // Two kinds of things lead on: signs of goals, which have their own sound, and ways,
            // whose sound is that of the Lively on the same object. A way without one gives null
            // and is counted as unheard.
            var calls = run.Scenes.Current.FindAll<GoalSign>().Select(sign => (sign.Object, sign.sound))
                .Concat(run.Scenes.Current.FindAll<Way>().Select(way => (way.Object, way.Object.Get<Lively>()?.sound)));
            // The pattern fails for null, for a sound that is no Score and for a loudness below
            // -34. So -34 passes, and -35 is put on the list with its place.
            unheard.AddRange(calls.Where(call => call.sound is not Score { loudness: >= -34 }).Select(call => $"{place}: {call.Object.Name}"));
        }

        Assert.Equal([], unheard);
    }

    /// <summary>While frowns are out their tree can't be touched, and out of view nothing of them can be seen.</summary>
    [Theory]
    [InlineData(22, "SadTree", 20)]
    [InlineData(33, "OldTree", 3)]
    public void Whoever_walks_off_while_he_tickles_a_tree_is_led_back(int goal, string name, float x)
    {
        using var child = new StoryPlayer(goal);
        var run = child.Run;
        run.Call($"{name}.TickleTree.SpawnFrowns");
        run.Advance(5);
        // He is set down far off in one step, while the frowns are still out. For goal 22 he must
        // then reach 23 by the signs alone.
        run.Do(() => child.Knight.Object.WorldPosition = child.Knight.Object.WorldPosition with { X = x });

        child.FollowTo(goal + 1);
    }

    /// <summary>It can be had again, or it glows where it lies.</summary>
    [Theory]
    [InlineData(3, 5, "QEV_PlayerHome")]
    [InlineData(5, 4, "QEV_PlayerHome")]
    [InlineData(8, 24, "QEV_MapRoom")]
    [InlineData(14, 119, "QEV_KnightsYardSouth")]
    [InlineData(17, 130, "QEV_KnightsYardEast")]
    [InlineData(30, 1, "QEV_GardenaMajor")]
    [InlineData(49, 111, "QEV_QuarrySY")]
    [InlineData(50, 41, "QEV_MapRoom")]
    public void Whoever_lays_down_what_a_goal_wants_still_finds_on(int goal, int item, string place)
    {
        // Begins one goal earlier and plays up to the wanted one, so that it starts as in the
        // story, with whatever the goal before has left in his bag.
        using var child = new StoryPlayer(goal - 1);
        var run = child.Run;
        child.FollowTo(goal);
        // The thing may lie several steps away, so he follows the signs until it is in the bag.
        while (RuntimeInventory.Instance.Count(item) == 0)
            child.Follow(0);
        child.Settle();
        child.GoTo(place);
        // The count is read once, and each round lays down one piece, until nothing of it is left
        // in the bag.
        for (var count = RuntimeInventory.Instance.Count(item); count > 0; count--)
        {
            run.Do(() => RuntimeInventory.Instance.Selected = item);
            run.Advance(0.1);
            // The drag must begin on the thing in the hand, so its place in the world is turned
            // into a point of the view, which is what presses and moves are given in.
            var hand = run.Stage.MainCamera!.ToView(run.Root.Find("Held")!.WorldPosition.Flat);
            run.Take(new PressEvent(0, hand));
            run.Advance(0.1);
            // 150 further down the view, and let go at the same point: that is a drag and no tap.
            run.Take(new MoveEvent(0, hand + new Vector2(0, 150)));
            run.Take(new ReleaseEvent(0, hand + new Vector2(0, 150)));
            run.Advance(0.5);
        }

        child.FollowTo(goal + 1);
    }

    [Fact]
    public void What_a_child_has_already_no_longer_glows_in_the_cupboard()
    {
        using var child = new StoryPlayer(5);
        var run = child.Run;
        run.Open("QEV_PlayerHome");
        run.Advance(1);
        // Single fails if there is more than one cupboard here, so the test can't open the wrong
        // one unnoticed.
        run.Do(run.Scenes.Current.FindAll<Container>().Single().Open);
        run.Advance(1);
        // The wanted item is taken from the guide, not written down here, and it is read before
        // the bag has it.
        var (sign, item) = (run.Newest<WantedSign>()!, run.Newest<Guide>()!.WantedItem);
        // It has to glow first, else its being dark afterwards would prove nothing.
        Assert.NotNull(sign.Wanted);

        run.Do(() => RuntimeInventory.Instance.Add(item));
        // One frame is enough: the sign must let go at once and not at some later look round.
        run.Frame(0.02);
        Assert.Null(sign.Wanted);
    }

    /// <summary>The clock was touched, and the next goal is still to be told by a friend at home.</summary>
    [Fact]
    public void Whoever_leaves_between_two_goals_is_led_back()
    {
        // Without a number the story begins at goal 0. The first step touches the clock, and goal
        // 1 is announced only when a friend has been talked to, so here no new goal is there to
        // lead him.
        using var child = new StoryPlayer();
        child.Follow(0);
        child.Settle();
        child.Run.Open("QEV_KnightsYard");

        child.FollowTo(1);
    }

    /// <summary>From wherever a goal ends to where the next begins. Through more than three places nobody has to walk: he is asked whether to go there at once.</summary>
    [Fact]
    public void The_next_goal_is_near_or_the_way_there_is_offered()
    {
        using var run = Begin();
        run.Open("QEV_PlayerHome");
        List<int> far = [];
        for (var goal = 1; goal < AnnouncementManager.Goals.Count; goal++)
        {
            // The place of the goal before is where the child stands when the next one is
            // announced.
            run.Open(AnnouncementManager.Goals[goal - 1].sceneName);
            run.Advance(0.5);
            run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, goal));
            run.Advance(3);

            var isOffered = run.Root.Find("GoThere")!.IsActive;
            // The offer must agree with the guide in both directions: none for a near goal, and
            // none missing for a far one.
            Assert.Equal(run.Newest<Guide>()!.IsFar, isOffered);
            if (!isOffered)
                continue;

            far.Add(goal);
            // The goal is still being read aloud. That is skipped before the button is pressed,
            // and then the run waits until the journey has ended in the goal's own place.
            run.Do(run.Newest<SubtitlePanel>()!.Skip);
            run.Call("YesGo.Button.Click");
            run.Until(() => run.Scenes.Current.Name == AnnouncementManager.Goals[goal].sceneName);
        }

        // Pins the one goal that is far from its forerunner. A place that is moved or a way that
        // is closed shows up here as another number.
        Assert.Equal([52], far);

        // And the way back to wherever he has been is on the map.
        run.Do(() => run.Newest<Pages>()!.OpenAt(MapsPage));
        run.Advance(0.5);
        var tiles = run.Root.Find("Maps")!.Children.Select(tile => tile.Find("MapName")?.Get<Label>()?.text).ToList();
        // Several goals share a place, hence Distinct. The scene's name is turned into the name on
        // the map, since that is what the tiles show.
        Assert.All(AnnouncementManager.Goals.Select(goal => goal.sceneName).Distinct(), place => Assert.Contains(AnnouncementManager.Instance.mapInfo.Find(map => map.sceneName == place)!.mapName, tiles));
    }

    [Fact]
    public void Whoever_would_rather_stay_is_asked_only_once()
    {
        using var child = new StoryPlayer(26);
        var run = child.Run;
        run.Open("QEV_PlayerHome");
        Assert.True(IsAskedBy("Hud.InGameUI.Remind"));
        // He has just said "not yet", so being reminded of the same goal doesn't ask again.
        // Touching the flag in the next line does, because then he wants to know.
        Assert.False(IsAskedBy("Hud.InGameUI.Remind"));
        Assert.True(IsAskedBy("GoalFlag.Button.Click"));

        // What one child has answered holds for no other.
        run.Do(() => Profiles.Instance.Switch(Profiles.Instance.Create("Ada")));
        // The same goal as before, but for a new child: the answer given above must not be
        // remembered for her.
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 26));
        run.Advance(3);
        Assert.True(run.Root.Find("GoThere")!.IsActive);

        // Tells whether he was asked and also answers "not yet" if so. The order of the calls
        // above therefore matters.
        bool IsAskedBy(string call)
        {
            run.Advance(20); // the goal has rolled up again
            run.Call(call);
            run.Advance(2);
            var question = run.Root.Find("GoThere")!;
            var isAsked = question.IsActive;
            if (isAsked)
                run.Call("NotYet.Button.Click");
            return isAsked;
        }
    }

    /// <summary>The clock was touched: nobody says "Touch the clock" any more, while a friend waits to be greeted.</summary>
    [Fact]
    public void The_goal_is_read_again_only_until_it_is_done()
    {
        using var child = new StoryPlayer();
        child.Run.Call("Hud.InGameUI.Remind");
        Assert.Contains("Touch the clock", child.Run.Story.TextToRead, StringComparison.Ordinal);

        child.Follow(0);
        // Emptied so that anything found here afterwards can only come from the second reminder.
        child.Run.Story.TextToRead = "";
        child.Run.Call("Hud.InGameUI.Remind");
        // The goal is still 0 although its deed is done. That is why the number alone can't decide
        // whether to read it again.
        Assert.Equal(0, child.Goal);
        Assert.Equal("", child.Run.Story.TextToRead);
    }

    /// <summary>Behind a deed comes a stone. At goal 7 somebody has still to wake it.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(7)]
    [InlineData(47)]
    public void The_flag_asks_for_what_the_arrow_shows(int goal)
    {
        using var child = new StoryPlayer(goal);
        List<bool> stones = [];
        // Takes one step after the other for as long as the goal lasts, and compares flag and
        // arrow before each of them.
        for (; child.Goal == goal; child.Follow(0))
        {
            child.Run.Advance(0.6);
            // Between two steps there may be nothing to point at. Then there is nothing to
            // compare, but the loop still follows on.
            if (child.Run.Newest<Guide>()!.Things is not [var next, ..])
                continue;

            stones.Add(next.Get<GoalSign>() is { comesAfter: true });
            // For a stone the flag borrows the words of goal 2, whatever the goal is; for
            // everything else it has the goal's own. At goal 47 that means Goals[47] first and
            // Goals[2] once the deed is done.
            Assert.Equal(AnnouncementManager.Goals[stones[^1] ? 2 : goal].goal, child.Run.Get<Label>("GoalLine").text);
        }

        // Distinct keeps the order of first appearance, so this asks for both kinds and for the
        // deed before the stone.
        Assert.Equal([false, true], stones.Distinct());
    }

    /// <summary>Long before it was their turn, and both have gone out since.</summary>
    [Fact]
    public void Whoever_has_tried_oven_and_lever_finds_them_burning_when_the_story_comes_there()
    {
        using var child = new StoryPlayer(2);
        var run = child.Run;
        child.GoTo("QEV_Basement");
        foreach (var thing in (string[])["Firewood", "Broiler", "Breaker"])
            child.Use(run.Get<Hotspot>(thing));
        Assert.Equal(("on", "on"), Fires());

        child.GoTo("QEV_PlayerHome");
        // Long enough for the fire to go out: HeatMeterOn is false below.
        run.Advance(640);
        child.FollowTo(3);
        run.Advance(1);
        // Goal 3 asks for the oven, which he has lit before. So the flag already has the stone's
        // words, even though the fire is out by now.
        Assert.Equal((false, AnnouncementManager.Goals[2].goal), (run.Story.HeatMeterOn, run.Get<Label>("GoalLine").text));

        child.GoTo("QEV_Basement");
        run.Advance(1);
        // Only what the goal of the moment asks for burns again. The generator's turn comes later,
        // and by goal 5 both are on.
        Assert.Equal(("on", "off"), Fires());
        child.FollowTo(5);
        Assert.Equal(("on", "on"), Fires());

        (string, string) Fires() => (run.Get<Guise>("Broiler").Now, run.Get<Guise>("Generator").Now);
    }

    /// <summary>The flag asks for the stone then, and the next day the story still goes on where he was. For a while saves had the flag's words in place of the goal's own.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_did_a_deed_before_its_turn_is_not_sent_back_the_next_day(bool isOlderSave)
    {
        using var child = new StoryPlayer(2);
        child.GoTo("QEV_Basement");
        foreach (var thing in (string[])["Firewood", "Broiler"])
            child.Use(child.Run.Get<Hotspot>(thing));
        child.GoTo("QEV_PlayerHome");
        child.FollowTo(3);
        // Makes the save look like an older one: the remembered goal gets the words that the flag
        // shows, which are those of goal 2, before the game is closed.
        if (isOlderSave)
            AnnouncementManager.GoalsRememberData[0].goal = AnnouncementManager.CurrentGoal;
        // Makes sure that the confusing case is there: the goal is 3 and the words are those of
        // goal 2. Whoever looks the goal up by its words would go back to 2.
        Assert.Equal(AnnouncementManager.Goals[2].goal, AnnouncementManager.CurrentGoal);

        child.Restart();
        child.Run.Advance(5);

        Assert.Equal(3, child.Goal);
        child.FollowTo(4);
    }

    /// <summary>For whoever comes back, the stone behind it opens its eyes once more.</summary>
    [Fact]
    public void The_flag_never_asks_again_for_a_deed_that_is_done()
    {
        using var child = new StoryPlayer(3);
        var (run, guide) = (child.Run, child.Run.Newest<Guide>()!);
        // Ends as soon as the first thing shown is a stone, which means that the deed is done. The
        // light gets 0.6 seconds after each step to find its next thing.
        for (; guide.Things is not [var next, ..] || next.Get<GoalSign>() is not { comesAfter: true }; run.Advance(0.6))
            child.Follow(0);
        // Away and back again, so that the scene and its stone are made anew while the goal stays
        // the same.
        run.Open("QEV_PlayerHome");
        run.Open("QEV_Basement");
        run.Advance(0.8);
        Assert.Equal(AnnouncementManager.Goals[2].goal, run.Get<Label>("GoalLine").text);
    }

    /// <summary>The goal hangs over the picture when it is new: just then the arrow matters most.</summary>
    [Fact]
    public void The_arrow_keeps_clear_of_the_open_goal()
    {
        using var run = Begin();
        run.Open("QEV_Basement");
        run.Advance(1);
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 4));
        // Late enough for the arrow to be there, and early enough for the goal still to hang open
        // over the picture.
        run.Advance(2.5);

        var cover = run.Get<ScreenCover>("GoalLine").InView;
        var tip = run.Newest<GoalLight>()!.arrow.WorldPosition;
        Assert.Equal("Breaker", run.Newest<GoalLight>()!.Thing?.Name);
        // One unit above the tip is the arrow's head. It must lie between the left and right edges
        // of the goal, else there would be nothing to keep clear of, and below its lower edge: the
        // view's Y grows downwards.
        Assert.True(run.Stage.MainCamera!.ToView(new Vector2(tip.X, tip.Y + 1)) is var head && cover.Min.X < head.X && head.X < cover.Max.X && head.Y > cover.Max.Y, $"{head} lies under {cover}.");
    }

    [Fact]
    public void The_arrow_keeps_clear_of_the_buttons_in_the_corner()
    {
        using var run = Begin();
        run.Open("QEV_IGMMotherCod");
        run.Advance(1);
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 37));
        run.Advance(8); // the goal has rolled up again

        var buttons = run.Root.FindAll<ScreenCover>().Where(cover => cover.Object.Name.EndsWith("Button")).Select(cover => cover.InView).ToList();
        var tip = run.Newest<GoalLight>()!.arrow.WorldPosition;
        Assert.Equal("MotherCod", run.Newest<GoalLight>()!.Thing?.Name);
        // If the buttons were named otherwise the list would be empty and the next check would
        // pass by itself.
        Assert.Equal(3, buttons.Count);
        Assert.DoesNotContain(buttons, button => button.Contains(run.Stage.MainCamera!.ToView(new Vector2(tip.X, tip.Y + 1))));
    }

    /// <summary>There the arrow finds no room above it: it leans, and doesn't sink down on what it shows.</summary>
    [Fact]
    public void A_small_thing_below_the_buttons_is_seen_beside_its_arrow()
    {
        using var child = new StoryPlayer(24);
        var run = child.Run;
        run.Until(() => run.Newest<GoalLight>() is { Thing.Name: "Hat" });
        // At this spot the hat comes to lie below the buttons in the corner, where an upright
        // arrow has no room.
        run.Do(() => child.Knight.Object.WorldPosition = child.Knight.Object.WorldPosition with { X = 2.9f });
        run.Advance(8); // the goal has rolled up again

        var (hat, arrow) = (run.Root.Find("Hat")!, run.Newest<GoalLight>()!.arrow);
        Assert.True(arrow.Shown);
        // Measured against the highest of the hat's pictures: the arrow may lean to the side, but
        // its tip may not come down below that edge.
        Assert.True(arrow.WorldPosition.Y >= hat.FindAll<Picture>().Max(picture => picture.WorldBounds.Max.Y), $"{arrow.WorldPosition} lies on it.");
    }

    /// <summary>The mouse often rests on the very thing that the arrow shows.</summary>
    [Fact]
    public void The_name_under_the_mouse_leaves_the_arrow_to_be_seen()
    {
        using var child = new StoryPlayer(1);
        var (run, camera) = (child.Run, child.Run.Stage.MainCamera!);
        run.Until(() => run.Newest<GoalLight>() is { Thing.Name: "Tea" });
        // A point at which the tea can really be touched, so the name that appears is that of the
        // thing the arrow shows.
        var at = new Hand(run).Reach(run.Root.Find("Tea")!)!.Value;
        run.Tap(at.X, at.Y);
        run.Advance(0.1);

        var (name, arrow) = (run.Root.Find("HotspotName")!, run.Root.Find("GoalArrow")!);
        var place = name.Frame!.InView;
        var tip = camera.ToView(new Vector2(arrow.WorldPosition.X, arrow.WorldPosition.Y));
        Assert.True(name.Shown);
        // The arrow's body rises above its tip. In the view up is towards smaller Y, hence the 75
        // taken off to get the middle of the box that has to stay free.
        Assert.False(place.Meets(Box.Around(tip - new Vector2(0, 75), new Vector2(60, 130))), $"{place} lies over {tip}");
    }

    [Fact]
    public void The_name_under_the_mouse_never_lies_under_the_bag()
    {
        using var child = new StoryPlayer(48);
        var run = child.Run;
        // Something must be in his hand, so that the plate for it is shown beside the bag and the
        // name has both to avoid.
        run.Do(() => RuntimeInventory.Instance.Add(HouseSign, selectAfter: true));
        run.Until(() => run.Newest<GoalLight>() is { Thing.Name: "Smitty" });
        var at = new Hand(run).Reach(run.Root.Find("Smitty")!)!.Value;
        // The pointer is only moved there. A tap would start a talk with Smitty and not merely
        // show his name.
        run.Take(new MoveEvent(0, at));
        run.Advance(0.1);

        var name = run.Root.Find("HotspotName")!;
        var place = name.Frame!.InView;
        Assert.True(name.Shown);
        Assert.All((string[])["Bag", "HandPlate"], part => Assert.False(run.Get<ScreenCover>(part).InView.Meets(place), $"{part} lies on {place}."));
    }

    /// <summary>The first thing that a child does isn't lost with a battery.</summary>
    [Fact]
    public void The_clock_that_was_turned_off_rings_no_more()
    {
        using var child = new StoryPlayer();
        child.Use(child.Run.Get<Hotspot>("Clock"));
        for (var second = 0; second < 5; second++)
        {
            child.Run.Advance(1);
            // Waits for the file to be written in each round. Otherwise a later save could still
            // be waiting when the files are copied.
            child.Run.Disk.Finish(); // the next save waits for the one before
        }

        // Copied while the first run is still open, because closing it properly could save once
        // more and hide what a sudden end would lose.
        foreach (var file in Directory.GetFiles(child.Run.DataFolder)) // what is on the disk now, without a last save
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));

        using var next = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = folder };
        next.Open("QEV_Existence");
        next.Advance(3);
        next.PlayFromTitle();
        next.Until(() => next.Scenes.Current.Name == "QEV_PlayerHome");
        next.Advance(1);

        // Three signs that the clock's deed was kept: it is quiet, the friend is there, and the
        // night is over.
        Assert.Equal("quiet", next.Get<Guise>("Clock").Now);
        Assert.True(next.Root.Find("MrCubbs")!.IsActive);
        Assert.False(next.Root.Find("Night")!.IsActive);
    }

    /// <summary>
    /// A run without a StoryPlayer, for tests that announce goals out of turn. Whoever calls this
    /// has to dispose of it before the folder is deleted.
    /// </summary>
    private Run Begin() => new(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = folder };
}
