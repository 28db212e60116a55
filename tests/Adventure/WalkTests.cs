/*
 * Checks how the player finds his way and how fingers on the screen become taps, walks and
 * pinches. Start builds the Cellar, and StartWithBell adds a Bell that can be tapped. A pixel is a
 * hundredth of a unit and the screen's y runs downwards from 7.2, so the pixel (300, 620) is the
 * point (3, 1). The list "ring" adds 1 to variable 0, which starts at 2, so 2 + 1 means that it
 * has run once. The tests of fingers send single press, move and release events, and each needs a
 * frame before its effect is read.
 */
namespace Lumenwise.Tests.Adventure;

public sealed class WalkTests
{
    /// <summary>A floor like a horseshoe, open below. Crates leave a gap in its left leg, and a fence can shut it.</summary>
    private const string Cellar = """
        {
          "name": "Test", "SceneSettings": { "number": 1 }, "Floor": { "outline": "0,0 1000,0 1000,720 600,720 600,300 400,300 400,720 0,720" },
          "children": [
            { "template": "adventure" },
            { "name": "Camera", "at": [6.4, 3.6], "Camera": {} },
            { "name": "Knight", "at": [1, 1], "Player": { "speed": 4 } },
            { "name": "Crates", "at": [1.8, 2], "Wall": { "size": [3.8, 0.5] } },
            { "name": "Fence", "at": [2, 3], "Wall": { "enabled": false, "size": [6, 0.5] } },
            { "name": "Door", "at": [11, 1], "Marker": {} },
            { "name": "Loft", "at": [1, 6], "Marker": {} },
            { "name": "Corner", "at": [5, 5], "Trigger": { "size": [2, 3], "run": "ring" } }
          ]
        }
        """;

    private const string Ring = """{ "name": "ring", "ActionList": { "actions": [ { "ActionSetVariable": { "variable": 0, "adds": true, "value": 1 } } ] } }""";

    private static Run Start() => Village.StartAt(Cellar, ("lists/ring", Ring));

    /// <summary>
    /// The Bell covers x 1.5 to 2.5 and y 5.5 to 6.5, so the pixels (200, 120) and (240, 130) both
    /// hit it. The text in more is put among the properties of its Hotspot and has to end with a
    /// comma.
    /// </summary>
    private static Run StartWithBell(string more = "") => Village.StartAt(
        Cellar.Replace("\"children\": [", $$""" "children": [ { "name": "Bell", "at": [2, 6], "BoxCollider": { "size": [1, 1] }, "Hotspot": { "label": "Bell", {{more}} "use": [ { "run": "ring" } ] } },"""),
        ("lists/ring", Ring));

    [Fact]
    public void He_goes_round_walls_and_stays_on_the_floor()
    {
        using var run = Start();
        var player = run.Get<Player>("Knight");
        run.Do(() => player.WalkTo(run.Get<Marker>("Door")));
        List<Vector3> steps = [];
        while (player.IsWalking)
        {
            run.Frame(0.02);
            steps.Add(player.Object.Position);
        }

        // The Door at x 11 lies beyond the floor, which ends at x 10, and he still arrives exactly
        // on the marker.
        Assert.Equal(new Vector3(11, 1, 0), steps[^1]);
        // At speed 4 a frame of 0.02 seconds covers 0.08 units, so the number of steps gives the
        // length of the way.
        Assert.InRange(steps.Count * 0.02 * 4, 13.5, 16); // the shortest way, in units
        // The first area is the Crates, x up to 3.7 and y 1.75 to 2.25, which leave a gap up to x
        // 4. The second is the opening between the legs, x 4 to 6 below y 4.2. Both are 0.01
        // smaller here, so that walking along an edge is allowed.
        Assert.DoesNotContain(steps, at => at is { X: < 3.69f, Y: > 1.76f and < 2.24f } or { X: > 4.01f and < 5.99f, Y: < 4.19f });
        Assert.Equal(2 + 1, run.Variables.GetInt(0)); // the trigger has rung once
    }

