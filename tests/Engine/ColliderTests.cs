/*
 * Tests how colliders meet, rest, answer queries and take their form, mostly in a small yard with
 * level ground. Yard builds the scene from JSON, Advance or Frame lets time pass, and Ear counts
 * the contacts that its object is told of. Queries such as At and DistanceTo are also asked right
 * after a change, with no frame between, so they must not lag behind the objects. One test draws
 * random polygons and compares the physics with its own point-in-polygon sum.
 */
namespace Lumenwise.Tests;

public sealed class ColliderTests
{
    /// <summary>A ball lies on the ground and grows, twice, and turns round.</summary>
    [Fact]
    public void A_collider_that_changes_does_not_meet_its_ground_again()
    {
        using var run = Yard("""{ "name": "Ball", "at": [0, 0.5], "Body": {}, "CircleCollider": {}, "Ear": {} }""");
        run.Advance(0.5);
        var (ball, circle) = (run.Root.Find("Ball")!, run.Get<CircleCollider>("Ball"));

        circle.radius = 0.6f;
        // Read before time goes on: the bounds must already follow the new radius, 2 × 0.6 = 1.2
        // high.
        var boundsAtOnce = circle.Bounds;
        run.Advance(0.5);
        ball.Scale = new Vector3(1.2f, 1.2f, 1);
        run.Advance(1);
        // A negative width mirrors the ball without changing its size, so it still rests at 0.6 ×
        // 1.2 = 0.72. Begun staying at 1 shows that none of these changes ended the contact and
        // began it anew.
        ball.Scale = new Vector3(-1.2f, 1.2f, 1);
        ball.Get<Body>()!.isUpright = true;
        run.Advance(1);

        Assert.Equal(1.2f, boundsAtOnce.Size.Y, tolerance: 0.001f);
        Assert.Equal(0.72f, ball.Position.Y, tolerance: 0.02f);
        Assert.Equal(1, run.Get<Ear>("Ball").Begun);
    }

    [Theory]
    [InlineData("trigger")]
    [InlineData("layer")]
    [InlineData("hidden")]
    [InlineData("switch")]
    [InlineData("gravity")]
    public void What_sleeps_wakes_up_when_its_ground_gives_way(string change)
    {
        // The door has no Body and so hangs in the air; the box starts exactly on top of it, and
        // its height stays 2 until the door or the rules change.
        using var run = Yard("""{ "name": "Door", "at": [0, 1], "BoxCollider": {} }, { "name": "Box", "at": [0, 2], "Body": {}, "BoxCollider": {} }""");
        // Set before the box comes to rest, so that in the "layer" case the door's move to layer 9
        // is the only thing that can wake it.
        run.Physics.Layers[9, 0] = false;
        run.Advance(3);
        var (door, box) = (run.Root.Find("Door")!, run.Root.Find("Box")!);
        Assert.Equal(2, box.Position.Y, tolerance: 0.02f);

        switch (change)
        {
            case "trigger": door.Get<BoxCollider>()!.isTrigger = true; break;
            case "layer": door.Layer = 9; break;
            case "hidden": door.Shown = false; break;
            case "switch": run.Physics.Layers[0, 0] = false; break;
            // Gravity now points up, so here the box rises where in the other cases it falls. That
            // is why the check below only asks that it has left the range around 2.
            case "gravity": run.Physics.Gravity = new(0, 5); break;
        }

        run.Advance(1);

        Assert.NotInRange(box.Position.Y, 1.9f, 2.1f);
    }

    [Fact]
    public void What_appears_around_a_sleeper_meets_it_and_tells_so_in_every_step()
    {
        using var run = Yard("""
            { "name": "Box", "at": [0, 0.5], "Body": {}, "BoxCollider": {}, "Ear": {} },
            { "name": "Goal", "hidden": true, "at": [0, 0.5], "CircleCollider": { "isTrigger": true }, "Ear": {} }
            """);
        run.Advance(3);

        run.Root.Find("Goal")!.Shown = true;
        // The first of the 200 frames begins the contact and the other 199 continue it, though the
        // box was at rest when the goal appeared. The box has begun two contacts, with ground and
        // goal; the goal has begun one, with the box.
        for (var step = 0; step < 200; step++)
            run.Frame(0.02);

        Assert.Equal(2, run.Get<Ear>("Box").Begun);
        Assert.Equal(1, run.Get<Ear>("Goal").Begun);
        Assert.Equal(199, run.Get<Ear>("Goal").Stayed);
    }

