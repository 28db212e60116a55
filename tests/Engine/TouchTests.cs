/*
 * Feeds made-up input events into a run and checks who is touched, which finger leads and what
 * still counts as held. Take hands over an event, Frame or Advance lets time pass, and then
 * run.Input tells of pointer, leader and keys, and run.Pointing of the object that a touch belongs
 * to. The pauses between events are part of the cases, since a finger that has lain still is
 * treated otherwise than one that has just come or moved. Bell and Tapper note what reaches them.
 * Two further tests measure how frames are laid out on a canvas.
 */
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests;

public sealed class TouchTests
{
    [Fact]
    public void No_quick_tap_is_lost_and_each_kind_of_step_sees_it_once()
    {
        // All twenty events are taken before a single frame runs. IsPressed only says yes or no,
        // so taps squeezed into one frame would count as one: the run has to spread them over five
        // frames and five physics steps. A flag that stood for two steps would count too often.
        using var run = TestRun.Scene("""{ "name": "Tapper", "Tapper": {} }""");
        foreach (var frame in Enumerable.Range(0, 5))
        {
            run.Take(new PressEvent(0, new Vector2(10, 10)));
            run.Take(new ReleaseEvent(0, new Vector2(10, 10)));
            run.Take(new KeyEvent(Keys.A, IsDown: true));
            run.Take(new KeyEvent(Keys.A, IsDown: false));
        }

        run.Advance(1);

        Assert.Equal("5 5 5 5, physics 5 5 5 5", Tapper.Instance.ToString());
    }

    [Fact]
    public void A_touch_goes_to_the_topmost_that_answers()
    {
        // Deaf lies in front of the cup but has nothing that answers, so the touch goes through
        // it; Panel has no Bell either, yet isSolid lets it take touches. In a view of 1280 by 720
        // the corner reaches from x 1160 to 1260, so 1250 hits and 1270 misses. The panel has its
        // middle at 640, 140 and stands 400 high, so 640, 20 is on it, which would not be so if
        // its turn were ignored.
        using var run = TestRun.Scene("""
            {
              "name": "Room",
              "children": [
                { "name": "Camera", "Camera": {} },
                { "name": "Floor", "BoxCollider": { "size": [10, 5] }, "Bell": {} },
                { "name": "Cup", "at": [0, 0, -1], "BoxCollider": { "size": [1, 1] }, "Bell": {} },
                { "name": "Deaf", "at": [0, 0, -2], "BoxCollider": { "size": [2, 2] } },
                { "name": "Screen", "Canvas": {}, "children": [
                  { "name": "Corner", "Frame": { "hold": "UpperRight", "size": [100, 50] }, "at": [-20, -20], "Bell": {} },
                  { "name": "Panel", "turn": 90, "at": [0, 220], "Frame": { "size": [400, 100], "isSolid": true } }
                ] }
              ]
            }
            """);

        // Floor, cup, canvas in its corner, beside it, a solid panel that stands on its end, beside that.
        Assert.Equal(
            ["Floor", "Cup", "Corner", null, "Panel", "Floor"],
            new Vector2[] { new(500, 360), new(640, 360), new(1250, 30), new(1270, 30), new(640, 20), new(800, 300) }.Select(at => run.Pointing.Find(at)?.Name));

        // The finger is far from the cup when it is lifted. As the cup took the press, the drag
        // and the release are its own too, and after them the finger belongs to nobody.
        run.Take(new PressEvent(0, new Vector2(640, 360)));
        run.Take(new MoveEvent(0, new Vector2(0, 0)));
        run.Take(new ReleaseEvent(0, new Vector2(0, 0)));
        run.Advance(0.1);

        Assert.Equal("press drag release", run.Get<Bell>("Cup").heard);
        Assert.False(run.Pointing.IsTaken(0));
    }

