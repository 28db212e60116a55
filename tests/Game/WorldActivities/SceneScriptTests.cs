/*
 * Runs small scenes, and the cellar from the game's own content, to check scripts that act on
 * time, nearness, touch or a change of scene. The tests call a script or send touches, let game
 * time pass and then look at what came of it. Where a script should set something off, its action
 * list is Story.Counter's Count, and run.Counted() tells how often that ran. Time moves only by
 * Advance, Frame or a wait, so the seconds in a test belong to the timers in its scene.
 */
namespace Lumenwise.Tests.Game;

public sealed class SceneScriptTests
{
    [Fact]
    public void The_small_knight_dreams_as_warm_as_the_house_is()
    {
        // With dreamMin and dreamMax both 5 the pause between dreams is fixed. Sweet dreams run
        // Count, and nightmares add 1 to variable 26.
        using var run = Story.Start(("QEV_PlayerHome", Story.Counter + """
            { "name": "Sob", "ActionList": { "actions": [ { "ActionSetVariable": { "variable": 26, "value": 1, "adds": true } } ] } },
            { "name": "Lance", "Hotspot": { "label": "Lance" }, "LanceController": { "lanceSweetDreams": "Count", "lanceNightmares": "Sob", "dreamMin": 5, "dreamMax": 5 } }
            """));
        Assert.Equal((0, 1), (run.Counted(), run.Variables.GetInt(26)));

        run.Call("Announcements.AnnouncementManager.CallOnBroiler");
        run.Advance(10);
        // Ten seconds at five each make two sweet dreams, and the nightmares stay at the one from
        // the start.
        Assert.Equal((2, 1), (run.Counted(), run.Variables.GetInt(26)));

        run.Call("Lance.LanceController.ToggleActive");
        run.Advance(10);
        // Ten more seconds add no dream, as the toggle has put him out of action and his hotspot
        // with him.
        Assert.Equal((2, false), (run.Counted(), run.Get<Hotspot>("Lance").Enabled));
    }

    [Fact]
    public void An_umbrella_that_was_awake_rests_before_it_wakes_again()
    {
        // Awake for 3 seconds and at rest for 4, it can wake every 7 seconds while somebody is
        // within 2.
        using var run = Story.Start(("QEV_PlayerHome", Story.Counter + """
            { "name": "Umbrella", "at": [9, 0], "BrellaActivity": { "highlightDistance": 2, "activeTimer": 3, "inActiveTimer": 4, "wakeUmbrella": "Count" } }
            """));
        run.Advance(1);
        Assert.Equal(0, run.Counted());

        // One unit away from the umbrella at 9, so near enough. It wakes at once and again after
        // about 7 seconds, which lies between the looks at 6 and at 8.
        Player.Instance.Object.WorldPosition = new(8, 0, 0);
        run.Advance(6);
        Assert.Equal(1, run.Counted());
        run.Advance(2);
        Assert.Equal(2, run.Counted());
    }

    /// <summary>The jar with the plum has a piece of the picture, too.</summary>
    [Fact]
    public void Jars_are_counted_from_whichever_side()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        run.Story.IsGameInProgress = true;
        run.Story.CurrentGoal = 45;
        run.Open("QEV_OodCellar");
        run.Advance(1);

