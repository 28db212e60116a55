/*
 * Tests small, independent components and helpers of the mini-game kit, each in a tiny scene
 * written as JSON. A test lets time pass in frames of 0.02 seconds or in longer stretches, sends
 * keys or moves things, and then reads positions, states or counts. Expected values follow from
 * frame counts and distances, or lie in a range where the movement itself is simulated. Nothing is
 * shared between the tests but the frame length, a floor and an animation with two states.
 */
using Lumenwise.Game.MinigameKit.Behaviours;
using Lumenwise.Game.MinigameKit.GridEditor2D;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Game;

public sealed class SmallBehaviourTests
{
    private const double Frame = 0.02;
    private const string Ground = """{ "name": "Ground", "at": [0, -1], "BoxCollider": { "size": [40, 1] } }""";

    /// <summary>
    /// Goes from still to fires on "shot". The walker borrows it too, though his IsWalking and Jump
    /// do not occur in it; his test reads those values from the animator directly.
    /// </summary>
    private static readonly (string, string) steps = ("animations/steps", """
        { "states": [ { "name": "still" }, { "name": "fires" } ], "changes": [ { "from": "still", "to": "fires", "when": "shot" } ] }
        """);

    /// <summary>
    /// No lifetime means gone after the first frame. One second is 50 frames of 0.02, and the thing
    /// outlasts the 50th and is gone after the 51st.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 51)]
    public void What_has_its_time_ends_with_it(float lifeTime, int frames)
    {
        using var run = TestRun.Scene($$"""{ "name": "Room", "children": [ { "name": "Spark", "Destroyer": { "lifeTime": {{lifeTime}} } } ] }""");

        for (var frame = 1; run.Root.Find("Spark") is not null; frame++)
        {
            run.Frame(Frame);
            // Compared in every frame, so ending too early fails as surely as ending too late.
            Assert.Equal(run.Root.Find("Spark") is null, frame >= frames);
        }
    }

    [Fact]
    public void Copies_come_one_after_another_where_the_spawner_stands()
    {
        using var run = TestRun.Scene("""{ "name": "Room", "children": [ { "name": "Nest", "at": [2, 1], "turn": 30, "Spawner": { "template": "egg", "cycleTime": 0.5 } } ] }""", ("templates/egg", """{ "name": "Egg", "at": [7, 7] }"""));

        // With a cycle of 0.5, copies are due at 0.5 and 1.0 seconds, so there are two. Each takes
        // the nest's place and turn, not the [7, 7] of its template.
        run.Advance(1.2);

        var eggs = run.Root.Branch().FindAll(thing => thing.Name == "Egg");
        Assert.Equal([(new Vector3(2, 1, 0), 30), (new Vector3(2, 1, 0), 30)], eggs.Select(egg => (egg.WorldPosition, egg.Turn)));
    }

    [Fact]
    public void A_gun_fires_in_every_eightieth_frame_and_its_shot_ends_at_the_first_wall()
    {
        using var run = TestRun.Scene("""
            { "name": "Room", "children": [
              { "name": "Gun", "Animator": { "animations": "steps" }, "LaserGun": { "shot": "shot", "laserPos": "Muzzle", "ani": "Gun" }, "children": [ { "name": "Muzzle", "at": [-1, 0] } ] },
              { "name": "Wall", "at": [-5, 0], "BoxCollider": { "size": [1, 4] } } ] }
            """, steps, ("templates/shot", """{ "name": "Shot", "Body": { "gravity": 0 }, "BoxCollider": { "size": [0.2, 0.2] }, "LaserShot": {} }"""));
        List<int> fired = [];
        var flying = 0;
        for (var frame = 1; frame <= 170; frame++)
        {
            run.Frame(Frame);
            var shots = run.Root.Branch().Count(thing => thing.Name == "Shot");
            // A rise in the number of living shots marks the frame of firing. Shots that end in
            // between lower the count without adding to the list.
            if (shots > flying)
                fired.Add(frame);
            flying = shots;
        }

        Assert.Equal([80, 160], fired);
        Assert.Equal("fires", run.Get<Animator>("Gun").State);
        // Time enough for the second shot to reach the wall, but too short for a third to be
        // fired.
        run.Advance(1);
        Assert.Null(run.Root.Find("Shot"));
    }

