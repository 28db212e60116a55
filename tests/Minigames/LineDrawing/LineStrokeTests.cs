/*
 * Sends finger events into a running LineGame and checks which lines and dots are left on the
 * sheet, and whether the drop is let go. Most tests begin through Start, which puts the small
 * Sheet in place of the shipped levels; two play shipped level 2 instead. Way spreads a few corner
 * points over many frames, and game.Draw turns them into a press, moves and a release. Where
 * several fingers, a lost window or a precise moment matter, the events are given one by one with
 * waits between them, and their order is then what is tested.
 */
namespace Lumenwise.Tests.Minigames;

public sealed class LineStrokeTests
{
    // A wall in the middle, and ground to lie on.
    private const string Sheet = """
        {
          "green": "green", "yellow": "yellow", "pin": "pin", "guide": "guide", "pen": "pen", "drop": "character", "pot": "target", "chapterNames": [ "Chapter 1" ],
          "levels": [ {
            "characterPosition": [-1.5, 2.8], "targetPosition": [1.7, -2.5],
            "obstacles": [ { "shape": "Square", "at": [0, 0], "size": [0.4, 2] }, { "shape": "Square", "at": [0, -3], "size": [4.2, 0.4] } ],
            "guides": [ [[-1, 1], [1, 1]] ]
          } ]
        }
        """;

    /// <summary>Where the line goes, as far as it can be told: its first and its last point.</summary>
    [Theory]
    [InlineData("a line", -1, 2, -0.5, 2, 1, 2, -1, 1)]
    [InlineData("against the wall", -1.5, 0, -0.5, 0, 1.5, 0, -1.5, -0.2)]
    [InlineData("over the wall", -1, 0, 0, 1.6, 1, 0, -1, 1)]
    [InlineData("out of the wall", 0, 0, 0.1, 0, 1.5, 0, 0.3, 1.5)]
    [InlineData("off the sheet", -1, 2, -1.5, 2, -2.6, 2, -1, -2.15)]
    [InlineData("in from the desk", -2.6, 2, -1.5, 2, 1, 2, -2.1, 1)]
    [InlineData("into the buttons", 0, 2, 0, 2.5, 0, 3.8, 0, 0)]
    public void A_line_goes_where_the_finger_goes_and_through_nothing(string _, float x1, float y1, float x2, float y2, float x3, float y3, float from, float to)
    {
        using var game = Start();

        // Three points with 20 frames each give 41 places: one press, 40 moves, then the release
        // at the last of them.
        game.Draw(Way(20, new(x1, y1), new(x2, y2), new(x3, y3)));

        // Single also fails if the stroke became a dot or was broken into two lines.
        var line = game.Lines.Single();
        var points = line.FindAll<Line>()[0].points;
        Assert.InRange(points[0].X, from - 0.15f, from + 0.15f);
        // There is more room to the left than to the right. For "against the wall" the end may lie
        // from -0.45 to -0.05: the finger went on to 1.5, but the line must have stopped at the
        // wall, whose left side is at -0.2.
        Assert.InRange(points[^1].X, to - 0.25f, to + 0.15f);
        // Each piece between neighbouring points is asked for by itself, so a line that leaps over
        // the wall between two free points fails too.
        Assert.All(points.Zip(points.Skip(1)), pair => Assert.True(game.Pen.canPassWhenDraw(pair.First, pair.Second)));
        Assert.Equal(MovedBy.Physics, line.Get<Body>()!.movedBy);
    }

    /// <summary>
    /// Start, length of the way, then the dots and lines that come of it. A way of 0.04 is still a
    /// tap, one of 0.3 is a line. At x = 0 and y = 0.5 the finger is inside the wall, and nothing
    /// is drawn.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, 1, 0)]
    [InlineData(-1, 0.04f, 1, 0)]
    [InlineData(-1, 0.3f, 0, 1)]
    [InlineData(0, 0, 0, 0)] // the wall
    public void A_tap_makes_a_dot(float x, float way, int dots, int lines)
    {
        using var game = Start();

        game.Draw(Way(3, new(x, 0.5f), new(x + way, 0.5f)));

        Assert.Equal((dots, lines), (game.Dots, game.Lines.Count));
        // This holds for the row in the wall too: the drop is let go although nothing was drawn.
        Assert.NotEqual(MovedBy.Nothing, game.Game.currentLevel!.character.Object.Get<Body>()!.movedBy);
    }