    [Fact]
    public void Colliders_below_a_body_are_part_of_it()
    {
        // Turned by 90 degrees, the arm is 1 wide and 0.2 high. With the cart at x = 4 it reaches
        // from 4.5 to 5.5 and touches the coin, whose edge is at 5.2; unturned it would end at 5.1
        // and miss it.
        using var run = Yard("""
            {
              "name": "Cart", "at": [0, 1], "Body": { "movedBy": "Object" }, "BoxCollider": {}, "Ear": {},
              "children": [ { "name": "Arm", "at": [1, 0], "turn": 90, "BoxCollider": { "size": [0.2, 1], "isTrigger": true }, "Ear": {} } ]
            },
            { "name": "Coin", "at": [5.4, 1], "CircleCollider": { "radius": 0.2, "isTrigger": true } }
            """);
        run.Frame(0.02);
        // The arm's near end lies at x = 0.5, right against the cart's own box, but parts of one
        // body do not meet each other.
        Assert.Equal(0, run.Get<Ear>("Arm").Begun);

        run.Root.Find("Cart")!.Position = new Vector3(4, 1, 0);
        run.Frame(0.02);
        // A child's position counts from its parent: the arm's middle is now at 4 + 2 = 6 and it
        // reaches from 5.5 to 6.5. It still overlaps the coin, which ends at 5.6, so no second
        // contact begins.
        run.Root.Find("Arm")!.Position = new Vector3(2, 0, 0);
        run.Frame(0.02);
        var touched = run.Physics.At(new(6.4f, 1)).ConvertAll(collider => collider.Object.Name);
        // MoveTo keeps the arm where it stands in the world, so the cart can leave without it. No
        // frame follows, so the last query must find the arm at 6.4 at once.
        run.Root.Find("Arm")!.MoveTo(run.Root.Find("Yard")!);
        run.Root.Find("Cart")!.Position = Vector3.Zero;

        // The cart hears the contact too, because the arm's collider belongs to the cart's Body.
        Assert.Equal((1, 1), (run.Get<Ear>("Arm").Begun, run.Get<Ear>("Cart").Begun));
        Assert.Equal(["Arm"], touched);
        Assert.Equal(["Arm"], run.Physics.At(new(6.4f, 1)).ConvertAll(collider => collider.Object.Name));
    }

    [Fact]
    public void A_wall_hears_nothing_of_what_hangs_on_it()
    {
        // The bell hangs at 5 + 3 = 8, exactly where the hand is. Unlike the cart above, the wall
        // has no Body, so what touches its child is told to the child alone.
        using var run = Yard("""
            { "name": "Wall", "at": [5, 5], "BoxCollider": {}, "Ear": {}, "children": [ { "name": "Bell", "at": [3, 0], "CircleCollider": {}, "Ear": {} } ] },
            { "name": "Hand", "at": [8, 5], "Body": { "movedBy": "Object" }, "CircleCollider": {} }
            """);

        run.Frame(0.02);

        Assert.Equal((0, 1), (run.Get<Ear>("Wall").Begun, run.Get<Ear>("Bell").Begun));
    }

    [Fact]
    public void A_surface_that_changes_reaches_all_that_is_made_of_it()
    {
        using var run = Yard(
            """{ "name": "Ball", "at": [0, 3], "Body": {}, "CircleCollider": { "surface": "rubber" } }""",
            ("surfaces/rubber", """{ "friction": 0 }"""));
        // The surface is changed after the scene was built, so the collider must follow the shared
        // surface and not the values it was made with.
        run.Content.Find<Surface>("rubber")!.bounce = 1;
        var ball = run.Root.Find("Ball")!;

        run.Advance(0.9);

        // Only a ball that has bounced moves upwards: one still falling has a negative speed, and
        // one that lies on the ground has almost none.
        Assert.InRange(ball.Get<Body>()!.Velocity.Y, 4, 7);
    }