        // The jars come in mixed order, because what is said must follow from how many were found
        // and not from which one it is.
        foreach (var (jar, said) in new[] { ("Jar3", "One."), ("PlumJar", "Two."), ("Jar1", "Three."), ("Jar4", "Four."), ("Jar2", "Five! Five jars.") })
        {
            // What the last jar set going must be over before the next tap.
            run.Until(() => !ActionRunner.Instance.IsBlocked);
            run.Call($"{jar}.Hotspot.Tap");
            run.Await(() => run.Newest<SubtitlePanel>()?.Current?.text == said);
        }
    }

    [Fact]
    public void A_companion_stays_and_there_is_only_one()
    {
        const string lance = """{ "name": "Companion", "lives": "Run", "LanceClone": {} }""";
        using var run = Story.Start(("QEV_PlayerHome", lance), ("QEV_Basement", lance));
        var first = run.Get<LanceClone>("Companion");

        run.Open("QEV_Basement");

        // Both scenes bring a companion of their own. The one from the first scene must be the one
        // that is left, not merely any single one.
        Assert.Equal([first], run.Root.FindAll<LanceClone>());
    }

    [Fact]
    public void The_way_of_a_throw_is_drawn()
    {
        // Turned by 90 it throws straight up, so the first step of the way shows in Y.
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Sling", "at": [1, 2], "turn": 90, "Line": {}, "RenderBallisticPath": { "initialVelocity": 5 } }"""));
        var way = run.Get<Line>("Sling").points;

        Assert.Equal((500, new Vector2(1, 2)), (way.Count, way[0]));
        // From 2 up to 2.1 is 0.1, which at speed 5 takes 0.02 seconds.
        Assert.Equal(2.1, way[1].Y, 4);
    }

    [Fact]
    public void Whoever_comes_into_something_is_heard_of_once()
    {
        // Both boxes are 0.5 wide, so they touch once their middles are 0.5 apart, when the walker
        // has come from 1 to 2.5.
        using var run = Story.Start(("QEV_PlayerHome", Story.Counter + """
            { "name": "Toes", "at": [3, 2], "BoxCollider": { "isTrigger": true, "size": [0.5, 1] }, "ObsticleCollider": { "playerObstacle": "Count" } },
            { "name": "Walker", "at": [1, 2], "BoxCollider": { "isTrigger": true, "size": [0.5, 1] }, "Body": { "movedBy": "Object" } }
            """));
        run.Do(() => run.Root.Find("Walker")!.TweenX(5, 2).Eased(Ease.Linear));
        run.Advance(0.5);
        Assert.Equal(0, run.Counted());
        // By now the walk is over and has led through the toes and out again, and still it counts
        // once.
        run.Advance(2);
        Assert.Equal(1, run.Counted());
    }

    [Fact]
    public void The_story_hears_of_open_cupboards_and_hushes_taps()
    {
        using var run = Story.Start(("QEV_PlayerHome", """
            { "name": "View", "GameCamera": {}, "DefaultCamera": {} },
            { "name": "Chest", "Container": {} }
            """));
        run.Call("Chest.Container.Open");
        // Variable 3 follows the container: true while it is open, false once it is closed.
        Assert.True(run.Variables.GetBool(3));
        run.Call("Chest.Container.Close");
        Assert.False(run.Variables.GetBool(3));

        var input = PlayerInput.Instance;
        // While variable 7 is true a tap leaves the inactive timer at 0. The same tap counts again
        // as soon as the variable is false.
        run.Variables.Set(7, true);
        run.Tap(600, 300);
        Assert.Equal(0, input.CurrentInactiveTimer);
        run.Variables.Set(7, false);
        run.Tap(600, 300);
        Assert.NotEqual(0, input.CurrentInactiveTimer);

        // Two fingers 100 apart spread to 200, which brings the camera down to a height of 5.2 and
        // makes the reset button usable. The frames in between let the game see the start of the
        // pinch before it sees the change.
        run.Take(new PressEvent(0, new Vector2(600, 300)));
        run.Take(new PressEvent(1, new Vector2(700, 300)));
        run.Frame(0.02);
        run.Take(new MoveEvent(1, new Vector2(800, 300)));
        run.Frame(0.02);
        Assert.Equal((5.2f, true), (run.Get<GameCamera>("View").height, run.Get<DefaultCamera>("View").resetButtonEnabled));

        run.Call("View.DefaultCamera.ResetToDefault");
        Assert.Equal((7.2f, false), (run.Get<GameCamera>("View").height, run.Get<DefaultCamera>("View").resetButtonEnabled));
    }

    [Fact]
    public void What_is_spent_comes_back_only_with_a_new_start()
    {
        // Nut takes its Shell along when it is spent, and is spent by a call. Ice runs out by
        // itself after 2 seconds.
        const string nut = """
            { "name": "Nut", "id": 61, "Hotspot": { "label": "Nut" }, "RememberHotspot": {}, "RememberOnRestart": { "isColliderPresent": true, "colliderObject": "Shell" } }, { "name": "Shell" },
            { "name": "Ice", "Hotspot": { "label": "Ice" }, "RememberOnRestart": { "turnOffAfterTime": true, "isItem": true, "activeTime": 2 } }
            """;
        using (var run = Story.Start(("QEV_PlayerHome", nut), ("QEV_Basement", "")))
        {
            run.Call("Nut.RememberOnRestart.AddActivityToRestartActivityList");
            run.Get<Hotspot>("Nut").Enabled = false;
            Assert.True(run.Get<Hotspot>("Ice").Enabled);
            run.Advance(2.1);
            // Leaving and coming back builds the scene anew from its text, where all three are
            // there. That they are gone shows that they were remembered.
            run.Open("QEV_Basement");
            run.Open("QEV_PlayerHome");
            run.Frame(0.02);
            Assert.Equal((false, false, false), (run.Get<Hotspot>("Nut").Enabled, run.Root.Find("Shell")!.Shown, run.Get<Hotspot>("Ice").Enabled));
        }

        // The first run is disposed of before this one starts, so nothing of it is still playing.
        using (var run = Story.Start(("QEV_PlayerHome", nut)))
            Assert.Equal((true, true), (run.Get<Hotspot>("Nut").Enabled, run.Root.Find("Shell")!.Shown));
    }
}
