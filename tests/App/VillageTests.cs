/*
 * Opens the game's content in a headless run, places a child somewhere in the story, and checks
 * what can be seen, tapped or heard there. Some tests make a Run themselves and visit many places;
 * others let StoryPlayer begin at a goal and act through it. Commands go in through Do, Call, Tap
 * or Use, then Advance, Until or Frame lets game time pass, and after that the asserts read the
 * objects. Objects are looked up by name in the scene, so a renamed object breaks its test. Tests
 * that need a data folder share one field, made anew for each case.
 */
using Lumenwise.Adventure.Lists;
using Lumenwise.Adventure.Speech;
using Lumenwise.Adventure.World;
using Lumenwise.Game;
using Lumenwise.Game.Playing;
using Lumenwise.Game.Reading.Dialogue;
using Lumenwise.Game.SpellLearning.Tablets;
using Lumenwise.Game.WorldActivities.Carrying;
using Lumenwise.Game.WorldState.Goals;
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Tests;

public sealed class VillageTests : IDisposable
{
    // So long a line or a change of place lasts at the most, in game seconds.
    private const double Patience = 30;

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so each row of a theory starts
    /// with an empty folder of its own.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// xUnit calls this after the test method has returned. By then a run held by "using" is
    /// already disposed, so the folder goes last.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Every_way_leads_to_a_place_where_one_can_stand()
    {
        // Two passes: first all scenes are opened and their markers and ways collected, then the
        // ways are checked. A way may lead to a scene that is opened later, so checking inside the
        // loop would miss its markers.
        var content = new ContentFolder(TestRun.ContentFolder());
        using var run = new Run(content.Read, TestRun.Components) { DataFolder = folder };
        List<(string From, string To, string Marker)> ways = [];
        Dictionary<string, string[]> markers = [];
        foreach (var file in content.Names.Where(name => name.StartsWith("scenes/")))
        {
            // Leaves the bare scene name, which is what Open takes and what a way's leadsTo is
            // compared with.
            var scene = Path.GetFileNameWithoutExtension(file);
            run.Open(scene);
            markers[scene] = [.. run.Scenes.Current.FindAll<Marker>().Select(marker => marker.Object.Name), ""];
            // The scene it starts from is kept with each way, so that a failure names the place to
            // mend.
            ways.AddRange(run.Scenes.Current.FindAll<Way>().Select(way => (scene, way.leadsTo, way.arriveAt)));
        }

        Assert.NotEmpty(ways);
        // A way to a scene that has no file fails as well: the dictionary throws for an unknown
        // key.
        Assert.DoesNotContain(ways, way => !markers[way.To].Contains(way.Marker));
    }

    /// <summary>"It is humming": who can't read sees by its light that he is to touch it again.</summary>
    [Fact]
    public void Every_word_stone_shines_when_he_meets_it()
    {
        var content = new ContentFolder(TestRun.ContentFolder());
        using var run = new Run(content.Read, TestRun.Components);
        List<SpellLearningTemplate> stones = [];
        foreach (var place in StoryPlayer.Places)
        {
            run.Open(place);
            // Things without the component give null, and OfType drops those. Stones that have no
            // LilKnightIntro are not asked for a lure.
            stones.AddRange(run.Scenes.Current.Branch().Select(thing => thing.Get<SpellLearningTemplate>()).OfType<SpellLearningTemplate>().Where(stone => stone.LilKnightIntro is not null));
        }

        Assert.NotEmpty(stones);
        Assert.DoesNotContain(stones, stone => stone.magicLure is null);
    }

    /// <summary>If templates/activities.json names it: otherwise a friend who waits for something says the same for ever.</summary>
    [Fact]
    public void What_is_done_counts_in_each_place()
    {
        var places = Directory.GetFiles(Path.Combine(TestRun.ContentFolder(), "scenes")).Where(file => File.ReadAllText(file).Contains("\"SceneSettings\"")).Select(Path.GetFileNameWithoutExtension);
        // Except works one way: it yields the scenes with settings that the list lacks. A name in
        // the list without such a scene does not fail here.
        Assert.Empty(places.Except(StoryPlayer.Places));
    }