    [Fact]
    public void Who_walks_by_himself_turns_round_at_a_wall_and_may_walk_in_the_air()
    {
        using var run = TestRun.Scene($$"""
            { "name": "Room", "children": [ {{Ground}}, { "name": "Wall", "at": [-2, 0.5], "BoxCollider": { "size": [0.4, 2] } },
              { "name": "Beetle", "at": [0, 0.01], "Body": { "isUpright": true }, "BoxCollider": { "friction": 0 }, "NPCMovement": {} },
              { "name": "Bee", "at": [5, 4], "Body": { "isUpright": true }, "BoxCollider": {}, "NPCMovement": { "groundCheck": false, "direction": 1 } } ] }
            """);

        run.Advance(0.5);
        // He first has to get well to the left. Only then do direction 1 and a place right of -1
        // prove that he turned at the wall instead of standing still.
        Assert.True(run.Root.Find("Beetle")!.Position.X < -0.5f);
        run.Advance(1.5);
        var beetle = run.Root.Find("Beetle")!;
        Assert.Equal((1, true), (beetle.Get<NPCMovement>()!.direction, beetle.Scale.X < 0));
        Assert.True(beetle.Position.X > -1);
        var bee = run.Root.Find("Bee")!.Position;
        // Without the ground check the bee keeps its height of 4 though nothing carries it, and
        // covers a little under 4 units in 2 seconds.
        Assert.InRange(bee.Y, 3.9f, 4.1f);
        Assert.InRange(bee.X, 8.5f, 9.1f);
    }

    [Fact]
    public void Three_keys_move_a_simple_walker_and_the_camera_with_him()
    {
        using var run = TestRun.Scene($$"""
            { "name": "Room", "children": [ { "name": "Camera", "Camera": {} }, {{Ground}},
              { "name": "Fox", "at": [0, 0.01], "layer": 8, "Body": { "isUpright": true, "mass": 1 }, "BoxCollider": { "friction": 0 }, "Animator": { "animations": "steps" }, "SimpleMovement": { "followPlayer": true } } ] }
            """, steps);
        var fox = run.Root.Find("Fox")!;
        var animator = fox.Get<Animator>()!;

        run.Take(new KeyEvent(Keys.A, IsDown: true));
        run.Advance(0.5);
        Assert.Equal((1, true), (animator.Get("IsWalking"), fox.Scale.X < 0));
        Assert.InRange(fox.Position.X, -2.2f, -1.5f);
        // With followPlayer the camera may lag behind by a tenth of a unit at most.
        Assert.Equal(fox.Position.X, run.Stage.MainCamera!.Object.Position.X, 0.1f);

        run.Take(new KeyEvent(Keys.A, IsDown: false));
        // The key is held for 0.1 seconds only. He must be in the air 0.3 seconds later, and back
        // on the ground with Jump at 0 after 3 more.
        run.Take(new KeyEvent(Keys.W, IsDown: true));
        run.Advance(0.1);
        run.Take(new KeyEvent(Keys.W, IsDown: false));
        run.Advance(0.3);
        Assert.InRange(fox.Position.Y, 1, 3);
        run.Advance(3);
        Assert.Equal((0, true), (animator.Get("Jump"), fox.Position.Y < 0.1f));
    }

