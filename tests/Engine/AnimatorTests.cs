/*
 * Plays small scenes frame by frame and checks what an animator does to the things it moves. Most
 * cases share the `Door` set through `Start`, change the animator by `Play`, `Set` or `Fire`, let
 * time pass with `Frame` or `Advance`, then read its state and the leaf. The animated value is
 * laid over the thing's own: the world place shows both together, while the local place keeps what
 * the game gave it.
 */
namespace Lumenwise.Tests;

public sealed class AnimatorTests
{
    /// <summary>
    /// The first state, "shut", is where the animator begins unless the scene says otherwise. One
    /// track of "open" names a part that the scene lacks, so a missing part must not stop the leaf
    /// from turning.
    /// </summary>
    private const string Door = """
        {
          "states": [
            { "name": "shut", "tracks": [ { "part": "Leaf", "shown": [] } ] },
            { "name": "open", "seconds": 1, "tracks": [ { "part": "Leaf", "turn": [[0, 0], [1, 90]], "ease": "Linear" }, { "part": "Missing", "x": [[0, 1]] } ],
              "events": [ { "at": 0, "call": "Tell", "with": "creak" }, { "at": 1, "call": "Tell", "with": "wide" } ] },
            { "name": "swing", "seconds": 0.5, "loops": true, "tracks": [ { "scale": [[0, 1], [0.25, 2], [0.5, 1]] } ], "events": [ { "at": 0.25, "call": "Count", "with": 1 } ] },
            { "name": "slam", "seconds": 0.2 }
          ],
          "changes": [
            { "from": "shut", "to": "swing", "when": "wind", "above": 3 },
            { "from": "swing", "to": "shut", "unless": "wind" },
            { "to": "slam", "when": "push" },
            { "from": "slam", "to": "shut" }
          ]
        }
        """;

    /// <summary>
    /// `fields` lands straight after the "animations" entry, so text that is not empty must begin
    /// with a comma.
    /// </summary>
    private static Run Start(string fields = "") => TestRun.Scene(
        $$"""{ "name": "Door", "Animator": { "animations": "door" {{fields}} }, "Teller": {}, "children": [ { "name": "Leaf", "turn": 10 } ] }""",
        ("animations/door", Door));

    [Fact]
    public void Every_state_ends_once_and_its_events_come_once()
    {
        using var run = Start();
        var (animator, leaf, told) = (run.Get<Animator>("Door"), run.Root.Find("Leaf")!, run.Get<Teller>("Door").Told);
        animator.Entered += state => told.Add($"+{state}");
        animator.Ended += state => told.Add($"-{state}");
        Assert.Equal(("shut", false), (animator.State, leaf.Shown));

        run.Do(() => animator.Play("open"));
        Assert.Equal((1f, true), (animator.Length, leaf.Shown));
        run.Advance(0.5);
        // Playing the state that is already under way leaves it at 0.5; without `anew` it does not
        // begin again.
        run.Do(() => animator.Play("open"));
        // Halfway the track gives 45, and the leaf's own 10 makes 55 in the world, while its own
        // turn stays 10.
        Assert.Equal((0.5f, 55f, 10f), (animator.Progress, MathF.Round(leaf.WorldPlace.Turn, 3), leaf.Turn));
        // The steps go from 0.5 to 1.1, past the end at 1, where the last event lies too: it must
        // come before "-open", and the second that follows must not bring either again.
        run.Frame(0.2);
        run.Frame(0.2);
        run.Frame(0.2);
        run.Advance(1);

        Assert.Equal(["-shut", "+open", "creak", "wide", "-open"], told.ToArray()[^5..]);
        Assert.Equal(100, leaf.WorldPlace.Turn);

        told.Clear();
        // Without wind, the change from "swing" to "shut" would end the swing before its events
        // are counted.
        animator.Set("wind", true);
        run.Do(() => animator.Play("open", anew: true));
        run.Advance(0.1);
        // "open" is cut short at 0.1, so it ends without "wide". The swing lasts 0.5 and counts at
        // 0.25, so 1.1 seconds hold two counts, at 0.25 and 0.75.
        run.Do(() => animator.Play("swing"));
        run.Advance(1.1);
        run.Do(() => animator.Play("nonsense"));

        Assert.Equal(["+open", "creak", "-open", "+swing", "1", "1"], told);
        Assert.Equal(("swing", 10f), (animator.State, leaf.WorldPlace.Turn));
        Assert.Contains("nonsense", run.Log.Lines.Last());
    }