    /// <summary>"Now the old tree has it": a child who can't read wants to see what is meant.</summary>
    [Theory]
    [InlineData("NiaMarker", false)]
    [InlineData("Above", true)]
    public void Who_speaks_does_not_hide_what_he_speaks_of(string kiteIsAt, bool comesDown)
    {
        using var child = new StoryPlayer(1);
        var run = child.Run;
        run.Open("QEV_GardenaMajorEast");
        run.Advance(1);
        // The stage is set in one go, then two seconds pass before he speaks, so the panel finds
        // the kite already in its new place.
        run.Do(() =>
        {
            child.Knight.Object.WorldPosition = new Vector3(20, 1.3f, 0);
            run.Root.Find("Sails")!.Shown = false;
            run.Root.Find("Kite")!.WorldPosition = run.Root.Find(kiteIsAt)!.WorldPosition;
        });
        run.Advance(2);
        run.Do(() => run.Content.Template("say")!.Get<ActionList>()!.Play(["Knight", "Oh!"]));
        run.Advance(0.1);

        var panel = run.Newest<SubtitlePanel>()!;
        // Checked before the position, so that the place of a panel without this line is not
        // measured.
        Assert.Equal("Oh!", panel.Current?.text);
        // The text's place is turned into view coordinates, where a larger Y is lower. With the
        // kite at "Above" the text must be in the lower half, with it at "NiaMarker" it must not.
        Assert.Equal(comesDown, panel.text.Object.Canvas!.ToView(panel.text.Object.WorldPlace.Outward(Vector2.Zero)).Y > run.Screen.Size.Y / 2);
    }

    [Fact]
    public void Ms_Chams_hides_until_she_is_found_or_has_won()
    {
        using var child = new StoryPlayer(33);
        var run = child.Run;
        run.Open("QEV_PlayerHome");
        run.Advance(1);

        // She is where she says, and each third time there is a sweet.
        var sweet = run.Get<Hotspot>("Sweet");
        // Six rounds see the sweet twice: 3 % 3 and 6 % 3 are 0, while rounds 1, 2, 4 and 5 must
        // leave it disabled.
        for (var round = 1; round <= 6; round++)
        {
            child.Use(run.Get<Hotspot>("HideAndSeek"));
            // Assert.Single hands back the one name it finds, and that name is also the hotspot to
            // use. It fails if she hides nowhere or in both places.
            child.Use(run.Get<Hotspot>(Assert.Single(Hidden())));
            Assert.Equal((0, true), (Hidden().Count, run.Root.Find("MsChamsIsHere/MsChams")!.IsActive));
            Assert.Equal(round % 3 == 0, sweet.Enabled);
            // The sweet has to be taken here, as the next round expects it to be disabled again.
            if (sweet.Enabled)
                child.Use(sweet);
        }

        // In this last round nobody looks for her: time runs on until she shows herself, and then
        // no hiding place may be left active.
        child.Use(run.Get<Hotspot>("HideAndSeek"));
        Assert.Single(Hidden());
        run.Until(() => run.Root.Find("MsChamsIsHere/MsChams")!.IsActive);
        Assert.Empty(Hidden());

        // Looks afresh at each call, so the same function serves before and after she is found.
        List<string> Hidden() => new List<string> { "ChamsAsJar", "ChamsAsFlag" }.FindAll(name => run.Root.Find(name)!.IsActive);
    }

    /// <summary>Else a child who loves one thing is sent to bed in the middle of it.</summary>
    [Theory]
    [InlineData("QEV_GardenaMajorWest", "Boat")]
    [InlineData("QEV_KnightsYardSouth", "Catapult")]
    public void What_is_done_again_because_it_is_good_tires_nobody(string place, string thing)
    {
        using var child = new StoryPlayer(45);
        var run = child.Run;
        run.Open(place);
        run.Advance(1);
        // Read once the place has been open for a second, so the comparison covers the use of the
        // thing and not the arrival.
        var energy = run.Story.Energy;

        child.Use(run.Get<Hotspot>(thing));

        Assert.Equal(energy, run.Story.Energy);
    }