    /// <summary>A mouse may be clicked twice in nearly half a second. On a screen, whoever is as quick means what he sees.</summary>
    [Theory]
    [InlineData("Card", true)]
    [InlineData("Well", false)]
    [InlineData("Camera", false)] // the bare ground: somebody would be sent there
    public void A_slow_double_click_touches_nothing_of_the_world_behind_a_screen(string behind, bool isMeant)
    {
        // Card and Well stay hidden but for the one that the case names. Arrow comes after Card
        // among the children and so lies above it: it gets the first tap and closes itself, which
        // bares whatever is behind.
        using var run = TestRun.Scene("""
            {
              "name": "Yard",
              "children": [
                { "name": "Camera", "Camera": {} },
                { "name": "Well", "hidden": true, "CircleCollider": { "radius": 1 }, "Bell": {} },
                { "name": "Screen", "Canvas": {}, "children": [
                  { "name": "Card", "hidden": true, "Frame": {}, "Bell": {} },
                  { "name": "Arrow", "Frame": {}, "Panel": {}, "Button": { "run": [ { "on": "Arrow", "call": "Close" } ] } }
                ] }
              ]
            }
            """);
        run.Root.Find(behind)!.Shown = true;
        // Null for the camera, which has no Bell. There only the state of the touch can tell
        // whether it was meant.
        var bell = run.Root.Find(behind)!.Get<Bell>();

        run.Tap(640, 360);
        // The first try comes about 0.2 seconds after the tap and may reach only what is on the
        // canvas. It lasts 0.1 seconds itself, so the second one comes at about 0.4, when the
        // world has to answer again. A new limit must lie between the two, or these waits must
        // change with it.
        run.Advance(0.2);
        Assert.Equal(isMeant, IsMeant());

        run.Advance(0.1);
        Assert.True(IsMeant());

        bool IsMeant()
        {
            run.Take(new PressEvent(0, new Vector2(640, 360)));
            run.Frame(0.02);
            // Read before the release, since a lifted finger is no longer taken. A touch that is
            // swallowed is taken but has no holder; one on bare ground is not taken, and one on an
            // object has its holder.
            var isMeant = !run.Pointing.IsTaken(0) || run.Pointing.HolderOf(0) is not null;
            run.Take(new ReleaseEvent(0, new Vector2(640, 360)));
            run.Advance(0.08);
            return isMeant && (bell is null || bell.heard != "");
        }
    }

    /// <summary>A name beside a thing, or a card that rises, would stay until the next touch. The thumb that holds the device trembles meanwhile.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Where_a_finger_was_lifted_nothing_is_pointed_at(bool isFinger)
    {
        using var run = TestRun.Scene("""{ "name": "Screen", "Canvas": {}, "children": [ { "name": "Sign", "Frame": {}, "Bell": {} } ] }""");
        // Half a second of lying still makes this finger the thumb that holds the device, so the
        // next one can point.
        run.Take(new PressEvent(1, new Vector2(20, 360)));
        run.Advance(0.5);
        run.Take(new PressEvent(0, new Vector2(640, 360)));
        run.Take(new MoveEvent(0, new Vector2(642, 361)));
        run.Advance(0.1);
        Assert.True(run.Get<Bell>("Sign").isPointedAt);

        // A finger is gone once it is lifted, while a mouse stays where it is with its button up.
        // So the sign remains pointed at only where IsGone is false, and the thumb that trembles
        // afterwards must not change that.
        run.Take(new ReleaseEvent(0, new Vector2(642, 361)) { IsGone = isFinger });
        run.Advance(0.1);
        run.Take(new MoveEvent(1, new Vector2(21, 360)));
        run.Advance(0.1);
        Assert.Equal(!isFinger, run.Get<Bell>("Sign").isPointedAt);
    }

