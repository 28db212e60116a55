/*
 * Checks how bodies, colliders, hinges, leashes and force fields move things, by building a scene
 * with `Space`, running it for a known time and comparing places and speeds with sums done by
 * hand. Physics goes in steps of 0.02 seconds, while frames may be shorter, so several cases
 * choose frame lengths to fall within or on a step. With `movedBy` set to "Object" a body follows
 * its own speed and meets nothing; with Physics it answers to mass, forces and walls.
 */
namespace Lumenwise.Tests;

public sealed class BodyTests
{
    [Fact]
    public void Pushes_of_several_frames_add_up_until_the_next_step()
    {
        using var run = Space("""{ "name": "Ball", "Body": { "gravity": 0, "mass": 2 }, "CircleCollider": {} }""");
        var ball = run.Get<Body>("Ball");

        // Four frames of 0.005 seconds make one step, and each adds 100: 400 / 2 × 0.02 = 8 × 0.5
        // = 4. If only the last push counted, the speed would be 1.
        for (var frame = 0; frame < 4; frame++)
        {
            ball.Push(new(100, 0));
            run.Frame(0.005);
        }

        Assert.Equal(4, ball.Velocity.X, tolerance: 0.001f); // 400 on a mass of 2, for 0.02 s
        // A further step without a push must leave the speed alone, which shows that the sum was
        // used up.
        run.Frame(0.02);
        Assert.Equal(4, ball.Velocity.X, tolerance: 0.001f);
    }

    [Fact]
    public void A_body_keeps_its_own_mass_and_middle_when_it_begins_to_fall()
    {
        using var run = Space("""{ "name": "Line", "Body": { "movedBy": "Object" }, "StrokeCollider": {} }""");
        var (line, stroke) = (run.Get<Body>("Line"), run.Get<StrokeCollider>("Line"));
        // A strip 4 long and 0.2 high has an area of 0.8, which is the mass expected of it when
        // none is set. Its natural middle lies at x = 2.
        stroke.outline = [new(0, -0.1f), new(2, -0.1f), new(4, -0.1f), new(4, 0.1f), new(2, 0.1f), new(0, 0.1f)];
        var byItself = line.Mass;

        line.movedBy = MovedBy.Physics;
        line.Mass = 7;
        line.centreOfMass = new Vector2(1, 0);
        line.gravity = 0;
        // The mass and the middle are set before this step and must outlast it, as the kick comes
        // after.
        run.Frame(0.02);
        // The kick goes through the chosen middle at x = 1, so it gives 7 / 7 = 1 upward and no
        // turn. With the natural middle at x = 2 the line would spin.
        line.Kick(new(0, 7), at: new(1, 0));
        run.Advance(0.5);

        Assert.Equal(0.8f, byItself, tolerance: 0.001f);
        Assert.Equal(7, line.Mass);
        // Zero means no mass of its own, so the one worked out from the collider comes back.
        line.Mass = 0;
        Assert.Equal(byItself, line.Mass);
        Assert.Equal(new Vector2(0, 1), line.Velocity);
        Assert.Equal(0, line.Object.Turn, tolerance: 0.01f);
    }

    /// <summary>
    /// Distances after one second: strong drag nearly stops the fall, a free fall covers about 5,
    /// and a force of 2 on a mass of 1 gives 2 × 1² / 2 = 1. The test drops the sign, so the row
    /// with gravity -1 checks how far the ball goes and not which way.
    /// </summary>
    [Theory]
    [InlineData("""{ "drag": 100 }""", 0, 0.5)]
    [InlineData("""{ "gravity": -1 }""", 4, 6)]
    [InlineData("""{ "gravity": 0, "mass": 1, "steadyForce": [0, 2] }""", 0.9, 1.1)]
    [InlineData("""{ "movedBy": "Object" }""", 0, 0)]
    public void A_body_falls_as_it_is_told(string body, float low, float high)
    {
        using var run = Space($$"""{ "name": "Ball", "Body": {{body}}, "CircleCollider": {} }""");

        run.Advance(1);

        Assert.InRange(MathF.Abs(run.Root.Find("Ball")!.Position.Y), low, high);
    }

    [Fact]
    public void What_drag_alone_has_held_in_the_air_falls_when_it_is_gone()
    {
        using var run = Space("""{ "name": "Ball", "Body": { "drag": 100 }, "CircleCollider": {} }""");
        run.Advance(2);

        // Nothing touches the ball besides this change, so changing the drag must by itself let a
        // nearly still body fall again.
        run.Get<Body>("Ball").drag = 0;
        run.Advance(1);

        Assert.InRange(run.Root.Find("Ball")!.Position.Y, -6, -4);
    }

    [Fact]
    public void What_its_object_moves_flies_on_by_its_own_speed_through_everything()
    {
        using var run = Space("""
            { "name": "Plane", "Body": { "movedBy": "Object" }, "BoxCollider": {} },
            { "name": "Wall", "at": [3, 0], "BoxCollider": {} }
            """);
        var plane = run.Get<Body>("Plane");

        (plane.Velocity, plane.TurnSpeed) = (new Vector2(50, 0), 90);
        // Fifty frames of 0.02 seconds are one second: 50 along and 90 degrees round, straight
        // through the wall at x = 3.
        for (var step = 0; step < 50; step++)
            run.Frame(0.02);

        Assert.Equal(50, plane.Object.Position.X, tolerance: 0.001f);
        Assert.Equal(90, plane.Object.Turn, tolerance: 0.01f);
    }

