/*
 * Drives small scene helpers through a running story and reads the result from the objects they
 * act on. One test follows the player's lock and hiding from place to place, the other calls the
 * components of a door and watches a coin turn.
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
        run.Open("QEV_Basement");
        run.Advance(1);
        Assert.True(prop.Shown);
        // Set while the basement is still open; the prop is looked at only after the next place
        // has opened, because the state has to carry over.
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
        // 0 turns the collider off, 1 turns it on, and 2 leaves it as it is, so 2 is tried once on
        // each.
        foreach (var (state, isOn) in new[] { (2, true), (0, false), (2, false), (1, true) })
        {
            run.Call("Door.ToggleBehaviour.ToggleBehaviourState", state);
            Assert.Equal(isOn, door.Get<BoxCollider>()!.Enabled);
        }

        run.Call("Door.CustomLogicTrigger.TriggerCustomLogic");
        Assert.Equal(0, run.Counted());
        // As long as this is false the trigger runs nothing, which is why the count was still 0.
        door.Get<CustomLogicTrigger>()!.interaction = true;
        run.Call("Door.CustomLogicTrigger.TriggerCustomLogic");
        run.Advance(0.1);
        Assert.Equal(1, run.Counted());

        // With the 0.1 above, about 1.5 seconds have gone by.
        run.Advance(1.4); // half a turn: its back is seen
        Assert.InRange(run.Root.Find("Coin")!.Scale.X, -1, -0.9f);
    }
}
