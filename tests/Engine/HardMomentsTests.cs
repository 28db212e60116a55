/*
 * Runs physics through four demanding situations: a fast slide through a maze, a runner between
 * walls, a ball on a tiled floor and a drawn loop that falls around a drop. Two small components
 * at the end, MazeHero and WallRunner, steer their bodies in OnPhysicsStep and record what they
 * meet, and the tests read these records afterwards. In a tile map, row r fills the height from -r
 * - 1 to -r, so the cells of the top row have y = -1.
 */
namespace Lumenwise.Tests;

/// <summary>The moments of the mini-games that ask the most of physics, each on a small scene.</summary>
public sealed class HardMomentsTests
{
    /// <summary>
    /// The corner tile is solid only in a strip of 0.1 along its right and upper side. A body can
    /// enter it from the left and leave it downwards.
    /// </summary>
    private static readonly (string, string)[] tiles =
    [
        ("tiles/wall", """{ "letter": "#", "isSolid": true }"""),
        ("tiles/corner", """{ "letter": "7", "shape": [[0.9, 0], [1, 0], [1, 1], [0, 1], [0, 0.9], [0.9, 0.9]] }"""),
    ];

    /// <summary>A cell a step: every one is visited, the turn taken at the deflector, the slide goes on behind the teleport.</summary>
    [Fact]
    public void A_slide_through_a_maze_misses_no_cell()
    {
        using var run = TestRun.Scene(
            """
            {
              "name": "Maze",
              "children": [
                {
                  "name": "Walls", "layer": 19, "TileCollider": {},
                  "TileMap": { "tiles": ["wall", "corner"], "rows": ["#########", "#     7##", "###### ##", "# #### ##", "# #######", "# #######", "#########"] }
                },
                { "name": "Corner", "at": [6.5, -1.5], "BoxCollider": { "size": [0.5, 0.5], "isTrigger": true } },
                { "name": "Hero", "at": [1.5, -1.5], "Body": { "gravity": 0 }, "BoxCollider": { "size": [0.5, 0.5], "isTrigger": true }, "MazeHero": {} }
              ]
            }
            """,
            tiles);

        // The slide takes 11 steps; the rest show that the hero stays where he stopped.
        for (var step = 0; step < 20; step++)
            run.Frame(0.02);

        Assert.Equal(
            [new(1, -2), new(2, -2), new(3, -2), new(4, -2), new(5, -2), new(6, -2), new(6, -3), new(6, -4), new(1, -4), new(1, -5), new(1, -6)],
            run.Get<MazeHero>("Hero").Visited);
        Assert.Equal(new Vector3(1.5f, -5.5f, 0), run.Root.Find("Hero")!.Position);
    }

    /// <summary>Along whole floors and walls a runner feels exactly one side, never the seams.</summary>
    [Fact]
    public void A_runner_feels_only_the_sides_that_he_touches()
    {
        using var run = TestRun.Scene(
            """
            {
              "name": "Level",
              "children": [
                { "name": "Ground", "TileCollider": { "friction": 0 }, "TileMap": { "tiles": ["wall"], "rows": ["#      #", "#      #", "#      #", "#      #", "#      #", "########", "########"] } },
                { "name": "Runner", "at": [3.5, -4], "Body": { "isUpright": true }, "BoxCollider": { "size": [0.62, 1.04], "friction": 0 }, "WallRunner": {} }
              ]
            }
            """,
            tiles);
        var runner = run.Get<WallRunner>("Runner");

        // The runner has 6 - 0.62 = 5.38 units between the walls and does 5 a second. He turns
        // after about 0.64 seconds and then every 1.08, which makes 4 turns.
        run.Advance(4);
        var (turns, sides) = (runner.Turns, runner.Sides);
        // He starts 0.04 from the left wall, with a new set of sides, and slides down 5 * 0.6 = 3
        // units. His feet end near -4.1, above the floor at -5, so that the wall is the only side
        // he can touch.
        runner.Object.Position = new Vector3(1.35f, -0.6f, 0);
        (runner.direction, runner.Sides) = (-1, []);
        runner.slides = true;
        run.Advance(0.6);

        Assert.InRange(turns, 3, 5);
        // The set compares normals exactly, so a seam that pushed back at even a slight angle
        // would appear as a fourth side.
        Assert.Equal([new(-1, 0), new(0, 1), new(1, 0)], sides.OrderBy(side => side.X));
        Assert.Equal([new(1, 0)], runner.Sides);
    }