    /// <summary>They come (+), are lifted (^), go somewhere (&gt;), tremble (~), lie there for half a second (.) or for long (_): who leads after the last of it, and who taps in it?</summary>
    [Theory]
    [InlineData("0+ . _ 0~", "0", "")] // alone
    [InlineData("0+ 1+", "0", "")] // two together: the first one
    [InlineData("0+ . 1+", "1", "1")] // beside a hand that lies there
    [InlineData("0+ 0> . 1+", "0", "1")] // beside a finger that has gone somewhere, and thinks
    [InlineData("0+ 0> _ 1+", "1", "1")] // but not for ever
    [InlineData("0+ . 1+ 0>", "0", "")] // that one goes on
    [InlineData("0+ 1+ 1>", "1", "")] // the hand came first, and the finger plays
    [InlineData("0+ 0> 1+ 1>", "0", "")] // both play
    [InlineData("0+ 0> . 1+ 1>", "1", "")] // the one plays on while the other thinks
    [InlineData("0+ 0> . 0~ . 1+", "0", "1")] // who stops on the way still thinks
    [InlineData("0+ . 1+ 1^ 0~", "", "")] // the hand that stays is none
    [InlineData("0+ . 1+ 1^ 0>", "0", "")] // until it plays
    [InlineData("0+ 1+ 0^ 1~", "", "")]
    [InlineData("0+ 1+ 0^ . 2+", "2", "2")]
    public void Of_several_fingers_one_leads(string course, string leads, string taps)
    {
        using var run = TestRun.Scene("""{ "name": "Screen" }""");
        var at = new Vector2[] { new(300, 300), new(600, 500), new(900, 300) };
        foreach (var deed in course.Split(' '))
        {
            // A wait has no digit and is given finger 0, which its branch does not use.
            var finger = char.IsDigit(deed[0]) ? deed[0] - '0' : 0;
            switch (deed[^1])
            {
                case '+': run.Take(new PressEvent(finger, at[finger])); break;
                case '^': run.Take(new ReleaseEvent(finger, at[finger])); break;
                // The array keeps the place that each finger has reached, so steps add up. Sixty
                // counts as going somewhere, the two of the next line as a tremble.
                case '>': run.Take(new MoveEvent(finger, at[finger] += new Vector2(60, 0))); break;
                case '~': run.Take(new MoveEvent(finger, at[finger] += new Vector2(2, 0))); break;
                // The two waits lie on either side of the time for which a finger that has stopped
                // keeps the lead. In "0+ 0> . 1+" finger 0 still leads after 0.5 seconds and
                // finger 1 only taps; with "_" 4.1 seconds have passed, and finger 1 leads.
                default: run.Advance(deed == "." ? 0.5 : 4.1); break;
            }

            // A frame for each deed keeps them apart. The tap that is read at the end is that of
            // the last deed alone: in "0+ . _ 0~" the press is long past, and there is none.
            run.Frame(0.02);
        }

        Assert.Equal((leads, taps), ($"{run.Input.Leader?.Finger}", $"{run.Pointing.Tap?.Finger}"));
    }

    /// <summary>A thumb at the side gives the screen to the other fingers until it moves. A hand that comes down beside a finger never takes it.</summary>
    [Fact]
    public void The_pointer_is_where_a_child_plays()
    {
        using var run = TestRun.Scene("""{ "name": "Screen" }""");
        Press(0, 30);
        Press(1, 600);
        run.Advance(0.3);
        // Fingers 0 and 1 have lain still for 0.7 and 0.5 seconds by now, so the one that comes
        // takes the lead from both.
        Press(2, 700);
        Assert.Equal(2, run.Input.Leader?.Finger);
        Assert.True(run.Input.IsHeld);
        Release(1, 600);
        Release(2, 700);

        Press(1, 650);
        Move(0, 35);
        Release(1, 660);
        // Finger 0 has crept from 30 to 40 in two small steps. That is still a tremble: the
        // pointer stays at 660, where finger 1 was lifted, and nothing is held although finger 0
        // is down.
        Move(0, 40);
        Assert.Equal((660, false), (run.Input.Pointer.X, run.Input.IsHeld));
        // Now it is 50 away from where it came down, which is play, and the pointer goes over to
        // it.
        Move(0, 80);
        Assert.Equal((80, true), (run.Input.Pointer.X, run.Input.IsHeld));

        // This one comes while finger 0 plays, so it counts as the hand. When finger 0 is lifted,
        // a move of 5 does not bring the pointer over, and a finger 0 that comes again leads at
        // once.
        Press(1, 900);
        Release(0, 80);
        Move(1, 905);
        Assert.Equal(80, run.Input.Pointer.X);
        Press(0, 300);
        Move(1, 900);
        Move(0, 310);
        Assert.Equal(310, run.Input.Pointer.X);

        void Press(int finger, float x) => Do(new PressEvent(finger, new Vector2(x, 400)));
        void Move(int finger, float x) => Do(new MoveEvent(finger, new Vector2(x, 400)));
        void Release(int finger, float x) => Do(new ReleaseEvent(finger, new Vector2(x, 400)));
        // Each deed lasts 0.2 seconds. The cases above depend on the sum of these pauses.
        void Do(InputEvent happened)
        {
            run.Take(happened);
            run.Advance(0.2);
        }
    }