    [Fact]
    public void Coming_into_view_switches_colliders_and_begins_tweens_anew()
    {
        using var run = TestRun.Scene("""
            { "name": "Room", "children": [ { "name": "Camera", "Camera": {} },
              { "name": "Leaf", "Picture": { "art": "leaf" }, "BoxCollider": {}, "OptimusObject": {}, "ReplayTweenWhenVision": {}, "ReplayTween": {}, "TweenAnimation": { "turn": 90, "seconds": 1, "ease": "Linear" } },
              { "name": "Stone", "Picture": { "art": "leaf" }, "ReplayTweenWhenVision": {} },
              { "name": "FarLeaf", "at": [50, 0], "Picture": { "art": "leaf" }, "BoxCollider": {}, "OptimusObject": {} } ] }
            """, ("art/leaf.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"></svg>"""));
        var leaf = run.Root.Find("Leaf")!;
        run.Advance(1.5);
        Assert.Equal((90, true), (leaf.Turn, leaf.Get<BoxCollider>()!.Enabled));
        // Without a tween to replay, the component removes itself.
        Assert.Null(run.Root.Find("Stone")!.Get<ReplayTweenWhenVision>());

        Assert.True(run.Get<BoxCollider>("FarLeaf").Enabled); // it has not left

        // Out of the camera's view, which switches the collider off. FarLeaf has begun out there
        // and keeps its collider, because only leaving the view switches it.
        leaf.Position = new Vector3(50, 0, 0);
        run.Advance(0.1);
        Assert.False(leaf.Get<BoxCollider>()!.Enabled);
        leaf.Position = Vector3.Zero;
        run.Advance(0.3);
        Assert.True(leaf.Get<BoxCollider>()!.Enabled);
        // The linear tween turns 90 degrees in one second, so 0.3 seconds after the return it
        // stands near 27. Had it not begun anew, it would still be at 90.
        Assert.InRange(leaf.Turn, 10, 45);
        // Once at the start and once on the return.
        Assert.Equal(2, run.Log.Lines.Count(line => line.EndsWith("Leaf vision")));

        // Lets the tween finish first. Hiding and showing the leaf must then restart it through
        // ReplayTween, without any change of view.
        run.Advance(1);
        run.Do(() => leaf.Shown = false);
        run.Do(() => leaf.Shown = true);
        run.Advance(0.3);
        Assert.InRange(leaf.Turn, 10, 45);
    }

    [Fact]
    public void What_lies_behind_a_runner_goes_with_him_and_gives_way_by_its_depth()
    {
        using var run = TestRun.Scene("""{ "name": "Room", "children": [ { "name": "Eye", "Parallaxing": { "backgrounds": [ "Hills" ], "smoothing": 4 } }, { "name": "Hills", "at": [0, 3, 2] } ] }""");
        run.Advance(0.1);
        // A fixed distance in place of a real run, so that the expected x can be stated exactly.
        run.Get<Parallaxing>("Eye").DistanceTravelled = () => 10;

        run.Root.Find("Eye")!.Position = new Vector3(1, 2, 0);
        run.Frame(Frame);
        Assert.Equal(new Vector3(10.5f, 4, 2), run.Root.Find("Hills")!.Position);
        // The eye stands still in this frame. The extra 0.5 in x belonged to its step in the frame
        // before and is gone again, while the height stays.
        run.Frame(Frame);
        Assert.Equal(new Vector3(10, 4, 2), run.Root.Find("Hills")!.Position);
    }

    [Fact]
    public void The_thing_in_the_middle_of_a_row_is_the_largest()
    {
        using var run = TestRun.Scene("""
            { "name": "Menu", "Canvas": {}, "children": [ { "name": "Row", "Frame": { "size": [400, 100] }, "ScrollView": { "goesAcross": true }, "ZoomOnSnap": {}, "children": [
              { "name": "Content", "Frame": { "size": [400, 100] }, "children": [ { "name": "A", "Frame": {} }, { "name": "B", "at": [50, 0], "Frame": {} }, { "name": "C", "at": [-150, 0], "Frame": {} } ] } ] } ] }
            """);

        run.Advance(0.1);

        // The scale falls with the distance from the middle, whichever side a thing is on: A at 0
        // gets 1.2, B at 50 gets 0.6 and C at 150 gets 0.5.
        Assert.Equal([1.2f, 0.6f, 0.5f], run.Root.Find("Content")!.Children.Select(thing => thing.Scale.X), (one, other) => Math.Abs(one - other) < 1e-4f);
    }

    [Fact]
    public void Timers_tell_once_that_they_are_done()
    {
        using var run = TestRun.Scene("""{ "name": "Room" }""");
        var (up, down) = (0f, 1f);
        List<(int, int)> told = [];
        for (var frame = 0; frame < 105; frame++)
        {
            run.Frame(Frame);
            run.Do(() => told.Add((MzU.ManualInvoke(ref up, 1.99f), MzU.ManualCoutdown(ref down))));
        }

        // 99 frames make 1.98 seconds, still below 1.99, and answer 0. The 100th makes 2.00 and
        // answers 1, and the last five answer -1. The limit lies between two frames, so rounding
        // can't shift these counts.
        Assert.Equal((99, 1, 5), (told.Count(one => one.Item1 == 0), told.Count(one => one.Item1 == 1), told.Count(one => one.Item1 == -1)));
        Assert.Equal(1, told.Count(one => one.Item2 == 1));
        // A negative limit counts as reached at once, even with a timer that is already spent.
        run.Do(() => Assert.Equal(1, MzU.ManualInvoke(ref up, -1)));
    }

    [Fact]
    public void Small_helps_for_lists_values_and_frames()
    {
        using var run = TestRun.Scene("""
            { "name": "Menu", "Canvas": {}, "children": [ { "name": "A", "Frame": { "size": [100, 50] } }, { "name": "B", "at": [100, 0], "Frame": { "size": [100, 50] } }, { "name": "C", "at": [201, 0], "Frame": { "size": [100, 50] } } ] }
            """);
        run.Do(() =>
        {
            List<int> cards = [.. Enumerable.Range(0, 40)];
            MzU.Shuffle(cards);
            // A shuffle may return the old order, but for 40 cards the chance is one in 40
            // factorial. The sorted comparison then shows that no card was lost or doubled.
            Assert.NotEqual(Enumerable.Range(0, 40), cards);
            Assert.Equal(Enumerable.Range(0, 40), cards.Order());

            GameObject Find(string name) => run.Root.Find(name)!;
            Assert.True(MzU.isUIOverLaps(Find("A"), Find("B"))); // they touch
            // B ends at 1 before C begins: with a width of 100 each, places 100 apart touch and
            // places 101 apart don't.
            Assert.False(MzU.isUIOverLaps(Find("B"), Find("C")));
            // Rounds down and not towards zero, so -1.1 becomes -2.
            Assert.Equal(new Vector3(1, -2, 0), MzU.VectorToInt(new Vector3(1.9f, -1.1f, 0)));
            // If the four values are equally likely, 100 draws miss one of them about once in a
            // trillion runs.
            Assert.Equal(4, Enumerable.Range(0, 100).Select(_ => MzU.RandomEnumValue<DrawOption>()).Distinct().Count());
            Assert.Equal(3, new ValueObject(3).GetValue());
            Assert.All(Enumerable.Range(0, 50), _ => Assert.InRange(new ValueObject(1, 2).GetValue(), 1, 2));
        });
    }

    [Fact]
    public void A_level_can_be_locked_sorted_and_cleared_by_its_layers()
    {
        using var run = TestRun.Scene("""
            { "name": "Level", "Grid": {}, "children": [ { "name": "Front", "LevelEditorLayer": { "sortingLayer": 7 }, "children": [ { "name": "Tile", "Picture": {} } ] } ] }
            """);
        var layer = run.Get<LevelEditorLayer>("Front");
        // Names what carries NotEditable, a parent before its children.
        string Marked() => string.Join(' ', run.Scenes.Current.Branch().Where(thing => thing.Get<NotEditable>() is not null).Select(thing => thing.Name));

        run.Do(layer.Lock);
        // A layer locks what lies in it but not itself, whereas the grid below marks the whole
        // level, itself included.
        Assert.Equal(("Tile", true), (Marked(), layer.locked));
        run.Do(run.Scenes.Current.Get<Grid>()!.Lock);
        Assert.Equal("Level Front Tile", Marked());
        run.Do(layer.Unlock);
        // Unlocking the layer also takes the mark from Front, which only the grid had set; the
        // mark on Level stays until the grid is unlocked.
        Assert.Equal(("Level", false), (Marked(), layer.locked));
        run.Do(run.Scenes.Current.Get<Grid>()!.UnLock);
        Assert.Equal("", Marked());

        run.Do(layer.SetSortingLayer);
        Assert.Equal(7, run.Get<Picture>("Tile").order);
        run.Do(layer.ClearLayer);
        Assert.Null(run.Root.Find("Tile"));
    }
}