    [Fact]
    public void A_finger_at_the_end_of_the_place_does_not_send_him_out_of_the_picture()
    {
        using var run = Village.StartAt("""
            {
              "name": "Test", "SceneSettings": { "number": 1, "camera": "All" }, "Floor": { "outline": "0,300 1280,300 1280,720 0,720" },
              "children": [
                { "template": "adventure" },
                { "name": "Camera", "at": [6.4, 3.6], "Camera": {}, "MainCamera": {} }, { "name": "All", "GameCamera": {} },
                { "name": "Knight", "at": [6, 1], "Player": { "speed": 9 } }
              ]
            }
            """);
        // The picture is 12.8 units wide and he stops half a unit before its edge: 12.79 becomes
        // 12.3 and 0.01 becomes 0.5. A tap in the middle is left as it is. Two seconds at speed 9
        // are enough for the longest of these ways.
        foreach (var (finger, x) in ((float, float)[])[(1279, 12.3f), (1, 0.5f), (640, 6.4f)])
        {
            run.Tap(finger, 600);
            run.Advance(2);
            Assert.Equal(x, run.Root.Find("Knight")!.Position.X, 1);
        }
    }

    [Fact]
    public void Whoever_has_looked_closer_sees_nothing_beyond_the_place_on_the_way_back()
    {
        using var run = Village.StartAt("""
            {
              "name": "Test", "SceneSettings": { "number": 1, "camera": "All" },
              "children": [
                { "template": "adventure" },
                { "name": "Camera", "Camera": {}, "MainCamera": {} }, { "name": "All", "GameCamera": { "height": 2 } },
                { "name": "Knight", "at": [1, 1], "Player": {} }
              ]
            }
            """);
        run.Advance(1);
        // The picture grows at once from 2 units to the full 7.2. With a height of 7.2 only the
        // centre (6.4, 3.6) shows nothing outside the place, so the camera has to be there after a
        // single frame.
        run.Get<GameCamera>("All").height = 7.2f;
        run.Frame(0.02);

        Assert.Equal((6.4f, 3.6f), (run.Root.Find("Camera")!.Position.X, run.Root.Find("Camera")!.Position.Y));
    }

    [Fact]
    public void Where_no_way_leads_he_goes_as_near_as_he_can()
    {
        using var run = Start();
        var player = run.Get<Player>("Knight");
        // The Fence reaches from x -1 to 5 and from y 2.75 to 3.25 and so closes the whole left
        // leg.
        run.Get<Wall>("Fence").Enabled = true;
        run.Do(() => player.WalkTo(new Vector3(1, 6, 0)));
        run.Advance(5);

        Assert.False(player.IsWalking);
        // He has gone through the gap beside the Crates, whose upper edge is at 2.25, and stands
        // below the Fence at 2.75.
        Assert.InRange(player.Object.Position.Y, 2.2f, 2.75f);

        // This point is off the floor and is no marker, so he stops at the edge, x 0.
        run.Do(() => player.WalkTo(new Vector3(-3, 0.5f, 0)));
        run.Advance(5);

        Assert.InRange(player.Object.Position.X, 0, 0.05f);
    }

    /// <summary>
    /// Runs once for a point and once for a marker as the goal, since both have to notice the new
    /// wall.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wall_that_comes_while_he_walks_stops_him(bool isMarker)
    {
        using var run = Start();
        var player = run.Get<Player>("Knight");
        run.Do(() =>
        {
            if (isMarker)
                player.WalkTo(run.Get<Marker>("Loft"));
            else
                player.WalkTo(new Vector3(1, 6, 0));
        });
        // At speed 4 he has come at most 1.2 units, so he is still below the Fence when it appears
        // and the way he began with no longer holds.
        run.Advance(0.3);
        run.Get<Wall>("Fence").Enabled = true;
        run.Advance(5);

        Assert.False(player.IsWalking);
        Assert.InRange(player.Object.Position.Y, 2.2f, 2.75f);

        // With the Fence gone the same goal can be reached again, so being stopped has left
        // nothing behind that blocks him.
        run.Get<Wall>("Fence").Enabled = false;
        run.Do(() => player.WalkTo(run.Get<Marker>("Loft")));
        run.Advance(5);
        Assert.Equal(new Vector3(1, 6, 0), player.Object.Position);
    }