    /// <summary>They never lie quite still, and now and then they take another hold.</summary>
    [Fact]
    public void Thumbs_that_hold_the_device_are_no_fingers()
    {
        using var run = TestRun.Scene("""{ "name": "Screen", "Canvas": {}, "children": [ { "name": "Sign", "Frame": {}, "Bell": {} } ] }""");
        var (sign, thumbs, middle) = (run.Get<Bell>("Sign"), new Vector2[] { new(30, 500), new(700, 750) }, new Vector2(640, 360));
        // Each thumb lies still for half a second before anything else happens. Without that wait
        // the first finger to play would find them still leading.
        for (var thumb = 0; thumb < 2; thumb++)
        {
            run.Take(new PressEvent(thumb, thumbs[thumb]));
            run.Advance(0.5);
        }

        for (var i = 0; i < 4; i++)
        {
            run.Take(new PressEvent(2, middle));
            run.Frame(0.02);
            // Three touches are down, but only finger 2 is not at rest. That lets its press count
            // as the first one.
            Assert.Equal((true, 1), (run.Input.IsPressed, run.Input.Touches.Count(static touch => touch.Does != Doing.Rests)));

            run.Take(new MoveEvent(2, middle + Vector2.One));
            run.Frame(0.02);
            Assert.Equal((true, middle + Vector2.One), (sign.isPointedAt, run.Input.Pointer));

            run.Take(new ReleaseEvent(2, middle) { IsGone = true });
            run.Frame(0.02);
            // The tremble is sent but not kept in the array, while the shift of 40 below is. So
            // the next time this thumb trembles about its new hold; over four rounds each of them
            // does all this twice.
            run.Take(new MoveEvent(i % 2, thumbs[i % 2] + Vector2.One));
            run.Frame(0.02);
            Assert.Equal((false, false), (sign.isPointedAt, run.Input.IsAnythingHeld));

            run.Take(new MoveEvent(i % 2, thumbs[i % 2] += new Vector2(0, 40)));
            run.Frame(0.02);
            Assert.True(run.Input.IsHeld);
            // The shift counted as play. Half a second of stillness brings the thumb back to rest,
            // or the next round would count two touches that do not rest.
            run.Advance(0.5);
        }
    }

    /// <summary>Or its batteries are nearly empty, and it never tells that the key is up. Else nobody would show a child any more how things are done.</summary>
    [Fact]
    public void A_key_under_a_cushion_does_nothing_after_a_while()
    {
        using var run = TestRun.Scene("""{ "name": "Screen" }""");
        run.Take(new KeyEvent(Keys.Space, true));
        run.Advance(1);
        Assert.True(run.Input.IsAnythingHeld);
        run.Advance(5);
        // After six seconds the key is still down, as IsKeyHeld says, but it no longer counts as
        // something held. The limit lies between one second and six. A fresh key counts at once,
        // though Space has never come up.
        Assert.Equal((false, true), (run.Input.IsAnythingHeld, run.Input.IsKeyHeld(Keys.Space)));
        run.Take(new KeyEvent(Keys.Right, true));
        run.Frame(0.02);
        Assert.True(run.Input.IsAnythingHeld);
    }