    [Fact]
    public void A_ball_rolls_over_tiles_as_over_glass_and_rests_when_nobody_steers()
    {
        using var run = TestRun.Scene(
            $$"""
            {
              "name": "Level",
              "children": [
                { "name": "Ground", "at": [-5, 0], "TileCollider": {}, "TileMap": { "tiles": ["wall"], "rows": ["{{new string('#', 60)}}"] } },
                { "name": "Ball", "at": [0, 0.3], "Body": { "mass": 1 }, "CircleCollider": { "radius": 0.3 } }
              ]
            }
            """,
            tiles);
        run.Physics.Gravity = new Vector2(0, -15);
        var ball = run.Get<Body>("Ball");
        run.Advance(0.5);

        var (slowest, highest) = (10f, 0f);
        // 10 seconds at no more than 3 a second are 30 units, and the floor reaches to x = 55, so
        // the ball never runs off its end.
        for (var frame = 0; frame < 600; frame++)
        {
            ball.Push(new Vector2(5, 0));
            run.Frame(1 / 60.0);
            // The cap comes before the measuring, so the slowest speed cannot be above 3, and a
            // jolt from a seam would show as a dip below 2.9 or as vertical speed.
            ball.Velocity = new Vector2(MathF.Min(ball.Velocity.X, 3), ball.Velocity.Y);
            highest = MathF.Max(highest, MathF.Abs(ball.Velocity.Y));
            // The first frames are left out because the ball is still gaining speed.
            if (frame > 120)
                slowest = MathF.Min(slowest, ball.Velocity.X);
        }

        Assert.InRange(slowest, 2.9f, 3);
        Assert.InRange(highest, 0, 0.01f);
    }

    /// <summary>A stroke with a loop is drawn in the air and let go: it falls, holds together, and a drop caught in the loop stays there.</summary>
    [Fact]
    public void A_drawn_line_that_crosses_itself_falls_as_one()
    {
        using var run = TestRun.Scene("""
            {
              "name": "Sheet",
              "children": [
                { "name": "Ground", "at": [0, -3], "BoxCollider": { "size": [20, 1] } },
                { "name": "Drop", "at": [0, 0.2], "Body": { "movedBy": "Object" }, "CircleCollider": { "radius": 0.3 } },
                { "name": "Drawing", "Body": { "movedBy": "Object" }, "StrokeCollider": { "isTrigger": true } }
              ]
            }
            """);
        // With the step as long as a frame, each new piece of outline gets its own physics step.
        run.Clock.PhysicsStep = 1 / 60.0;
        var (line, drop) = (run.Get<Body>("Drawing"), run.Get<Body>("Drop"));
        var stroke = run.Get<StrokeCollider>("Drawing");

        List<Vector2> way = [];
        // The angle runs about 1 radian past the full circle while the radius grows by only 0.126
        // in a turn. That is less than the stroke's width of 0.16, so the end overlaps the
        // beginning.
        for (var angle = -0.5f; angle < MathF.Tau + 0.5f; angle += 0.12f)
        {
            way.Add(new Vector2(MathF.Sin(angle), -MathF.Cos(angle)) * (1 + angle * 0.02f));
            stroke.outline = Widen(way, 0.08f);
            run.Frame(1 / 60.0);
        }

        // Until now the line was a trigger and neither body was moved by physics. All is switched
        // between two frames, so the drop cannot fall before the loop is solid around it.
        stroke.isTrigger = false;
        (line.movedBy, drop.movedBy) = (MovedBy.Physics, MovedBy.Physics);
        line.Mass = way.Count * 0.02f;
        run.Advance(6);

        // The ground's top is at -2.5 and the loop reaches about 1.2 below its origin, which puts
        // the object near -1.3.
        Assert.InRange(line.Object.Position.Y, -1.6f, -1.2f);
        Assert.InRange(Vector3.Distance(line.Object.Position, drop.Object.Position), 0, 1);
        Assert.InRange(line.Velocity.Length(), 0, 0.3f);
        // The mass given by hand, 61 points * 0.02 = 1.22, must survive the fall.
        Assert.Equal(way.Count * 0.02f, line.Mass);
    }