    [Fact]
    public void Whoever_is_a_wall_for_others_can_walk_himself()
    {
        using var run = Start();
        var player = run.Get<Player>("Knight");
        run.Do(() =>
        {
            // The wall moves with him and he stands in the middle of it. If it counted for his own
            // way, he could not take a step.
            player.Object.Add(new Wall { size = new Vector2(2, 1) });
            player.WalkTo(new Vector3(1.5f, 1, 0));
        });
        run.Advance(1);

        Assert.Equal(new Vector3(1.5f, 1, 0), player.Object.Position);
    }

    [Fact]
    public void A_tap_on_the_ground_sends_him_there_unless_his_way_is_locked()
    {
        using var run = Start();
        var player = run.Get<Player>("Knight");
        List<Facing> turns = [];
        player.Turned += turns.Add;
        run.Tap(300, 620);
        run.Advance(1);

        Assert.Equal((3f, 1f), Rounded(player.Object.Position));

        run.Tap(100, 620);
        run.Advance(1);
        // Locked to the right, he neither goes to x 3 nor turns towards it.
        player.Lock(Facing.Right, true);
        run.Tap(300, 620);
        run.Advance(1);

        Assert.Equal((1f, 1f), Rounded(player.Object.Position));
        // He faced right from the start, so the first walk tells nothing. Only the way back to x 1
        // is a turn.
        Assert.Equal([Facing.Left], turns);

        run.Get<PlayerInput>("Adventure").canWalk = false;
        // The lock is taken off, so that canWalk is the only thing left to hold him back.
        player.Lock(Facing.Right, false);
        run.Tap(300, 620);

        Assert.False(player.IsWalking);
    }

    [Fact]
    public void Taps_are_noted_and_two_fingers_pinch()
    {
        using var run = Start();
        var input = run.Get<PlayerInput>("Adventure");
        var pinched = 0f;
        input.Pinched += change => pinched += change;
        run.Advance(0.5);
        run.Tap(300, 620);

        Assert.Equal((3f, 1f), Rounded(new Vector3(input.touchStart, 0)));
        // The half second before the tap still stands in the timer; the tap has not set it back to
        // 0.
        Assert.InRange(input.CurrentInactiveTimer, 0.5, 0.55);

        // While this returns true a tap leaves no trace, and touchStart keeps the place of the tap
        // before.
        input.IsSuppressed = () => true;
        run.Tap(600, 620);

        Assert.Equal((3f, 1f), Rounded(new Vector3(input.touchStart, 0)));

        input.IsSuppressed = () => false;
        run.Take(new PressEvent(0, new Vector2(500, 300)));
        run.Take(new PressEvent(1, new Vector2(600, 300)));
        run.Frame(0.02);
        run.Take(new MoveEvent(1, new Vector2(650, 300)));
        run.Frame(0.02);
        run.Take(new MoveEvent(0, new Vector2(450, 300)));
        run.Frame(0.02);

        // The distance between the fingers goes from 100 to 150 and then to 200 pixels. The two
        // changes of 50 add up, whichever finger moves.
        Assert.Equal(100, pinched);
    }