    /// <summary>It settles a little as it comes. Whoever has only held a finger still plays on as soon as he moves it.</summary>
    [Fact]
    public void A_hand_that_rests_anywhere_leaves_the_screen_to_another_finger()
    {
        using var run = TestRun.Scene("""{ "name": "Screen" }""");
        Do(new PressEvent(0, new Vector2(500, 500)), 0.1);
        // The hand slides about 32 while it settles, soon after it came. That must not make it a
        // player for good: after two seconds of stillness nothing is held.
        Do(new MoveEvent(0, new Vector2(530, 510)), 2.1);
        Assert.False(run.Input.IsAnythingHeld);

        // Twice, because the hand has to be passed over again after the other finger has been
        // lifted, not only the first time.
        for (var i = 0; i < 2; i++)
        {
            // With no time after the frame, the flags are read in the very frame that brought the
            // event. IsPressed and IsReleased would be over one frame later.
            Do(new PressEvent(1, new Vector2(800, 300)), 0);
            Assert.Equal((true, new Vector2(800, 300)), (run.Input.IsPressed, run.Input.Pointer));
            Do(new MoveEvent(1, new Vector2(810, 300)), 0);
            Assert.Equal((true, new Vector2(810, 300)), (run.Input.IsHeld, run.Input.Pointer));
            Do(new ReleaseEvent(1, new Vector2(810, 300)), 0);
            Assert.True(run.Input.IsReleased);
            run.Advance(0.1);
            Assert.Equal((false, false), (run.Input.IsHeld, run.Input.IsAnythingHeld));
        }

        Do(new PressEvent(1, new Vector2(800, 300)), 1.1);
        // Finger 1 has been still for over a second when the hand moves by 30, so the lead goes
        // back to finger 0.
        Do(new MoveEvent(0, new Vector2(560, 510)), 0);
        Assert.Equal((true, new Vector2(560, 510)), (run.Input.IsHeld, run.Input.Pointer));

        void Do(InputEvent happened, double seconds)
        {
            run.Take(happened);
            run.Frame(0.02);
            run.Advance(seconds);
        }
    }

    [Fact]
    public void Of_two_screens_the_one_that_covers_the_other_takes_the_touch()
    {
        // At 940 all three lie above each other, as the wide frames reach from 240 to 1040. Sign
        // wins by its order although its canvas is the first child; between the two canvases of
        // equal order the later child wins, which is Cover.
        using var run = TestRun.Scene("""
            {
              "name": "Room",
              "children": [
                { "name": "Above", "Canvas": { "order": 1 }, "children": [ { "name": "Sign", "at": [300, 0], "Frame": {}, "Bell": {} } ] },
                { "name": "First", "Canvas": {}, "children": [ { "name": "Covered", "Frame": { "size": [800, 100] }, "Bell": {} } ] },
                { "name": "Second", "Canvas": {}, "children": [ { "name": "Cover", "Frame": { "size": [800, 100] }, "Bell": {} } ] }
              ]
            }
            """);

        Assert.Equal(["Cover", "Sign"], new Vector2[] { new(640, 360), new(940, 360) }.Select(at => run.Pointing.Find(at)?.Name));
    }