    [Theory]
    [InlineData("""[[[0, 0], [3, 0], [3, 1], [1, 1], [1, 3], [0, 3]]]""", 0.5f, 2.5f, 2.5f, 2.5f)]
    [InlineData("""[[[0, 3], [1, 3], [1, 1], [3, 1], [3, 0], [0, 0]]]""", 0.5f, 2.5f, 2.5f, 2.5f)]
    [InlineData("""[[], [[0, 0], [1, 0], [1, 1]], [[4, 4], [6, 4], [6, 6], [4, 6]]]""", 5, 5, 2, 2)]
    public void A_polygon_is_filled_whatever_its_form(string paths, float insideX, float insideY, float outsideX, float outsideY)
    {
        // The paths count from the rock's place, hence the 10 added to each point below. The first
        // two rows are one L shape with its points in opposite orders, tested in its upright arm
        // and in its notch; the third has an empty path and two separate pieces, with a point in
        // the gap between them.
        using var run = Yard($$"""{ "name": "Rock", "at": [10, 10], "PolygonCollider": { "paths": {{paths}} } }""");

        Assert.Single(run.Physics.At(new(10 + insideX, 10 + insideY)));
        Assert.Empty(run.Physics.At(new(10 + outsideX, 10 + outsideY)));
    }

    [Fact]
    public void A_polygon_without_points_has_the_form_of_its_picture()
    {
        // A hundred units of the drawing make one unit of the scene, and y is turned over. The
        // cloud's pivot is its lower left corner, so (11.8, 11.8) is (180, 20) in the drawing,
        // inside the small square; (11.4, 11.4) is (140, 60), between square and triangle. The
        // card has no outline and no pivot: it fills its whole box, 1 to each side of its place.
        using var run = Yard(
            """
            { "name": "Cloud", "at": [10, 10], "Picture": { "art": "shapes#cloud" }, "PolygonCollider": {} },
            { "name": "Card", "at": [20, 10], "Picture": { "art": "shapes#card" }, "PolygonCollider": {} }
            """,
            ("art/shapes.svg", """
                <svg viewBox="0 0 400 200">
                  <g id="cloud" data-box="0 0 200 200" data-pivot="0 200" data-outline="0,200 200,200 0,0;150,0 200,0 200,50 150,50"/>
                  <g id="card" data-box="200 0 200 200"/>
                </svg>
                """));

        Assert.Equal([1, 1, 0], new Vector2[] { new(10.5f, 10.5f), new(11.8f, 11.8f), new(11.4f, 11.4f) }.Select(point => run.Physics.At(point).Count));
        Assert.Equal([1, 0], new Vector2[] { new(19.1f, 10.9f), new(21.1f, 10) }.Select(point => run.Physics.At(point).Count));
    }

    [Fact]
    public void Distance_counts_from_edge_to_edge()
    {
        // A square with sides of √2, turned by 45 degrees, has its corners 1 from the middle. The
        // pill's left edge is at 4 - 0.5 = 3.5, which leaves a distance of 3.5 - 1 = 2.5.
        using var run = Yard("""
            { "name": "Hand", "at": [0, 9], "turn": 45, "BoxCollider": { "size": [1.41421356, 1.41421356] } },
            { "name": "Pill", "at": [4, 9], "CapsuleCollider": { "size": [1, 3] } },
            { "name": "Closed", "hidden": true, "children": [ { "name": "Unseen", "PolygonCollider": { "isTrigger": true } } ] }
            """);
        var (hand, pill) = (run.Get<BoxCollider>("Hand"), run.Get<CapsuleCollider>("Pill"));

        Assert.Equal(2.5f, hand.DistanceTo(pill), tolerance: 0.01f);
        hand.Object.Position = new Vector3(2.6f, 9.9f, 0);
        // The hand's right corner is now at 3.6, beyond the pill's edge at 3.5. Overlap counts as
        // exactly 0, not as a negative distance.
        Assert.Equal(0, hand.DistanceTo(pill));
        // What is hidden, by itself or by a parent, is infinitely far away, so a search for the
        // nearest collider passes over it.
        Assert.Equal(float.PositiveInfinity, hand.DistanceTo(run.Get<PolygonCollider>("Unseen")));
        pill.Object.Shown = false;
        Assert.Equal(float.PositiveInfinity, hand.DistanceTo(pill));
    }