    [Fact]
    public void Parameters_lead_from_state_to_state()
    {
        using var run = Start();
        var animator = run.Get<Animator>("Door");

        // The limit itself is not above 3, so the door stays shut at 3 and swings at 4.
        animator.Set("wind", 3);
        Assert.Equal("shut", AfterFrame());
        animator.Set("wind", 4);
        Assert.Equal("swing", AfterFrame());
        animator.Fire("push");
        Assert.Equal("slam", AfterFrame());
        // The way from "slam" to "shut" has no condition and is taken once the 0.2 seconds are
        // over. Wind must be gone by then, or "shut" would lead on to "swing".
        animator.Set("wind", 0);
        run.Advance(0.3);
        Assert.Equal("shut", AfterFrame());

        string AfterFrame()
        {
            run.Frame(0.01);
            return animator.State;
        }
    }

    [Fact]
    public void It_rests_while_hidden_and_in_a_pause_unless_told_otherwise()
    {
        using var run = Start(""", "startsWith": "open" """);
        var animator = run.Get<Animator>("Door");
        run.Advance(0.5);
        animator.Object.Shown = false;
        run.Advance(1);
        animator.Object.Shown = true;
        run.Clock.Scale = 0;
        run.Advance(1);
        Assert.Equal(0.5f, animator.Progress, 0.02);

        // With the clock still at scale 0, real time carries progress from 0.5 to 0.7, and
        // `restarts` sends it to 0 on the next showing, where it was kept before.
        animator.isRealTime = animator.restarts = true;
        run.Advance(0.2);
        Assert.Equal(0.7f, animator.Progress, 0.02);
        animator.Object.Shown = false;
        animator.Object.Shown = true;
        Assert.Equal(0, animator.Progress);
    }

    [Fact]
    public void Animation_and_game_move_the_same_thing_without_a_quarrel()
    {
        using var run = TestRun.Scene("""{ "name": "Hen", "at": [5, 0], "Picture": { "colour": "#ff0000" }, "Animator": { "animations": "hop" } }""",
            ("animations/hop", """{ "states": [ { "name": "hop", "seconds": 1, "loops": true, "tracks": [ { "y": [[0, 0], [0.5, 1], [1, 0]], "opacity": [[0, 0.5], [1, 0.5]] } ] }, { "name": "sit" } ] }"""));
        var hen = run.Root.Find("Hen")!;

        // Thirty frames are half a second, where the hop is 1 high; the game's own moves add 30 ×
        // 0.1 = 3, so the hen stands at 4.
        for (var i = 0; i < 30; i++)
        {
            run.Frame(1 / 60.0);
            hen.Position += new Vector3(0, 0.1f, 0);
        }

        Assert.Equal(4, hen.WorldPosition.Y, 0.01);
        // The hop still lifts the hen here, so setting the world position has to take that lift
        // into account to read back the same.
        hen.WorldPosition = new Vector3(1, 1, 0);
        Assert.Equal((new Vector3(1, 1, 0), 127), (hen.WorldPosition, hen.Get<Picture>()!.colour.A));

        run.Do(() => hen.Get<Animator>()!.Play("sit", blend: 0.1f));
        run.Advance(0.2);

        Assert.Equal((hen.Position, 255), (hen.WorldPosition, hen.Get<Picture>()!.colour.A));
    }

    [Fact]
    public void Another_set_begins_from_the_thing_as_it_was()
    {
        using var run = Start();
        var animator = run.Get<Animator>("Door");

        // "shut" had hidden the leaf, and the new state has no tracks, so the leaf is shown only
        // if the old set's effect is undone.
        run.Do(() => animator.Use(new AnimationSet { states = [new AnimationState { name = "still", seconds = 2 }] }));

        Assert.Equal(("still", 2f, true), (animator.State, animator.Length, run.Root.Find("Leaf")!.Shown));
    }

    private sealed class Teller : Component
    {
        public List<string> Told { get; } = [];

        [Callable]
        public void Tell(string what) => Told.Add(what);

        [Callable]
        public void Count(int what) => Told.Add($"{what}");
    }
}