    /// <summary>Its beam fills much of the sky. More than three flashes in a second can make a child ill.</summary>
    [Fact]
    public void The_lighthouse_blinks_slowly()
    {
        using var child = new StoryPlayer();
        var run = child.Run;
        run.Open("QEV_GardenaMinorSkyPort");
        run.Advance(1);
        var (lamp, before) = (run.Get<Guise>("PortLamp1"), "");
        List<double> changes = [];

        run.Call("PortLamp1.Hotspot.Tap");
        // Looks at the lamp every 0.02 seconds for three seconds of game time. The left side of
        // the comparison is read before the assignment in it, so the old look is compared with the
        // new one and replaced in the same step.
        for (var end = run.Clock.GameTime + 3; run.Clock.GameTime < end; run.Frame(0.02))
            if (before != (before = lamp.Now))
                changes.Add(run.Clock.GameTime);

        // With three changes or fewer, Skip(3) would leave no pairs and the next check would pass
        // without testing anything.
        Assert.True(changes.Count > 3);
        // Pairs each change with the third after it. Changes at 0, 0.3, 0.6 and 0.9 seconds fail,
        // since four fall within 0.9; at 0, 0.4, 0.8 and 1.2 they pass.
        Assert.DoesNotContain(changes.Zip(changes.Skip(3)), four => four.Second - four.First < 1);
    }