    /// <summary>Or where it began, if there is no room for it.</summary>
    [Theory]
    [InlineData(0.8f, 0.8f)]
    [InlineData(0, -0.25f)]
    public void A_line_against_the_wall_becomes_a_dot_where_the_finger_is_lifted(float to, float dot)
    {
        using var game = Start();

        // The line begins just left of the wall, whose side is at -0.2. Lifted at 0.8 the finger
        // is past it, and the dot lies there; lifted at 0 it is inside the wall, so the dot falls
        // back to -0.25.
        game.Draw(Way(10, new(-0.25f, 0.5f), new(to, 0.5f)));

        Assert.Empty(game.Lines);
        Assert.InRange(game.Run.Root.Find("Dot")!.Position.X, dot - 0.1f, dot + 0.1f);
    }

    /// <summary>It is over before the next frame has come.</summary>
    [Fact]
    public void A_flick_is_a_line_on_a_slow_device_too()
    {
        using var game = Start(framesASecond: 20);

        game.Draw([new(-1.5f, 2)]);
        // Two points are one press and one move, so the whole line has only three frames, or 0.15
        // seconds at 20 frames a second.
        game.Draw([new(-1, 1), new(1, 2)]);

        Assert.Equal((1, 1), (game.Dots, game.Lines.Count));
        var points = game.Lines[0].FindAll<Line>()[0].points;
        // From (-1, 1) to (1, 2) it is about 2.24, so nearly the whole way must be there, not just
        // a stub.
        Assert.True(Vector2.Distance(points[0], points[^1]) > 2);
    }

    [Fact]
    public void Only_a_finger_on_the_sheet_draws_and_one_at_a_time()
    {
        using var game = Start();
        game.Draw(Way(20, new(-1, 2), new(1, 2)));
        var before = game.Lines.Single().FindAll<Line>()[0].points;

        // The press lands on a button and only then slides onto the sheet. Where a finger came
        // down decides: it starts no line and adds nothing to the one that is there.
        var button = game.Run.Root.Find("Home")!;
        var at = button.Frame!.InView.Middle;
        game.Run.Take(new PressEvent(0, at));
        game.Wait(0.1);
        game.Run.Take(new MoveEvent(0, game.ToView(new(0, 1.5f))));
        game.Wait(0.1);
        game.Run.Take(new ReleaseEvent(0, game.ToView(new(1, 1.5f))));
        game.Wait(0.1);
        Assert.Equal((1, 0), (game.Lines.Count, game.Dots));
        Assert.Equal(before, game.Lines[0].FindAll<Line>()[0].points);

        game.Draw([new(-2.5f, 1)]); // on the desk
        game.Draw([new(0, 3.6f)]);
        Assert.Equal((1, 0), (game.Lines.Count, game.Dots));

        // The second finger comes down and is lifted while the first still draws. It must leave no
        // dot, and must not end the line of the first.
        game.Run.Take(new PressEvent(0, game.ToView(new(-1, 1.5f))));
        game.Wait(0.1);
        game.Run.Take(new PressEvent(1, game.ToView(new(1, -1))));
        game.Wait(0.1);
        game.Run.Take(new ReleaseEvent(1, game.ToView(new(1, -1))));
        game.Run.Take(new MoveEvent(0, game.ToView(new(1, 1.5f))));
        game.Wait(0.1);
        game.Run.Take(new ReleaseEvent(0, game.ToView(new(1, 1.5f))));
        game.Wait(0.1);
        Assert.Equal((2, 0), (game.Lines.Count, game.Dots));
    }