    [Fact]
    public void What_was_hidden_comes_back_at_rest_in_its_new_place()
    {
        using var run = Space("""
            { "name": "Missile", "Body": { "gravity": 0 }, "CircleCollider": {} },
            { "name": "Wall", "at": [5, 0], "BoxCollider": {} }
            """);
        var missile = run.Root.Find("Missile")!;
        missile.Get<Body>()!.Velocity = new Vector2(20, 0);
        run.Frame(0.02);

        // The place is changed while hidden, so on showing, the body must take the object's new
        // place and drop its old speed. With the speed kept it would be near x = 20 after half a
        // second.
        missile.Shown = false;
        missile.Position = new Vector3(10, 0, 0);
        missile.Shown = true;
        run.Advance(0.5);

        Assert.Equal(new Vector3(10, 0, 0), missile.Position);
    }

    [Fact]
    public void A_body_can_be_made_ready_while_it_is_hidden()
    {
        using var run = Space("""{ "name": "Spike", "hidden": true, "Body": { "movedBy": "Object" }, "BoxCollider": {} }""");
        var spike = run.Get<Body>("Spike");

        spike.movedBy = MovedBy.Physics;
        (spike.gravity, spike.Mass, spike.centreOfMass) = (0, 3, Vector2.Zero);
        // The kick must wait through the hidden frame below: 6 / 3 = 2 per second, so 2 after the
        // shown second. The push could add no more than about 0.007 to the speed in one step,
        // which the tolerance swallows.
        spike.Kick(new Vector2(6, 0));
        spike.Push(new Vector2(1, 0));
        spike.TurnSpeed = 10;
        run.Frame(0.02);
        spike.Object.Shown = true;
        run.Advance(1);

        Assert.Equal(2, spike.Object.Position.X, tolerance: 0.1f);
        Assert.Equal(10, spike.Object.Turn, tolerance: 0.5f);
    }

    [Fact]
    public void Bodies_on_a_screen_canvas_meet_only_those_of_that_canvas()
    {
        using var run = Space("""
            { "name": "WorldFloor", "at": [0, -1], "BoxCollider": { "size": [20, 1] } },
            {
              "name": "Panel", "Canvas": {},
              "children": [
                { "name": "Ball", "Body": {}, "CircleCollider": { "radius": 50 } },
                { "name": "Floor", "at": [0, -300], "BoxCollider": { "size": [1000, 100] } }
              ]
            }
            """);

        run.Advance(2);

        // The floor's top is at -300 + 50 = -250, and the ball's radius of 50 puts its middle at
        // -200. `WorldFloor` would have stopped it far higher. Getting there in two seconds also
        // needs a stronger pull than in the world, where such a fall covers only about 20.
        Assert.Equal(-200, run.Root.Find("Ball")!.Position.Y, tolerance: 2f);
    }

    [Fact]
    public void A_pin_a_leash_and_a_blast_move_what_they_hold()
    {
        // The blast reaches 3 from (9, 0) and acts on layers 0 and 3. The crate is 1 away and
        // flies off; `Far` is out of reach, its nearest edge 3.5 away; `Ghost` is near enough but
        // on layer 2.
        using var run = Space("""
            { "name": "Lamp", "at": [-5, 0], "turn": 90, "Body": {}, "BoxCollider": { "size": [0.2, 2] }, "Hinge": { "at": [0, 1] } },
            { "name": "Pointer", "Body": { "gravity": 0 }, "CircleCollider": { "radius": 0.1 }, "Leash": {} },
            { "name": "Wall", "at": [3, 0], "BoxCollider": { "size": [1, 10] } },
            { "name": "Crate", "at": [10, 0], "Body": { "gravity": 0 }, "BoxCollider": {} },
            { "name": "Far", "at": [9, 4], "Body": { "gravity": 0 }, "BoxCollider": {} },
            { "name": "Blast", "at": [9, 0], "ForceField": { "radius": 3, "force": 50, "layers": [0, 3] } },
            { "name": "Ghost", "layer": 2, "at": [9, 2], "Body": { "gravity": 0 }, "CircleCollider": { "radius": 0.1 } }
            """);
        var lamp = run.Root.Find("Lamp")!;
        // Taken before time passes, as the lamp's place and turn change while the pinned point
        // must not.
        var pin = lamp.WorldPlace.Outward(new(0, 1));

        run.Get<Leash>("Pointer").Target = new(1, 2);
        run.Advance(1);
        var followed = run.Root.Find("Pointer")!.Position;
        run.Get<Leash>("Pointer").Target = new(6, 2);
        run.Advance(1);

        Assert.Equal(0, Vector2.Distance(pin, lamp.WorldPlace.Outward(new(0, 1))), tolerance: 0.01f);
        Assert.True(lamp.Position.Y < -0.3f || lamp.Turn != 90);
        Assert.Equal(0, Vector3.Distance(new(1, 2, 0), followed), tolerance: 0.05f);
        // The target lies behind the wall, whose near side is at 3 - 0.5 = 2.5. With a radius of
        // 0.1 the pointer stops at 2.4, so a leash pulls and does not carry through.
        Assert.Equal(2.4f, run.Root.Find("Pointer")!.Position.X, tolerance: 0.1f);
        Assert.True(run.Root.Find("Crate")!.Position.X > 11);
        Assert.Equal(new Vector3(9, 4, 0), run.Root.Find("Far")!.Position);
        Assert.Equal(new Vector3(9, 2, 0), run.Root.Find("Ghost")!.Position);
    }

    /// <summary>
    /// Puts the things under one parent, so several can be given, parted by commas.
    /// </summary>
    private static Run Space(string things) => TestRun.Scene($$"""{ "name": "Space", "children": [ {{things}} ] }""");
}
