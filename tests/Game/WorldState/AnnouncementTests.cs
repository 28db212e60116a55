/*
 * Follows what AnnouncementManager tells the rest of the game: goals, spells, tasks, the warmth of
 * the oven and the power of the lights. The tests subscribe to its static events or read its
 * static properties, act through run.Do or run.Call, and then let game time pass with run.Advance.
 * Numbered story variables are checked beside the properties, since both have to tell the same
 * state.
 */
namespace Lumenwise.Tests.Game;

public sealed class AnnouncementTests
{
    /// <summary>The child may have gone to dinner, and others sit in the room.</summary>
    [Fact]
    public void Nobody_is_called_for_ever()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Camera", "at": [6.4, 3.6], "Camera": {} }, { "name": "Kite", "at": [5, 1], "Picture": { "art": "magic/vignette-things#kite" }, "Hotspot": { "label": "Kite" }, "Lively": {}, "GoalSign": { "goal": 0, "sound": "knock" } }"""));
        // The kite is the sign for goal 0, so announcing that goal starts its knocking. It knocks
        // 3 to 5 times in the first 30 seconds, but only 2 to 4 times in the next 270; a tap
        // brings the quick knocking back.
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 0));

        Assert.InRange(CallsWithin(30), 3, 5);
        Assert.InRange(CallsWithin(270), 2, 4);

        run.TapOn("Kite");
        Assert.InRange(CallsWithin(30), 3, 5);

        int CallsWithin(double seconds)
        {
            var knock = run.Content.Find<Clip>("knock");
            // A voice sounds over several frames and would be counted in each of them. The set
            // keeps a voice once, so its size is the number of calls.
            HashSet<Voice> heard = [];
            for (var end = run.Clock.GameTime + seconds; run.Clock.GameTime < end; run.Frame(0.05))
                foreach (var voice in run.Sound.Voices)
                    if (voice.Clip == knock)
                        heard.Add(voice);
            return heard.Count;
        }
    }

    [Fact]
    public void A_goal_is_announced_stored_and_shown_again_after_a_load()
    {
        using var run = World.Start();
        List<string> heard = [];
        AnnouncementManager.OnGoalAvailable += (isAvailable, goal) => heard.Add($"{isAvailable} {goal}");

        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 1));
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 99));

        // Goal 99 does not exist, so the second announcement changes nothing and goal 1 stays.
        // Variable 12 holds the index of the announced goal.
        Assert.Equal(("Make tea", "Mr Cubbs likes tea", 1, 0), (AnnouncementManager.CurrentGoal, AnnouncementManager.CurrentClue, run.Variables.GetInt(12), AnnouncementManager.CurrentGoalIndex));

        AnnouncementManager.GoalsRememberData = [new() { goalAvailable = true, currentGoalIndex = 0 }];
        run.Do(AnnouncementManager.AnnounceGoalOnContinue);
        // The remembered goal comes back after a delay that ends between 0.9 and 1.1 seconds,
        // hence one look before it and one after.
        run.Advance(0.9);
        Assert.Equal("Make tea", AnnouncementManager.CurrentGoal);
        run.Advance(0.2);
        Assert.Equal(("Wake up", 0), (AnnouncementManager.CurrentGoal, run.Variables.GetInt(12)));

        run.Do(AnnouncementManager.AnnounceGoalOnContinue);
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 1)); // a quick child is further by then
        run.Advance(1.1);
        // Goal 0 was waiting to return when goal 1 was announced. The delayed return must not
        // overwrite it, or the player would fall back in the story.
        Assert.Equal(("Make tea", 1), (AnnouncementManager.CurrentGoal, run.Variables.GetInt(12)));

        run.Do(() => AnnouncementManager.DenounceGoal(1));
        // Two announcements and one withdrawal make three events. The refused goal 99 and the goal
        // that returned after the delay raise none, and the withdrawal of goal 1 is reported with
        // index 0.
        Assert.Equal(["True 1", "True 1", "False 0"], heard);
        Assert.False(AnnouncementManager.GoalAvailable);
    }

    [Fact]
    public void A_waiting_spell_makes_the_lamp_glow_until_it_is_learned()
    {
        using var run = World.Start();
        List<bool> heard = [];
        AnnouncementManager.OnSpellAvailable += heard.Add;
        run.Advance(0.2);
        run.Get<SpellLearningTemplate>("Tablet").isSpellComplete = true;

        run.Do(() => ActivityManager.IncrementActivityCount(ActivityNames.Spell));
        run.Advance(0.2);

        // Order and number both matter: a signal repeated for an unchanged state would fail here
        // too.
        Assert.Equal([false, true, false], heard);
    }

    [Fact]
    public void A_task_is_counted_up_to_its_total()
    {
        using var run = World.Start();

        // The total is 3, so the fourth call adds nothing. The call for task 7 must pass without
        // an exception and leave task 0 as it is.
        for (var i = 0; i < 4; i++)
            run.Call("Managers.AnnouncementManager.UpdateTaskList", 0);
        run.Call("Managers.AnnouncementManager.UpdateTaskList", 7);

        var task = AnnouncementManager.TaskListDataInfoList[0].taskDataInfo[0];
        Assert.Equal((3, true), (task.currentTaskCount, task.isTaskCompleted));
    }

    [Fact]
    public void The_oven_warms_the_house_for_its_time_wherever_the_player_is()
    {
        using var run = World.Start();
        List<bool> heard = [];
        AnnouncementManager.OnHeatMeterChanged += heard.Add;

        run.Call("Managers.AnnouncementManager.CallOnBroiler");
        run.Open("QEV_Basement");
        run.Advance(59);
        // The 59 and 1.1 seconds lie on either side of the end of the warmth. The oven stands in
        // the basement, so it is read there, after a message sent from home has reached it.
        Assert.Equal(("warm ", true), (run.Get<Oven>("Broiler").heard, run.Variables.GetBool(37)));

        run.Advance(1.1);
        Assert.Equal(("warm cool ", false), (run.Get<Oven>("Broiler").heard, run.Variables.GetBool(37)));
        Assert.Equal([true, false], heard);
    }

    [Fact]
    public void The_lights_go_out_and_the_rooms_hear_of_it()
    {
        using var run = World.Start();
        run.Get<Hotspot>("Orbs").Enabled = false;
        run.Do(() => AnnouncementManager.PowerMeterOn = true);
        // Variable 11 takes the present game time as the start of the power's running time; the 62
        // seconds below are measured from it.
        run.Variables.Set(11, run.Clock.GameTime);

        run.Advance(62);
        // The power is already out after 62 seconds, but the orbs can be used only some moments
        // later, which the next two seconds cover.
        Assert.Equal((false, true, false), (AnnouncementManager.PowerMeterOn, run.Variables.GetBool(45), run.Get<Hotspot>("Orbs").Enabled));

        run.Advance(2);
        Assert.True(run.Get<Hotspot>("Orbs").Enabled);
        // Home is on screen, so the message for the generator stays in the basement's queue.
        Assert.Equal("Generator", GlobalBroadcaster.BasementBroadcastMessages.Single().objectName);
    }
}