    /// <summary>As with a pencil: its ball comes down before the finger or after it, rolls a little, and stays.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_hand_that_rests_on_the_sheet_gives_way_to_the_finger(bool isHandFirst)
    {
        using var game = Start();
        Press(isHandFirst);
        Press(!isHandFirst);
        game.Run.Take(new MoveEvent(0, game.ToView(new(1.3f, -1))));
        game.Wait(0.1);
        Draw(2);
        var points = game.Lines.Single().FindAll<Line>()[0].points;
        // The only line runs from -1 to 1, which is the way of the finger. The hand lay at 1 and
        // rolled to 1.3, and has left nothing.
        Assert.Equal((-1, 1), (MathF.Round(points[0].X, 1), MathF.Round(points[^1].X, 1)));

        // The hand, pointer 0, has not been lifted yet: a hand that has once given way must not
        // hinder the next line either, nor leave a dot when it goes.
        game.Run.Take(new PressEvent(1, game.ToView(new(-1, 1.5f))));
        game.Wait(0.1);
        Draw(1.5f);
        game.Run.Take(new ReleaseEvent(0, game.ToView(new(1.3f, -1))));
        game.Wait(0.1);
        Assert.Equal((2, 0), (game.Lines.Count, game.Dots));
        // The finger gave only a press, one far move and a release, so the points between them
        // come from the game.
        Assert.True(game.Lines[1].FindAll<Line>()[0].points.Count > 5);

        // The hand is pointer 0 and the finger pointer 1 in both cases; only the order in which
        // they come down changes.
        void Press(bool isHand)
        {
            game.Run.Take(isHand ? new PressEvent(0, game.ToView(new(1, -1))) : new PressEvent(1, game.ToView(new(-1, 2))));
            game.Wait(0.1);
        }

        void Draw(float y)
        {
            game.Run.Take(new MoveEvent(1, game.ToView(new(1, y))));
            game.Wait(0.5);
            game.Run.Take(new ReleaseEvent(1, game.ToView(new(1, y))));
            game.Wait(0.1);
        }
    }

    /// <summary>Its way back to where it began is no rest.</summary>
    [Fact]
    public void A_ring_is_drawn_to_its_end_also_beside_a_hand()
    {
        using var game = Start();
        var ring = Way(30, new(-1, 2), new(0, 2), new(-0.5f, 1.2f), new(-1, 2)).ToList();
        game.Draw(ring, () =>
        {
            // The hand comes down when the ring has just three points. Were the line ended there,
            // it would miss the ten points that are wanted below.
            if (game.Pen.newVerticies.Count == 3)
                game.Run.Take(new PressEvent(1, game.ToView(new(1, -1))));
            game.Run.Take(new MoveEvent(1, game.ToView(new(1.3f, -1))));
        });

        Assert.InRange(game.Lines.Single().FindAll<Line>()[0].points.Count, 10, 40);
    }

    /// <summary>As another window comes, the mouse is let go for him: half a line would only let the drop fall.</summary>
    [Fact]
    public void Whoever_is_called_away_in_the_middle_of_a_line_finds_the_sheet_without_it()
    {
        using var game = new LineGame(2);
        game.Run.Take(new PressEvent(0, game.ToView(new Vector2(0.2f, 1))));
        game.Wait(0.1);
        game.Run.Take(new MoveEvent(0, game.ToView(new Vector2(1.2f, 1.2f))));
        game.Wait(0.5);
        // No frame is played between the release and the loss of focus. The release alone would
        // look like a finished line.
        game.Run.Take(new ReleaseEvent(0, game.Run.Input.Pointer));
        game.Run.Take(new FocusEvent(false));
        game.Wait(5);
        game.Run.Take(new FocusEvent(true));
        game.Wait(5);

        // No ink is used and the drop is still there after ten seconds, so the stroke was taken
        // back before it let the drop go.
        Assert.Equal((0, 0, false), (game.Lines.Count, game.Ink.usedInk, game.IsLost));
        Assert.True(game.Trace(new LineHand()));
    }

    /// <summary>The sheet lies elsewhere then: the line ends where the finger last was on it, and goes nowhere by itself. Another finger can draw at once.</summary>
    [Fact]
    public void A_window_that_changes_its_shape_ends_the_line()
    {
        using var game = new LineGame(2);
        game.Run.Take(new PressEvent(0, game.ToView(new Vector2(0.2f, 1))));
        game.Wait(0.1);
        var end = new Vector2(1.2f, 1.2f);
        game.Run.Take(new MoveEvent(0, game.ToView(end)));
        game.Wait(0.5);

        game.Run.Do(() => game.Run.Screen.Window = new Point(1280, 720));
        game.Wait(0.3);
        game.Run.Take(new MoveEvent(0, game.ToView(Vector2.Zero)));
        game.Wait(0.3);
        Assert.Single(game.Lines);
        // The end is turned into a world place only now, after the change, because the line has
        // moved with the sheet.
        Assert.InRange(Vector2.Distance(game.Pen.newVerticies[^1], game.Game.sheet.WorldPlace.Outward(end)), 0, 0.1f);

        // The first finger is still down here. Its late release below must add neither a dot nor a
        // third line.
        game.Run.Take(new PressEvent(1, game.ToView(new Vector2(-1, 1))));
        game.Wait(0.1);
        game.Run.Take(new MoveEvent(1, game.ToView(Vector2.One)));
        game.Wait(0.3);
        game.Run.Take(new ReleaseEvent(1, game.ToView(Vector2.One)));
        game.Wait(0.3);
        game.Run.Take(new ReleaseEvent(0, game.ToView(Vector2.Zero)));
        game.Wait(0.1);
        Assert.Equal((2, 0), (game.Lines.Count, game.Dots));
    }