    /// <summary>A finger slips, and the thing is on the ground: the story may need it.</summary>
    [Theory]
    [InlineData(8)]
    [InlineData(49)]
    public void What_lies_behind_a_friend_comes_forward(int goal)
    {
        using var run = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = folder };
        run.Open("QEV_PlayerHome");
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, goal));
        List<string> friends = [], hidden = [];
        foreach (var place in run.Newest<DroppableManager>()!.droppableItemScenes)
        {
            run.Open(place);
            run.Advance(0.5);
            foreach (var friend in run.Scenes.Current.FindAll<LinearDialogueSystem>())
            {
                friends.Add(friend.Object.Name);
                // Drops a thing exactly where the friend stands. Its name tells friend and place,
                // so the list of hidden things explains a failure by itself.
                run.Do(() => DroppableManager.ItemsDropped.Add(new DroppableData { handableID = 24, itemName = $"behind {friend.Object.Name} in {place}", sceneName = place, handableTransform = friend.Object.WorldPosition }));
            }

            // Goes away and comes back, so that the place is built again with the dropped things
            // lying in it.
            run.Open("QEV_Loft");
            run.Open(place);
            run.Advance(0.5);
            // Asks who would get a tap on the middle of each lying thing. It counts as hidden if
            // something else in the world takes it; a taker on a canvas, or none at all, does not
            // count.
            hidden.AddRange(run.Scenes.Current.FindAll<LyingItem>().Select(thing => thing.Object).Where(thing => run.Pointing.Find(Hand.MiddleOf(thing)) is { Canvas: null } taker && taker != thing).Select(thing => thing.Name));
        }

        Assert.NotEmpty(friends);
        Assert.Empty(hidden);
    }

    /// <summary>It can be seen from farther off than a child thinks of going nearer.</summary>
    [Fact]
    public void The_well_sings_to_whoever_sees_it()
    {
        using var child = new StoryPlayer(21);
        var run = child.Run;
        run.Open("QEV_GardenaMinorNorth");
        // Only X changes, so he keeps his height. The second that follows gives the camera time to
        // come after him before the view is measured.
        child.Knight.Object.WorldPosition = child.Knight.Object.WorldPosition with { X = 25.85f };
        run.Advance(1);
        var well = run.Root.Find("Well")!;

        run.Do(() => Assert.True(well.Get<Hotspot>()!.Enabled));
        Assert.InRange(run.Stage.MainCamera!.ToView(well.WorldPosition.Flat).X, 0, 1280);
    }

    /// <summary>As warm as the house is: he dreams of a full bowl, or of an empty one.</summary>
    [Theory]
    [InlineData(true, "FullBowl", "EmptyBowl")]
    [InlineData(false, "EmptyBowl", "FullBowl")]
    public void Lance_guards_the_bed_with_his_eyes_shut(bool isWarm, string dreamtOf, string notDreamtOf)
    {
        using var child = new StoryPlayer(21);
        var run = child.Run;
        run.Open("QEV_PlayerHome");
        run.Advance(1);
        Assert.Equal((false, true), (run.Root.Find("LanceIsHere/Lance")!.IsActive, run.Root.Find("LanceNaps/Lance")!.IsActive));

        run.Call($"Announcements.AnnouncementManager.{(isWarm ? "CallOnBroiler" : "CallOffBroiler")}");
        // Waits out a dream that may have begun before the heating was switched, as it could still
        // show the other bowl.
        run.Until(() => !run.Root.Find("Dream")!.IsActive);
        run.Call("LanceNaps/Lance.LanceController.LanceDreaming");
        run.Until(() => run.Root.Find("Dream")!.IsActive);
        Assert.Equal((true, false), (run.Root.Find(dreamtOf)!.IsActive, run.Root.Find(notDreamtOf)!.IsActive));

        child.Use(run.Get<Hotspot>("LanceNaps/Lance")); // he can be listened to, again and again
        Assert.True(run.Get<Hotspot>("LanceNaps/Lance").Enabled);
    }

    /// <summary>Small children tap wherever something moves, and long before it is their turn.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_child_who_taps_everywhere_gets_stuck_nowhere(int seed)
    {
        var content = new ContentFolder(TestRun.ContentFolder());
        using var run = new Run(content.Read, TestRun.Components) { DataFolder = folder };
        // The seed fixes both the taps and the pauses, so a run that gets stuck can be played
        // again.
        var chance = new Random(seed);
        run.Open("QEV_Existence");
        run.Advance(3);
        run.PlayFromTitle();
        run.Advance(2);

        // The pauses last one second on average, so he taps for roughly 500 seconds of game time,
        // often while something is still going on.
        for (var i = 0; i < 500; i++)
        {
            run.Tap(chance.Next(1280), chance.Next(720));
            run.Advance(chance.NextDouble() * 2);
        }

        run.Advance(Patience);
        if (StoryPlayer.PutAway(run))
            run.Advance(Patience);
        // Two steps lead home: the arrow first, then, a second later, the button that confirms it.
        if (run.Root.Find("WayOut") is not null) // he has found the way into a mini-game: its arrow leads home
        {
            run.Call("WayOut.Button.Click");
            run.Advance(1);
            run.Call("GoHome.Button.Click");
            run.Advance(Patience);
        }

        // Each screen is looked up when its turn comes, so one that opens after an earlier click
        // is still closed if it stands later in the list.
        foreach (var (screen, way) in new[] { ("AvatarScreen", "LeaveMirror"), ("Lesson", "LeaveLesson"), ("LeaveQuestion", "StopHere") }) // or it still stands before the mirror, or a stone
            if (run.Root.Find(screen) is { IsActive: true })
            {
                run.Call($"{way}.Button.Click");
                run.Advance(Patience);
            }

        Assert.False(run.Newest<ActionRunner>()!.IsBlocked);
        Assert.Contains("QEV_", run.Scenes.Current.Name);
    }

    /// <summary>With his friends away to the feast nobody asks first: the map opened while he was on his way into the small game, time stood still, and the night there never ended.</summary>
    [Fact]
    public void Whoever_taps_on_while_the_map_unfolds_is_not_lost_in_the_night()
    {
        using var child = new StoryPlayer(52);
        var run = child.Run;
        run.Open("QEV_MapRoom");
        run.Advance(0.5);
        var map = run.Scenes.Current.Find("Table")!.Get<Hotspot>()!;
        // He is put where the map would have him walk, so it begins to open at once and the second
        // tap, 0.1 seconds later, falls into its opening.
        run.Do(() => Player.Instance.Object.WorldPosition = map.walkTo!.Object.WorldPosition);

        run.Do(map.Tap);
        run.Advance(0.1);
        run.Do(run.Scenes.Current.Find("InkPot")!.Get<Hotspot>()!.Tap);
        run.Advance(Patience);

        Assert.True(run.Root.Find("AdventuresMenu")!.IsActive);
        Assert.False(run.Root.Find("MinigameLoading")!.IsActive);
    }

    /// <summary>Small children tap again and again.</summary>
    [Theory]
    [InlineData(22, "QEV_GardenaMinorNorth", "SadTree", "It has laughed so much that its leaves hurt.")]
    [InlineData(36, "QEV_GardenaMajorEast", "OldTree", "He still has to get his breath back. It is a big breath.")]
    [InlineData(52, "QEV_KnightsYardEastOodFeeder", "Bush", "Only leaves. Those are for snails.")]
    [InlineData(52, "QEV_QuarrySY", "Rock", "One rock is many rocks now. They have company.")]
    public void What_has_just_given_all_it_had_says_so(int goal, string place, string name, string line)
    {
        using var child = new StoryPlayer(goal);
        child.GoTo(place);
        var thing = child.Run.Get<Hotspot>(name);
        child.Use(thing);
        // Gives the thing up to 20 rests to stop being ready. Without an ActivityReadiness the
        // pattern does not match and the loop ends at once.
        for (var looks = 0; looks < 20 && thing.Object.Get<ActivityReadiness>() is { CurrentActivityState: ActivityState.Ready }; looks++)
            child.Settle(); // a frown hides for a while

        Assert.Equal(line, Answer());

        // Leaving and returning loads the place anew: what was given must be remembered beyond the
        // scene. Answer therefore finds the hotspot by name each time instead of keeping the old
        // one.
        child.GoTo("QEV_PlayerHome");
        child.GoTo(place);
        Assert.Equal(line, Answer());

        string Answer()
        {
            // Lets earlier talk end first, or the wait below could stop at an old line.
            child.Settle();
            child.Run.Do(child.Run.Get<Hotspot>(name).Tap);
            child.Run.Until(() => child.Run.Newest<SubtitlePanel>()?.Current is not null);
            return child.Run.Newest<SubtitlePanel>()!.Current!.text;
        }
    }

    /// <summary>Children do what the knight does, and a real well is deep. Also where she is at home by then.</summary>
    [Theory]
    [InlineData(26, "QEV_GardenaMinorSouthEast", "Well", "MsChams", "I hold the rope. A real well has a lid, and it stays shut.")]
    [InlineData(36, "QEV_GardenaMinorSouthEast", "Well", "MsChams", "Wait for me! I hold the rope.")]
    [InlineData(37, "QEV_GardenaMinorSkyPort", "Airship", "PapaZavi", "Does Dozu know where we fly?")]
    public void A_grown_up_looks_after_him(int goal, string place, string name, string friend, string line)
    {
        using var child = new StoryPlayer(goal);
        child.GoTo(place);
        child.Run.Do(child.Run.Get<Hotspot>(name).Tap);
        child.Run.Until(() => child.Run.Newest<SubtitlePanel>()?.Current is not null);

        // Speaker and line are compared together, so the right words from the wrong friend fail. A
        // line without a speaker gives null for the name.
        var said = child.Run.Newest<SubtitlePanel>()!.Current!;
        Assert.Equal((friend, line), (said.Speaker?.Name, said.text));
    }

    /// <summary>Many a child does the deed first and greets afterwards.</summary>
    [Theory]
    [InlineData(19, "QEV_KnightsYardSouth", "Child", "One, two, three ... whee!")]
    [InlineData(20, "QEV_SkyHookKnightsYard", "Duru", "Arr, arr, arr!")]
    [InlineData(20, "QEV_KnightsYardEastOodFeeder", "Odd", "One sock, four feet. It is home!")]
    [InlineData(42, "QEV_IGMMaze", "Odd", "Now it is quiet here. Does anyone miss us?")]
    public void Friends_who_are_greeted_late_know_what_was_done(int goal, string place, string name, string line)
    {
        using var child = new StoryPlayer(goal);
        child.Run.Open(place);
        child.Settle();
        var friend = child.Run.Scenes.Current.Find(name)!;
        // Puts his talk back to its first entry, as if he had not been greeted yet, while the
        // story already stands at the later goal.
        friend.Get<LinearDialogueSystem>()!.ConversationDataIndex = 0;
        child.Run.Do(friend.Get<Hotspot>()!.Tap);
        child.Run.Until(() => child.Run.Newest<SubtitlePanel>()?.Current is not null);
        Assert.Equal(line, child.Run.Newest<SubtitlePanel>()!.Current!.text);
    }
}
