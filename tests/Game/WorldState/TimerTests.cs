/*
 * Checks things that need time: activities that rest after use, berries that grow again, timed
 * events, countdowns, idle reminders and marks. Some timers follow game time, which run.Advance
 * moves, and others the device's clock, which the tests also set through run.Clock.UtcNow. Tests
 * about restarts save in one run and load in a second over the same folder, so a rest has to go on
 * from what was saved. The expected moments are usually checked just before and just after they
 * are due.
 */
using System.Text.RegularExpressions;

namespace Lumenwise.Tests.Game;

public sealed class TimerTests : IDisposable
{
    /// <summary>
    /// Tea rests for 10 seconds of game time. The apple needs 5 seconds to get from dead to raw.
    /// The cake rests for two minutes by the device's clock.
    /// </summary>
    private const string Tea = """
        { "name": "Tea", "id": 51, "Hotspot": { "label": "Tea" }, "ActivityReadiness": { "activateTimer": 10 }, "RememberActivityReadiness": {}, "RememberHotspot": {} },
        { "name": "Apple", "id": 52, "ObjectState": { "rawStateTimer": 5, "deadStateTimer": 5 }, "RememberObjectState": {} },
        { "name": "Cake", "id": 53, "Hotspot": { "label": "Cake" }, "RememberActivityReadiness": {},
          "ActivityReadiness": { "deviceTimer": true, "timerData": { "minutes": true, "dateTime": { "minutes": 2 } } } }
        """;