    /// <summary>One side there, the other one back.</summary>
    private static List<Vector2> Widen(List<Vector2> way, float half)
    {
        List<Vector2> there = [], back = [];
        for (var i = 0; i < way.Count; i++)
        {
            // The last point takes the direction of the piece before it, and a lone point, as in
            // the first frame of a stroke, points along x.
            var direction = Vector2.Normalize(i + 1 < way.Count ? way[i + 1] - way[i] : i > 0 ? way[i] - way[i - 1] : Vector2.UnitX);
            var side = new Vector2(-direction.Y, direction.X) * half;
            there.Add(way[i] + side);
            back.Insert(0, way[i] - side);
        }

        return [.. there, .. back];
    }

    private sealed class MazeHero : Component
    {
        private Vector2 direction = new(1, 0);
        /// <summary>
        /// Set by the contact with the corner and used up at the next wall, so the contact has to
        /// come before the step that finds that wall.
        /// </summary>
        private Vector2? turn;

        public List<Point> Visited { get; } = [];

        protected override void OnPhysicsStep()
        {
            if (direction == Vector2.Zero)
                return;

            var body = Object.Get<Body>()!;
            // With a step of 0.02 seconds this is 50 units a second, exactly one cell a step. The
            // product fits the grid only at that step length.
            body.Velocity = direction * (float)Run.Clock.PhysicsStep * 2500;
            var map = Run.Root.Find("Walls")!.Get<TileMap>()!;
            var cell = map.CellAt(new Vector2(Object.Position.X, Object.Position.Y));
            Visited.Add(cell);
            if (cell == new Point(6, -4))
            {
                Object.Position = new Vector3(map.MiddleOf(new Point(1, -4)), 0);
                // Without this stop the old speed would carry him on in the same step, and the
                // cell behind the teleport would be missing from Visited.
                body.Velocity = Vector2.Zero;
            }

            var here = new Vector2(Object.Position.X, Object.Position.Y);
            // From the middle of a cell 0.8 reaches 0.3 into the next one. Only layer 19, the
            // walls, is asked, so the ray ignores the corner's trigger and the hero himself.
            if (Run.Physics.FirstHit(here, here + direction * 0.8f, new LayerMask(19)) is null)
                return;

            // Back to the middle of the cell, so that no error adds up. With no turn waiting, the
            // direction becomes zero and the slide is over; otherwise he leaves in this same step
            // and the cell is listed once.
            Object.Position = new Vector3(map.MiddleOf(map.CellAt(here)), 0);
            body.Velocity = Vector2.Zero;
            (direction, turn) = (turn ?? Vector2.Zero, null);
            if (direction != Vector2.Zero)
                body.Velocity = direction * (float)Run.Clock.PhysicsStep * 2500;
        }

        protected override void OnContactBegin(Contact contact)
        {
            if (contact.Other.Object.Name == "Corner")
                turn = new Vector2(0, -1);
        }
    }

    private sealed class WallRunner : Component
    {
        public int direction = 1;
        public bool slides;

        public HashSet<Vector2> Sides { get; set; } = [];
        public int Turns { get; private set; }

        protected override void OnPhysicsStep()
        {
            var body = Object.Get<Body>()!;
            // The vertical speed is left to gravity unless he slides.
            body.Velocity = new Vector2(5 * direction, slides ? -5 : body.Velocity.Y);
        }

        protected override void OnContactBegin(Contact contact) => OnContactStay(contact);

        protected override void OnContactStay(Contact contact)
        {
            Sides.Add(contact.Normal);
            // Normals point towards the runner, so a wall ahead has a normal against his
            // direction. After the turn the product is positive, and a contact that lasts does not
            // turn him back; the floor gives 0.
            if (slides || contact.Normal.X * direction >= 0)
                return;

            direction = -direction;
            Turns++;
        }
    }
}
