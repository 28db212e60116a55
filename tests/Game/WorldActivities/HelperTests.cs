/*
 * Tries small helpers one by one: the sign of a locked player, props that hide with him, switches,
 * swipes, the stick for steering and the naming of children. Each test starts its own run with a
 * tiny place, calls a component by its path or sends touches, and checks what the things show.
 * Where a helper reports to the outside, the test listens to its event or reads the log.
 */
namespace Lumenwise.Tests.Game;

public sealed class HelperTests
{
    [Fact]
    public void Who_can_not_walk_bears_a_sign_and_who_is_hidden_stays_so_in_the_next_place()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""), ("QEV_Basement", ""));
        run.Do(() => Player.Instance.Lock(Facing.Up, isLocked: true));
        Assert.True(run.Root.Find("StandStill")!.IsActive);
        run.Do(() => Player.Instance.Lock(Facing.Up, isLocked: false));
        Assert.False(run.Root.Find("StandStill")!.IsActive);

        var prop = run.Root.Find("Held")!;
        run.Newest<PlayerWakeUp>()!.props.Add(prop);
        // The prop is followed by the same reference through both changes of place. The hidden
        // flag is set between them, so the second opening has to apply it to a prop that was shown
        // before.
        run.Open("QEV_Basement");
        run.Advance(1);
        Assert.True(prop.Shown);
        run.Do(() => run.Story.IsPlayerHidden = true);
        run.Open("QEV_PlayerHome");
        run.Advance(1);
        Assert.False(prop.Shown);
    }

    [Fact]
    public void Small_switches_do_what_their_names_say()
    {
        using var run = Story.Start(("QEV_PlayerHome", $$"""
            {{Story.Counter}}
            { "name": "Door", "BoxCollider": { "size": [1, 1] }, "ToggleBehaviour": {}, "SwippableArea": {}, "CustomLogicTrigger": { "interactionToRun": "Count" } }, { "name": "Coin", "Rotate": {} }
            """));
        var door = run.Root.Find("Door")!;
        // State 1 switches the collider on, 0 switches it off and 2 leaves it as it is: after 0
        // the second 2 still finds it off. It is no flip, which would have given true there.
        foreach (var (state, isOn) in new[] { (2, true), (0, false), (2, false), (1, true) })
        {
            run.Call("Door.ToggleBehaviour.ToggleBehaviourState", state);
            Assert.Equal(isOn, door.Get<BoxCollider>()!.Enabled);
        }

        // Without its interaction flag the trigger does nothing. With the flag set it plays
        // "Count", which gets 0.1 seconds to run.
        run.Call("Door.CustomLogicTrigger.TriggerCustomLogic");
        Assert.Equal(0, run.Counted());
        door.Get<CustomLogicTrigger>()!.interaction = true;
        run.Call("Door.CustomLogicTrigger.TriggerCustomLogic");
        run.Advance(0.1);
        Assert.Equal(1, run.Counted());

        // Together with the 0.1 seconds above, the coin has turned for 1.5 seconds. Its width
        // follows the turn from 1 through 0 to -1, and the range allows for a few frames more or
        // less.
        run.Advance(1.4); // half a turn: its back is seen
        Assert.InRange(run.Root.Find("Coin")!.Scale.X, -1, -0.9f);
    }

    /// <summary>
    /// Negative "down" means up the screen. A swipe counts when it goes mainly upward: 90 aside and
    /// 200 up is noted, 200 aside and 90 up isn't, and neither is a swipe down or a plain tap.
    /// </summary>
    [Theory]
    [InlineData(30, -200, true)]
    [InlineData(-90, -200, true)]
    [InlineData(200, -90, false)]
    [InlineData(0, 200, false)]
    [InlineData(0, 0, false)]
    public void A_swipe_up_is_noted_wherever_it_begins(float right, float down, bool isNoted)
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Sky", "SwippableArea": {} }"""));
        var start = new Vector2(600, 400);
        run.Take(new PressEvent(0, start));
        run.Frame(0.02);
        run.Take(new ReleaseEvent(0, start + new Vector2(right, down)));
        run.Frame(0.02);
        run.Frame(0.02);
        // Expects exactly one line, so a swipe that is noted again in the second frame after the
        // release fails too.
        Assert.Equal(isNoted ? 1 : 0, run.Log.Lines.Count(line => line.EndsWith("up swipe", StringComparison.Ordinal)));
    }

    /// <summary>
    /// Null means that nothing is reported: with both sensors the player can tilt, and the two
    /// sticks stay as the place has them. With one sensor or none, true is reported.
    /// </summary>
    [Theory]
    [InlineData(MotionSensors.None, true)]
    [InlineData(MotionSensors.Accelerometer, true)]
    [InlineData(MotionSensors.Accelerometer | MotionSensors.Gyroscope, null)]
    public void Whoever_can_not_tilt_his_device_gets_a_stick(MotionSensors sensors, bool? told)
    {
        bool? heard = null;
        using var run = Story.StartIn("", run =>
        {
            // Sensors and listener have to be there before the place starts, since the report
            // comes during the start and the first check follows at once.
            run.Sensors = sensors;
            UIButtonControls.HandleToggleJoystick += state => heard = state;
        }, ("QEV_PlayerHome", """{ "name": "Steering", "UIButtonControls": { "m_EnableJoystick": "StickOn", "m_DisableJoystick": "StickOff" } }, { "name": "StickOn", "hidden": true }, { "name": "StickOff" }"""));
        Assert.Equal(told, heard);
        Assert.Equal((told ?? false, told is null), Shown());

        run.Call("Steering.UIButtonControls.ToggleJoystick", false);
        Assert.Equal((false, (false, true)), (heard, Shown()));

        // The listener was added on the type and not on an object, so it could outlive the visit.
        // Once that has ended, a toggle in the new one must no longer reach it.
        heard = null;
        run.Do(run.Visit.End); // and with it the game that listens
        run.Open("QEV_PlayerHome");
        run.Call("Steering.UIButtonControls.ToggleJoystick", true);
        Assert.Null(heard);

        (bool, bool) Shown() => (run.Root.Find("StickOn")!.Shown, run.Root.Find("StickOff")!.Shown);
    }

    [Fact]
    public void The_things_of_a_word_are_named_after_it()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Word", "BatchRenameUtility": { "spellWord": "Not" }, "children": [ { "name": "Page", "children": [ { "name": "Line" } ] }, { "name": "Ear" } ] }"""));
        run.Call("Word.BatchRenameUtility.RenameChildren");
        // Just the direct children get the word in front. "Line" is a grandchild and keeps its
        // name, as does "Word" itself. The list goes down each branch before the next, so "Line"
        // comes ahead of "Ear".
        Assert.Equal(["Word", "Not_Page", "Line", "Not_Ear"], run.Root.Find("Word")!.Branch().Select(thing => thing.Name));
    }
}