    /// <summary>Small children often do. As soon as the two move apart they only look closer, also if the second one took its time.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.02)]
    [InlineData(2)]
    public void Whoever_taps_with_two_fingers_gets_there(double seconds)
    {
        using var run = StartWithBell();
        var pinched = 0f;
        run.Get<PlayerInput>("Adventure").Pinched += change => pinched += change;
        Press(new Vector2(200, 120), new Vector2(240, 130));
        // Both fingers are on the Bell, but it rings once.
        Assert.Equal(2 + 1, run.Variables.GetInt(0));

        run.Take(new ReleaseEvent(0, new Vector2(200, 120)));
        run.Take(new ReleaseEvent(1, new Vector2(240, 130)));
        run.Frame(0.02);
        Press(new Vector2(300, 620), new Vector2(350, 620));
        // A shift of 10 pixels is still taken for a tap, so he goes on walking and nothing is
        // pinched.
        run.Take(new MoveEvent(1, new Vector2(360, 620)));
        run.Frame(0.02);
        Assert.Equal((true, 0), (run.Get<Player>("Knight").IsWalking, pinched));

        run.Take(new MoveEvent(1, new Vector2(400, 620)));
        run.Frame(0.02);
        // The fingers were 60 pixels apart and are now 100, which gives 40; the first 10 are not
        // made up for. The walk that the tap began is called off.
        Assert.Equal((false, 40), (run.Get<Player>("Knight").IsWalking, pinched));

        // The pause between the two presses is what the three rows vary.
        void Press(Vector2 one, Vector2 other)
        {
            run.Take(new PressEvent(0, one));
            run.Advance(seconds);
            run.Take(new PressEvent(1, other));
            run.Frame(0.02);
        }
    }

    /// <summary>It may be the hand of the one that points, or a finger of one who looks closer and closer.</summary>
    [Fact]
    public void Whoever_rests_a_hand_on_the_screen_can_tap_beside_it()
    {
        using var run = StartWithBell();
        var player = run.Get<Player>("Knight");
        run.Take(new PressEvent(0, new Vector2(700, 300)));
        run.Advance(0.5);

        Tap(new Vector2(200, 120));
        Assert.Equal(2 + 1, run.Variables.GetInt(0));
        // Finger 1 is lifted before it is pressed again; finger 0 stays down throughout.
        run.Take(new ReleaseEvent(1, new Vector2(200, 120)));
        run.Frame(0.02);
        Tap(new Vector2(300, 620));
        Assert.True(player.IsWalking);

        // Once the resting finger moves by 60 pixels, the two are looking closer and the walk
        // ends.
        run.Take(new MoveEvent(0, new Vector2(760, 300)));
        run.Frame(0.02);
        Assert.False(player.IsWalking);

        void Tap(Vector2 place)
        {
            run.Take(new PressEvent(1, place));
            run.Frame(0.02);
        }
    }

    /// <summary>The finger is still there when the other hand touches the ground.</summary>
    [Fact]
    public void Whoever_taps_a_thing_slowly_is_not_sent_elsewhere()
    {
        using var run = StartWithBell();
        run.Take(new PressEvent(0, new Vector2(200, 120)));
        // Three seconds on the Bell still count as a touch, so the second finger does not send him
        // off. After the 4.1 seconds of the next test a finger counts as resting.
        run.Advance(3);
        run.Take(new PressEvent(1, new Vector2(300, 620)));
        run.Frame(0.02);

        Assert.False(run.Get<Player>("Knight").IsWalking);
    }

    /// <summary>On the ground, or on what it has tapped as it came down.</summary>
    [Theory]
    [InlineData(700, 300)]
    [InlineData(200, 120)]
    public void A_hand_that_rests_neither_hears_taps_nor_moves_the_view(float x, float y)
    {
        using var run = StartWithBell();
        var pinched = 0f;
        run.Get<PlayerInput>("Adventure").Pinched += change => pinched += change;
        run.Take(new PressEvent(0, new Vector2(x, y)));
        run.Advance(4.1);

        // Finger 1 slides 50 pixels away from the start of its tap. This would be a pinch if the
        // resting finger 0 counted as the second one.
        Slide(1, 300, 350);
        run.Take(new ReleaseEvent(1, new Vector2(350, 620)));
        run.Advance(2);
        Assert.Equal(((3f, 1f), 0), (Rounded(run.Get<Player>("Knight").Object.Position), pinched));

        // Finger 0 is still down, but fingers 1 and 2 make a pair of their own. Their distance
        // grows from about 156 to 233 pixels, so about 77 are expected.
        run.Take(new PressEvent(1, new Vector2(300, 500)));
        Slide(2, 400, 500);
        Assert.True(pinched > 50);

        void Slide(int finger, float from, float to)
        {
            run.Take(new PressEvent(finger, new Vector2(from, 620)));
            run.Frame(0.02);
            run.Take(new MoveEvent(finger, new Vector2(to, 620)));
            run.Frame(0.02);
        }
    }