    /// <summary>A scene with a floor at height 0.</summary>
    /// <summary>Drawn outlines have many points nearly on one line: between them nothing may be left open.</summary>
    [Fact]
    public void A_polygon_is_solid_all_over()
    {
        const float near = 0.05f; // the edge itself may be a little off

        // The fixed seed draws the same 300 outlines in every run, so the number in a fault
        // message leads back to its outline.
        var chance = new Random(1);
        List<string> faults = [];
        using var run = TestRun.Scene("""{ "name": "Rock", "PolygonCollider": {} }""");
        var rock = run.Get<PolygonCollider>("Rock");
        for (var number = 0; number < 300; number++)
        {
            var outline = Draw(chance);
            rock.paths = [outline];
            run.Do(rock.Renew);
            var (open, places) = (0, 0);
            for (var y = -3f; y < 3; y += 0.3f)
                for (var x = -3f; x < 3; x += 0.3f)
                {
                    var place = new Vector2(x, y);
                    // Places close to an edge are left out, since rounding may put them on either
                    // side. The remainder joins the last point to the first.
                    if (outline.Index().Any(point => DistanceTo(place, point.Item, outline[(point.Index + 1) % outline.Count]) < near))
                        continue;

                    places++;
                    // A place counts as a fault both when the physics has a hole inside the
                    // outline and when it fills something outside.
                    open += run.Physics.At(place).Count > 0 == IsWithin(place, outline) ? 0 : 1;
                }

            if (open > 0)
                faults.Add($"{number}: {open} of {places} places, {outline.Count} points");
        }

        Assert.Empty(faults);

        // Rays of odd lengths from the middle, and points on the way from one end to the next that stray by less than a hair.
        static List<Vector2> Draw(Random chance)
        {
            var corners = chance.Next(3, 9);
            // Each corner has its own slice of the circle and strays over at most 0.6 of it, so
            // the corners go round in order. With four corners, the second lies between 90 and 144
            // degrees and the third begins at 180.
            Vector2[] ends = [.. Enumerable.Range(0, corners).Select(i => (0.8f + 2 * chance.NextSingle()) * Turned(MathF.Tau * (i + 0.6f * chance.NextSingle()) / corners))];
            // Each side gives its corner and the points at a quarter, a half and three quarters.
            // These stray by at most 0.002 in x and y, far less than the margin left out around
            // the edges.
            return
            [
                .. from i in Enumerable.Range(0, corners)
                   from step in Enumerable.Range(0, 4)
                   let stray = step == 0 ? 0 : 0.004f * (chance.NextSingle() - 0.5f)
                   select Vector2.Lerp(ends[i], ends[(i + 1) % corners], step / 4f) + new Vector2(stray, -stray),
            ];
        }

        static Vector2 Turned(float angle) => new(MathF.Cos(angle), MathF.Sin(angle));

        static bool IsWithin(Vector2 place, List<Vector2> outline) => outline.Index().Count(point =>
        {
            var (one, next) = (point.Item, outline[(point.Index + 1) % outline.Count]);
            // Counts the sides that a ray to the right crosses; an odd count means inside. The
            // first condition also keeps level sides, where both heights are equal, from reaching
            // the division by zero.
            return one.Y > place.Y != next.Y > place.Y && place.X < (next.X - one.X) * (place.Y - one.Y) / (next.Y - one.Y) + one.X;
        }) % 2 == 1;

        static float DistanceTo(Vector2 place, Vector2 one, Vector2 next)
        {
            var way = next - one;
            // The clamp holds the nearest point between the two ends. They must differ, or the
            // division by the squared length gives no number.
            return Vector2.Distance(place, one + way * Math.Clamp(Vector2.Dot(place - one, way) / way.LengthSquared(), 0, 1));
        }
    }

    /// <summary>
    /// The things are one or more JSON objects parted by commas, and become siblings of the ground,
    /// a line along y = 0 from x = -20 to 20. Single braces are JSON here; only double ones insert
    /// a value.
    /// </summary>
    private static Run Yard(string things, params (string, string)[] files) => TestRun.Scene(
        $$"""{ "name": "Yard", "children": [ { "name": "Ground", "OutlineCollider": { "points": [[-20, 0], [20, 0]] } }, {{things}} ] }""", files);

    /// <summary>
    /// Counts per object, so a test can tell a contact that lasted from one that ended and began
    /// again.
    /// </summary>
    private sealed class Ear : Component
    {
        public int Begun { get; private set; }
        public int Stayed { get; private set; }

        protected override void OnContactBegin(Contact contact) => Begun++;
        protected override void OnContactStay(Contact contact) => Stayed++;
    }
}