    /// <summary>
    /// A fixed time of day, so that device time is the same in each run of the tests.
    /// </summary>
    private static readonly DateTime Noon = new(2026, 12, 20, 12, 0, 0);

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Rest_goes_on_across_places_saves_and_restarts()
    {
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Tea), ("QEV_Basement", "")))
        {
            run.Clock.UtcNow = Noon;
            // Starts far from zero, so that a rest reckoned from the start of the game instead of
            // from the use would be noticed.
            run.Clock.JumpTo(5000);
            run.Call("Tea.ActivityReadiness.ActivityComplete");
            run.Call("Apple.ObjectState.SetObjectState", (int)ObjectStatus.Dead);
            run.Call("Cake.ActivityReadiness.ActivityComplete");
            Assert.False(run.Get<Hotspot>("Tea").Enabled);

            run.Advance(3);
            run.Open("QEV_Basement");
            run.Advance(3);
            run.Open("QEV_PlayerHome");
            run.Advance(0.3);
            // About 6.3 seconds have passed, three of them elsewhere. That is enough for the
            // apple's 5 and too little for the tea's 10.
            Assert.Equal((false, ObjectStatus.Raw), (run.Get<Hotspot>("Tea").Enabled, run.Get<ObjectState>("Apple").CurrentObjectStatus));
            run.Save(2);
        }

        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Tea), ("QEV_Basement", "")))
        {
            // A minute goes by while the game is closed. It does not count for the tea, which
            // follows game time, and is only half of the cake's rest.
            run.Clock.UtcNow = Noon.AddMinutes(1);
            run.Load(2);
            run.Advance(0.3);
            Assert.Equal((false, false), (run.Get<Hotspot>("Tea").Enabled, run.Get<Hotspot>("Cake").Enabled));

            run.Advance(4);
            // The tea had about 6.6 of its 10 seconds behind it after the load, and 4 more end its
            // rest. The cake still waits for the device's clock.
            Assert.Equal((true, false), (run.Get<Hotspot>("Tea").Enabled, run.Get<Hotspot>("Cake").Enabled));

            run.Clock.UtcNow = Noon.AddMinutes(2.1);
            run.Advance(0.1);
            Assert.True(run.Get<Hotspot>("Cake").Enabled);
        }
    }

    /// <summary>
    /// Both things rest for 60 seconds, each with its own kind of timer and its own call that marks
    /// the use. The second value of a row names that call on the thing.
    /// </summary>
    [Theory]
    [InlineData(""" "SimpleDeviceTimer": { "deviceTimer": true, "timerData": { "minutes": true, "dateTime": { "minutes": 1 } } }, "RememberSimpleTimer": {} """, "SimpleDeviceTimer.ActivityComplete")] // wood to chop
    [InlineData(""" "Timer_Template_B_C_E": { "reActivateTimer": 60 }, "ActivityTimer": { "initialSet": true }, "RememberTimer": {} """, "Timer_Template_B_C_E.SaveTimer")] // a cake to throw
    public void What_was_used_rests_on_elsewhere_and_while_the_game_is_closed(string timer, string use)
    {
        var thing = $$"""{ "name": "Thing", "id": 54, "Hotspot": { "label": "Thing", "use": [ { "run": "Count" } ] }, {{timer}} }""";
        using (var run = Start())
        {
            run.Clock.UtcNow = Noon;
            run.Open("QEV_Basement");
            run.Advance(1);
            run.Open("QEV_PlayerHome");
            run.Open("QEV_Basement");
            run.Advance(1);
            Assert.True(CanBeUsed(run)); // to look at it is not to use it

            run.Call($"Thing.{use}");
            run.Advance(10);
            Assert.False(CanBeUsed(run));
            run.Open("QEV_PlayerHome");
            run.Advance(10);
            run.Save(2);
        }

        using (var run = Start())
        {
            // About 20 seconds have gone by since the use, in play and on the device's clock
            // alike. So either kind of timer stands near 40 after the first wait below, short of
            // 60, and near 65 after the second.
            run.Clock.UtcNow = Noon.AddSeconds(21);
            run.Load(2);
            run.Open("QEV_Basement");
            run.Advance(20);
            Assert.False(CanBeUsed(run));
            run.Advance(25);
            Assert.True(CanBeUsed(run));

            // Once the rest is over, leaving and coming back must not start it again.
            run.Open("QEV_PlayerHome");
            run.Open("QEV_Basement");
            run.Advance(1);
            Assert.True(CanBeUsed(run));
        }

        // The counter's text ends with a comma because other objects usually follow it. At home it
        // stands alone, so the comma is cut off.
        Run Start() => Story.StartIn(folder, ("QEV_PlayerHome", Story.Counter.TrimEnd(',', ' ')), ("QEV_Basement", Story.Counter + thing));
        // A thing can be used only if its hotspot and its button are both enabled. The pattern
        // also demands exactly one button, so a missing or extra one gives false.
        static bool CanBeUsed(Run run) => run.Get<Hotspot>("Thing") is { Enabled: true, use: [{ enabled: true }] };
    }

    [Fact]
    public void Berries_that_were_all_picked_are_still_gone_after_a_restart_and_come_back_in_time()
    {
        // One position and one template mean a single berry, so picking it empties the tree and
        // starts the 60 seconds.
        const string tree = """
            { "name": "Berries" }, { "name": "Berry", "hidden": true, "Picture": {}, "GoobBerry": {}, "Hotspot": { "label": "Berry" } },
            { "name": "Tree", "id": 55, "GoobBerryTree": { "inActiveTimer": 60, "berryParentObject": "Berries", "berryTemplates": [ "Berry" ], "spawnPositions": [[0, 1]] }, "RememberBerryTree": {} }
            """;
        using (var run = Start())
        {
            run.Open("QEV_Basement");
            run.Advance(1);
            run.Do(() => Berries(run)[0].TryCall("BerryClicked"));
            run.Advance(10);
            run.Open("QEV_PlayerHome");
            run.Advance(10);
            run.Save(2);
        }

        using (var run = Start())
        {
            run.Load(2);
            run.Open("QEV_Basement");
            run.Advance(20);
            // Twice 10 seconds before the save and 20 after it make about 40 of 60, so the tree
            // must still be bare. After 25 more the berry is back.
            Assert.Empty(Berries(run));
            run.Advance(25);
            Assert.Single(Berries(run));
        }

        Run Start() => Story.StartIn(folder, ("QEV_PlayerHome", """{ "name": "Floor" }"""), ("QEV_Basement", tree));
        // Berries on the tree are the children of this object, looked up anew because each run and
        // each visit builds its own.
        static IReadOnlyList<GameObject> Berries(Run run) => run.Root.Find("Berries")!.Children;
    }

    [Fact]
    public void A_clock_that_was_years_ahead_makes_nothing_rest_for_years()
    {
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Tea)))
        {
            // The cake is used while the clock is nine years ahead, so the time saved with it lies
            // far in the future once the clock is right.
            run.Clock.UtcNow = Noon.AddYears(9);
            run.Call("Cake.ActivityReadiness.ActivityComplete");
            run.Save(2);
        }

        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Tea)))
        {
            run.Clock.UtcNow = Noon;
            run.Load(2);
            // These frames run while the clock says noon. Only then do 2.1 minutes pass, a little
            // more than the usual two, and that has to be enough.
            run.Advance(0.3);
            run.Clock.UtcNow = Noon.AddMinutes(2.1);
            run.Advance(0.3);
            Assert.True(run.Get<Hotspot>("Cake").Enabled);
        }
    }

    /// <summary>The place comes from a game that was hours further.</summary>
    [Fact]
    public void What_will_only_be_used_in_hours_rests_no_longer_than_usual()
    {
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Tea)))
        {
            run.Clock.JumpTo(9000);
            run.Call("Tea.ActivityReadiness.ActivityComplete");
            run.Save(2);
        }

        var file = Directory.GetFiles(folder, "Lumenwise_2_*.savj").Single();
        // Sets the saved game time back from about 9000 to 100 while the tea still carries its
        // late time of use. Single makes sure that slot 2 has exactly one file to edit.
        File.WriteAllText(file, Regex.Replace(File.ReadAllText(file), "\"gameTime\":[0-9.]+", "\"gameTime\":100"));
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Tea)))
        {
            run.Load(2);
            run.Advance(0.3);
            Assert.False(run.Get<Hotspot>("Tea").Enabled);
            // Taken literally, the tea would rest until about 9010, some 8900 seconds away. It
            // must wait no longer than its usual 10.
            run.Advance(10);
            Assert.True(run.Get<Hotspot>("Tea").Enabled);
        }
    }

    [Fact]
    public void A_timed_event_happens_once_its_time_is_over_even_after_a_restart()
    {
        const string later = """
            { "name": "Later", "TimedEventManager": { "timedEventData": [ { "timer": {} }, { "timer": { "minutes": true, "dateTime": { "minutes": 1 } }, "actionListToRun": "Count" } ] } }
            """;
        List<TimedEventInfo> kept;
        using (var run = Story.Start(("QEV_PlayerHome", Story.Counter + later)))
        {
            run.Clock.UtcNow = Noon;
            run.Call("Later.TimedEventManager.TriggerTimeEvent", 1);
            // There is no event 7; the call must do nothing and not throw.
            run.Call("Later.TimedEventManager.TriggerTimeEvent", 7);
            // These runs share no folder, so the list is carried over by hand in place of a save.
            kept = TimedEventManager.TimedEventInfoList;
        }

        using (var run = Story.Start(("QEV_PlayerHome", Story.Counter + later)))
        {
            TimedEventManager.TimedEventInfoList = kept;
            run.Clock.UtcNow = Noon.AddMinutes(2);
            run.Advance(0.1);
            // The event's minute is long over, yet nothing happens before the login is marked
            // complete.
            Assert.Equal(0, run.Counted());

            FirebaseManager.IsLoginCompleted = true;
            run.Advance(0.1);
            // The list runs once the login is complete.
            Assert.Equal(1, run.Counted());
        }
    }

    [Fact]
    public void A_countdown_fills_its_slider_and_ends_once()
    {
        using var run = Story.Start(("QEV_PlayerHome", Story.Counter + """
            { "name": "Board", "Canvas": {}, "children": [ { "template": "slider", "name": "Sand" } ] },
            { "name": "Glass", "TimeController": { "timerSlider": "Sand", "runActionListOnTimerComplete": "Count" } }
            """));
        run.Call("Glass.TimeController.StartTimer", 3);
        run.Call("Glass.TimeController.ResumeTimer"); // twice is no faster
        run.Advance(2.5);
        // The slider moves in whole seconds, so 2.5 gives 2. Had ResumeTimer started a second
        // countdown beside the first, it would already be full.
        Assert.Equal((2, 0), (run.Get<Slider>("Sand").Value, run.Counted()));

        run.Advance(5);
        // Time beyond the end neither pushes the slider past 3 nor runs the list again.
        Assert.Equal((3, 1), (run.Get<Slider>("Sand").Value, run.Counted()));

        run.Call("Glass.TimeController.StartTimer", 60);
        // Adding 100 to a countdown of 60 goes past its end, so it finishes within the next second
        // instead of after a minute.
        run.Call("Glass.TimeController.AddTime", 100);
        run.Advance(1.1);
        Assert.Equal(2, run.Counted());
    }

    [Fact]
    public void A_child_who_does_nothing_is_reminded_once()
    {
        using var run = Story.Start(("QEV_PlayerHome", Story.Counter + """
            { "name": "Reminder", "IdleNotification": { "idleTimer": { "seconds": true, "dateTime": { "seconds": 20 } }, "runActionListAfterIdleTimeComplete": "Count" } }
            """));
        run.Advance(30);
        Assert.Equal(0, run.Counted()); // no game yet

        // Variable 19 tells that a game is going on; idle time counts only from then.
        run.Variables.Set(19, true);
        run.Advance(30);
        Assert.Equal(1, run.Counted());

        // The tap starts the 20 seconds afresh and allows another reminder: none after 19, the
        // second by 21.
        run.Tap(600, 300);
        run.Advance(19);
        Assert.Equal(1, run.Counted());
        run.Advance(2);
        Assert.Equal(2, run.Counted());
    }

    [Fact]
    public void A_mark_shows_what_can_be_done_near_the_player()
    {
        using var run = Story.Start(("QEV_PlayerHome", """
            { "name": "Tea", "at": [5, 0], "Hotspot": { "label": "Tea" }, "ActivityReadiness": { "activateTimer": 1 },
              "ActivityAnnouncer": { "announceBasedOnActivityReadiness": true, "announceDistance": 2, "exclamationObject": "effect/stars" } }
            """));
        var tea = run.Root.Find("Tea")!;
        Assert.Empty(tea.Children);

        // The player stands 1 away from the tea, within the distance of 2, so the mark appears as
        // its child. At 0 the distance is 5 and it goes.
        Player.Instance.Object.WorldPosition = new(4, 0, 0);
        run.Advance(0.1);
        Assert.Single(tea.Children);

        run.Call("Tea.ActivityReadiness.ActivityComplete");
        // The rest takes 1 second, so the tea has been used and become ready again by now.
        run.Advance(1.2); // ready again: one mark, not two
        Assert.Single(tea.Children);

        Player.Instance.Object.WorldPosition = new(0, 0, 0);
        run.Advance(0.3);
        Assert.Empty(tea.Children);
    }
}