    /// <summary>What can be dragged is tapped by a finger that is lifted there.</summary>
    [Fact]
    public void A_hand_that_leaves_a_thing_has_not_tapped_it()
    {
        using var run = StartWithBell("\"isTappedOnRelease\": true,");
        // Finger 1 stays on the Bell for so long that it counts as resting, so lifting it there
        // later must not ring.
        run.Take(new PressEvent(1, new Vector2(200, 120)));
        run.Advance(4.1);
        run.Tap(300, 620);
        run.Take(new ReleaseEvent(1, new Vector2(200, 120)));
        run.Advance(0.5);
        Assert.Equal(2, run.Variables.GetInt(0));

        // A fresh and short tap on the same place does ring, so the Bell itself still works.
        run.Tap(200, 120);
        Assert.Equal(2 + 1, run.Variables.GetInt(0));
    }

    [Fact]
    public void A_thumb_that_holds_the_device_is_not_in_the_way()
    {
        using var run = StartWithBell();
        var pinched = 0f;
        run.Get<PlayerInput>("Adventure").Pinched += change => pinched += change;
        // The thumb lies 30 pixels from the left edge and stays down to the end of the test.
        run.Take(new PressEvent(0, new Vector2(30, 500)));
        run.Advance(0.5);

        Touch(new Vector2(200, 120), new Vector2(210, 120));
        Assert.Equal(2 + 1, run.Variables.GetInt(0));

        Touch(new Vector2(300, 620), new Vector2(300, 620));
        run.Advance(2);
        Assert.Equal(((3f, 1f), 0), (Rounded(run.Get<Player>("Knight").Object.Position), pinched));

        // It takes another hold.
        Touch(new Vector2(100, 620), new Vector2(100, 620));
        // The thumb moves 100 pixels, yet he walks on and none of it is added to pinched. He needs
        // half a second from x 3 to x 1, so he is still on his way here.
        run.Take(new MoveEvent(0, new Vector2(30, 400)));
        run.Frame(0.02);
        Assert.True(run.Get<Player>("Knight").IsWalking);
        run.Advance(0.5);

        run.Take(new PressEvent(1, new Vector2(100, 620)));
        run.Frame(0.02);
        run.Take(new PressEvent(2, new Vector2(300, 620)));
        run.Frame(0.02);
        run.Take(new MoveEvent(2, new Vector2(350, 620)));
        run.Frame(0.02);
        // Fingers 1 and 2 go from 200 to 250 pixels apart, which gives the 50, although the thumb
        // is down as a third finger.
        Assert.Equal((false, 50), (run.Get<Player>("Knight").IsWalking, pinched));

        // The move and the release come in the same frame, as with a quick tap that slips a
        // little.
        void Touch(Vector2 from, Vector2 to)
        {
            run.Take(new PressEvent(1, from));
            run.Frame(0.02);
            run.Take(new MoveEvent(1, to));
            run.Take(new ReleaseEvent(1, to));
            run.Advance(0.1);
        }
    }

    /// <summary>
    /// Walking in steps leaves small float errors, so places are compared to a thousandth of a unit
    /// and without z.
    /// </summary>
    private static (float X, float Y) Rounded(Vector3 place) => (MathF.Round(place.X, 3), MathF.Round(place.Y, 3));
}
