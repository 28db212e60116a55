/*
 * Plays short scenes with berries, frowning plants, marked trees, growing beds and timed things,
 * and checks what the player gets from them and when. Each test writes its place as text, starts a
 * run from it, drives it by calls, touches and simulated time, and then looks at the things in it.
 * Rewards are read from a counter: an action list adds 1 to variable 25, and Counted gives the
 * sum. The growing bed needs two runs, one after the other, and its saved game passes between them
 * through the temporary folder.
 */
namespace Lumenwise.Tests.Game;

public sealed class GardenTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new object of this class for each test case, so every case has a folder of
    /// its own and cannot load what another has saved.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// Runs after the test method has returned, when the runs declared with using are already
    /// disposed and no longer need the folder.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Holds a finger on the thing for so long.</summary>
    private static void Hold(Run run, GameObject thing, double seconds)
    {
        var place = thing.WorldPosition;
        // Touches are given in view coordinates, so the world position is converted once, and
        // press and release share the point: the finger holds still and doesn't swipe.
        var at = run.Stage.MainCamera!.ToView(new Vector2(place.X, place.Y));
        run.Take(new PressEvent(0, at));
        run.Advance(seconds);
        run.Take(new ReleaseEvent(0, at));
        // Gives the game a moment to answer the release, so each hold costs 0.1 seconds more than
        // was asked for.
        run.Advance(0.1);
    }

    [Fact]
    public void Berries_come_with_the_player_count_once_and_rest_when_all_are_picked()
    {
        // The tree notices the player within 3 units. "Near" is at the tree itself and "Far" is 4
        // units away, just out of reach. Three spawn positions allow three berries, and each berry
        // picked plays "eat", which adds 1 to the counter.
        using var run = Story.Start(("QEV_PlayerHome", Story.Counter + """
            { "name": "Near", "at": [5, 2], "Marker": {} }, { "name": "Far", "at": [9, 2], "Marker": {} }, { "name": "Berries" },
            { "name": "Berry", "hidden": true, "BoxCollider": { "size": [0.5, 0.5] }, "Picture": {}, "GoobBerry": { "energyInteraction": "eat" }, "Hotspot": { "label": "Berry", "use": [ { "call": "BerryClicked" } ] } },
            { "name": "eat", "ActionList": { "parameters": [ { "ObjectVariable": { "label": "berry" } } ], "actions": [ { "ActionSetVariable": { "variable": 25, "value": 1, "adds": true } } ] } },
            { "name": "Tree", "at": [5, 2], "GoobBerryTree": { "highlightDistance": 3, "inActiveTimer": 20, "berryParentObject": "Berries", "berryTemplates": [ "Berry" ], "spawnPositions": [[4, 4], [5, 4], [6, 4]] } }
            """));
        var berries = run.Root.Find("Berries")!;
        Go("Near");
        run.Advance(1.5);
        Assert.Equal(3, berries.Children.Length);

        // A berry tapped twice within 0.2 seconds must be eaten once: the counter says 1 and two
        // of the three are left. Had the second tap counted, it would say 2.
        Pick(twice: true);
        Assert.Equal((1, 2), (run.Counted(), berries.Children.Length));

        Go("Far");
        Assert.Empty(berries.Children);
        Go("Near");
        run.Advance(1.5);
        Assert.Equal(2, berries.Children.Length); // what he has picked doesn't hang there again
        Pick(twice: false);
        Pick(twice: false);
        Assert.Equal(3, run.Counted());

        // With all three picked, coming back shows none. After the 20 seconds of inActiveTimer the
        // player leaves and returns once more before the full three are expected.
        Go("Far");
        Go("Near");
        run.Advance(1.5);
        Assert.Empty(berries.Children);
        run.Advance(20);
        Go("Far");
        Go("Near");
        run.Advance(1.5);
        Assert.Equal(3, berries.Children.Length);

        void Go(string place)
        {
            // Puts the player there at once instead of letting him walk; the 0.1 seconds after it
            // let the tree notice the new distance.
            run.Do(() => Player.Instance.Object.WorldPosition = run.Root.Find(place)!.WorldPosition);
            run.Advance(0.1);
        }

        void Pick(bool twice)
        {
            run.Do(() => berries.Children[0].TryCall("BerryClicked"));
            run.Advance(0.2);
            if (twice)
                run.Do(() => berries.Children[0].TryCall("BerryClicked"));
            run.Advance(0.5);
        }
    }

    /// <summary>
    /// With true the game is closed before the reward for the last branch has come, so that closing
    /// has to pay it; with false it comes by itself.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_frown_wants_to_be_held_long_enough_and_the_last_smile_is_paid_once(bool closes)
    {
        // Both branches belong to the plant, but just "One" has a letGo line to say when it is
        // released too early. "TurnOnBranches" starts disabled, so the plant has to become ready
        // before a tap can bring out the frowns.
        using var run = Story.Start(("QEV_PlayerHome", Story.Counter + """
            { "name": "Plant", "at": [5, 2], "ActivityReadiness": {}, "PrunePlant": { "playerEnergy": "Count", "branches": [ "One", "Two" ] }, "Hotspot": { "label": "Plant", "use": [ { "call": "TurnOnBranches", "enabled": false }, { "call": "ActivityNotReady" } ] } },
            { "name": "One", "at": [3, 5], "BoxCollider": { "size": [1, 1] }, "Picture": {}, "Branch": { "plant": "Plant", "letGo": "holdLonger" }, "Hotspot": { "label": "Frown", "use": [ { "call": "ClickedOnFrown" } ] } },
            { "name": "Two", "at": [7, 5], "BoxCollider": { "size": [1, 1] }, "Picture": {}, "Branch": { "plant": "Plant" }, "Hotspot": { "label": "Frown", "use": [ { "call": "ClickedOnFrown" } ] } }
            """));
        run.Sound.SpeechVolume = 0; // what is said stays long
        run.Advance(0.3);
        run.Call("Plant.Hotspot.Tap");

        var (one, two) = (run.Root.Find("One")!, run.Root.Find("Two")!);
        Show(one);
        // Holding for 0.9 seconds is too short and 1.1 below is enough, so the limit lies between
        // them.
        Hold(run, one, 0.9);
        Assert.Equal(0, run.Get<PrunePlant>("Plant").BranchCount);
        Assert.Equal("It wants me to hold it longer.", run.Newest<SubtitlePanel>()?.Current?.text);
        var voice = Heard();
        Hold(run, one, 0.1);
        Assert.Same(voice, Heard()); // he doesn't begin anew with each tap
        run.Take(new PressEvent(1, new Vector2(30, 700))); // a thumb holds the tablet
        run.Advance(0.5);
        Show(one);
        // The finger lifts after 0.5 seconds while the thumb stays down, and another second
        // passes. If any touch on the screen kept the branch held, this would be well over the
        // limit and the branch would count.
        Hold(run, one, 0.5);
        run.Advance(1);
        Assert.Equal(0, run.Get<PrunePlant>("Plant").BranchCount);
        Show(one);
        Hold(run, one, 1.1);
        Assert.Equal(1, run.Get<PrunePlant>("Plant").BranchCount);
        Assert.Null(run.Newest<SubtitlePanel>()?.Current);
        Show(two);
        Hold(run, two, 1.1);
        // The second branch is done, yet the reward is still to come; this gap is what closing the
        // game falls into.
        Assert.Equal(0, run.Counted());
        if (closes)
        {
            SaveSystem.SayGoodbye(run);
            Assert.Equal(1, run.Counted());
        }

        // Long enough for the delayed reward. If closing had paid it already, it must not be paid
        // a second time.
        run.Advance(4);
        Assert.Equal(1, run.Counted());

        // A frown can be held when its hotspot is enabled, so each hold waits for that first.
        void Show(GameObject frown) => run.Until(() => frown.Get<Hotspot>()!.Enabled);
        Voice Heard() => run.Sound.Voices.ToArray().Last(voice => voice.Kind == SoundKind.Speech);
    }

    [Fact]
    public void A_tree_that_becomes_ready_has_one_mark()
    {
        using var run = Story.Start(("QEV_PlayerHome", """
            { "name": "Tree", "at": [1, 0], "ActivityReadiness": {}, "TickleTree": { "requiredActivityCount": 99, "readyInRangeObject": "effect/stars", "notReadyInRangeObject": "effect/spell" } }
            """));
        var tree = run.Get<TickleTree>("Tree");
        Assert.Single(tree.Object.Children);

        // Turning ready has to exchange the "not ready" mark for the other one; two children would
        // mean that the old one stayed.
        tree.treeReady = true;
        run.Advance(0.1);
        Assert.Single(tree.Object.Children);
    }

    /// <summary>
    /// The process takes 10 seconds. After 5 it is half done, so the bar stands at 0.5; after 12 it
    /// is ripe and has counted once, and the height isn't looked at.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 0.5f)]
    [InlineData(12, 1, 0)]
    public void What_grows_goes_on_while_the_player_is_away_and_the_game_is_closed(double away, int ripe, float height)
    {
        const string bed = Story.Counter + """
            { "name": "Bed", "id": 71, "TemplateManager_A": { "enableActivityCompletion": "ripe", "loadingBar": "Bar", "loadingBarBG": "Back" }, "RememberTemplateManager_A": {} }, { "name": "Bar", "Picture": {} }, { "name": "Back", "Picture": {} },
            { "name": "ripe", "ActionList": {
              "parameters": [ { "ObjectVariable": { "label": "bed" } }, { "TextVariable": { "label": "message" } }, { "TextVariable": { "label": "look" } }, { "ObjectVariable": { "label": "plant" } } ],
              "actions": [ { "ActionSetVariable": { "variable": 25, "value": 1, "adds": true } } ] } }
            """;
        using (var before = Start())
        {
            before.Open("QEV_KnightsYard");
            before.Call("Bed.TemplateManager_A.StartProcess", 10);
            before.Advance(2.1);
            before.Open("QEV_PlayerHome");
            // The 2.1 seconds spent beside the bed belong to the time, so with 5 the player is
            // away for 2.9 more. The game is then saved in the other place, where the bed isn't
            // present.
            before.Advance(away - 2.1);
            before.Save(0);
        }

        using var run = Start();
        run.Load(0);
        run.Open("QEV_KnightsYard");
        run.Advance(0.2);

        Assert.Equal(ripe, run.Counted());
        // The tolerance of 0.11 is about 1.1 of the 10 seconds, which leaves room for the short
        // waits around loading.
        if (ripe == 0)
            Assert.InRange(run.Root.Find("Bar")!.Scale.Y, height - 0.11f, height + 0.11f);

        Run Start() => Story.StartIn(folder, ("QEV_PlayerHome", ""), ("QEV_KnightsYard", bed));
    }

    /// <summary>
    /// Each digit is one look, a second apart: 1 if the thing can be used, 0 if not. With 3 seconds
    /// off and 2 on, the looks at 3.3 and 4.3 seconds find it usable and the one at 5.3 doesn't,
    /// hence 0011000.
    /// </summary>
    [Theory]
    [InlineData(""" "SpellActivityTimer": { "activateTimer": 3 } """, "0011111")] // comes by, and stays until it is sent away
    [InlineData(""" "AnimationHotSpotTimer": { "inactiveTime": 3, "activeTime": 2 } """, "0011000")] // is there for a while only
    [InlineData(""" "ActivityReadiness": {}, "AnimationHotSpotTimer": { "inactiveTime": 3, "activeTime": 2 } """, "0011000")] // the same, though it is rested all the time
    [InlineData(""" "Timer_Template_B_C_E": { "reActivateTimer": 3 }, "ActivityTimer": {} """, "0011111")] // rests first, but can always be asked
    public void Some_things_can_be_used_at_their_times_only(string timer, string usable)
    {
        using var run = Story.Start(("QEV_PlayerHome", $$"""{ "name": "Thing", "Picture": {}, {{timer}}, "Hotspot": { "label": "Thing", "use": [ {} ] } }"""));
        // Moves the looks away from whole seconds, where a timer of 3 would be switching at that
        // very moment.
        run.Advance(0.3);

        var seen = "";
        for (var second = 1; second <= usable.Length; second++)
        {
            run.Advance(1);
            var hotspot = run.Get<Hotspot>("Thing");
            // Some timers may switch the hotspot and others its use, so a thing counts as usable
            // when both are enabled.
            seen += hotspot.Enabled && hotspot.use[0].enabled ? "1" : "0";
        }

        Assert.Equal(usable, seen);
    }
}