    [Fact]
    public void A_line_that_crosses_itself_falls_and_comes_to_rest()
    {
        using var game = Start();
        // The last leg goes down at x = -1.2 and so cuts the first one, which lies at y = -1 from
        // -1.8 to -0.6.
        game.Draw(Way(30, new(-1.8f, -1), new(-0.6f, -1), new(-1.2f, 0), new(-1.2f, -2)));
        var line = game.Lines.Single();

        game.Wait(8);

        Assert.True(line.Get<Body>()!.Velocity.Length() < 0.01f);
        Assert.InRange(line.Get<StrokeCollider>()!.Bounds.Min.Y, -4, 0);
    }

    /// <summary>A heap of lines that falls for ever makes the game crawl.</summary>
    [Fact]
    public void What_has_fallen_off_the_sheet_is_gone()
    {
        using var game = Start();
        game.Draw(Way(30, new(-1.8f, -1), new(-0.6f, -1)));
        // The ground ends at 2.1. Moved by 4 the line reaches from 2.2 to 3.4, with nothing below
        // it.
        game.Lines.Single().Position += new Vector3(4, 0, 0);

        game.Wait(3);

        Assert.Empty(game.Lines);
    }

    [Fact]
    public void A_line_is_heard_when_it_grows_breaks_the_thread_and_comes_down()
    {
        using var game = Start();
        HashSet<Clip> heard = [];

        game.Draw(Way(30, new(-1.8f, 0), new(-0.6f, 0)), Listen);
        // Exactly these two: the line must not be heard landing while it is still being drawn.
        Assert.True(heard.SetEquals([Clip("pen"), Clip("snip")]));
        game.Until(() =>
        {
            Listen();
            return heard.Contains(Clip("land"));
        });

        Clip Clip(string name) => game.Run.Content.Find<Clip>(name)!;
        void Listen() => heard.UnionWith(game.Run.Sound.Voices.ToArray().Where(voice => voice.Kind == SoundKind.Effect).Select(voice => voice.Clip));
    }

    /// <summary>A bowl of its own picture: open above, and round.</summary>
    [Fact]
    public void What_has_the_form_of_its_picture_is_solid_where_it_is_painted()
    {
        const string bowl = """{ "shape": "Custom", "obstacleType": "Yellow", "at": [0, 0], "pin": [0, -0.2], "customObstacleImg": "minigames/line-drawing/pieces#bowl" }""";
        // Replace looks for the very text of Sheet. If the wall or the guide is written
        // differently there, it silently changes nothing, and the wall stays in place of the bowl.
        using var game = new LineGame(1, files: [("sheets/line-drawing", Sheet.Replace("""{ "shape": "Square", "at": [0, 0], "size": [0.4, 2] }""", bowl).Replace("[[-1, 1], [1, 1]]", ""))]);

        Assert.True(CanBeAt(0, 0.25f));
        Assert.False(CanBeAt(0, -0.2f));
        // A box around the picture would be solid in this corner; the round bowl leaves it free.
        Assert.True(CanBeAt(0.42f, -0.3f));
        Assert.Equal(100, game.Ink.limitInk); // as wherever no guide tells more

        bool CanBeAt(float x, float y)
        {
            var at = game.Game.sheet.WorldPlace.Outward(new Vector2(x, y));
            // A way from a point to itself asks only whether that point is free.
            return game.Pen.canPassWhenDraw(at, at);
        }
    }

    private static LineGame Start(double framesASecond = 60) => new(1, framesASecond, files: [("sheets/line-drawing", Sheet)]);

    /// <summary>So many frames from each point to the next.</summary>
    private static IEnumerable<Vector2> Way(int frames, params Vector2[] points)
    {
        // Each leg stops one step before its end, because the next one begins there: no corner
        // comes twice. In all there are (points - 1) * frames + 1 places.
        for (var i = 0; i + 1 < points.Length; i++)
            for (var frame = 0; frame < frames; frame++)
                yield return Vector2.Lerp(points[i], points[i + 1], (float)frame / frames);

        yield return points[^1];
    }
}