    [Fact]
    public void A_frame_keeps_its_distance_from_its_anchors()
    {
        // Where the anchors lie apart, size is added to the distance between them: 1280 - 40 gives
        // a bar 1240 wide. Its pivot is 10 above the lower edge, at -360 + 10 = -350. The sign
        // hangs on the right end of the bar, 5 inwards: 620 - 5 = 615, seen from the bar.
        using var run = TestRun.Scene("""
            {
              "name": "Screen", "Canvas": {}, "children": [
                { "name": "Bar", "at": [0, 10], "Frame": { "anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0.5, 0], "size": [-40, 80] }, "children": [
                  { "name": "Sign", "at": [-5, 0], "Frame": { "anchorMin": [1, 0.5], "anchorMax": [1, 0.5], "pivot": [1, 0.5], "size": [60, 60] } }
                ] }
              ]
            }
            """);
        var (bar, sign) = (run.Root.Find("Bar")!, run.Root.Find("Sign")!);

        Assert.Equal((new Vector2(1240, 80), new Vector2(0, -350), new Vector2(615, 40)), (bar.Frame!.Size, Flat(bar), Flat(sign)));

        // The view is now 720 by 1280, so the same sums give 680, -630 and 335. What was authored,
        // such as the -5, must stay as it is, or turning the device back and forth would shift
        // things.
        run.Screen.IsPortrait = true;

        Assert.Equal((new Vector2(680, 80), new Vector2(0, -630), new Vector2(335, 40)), (bar.Frame!.Size, Flat(bar), Flat(sign)));
        Assert.Equal(new Vector2(-5, 0), sign.Frame!.At);

        var copy = sign.Copy(bar);
        Assert.Equal((Flat(sign), new Vector2(-5, 0)), (Flat(copy), copy.Frame!.At));

        static Vector2 Flat(GameObject thing) => new(thing.Position.X, thing.Position.Y);
    }

    [Theory]
    [InlineData(0, 0, 720)] // nobody looks
    [InlineData(500, 1000, 720)]
    [InlineData(1024, 768, 1706.67)]
    [InlineData(1920, 1080, 2275.56)]
    [InlineData(3440, 1440, 2275.56)]
    public void A_standing_view_can_take_in_the_sides_of_its_window(int width, int height, double expected)
    {
        // The bar fills its canvas, so its width is that of the view. Standing, the view is 1280
        // high and as wide as the window's shape asks: 1280 * 1024 / 768 = 1706.67. It is never
        // below 720, as for a window of 500 by 1000, nor above 16:9, where 3440 by 1440 would give
        // 3058. Lying, it stays at 1280 in these cases.
        using var run = TestRun.Scene("""{ "name": "Test", "children": [ { "name": "Hud", "Canvas": {}, "children": [ { "name": "Bar", "Frame": { "hold": "All", "size": [0, 0] } } ] } ] }""");
        run.Screen.IsPortrait = run.Screen.IsWide = true;

        run.Screen.Window = new Point(width, height);

        Assert.Equal(expected, run.Root.Find("Bar")!.Frame!.Size.X, 0.01);
        run.Screen.IsPortrait = false;
        Assert.Equal(1280, run.Root.Find("Bar")!.Frame!.Size.X);
    }

    /// <summary>
    /// Having one makes an object answer to touches. The words are strung together without a space
    /// before "press", so a second touch would read "releasepress".
    /// </summary>
    public sealed class Bell : Component
    {
        public string heard = "";
        public bool isPointedAt;

        protected override void OnHover(bool isOver) => isPointedAt = isOver;
        protected override void OnPress(Touch touch) => heard += "press";
        protected override void OnDrag(Touch touch) => heard += " drag";
        protected override void OnRelease(Touch touch) => heard += " release";
    }

    /// <summary>
    /// Looks at the same input from frames and from physics steps, and counts each apart. A press
    /// has to show once in either, however the two alternate.
    /// </summary>
    public sealed class Tapper : Component
    {
        private readonly Count frames = new();
        private readonly Count steps = new();

        public override string ToString() => $"{frames}, physics {steps}";

        protected override void OnFrame() => frames.Look(Run.Input);
        protected override void OnPhysicsStep() => steps.Look(Run.Input);

        private sealed class Count
        {
            private int keyPresses, keyReleases, presses, releases;

            public override string ToString() => $"{presses} {releases} {keyPresses} {keyReleases}";

            /// <summary>
            /// Counts the steps in which a flag is up, not the events, so it finds both a lost tap
            /// and one that is seen twice.
            /// </summary>
            public void Look(Controls input)
            {
                presses += input.IsPressed ? 1 : 0;
                releases += input.IsReleased ? 1 : 0;
                keyPresses += input.IsKeyPressed(Keys.A) ? 1 : 0;
                keyReleases += input.IsKeyReleased(Keys.A) ? 1 : 0;
            }
        }
    }
}
