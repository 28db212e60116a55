/*
 * Drives on-screen widgets (sliders, buttons, wheels, toggles, input lines, panels, a drop-down)
 * as a player would and checks what they report. A test builds a small scene from JSON, feeds
 * press, move, release, key and type events to a Run, lets time pass with Advance or Frame, and
 * then compares widget state or the log that its event handlers kept. All but two tests get their
 * scene from OnScreen; those two need a second canvas or real content files. Order matters
 * throughout: handlers are attached before the input they should hear, and time that passes
 * between events can decide whether a tap counts. No state is shared between tests, as each makes
 * its own Run and disposes of it.
 */
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests;

/// <summary>
/// Touches are given in view coordinates, with the screen's middle at (640, 360) and y growing
/// downwards, while "at" in the JSON counts from the middle with y growing upwards. So a frame at
/// [0, 100] is tapped at (640, 260).
/// </summary>
public sealed class WidgetTests
{
    /// <summary>
    /// The frame of 200 by 100 spans x 540 to 740 and y 310 to 410, and the value is the finger's
    /// share of the way from the named side. From the bottom, y 335 gives (410 - 335) / 100 = 0.75.
    /// Close to an end the value snaps: x 734 would be 0.97 and x 546 would be 0.03, yet 1 and 0
    /// are expected.
    /// </summary>
    [Theory]
    [InlineData("Left", 640, 360, 0.5)]
    [InlineData("Left", 900, 360, 1)] // dragged beyond its end
    [InlineData("Left", 734, 360, 1)] // or not quite to its end
    [InlineData("Left", 546, 360, 0)]
    [InlineData("Right", 900, 360, 0)]
    [InlineData("Bottom", 640, 335, 0.75)]
    [InlineData("Top", 640, 335, 0.25)]
    public void A_slider_follows_the_finger_from_any_side(string from, float x, float y, float value)
    {
        using var run = OnScreen($$"""{ "name": "S", "Frame": { "size": [200, 100] }, "Slider": { "from": "{{from}}" } }""");

        // The press lands inside the frame; the move may leave it, as with x 900, and the slider
        // must still follow.
        run.Take(new PressEvent(0, new Vector2(640, 361)));
        run.Take(new MoveEvent(0, new Vector2(x, y)));
        run.Advance(0.1);

        Assert.Equal(value, run.Get<Slider>("S").Value);
    }

    /// <summary>The sign that tells what it sets is the first thing that a child touches. That silenced all voices.</summary>
    [Fact]
    public void A_touch_on_the_sign_of_a_slider_sets_nothing()
    {
        // The frame spans x 390 to 890, and the margin takes the first 80 from the left. The track
        // therefore runs from 470 to 890: a tap at 420 hits only the margin, and 680 is the
        // track's middle, hence 0.5.
        using var run = OnScreen("""{ "name": "S", "Frame": { "size": [500, 70] }, "Slider": { "value": 0.7, "margin": [80, 0, 0, 0] } }""");
        run.Tap(420, 360);
        Assert.Equal(0.7f, run.Get<Slider>("S").Value);

        run.Tap(680, 360);
        Assert.Equal(0.5f, run.Get<Slider>("S").Value);
    }

    [Fact]
    public void A_slider_keeps_its_bounds_and_tells_each_change_once()
    {
        using var run = OnScreen("""{ "name": "S", "Frame": {}, "Slider": { "min": 1, "max": 5, "value": 2, "isWhole": true } }""");
        var slider = run.Get<Slider>("S");
        List<float> told = [];
        slider.Changed += told.Add;

        // 99 is cut to the maximum 5, and 3.2 is rounded to 3. 2.9 also rounds to 3, which is no
        // change, so the handler hears two values for three assignments.
        slider.Value = 99;
        slider.Value = 3.2f;
        slider.Value = 2.9f;

        Assert.Equal([5, 3], told);
    }

    [Fact]
    public void A_finger_that_slips_taps_all_the_same()
    {
        // Three widgets that could each take a small slip wrongly: a button whose edge the finger
        // may cross, a row inside a scroll view that could scroll instead, and a wheel that could
        // turn by dragging.
        using var run = OnScreen("""
            { "name": "Go", "at": [-300, 0], "Frame": {}, "Button": {} },
            { "name": "View", "Frame": { "size": [200, 200] }, "ScrollView": {}, "children": [ { "name": "Row", "Frame": { "size": [200, 400] }, "Button": {} } ] },
            { "name": "Wheel", "at": [300, 0], "Frame": { "size": [200, 200] }, "Wheel": { "rimStep": 50, "lens": "Lens", "chosen": "Word", "choices": [ { "text": "a" }, { "text": "b" }, { "text": "c" } ] },
              "children": [ { "name": "Lens", "Frame": {} }, { "name": "Word", "Frame": {}, "Label": {} } ] }
            """);
        List<string> tapped = [];
        foreach (var button in run.Root.FindAll<Button>())
            button.Clicked += () => tapped.Add(button.Object.Name);
        // The wheel hands over the index of the choice, so its second word "b" is logged as "word
        // 1".
        run.Get<Wheel>("Wheel").Changed += value => tapped.Add($"word {value}");

        foreach (var from in (Vector2[])[new(340, 315), new(640, 360), new(940, 410)]) // at the button's upper end, on the row, on the next word
        {
            run.Take(new PressEvent(0, from));
            run.Advance(0.1);
            // The finger moves up by 3 less than Touch.Slip, which must still count as a tap where
            // it was pressed. Built on the constant, the test holds when the limit is changed.
            run.Take(new MoveEvent(0, from - new Vector2(0, Touch.Slip - 3)));
            run.Take(new ReleaseEvent(0, from - new Vector2(0, Touch.Slip - 3)));
            run.Advance(0.3);
        }

        Assert.Equal(["Go", "Row", "word 1"], tapped);
    }

    [Fact]
    public void A_wheel_rolls_on_and_on_by_finger_tap_and_key()
    {
        // With three words and a rim step of 50, the neighbours of the chosen word lie at y 310
        // and 410. The wheel starts on "a", index 0, and has no ends, so the word above it is "c",
        // index 2.
        using var run = OnScreen("""
            { "name": "W", "Frame": { "size": [200, 200] }, "Wheel": { "rimStep": 50, "lens": "Lens", "chosen": "Word", "choices": [ { "text": "a" }, { "text": "b" }, { "text": "c" } ] },
              "children": [ { "name": "Lens", "Frame": {} }, { "name": "Word", "Frame": {}, "Label": {} } ] }
            """);
        var wheel = run.Get<Wheel>("W");
        List<int> told = [];
        wheel.Changed += told.Add;

        run.Tap(640, 310); // the word above
        Assert.Equal("c", Middle());
        run.Tap(640, 410);
        run.Tap(640, 360); // the one that is chosen

        run.Take(new PressEvent(0, new Vector2(640, 360)));
        // The finger moves 98 up, 98 / 50 = 1.96 steps, which settles on 2: from "a" past "b" to
        // "c". The Down key then goes one further, round to "a".
        run.Take(new MoveEvent(0, new Vector2(640, 262))); // nearly two words up
        run.Take(new ReleaseEvent(0, new Vector2(640, 262)));
        run.Take(new KeyEvent(Keys.Down, IsDown: true));
        Assert.Equal("a", Middle());

        // Another finger rests on the upper word for over four seconds while a tap lands
        // elsewhere. Its release must not count as a tap, or "c" would be chosen.
        run.Take(new PressEvent(1, new Vector2(640, 310)));
        run.Advance(4.1);
        run.Tap(200, 100);
        run.Take(new ReleaseEvent(1, new Vector2(640, 310))); // a hand that has only rested there
        Assert.Equal("a", Middle());

        wheel.Value = 1; // at once
        // A frame of zero length gives the wheel no time to roll, so a value set by code must
        // already show with its word exactly in the middle.
        run.Frame(0);
        Assert.Equal((0f, "b"), (run.Root.Find("Lens")!.Children[2].Position.Y, Middle()));
        // In order: the tap above, the tap below, the drag, the Down key and the value set by
        // code. The tap on the chosen word and the resting hand add nothing.
        Assert.Equal([2, 0, 2, 0, 1], told);

        // Lets a second pass so that the wheel comes to rest, then reads the lens child at index
        // 2, which holds the middle word. Every call therefore moves the clock on.
        string Middle()
        {
            run.Advance(1);
            return run.Root.Find("Lens")!.Children[2].Get<Label>()!.text!;
        }
    }

    [Fact]
    public void Of_a_group_one_toggle_alone_is_on()
    {
        using var run = OnScreen("""
            { "name": "Row", "Frame": { "size": [300, 100] }, "ToggleGroup": {}, "RowLayout": {}, "children": [
              { "name": "A", "Frame": {}, "Toggle": { "isOn": true } }, { "name": "B", "Frame": {}, "Toggle": {} }, { "name": "C", "Frame": {}, "Toggle": {} }
            ] }
            """);
        // The toggles name no place of their own; the row layout sets them side by side, B in the
        // middle. Time passes first so that the tap at (640, 360) finds B there.
        run.Advance(0.1);

        run.Tap(640, 360);
        Assert.Equal("B", On());

        run.Tap(640, 360); // it can't be switched off by itself
        Assert.Equal("B", On());

        run.Get<Toggle>("C").IsOn = true;
        Assert.Equal("C", On());

        // Joins the names of all toggles that are on, so comparing with a single letter also
        // proves that no other is on: two at once would give "AB".
        string On() => string.Concat(run.Root.FindAll<Toggle>().Where(toggle => toggle.IsOn).Select(toggle => toggle.Object.Name));
    }

    /// <summary>Each shows a page of its own. More than three flashes in a second can make a child ill.</summary>
    [Theory]
    [InlineData(5, 20)]
    [InlineData(9, 14)]
    [InlineData(15, 9)]
    public void Two_thumbs_on_two_marks_turn_six_pages_a_second_at_most(int tapsEachSecond, int mostTurns)
    {
        using var run = OnScreen("""
            { "name": "Row", "Frame": { "size": [200, 100] }, "ToggleGroup": { "rest": 0.17 }, "children": [ { "name": "A", "at": [-100, 0], "Frame": {}, "Toggle": {} }, { "name": "B", "at": [100, 0], "Frame": {}, "Toggle": {} } ] }
            """);
        var turns = 0;
        // Only switching on is counted. A turn also switches the other toggle off, and counting
        // both would double the number.
        foreach (var toggle in run.Root.FindAll<Toggle>())
            toggle.Changed += isOn => turns += isOn ? 1 : 0;

        // The taps alternate between A at x 540 and B at x 740. At 5 a second they come 0.2 s
        // apart, longer than the rest of 0.17 s, so all 20 must turn. At 9 a second the loop lasts
        // 20 / 9 = 2.2 s, which holds 13 rests, so 14 turns at most.
        for (var tap = 0; tap < 20; tap++)
        {
            var at = new Vector2(tap % 2 == 0 ? 540 : 740, 360);
            run.Take(new PressEvent(0, at));
            run.Take(new ReleaseEvent(0, at));
            run.Advance(1.0 / tapsEachSecond);
        }

        // The lower bound keeps the test from passing when nothing turns at all; at 5 taps a
        // second it demands that no tap is lost.
        Assert.InRange(turns, tapsEachSecond == 5 ? 20 : 2, mostTurns);
    }

    [Fact]
    public void What_is_typed_can_be_rewritten_by_code_at_once()
    {
        using var run = OnScreen("""{ "name": "Key", "Frame": { "size": [300, 80] }, "InputLine": { "maxLength": 6 }, "Label": {} }""");
        var line = run.Get<InputLine>("Key");
        // The handler writes to the same line that is just reporting its change. The line must
        // bear this without losing the place of the caret, which the next steps rely on.
        line.Changed += text => line.Text = text.ToLowerInvariant();

        // Nothing has been tapped yet, so the line isn't listening and the letters must go
        // nowhere.
        Type(run, "lost");
        Assert.Equal("", line.Text);

        run.Tap(640, 360);
        Type(run, "RivER"); // comes in small letters
        // From the end of "river", Left goes before the last "r", Back removes the "e", and "N"
        // goes into the gap as "n": "rivnr".
        Press(run, Keys.Left);
        Press(run, Keys.Back);
        Type(run, "N");
        Assert.Equal("rivnr", line.Text);

        Press(run, Keys.End);
        // Five of at most six characters are used, so only the "4" still fits.
        Type(run, "4567");
        Assert.Equal("rivnr4", line.Text);
        Assert.Equal("rivnr4", run.Get<Label>("Key").text);

        run.Take(new KeyEvent(Keys.D, IsDown: true)); // nobody walks while his name is written
        run.Frame(0.1);
        Assert.Equal((false, 0), (run.Input.IsKeyPressed(Keys.D), run.Input.Direction.X));

        line.isPassword = true;
        run.Advance(0.1);
        Assert.Equal("••••••", run.Get<Label>("Key").text);
    }

    /// <summary>From the little pictures of a keyboard. Each is two characters, and half of one can't be drawn.</summary>
    [Theory]
    [InlineData("a😀", "Back", "a")]
    [InlineData("😀b", "Home Delete", "b")]
    [InlineData("😀b", "Left Left Right x", "😀xb")]
    [InlineData("12345😀6", "", "123456")] // it has no room
    public void An_emoji_is_one_letter(string typed, string keys, string expected)
    {
        // The line holds six characters, counted as UTF-16 units, of which an emoji takes two.
        // After "12345" only one is left, so the emoji is dropped whole and the "6" that follows
        // still fits.
        using var run = OnScreen("""{ "name": "Key", "Frame": { "size": [300, 80] }, "InputLine": { "maxLength": 6 }, "Label": {} }""");
        run.Tap(640, 360);
        Type(run, typed);
        foreach (var key in keys.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // A word that names a key is pressed; anything else, such as "x", is typed as text.
            if (Enum.TryParse<Keys>(key, out var known) && key != "x")
                Press(run, known);
            else
                Type(run, key);
        }

        Assert.Equal(expected, run.Get<InputLine>("Key").Text);
    }

    /// <summary>As people write letters: the greeting, Enter, then what happened. What is written below the frame comes into view.</summary>
    [Fact]
    public void Where_a_line_wraps_a_letter_can_be_written()
    {
        // The frame is 80 high and holds lines of 30, so its upper edge is at 40 and its lower at
        // -40. A line's middle is thus at 40 - 15 = 25 when it stands at the top and at -25 when
        // it stands at the bottom.
        using var run = OnScreen("""{ "name": "Letter", "Frame": { "size": [300, 80] }, "InputLine": { "wraps": true }, "Label": { "rise": "Top", "size": 30, "lineHeight": 1 } }""");
        var (line, label) = (run.Get<InputLine>("Letter"), run.Get<Label>("Letter"));
        run.Tap(640, 360);
        Type(run, "Dear makers,");
        Press(run, Keys.Enter);
        Press(run, Keys.Enter);
        Type(run, "the well\nis dry");
        Assert.Equal("Dear makers,\n\nthe well\nis dry", line.Text);
        Assert.InRange(label.Layout.PlaceBefore(line.Text.Length).Y, -25.1f, -24.9f); // in the lowest line of the frame

        // From the end of "is dry" the caret goes up to "the well" and then to the empty line,
        // where "!" lands. One more Up puts it behind the first letter, hence "D?ear".
        Press(run, Keys.Up);
        Press(run, Keys.Up);
        Type(run, "!"); // between both paragraphs
        Press(run, Keys.Up);
        Type(run, "?");
        Assert.Equal("D?ear makers,\n!\nthe well\nis dry", line.Text);
        // With the caret back in the first line, the text has to have scrolled back to the top.
        Assert.InRange(label.Layout.PlaceBefore(0).Y, 24.9f, 25.1f);
    }

    [Theory]
    [InlineData(false, "Tab", "Two")] // it goes on from the line that Enter has ended
    [InlineData(true, "", "Two")]
    [InlineData(true, "Tab", "Two")] // whoever has learned to press it isn't led astray
    [InlineData(true, "Tab Tab", "Three")]
    [InlineData(true, "Escape", "Two")] // nothing was written yet: it closes at once
    public void Enter_and_Tab_lead_from_line_to_line(bool isOffered, string keys, string written)
    {
        // Tapping (640, 260) puts the caret into One. Enter always comes first, then the keys of
        // the case, and the "x" typed at the end shows which line is listening.
        using var run = OnScreen("""
            { "name": "Close", "at": [0, 200], "Frame": {}, "Button": { "isWayBack": true } },
            { "name": "One", "at": [0, 100], "Frame": {}, "InputLine": {} }, { "name": "Two", "Frame": {}, "InputLine": {} }, { "name": "Three", "at": [0, -100], "Frame": {}, "InputLine": {} }
            """);
        var isClosed = false;
        run.Get<Button>("Close").Clicked += () => isClosed = true;
        // The handler offers the next line when One is ended with Enter. A Tab straight after must
        // stay on the offered line, while a second one goes on to Three.
        if (isOffered)
            run.Get<InputLine>("One").Entered = _ => run.Focus.Offer(run.Get<InputLine>("Two"));
        run.Tap(640, 260);
        foreach (var key in (Keys[])[Keys.Enter, .. keys.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<Keys>)])
        {
            run.Take(new KeyEvent(key, IsDown: true));
            run.Take(new KeyEvent(key, IsDown: false));
            run.Advance(0.1);
        }

        run.Take(new TypeEvent('x'));
        run.Advance(0.1);
        // The names of all lines with text are joined, so a letter that went to two lines would
        // show too. Close, as the way back, may be clicked in the Escape case only.
        Assert.Equal((written, keys == "Escape"), (string.Concat(run.Root.FindAll<InputLine>().Where(line => line.Text.Length > 0).Select(line => line.Object.Name)), isClosed));
    }

    /// <summary>Some people click twice on everything.</summary>
    [Theory]
    [InlineData(0.15, true)]
    [InlineData(1, false)]
    public void A_tick_stays_after_a_double_click(double pause, bool isOn)
    {
        // The second tap of a quick pair is ignored, so after 0.15 s the toggle stays on. After a
        // whole second it counts as a tap of its own and switches off again.
        using var run = OnScreen("""{ "name": "Agree", "Frame": {}, "Toggle": {} }""");
        run.Tap(640, 360);
        run.Advance(pause);
        run.Tap(640, 360);
        run.Advance(0.1);
        Assert.Equal(isOn, run.Get<Toggle>("Agree").IsOn);
    }

    [Fact]
    public void Keys_go_through_what_can_be_touched_and_press_it()
    {
        // Only One and Two can be reached. Below lies under the solid cover, Off isn't
        // interactive, and Outside is centred at x 1840, off the screen and also past the cover's
        // edge at 1640.
        using var run = OnScreen("""
            { "name": "Below", "Frame": {}, "Button": { "isWayBack": true } },
            { "name": "Outside", "at": [1200, 0], "Frame": {}, "Button": { "isWayBack": true } },
            { "name": "Cover", "Frame": { "size": [2000, 2000], "isSolid": true }, "children": [
              { "name": "One", "at": [-100, 0], "Frame": {}, "Button": {} },
              { "name": "Off", "Frame": {}, "Button": { "isInteractive": false } },
              { "name": "Two", "at": [100, 0], "Frame": {}, "Button": { "isWayBack": true } }
            ] }
            """);
        var heard = "";
        foreach (var button in run.Root.FindAll<Button>())
            button.Clicked += () => heard += button.Object.Name + " ";

        // The first Enter has nothing to press. Tab then goes to One, to Two and round to One,
        // each pressed by Enter, and Escape presses Two, the one way back within reach.
        foreach (var key in new[] { Keys.Enter, Keys.Tab, Keys.Enter, Keys.Tab, Keys.Enter, Keys.Tab, Keys.Enter, Keys.Escape })
        {
            run.Take(new KeyEvent(key, IsDown: true));
            run.Take(new KeyEvent(key, IsDown: false));
        }

        run.Advance(0.5);
        Assert.Equal("One Two One Two ", heard);
    }

    [Fact]
    public void Enter_does_not_press_what_a_panel_has_covered()
    {
        // Settings is listed after Gear and so lies over it. Tab picks Gear and the first Enter
        // opens the panel; the second must not reach Gear, though it was picked before.
        using var run = OnScreen("""
            { "name": "Gear", "Frame": {}, "Button": { "run": [ { "on": "Settings", "call": "Open" } ] } },
            { "name": "Settings", "hidden": true, "Frame": { "hold": "All", "size": [0, 0], "isSolid": true }, "Panel": {} }
            """);
        var taps = 0;
        run.Get<Button>("Gear").Clicked += () => taps++;

        foreach (var key in new[] { Keys.Tab, Keys.Enter, Keys.Enter })
        {
            run.Take(new KeyEvent(key, IsDown: true));
            run.Take(new KeyEvent(key, IsDown: false));
            run.Advance(0.1);
        }

        Assert.Equal((1, true), (taps, run.Root.Find("Settings")!.IsActive));
    }

    [Theory]
    [InlineData("Screen", 0)]
    [InlineData("Bird", 1)] // flies past on its own screen
    public void A_finger_presses_nothing_that_another_screen_has_covered_meanwhile(string comes, int presses)
    {
        // Screen is a canvas of its own with a higher order, and its solid frame covers the button
        // between press and release, which cancels the press. Bird appears over the button too,
        // but within the same canvas, and there the press still counts.
        using var run = TestRun.Scene("""
            { "name": "Place", "children": [
              { "name": "Hud", "Canvas": {}, "children": [ { "name": "Book", "Frame": {}, "Button": {} }, { "name": "Bird", "hidden": true, "Frame": { "isSolid": true } } ] },
              { "name": "Screen", "hidden": true, "Canvas": { "order": 5 }, "children": [ { "name": "Night", "Frame": { "hold": "All", "size": [0, 0], "isSolid": true } } ] }
            ] }
            """);
        var taps = 0;
        run.Get<Button>("Book").Clicked += () => taps++;

        run.Take(new PressEvent(0, new Vector2(640, 360)));
        run.Advance(0.1);
        run.Root.Find(comes)!.Shown = true;
        run.Take(new ReleaseEvent(0, new Vector2(640, 360)));
        run.Advance(0.1);

        Assert.Equal(presses, taps);
    }

    /// <summary>More than three flashes in a second can make a child ill.</summary>
    [Theory]
    [InlineData("Gear", "Close")]
    [InlineData("Gear", "Escape")]
    [InlineData("Escape", "Close")]
    [InlineData("Escape", "Escape")]
    [InlineData("List", "List")] // opens it and closes it
    public void However_quickly_a_panel_is_opened_and_closed_it_does_not_flicker(string opener, string closer)
    {
        for (var tapsEachSecond = 2; tapsEachSecond <= 15; tapsEachSecond++)
        {
            // Gear lies under the open card, while List is listed after the card and stays in
            // reach, so it can both open and close it. Gear is also a way back, so Escape opens
            // the card when it is closed.
            using var run = OnScreen("""
                { "name": "Gear", "at": [-200, 0], "Frame": {}, "Button": { "isWayBack": true, "run": [ { "on": "Card", "call": "Open" } ] } },
                { "name": "Card", "hidden": true, "Frame": { "hold": "All", "size": [0, 0], "isSolid": true }, "Panel": {}, "children": [
                  { "name": "Close", "at": [200, 0], "Frame": {}, "Button": { "isWayBack": true, "run": [ { "on": "Card", "call": "Close" } ] } } ] },
                { "name": "List", "at": [0, 200], "Frame": {}, "Button": { "run": [ { "on": "Card", "call": "Toggle" } ] } }
                """);
            var card = run.Root.Find("Card")!;
            List<double> changes = [];

            for (var tap = 0; tap < 30; tap++)
            {
                var (wasOpen, pressed) = (card.Shown, tap % 2 == 0 ? opener : closer);
                Press(run, pressed);
                run.Advance(1.0 / tapsEachSecond);
                if (card.Shown != wasOpen)
                    changes.Add(run.Clock.RealTime);
                else
                    Assert.False(wasOpen && pressed != "Gear"); // it closes at once
            }

            // Pairs each change with the sixth after it. Opening and closing make one flash, so
            // seven changes are more than three flashes and must span a second. The limit is 0.99
            // because at 6 taps a second the span is just 6 / 6 = 1 s, and rounding could bring it
            // slightly below.
            Assert.DoesNotContain(changes.Zip(changes.Skip(6)), seven => seven.Second - seven.First < 0.99);
            if (tapsEachSecond <= 4)
                Assert.Equal(30, changes.Count); // who takes his time loses no tap
        }

        // Inside this test it takes the place of the class's Press, and it lets no time pass, so
        // that the loop alone sets the pace.
        static void Press(Run run, string what)
        {
            if (what == "Escape")
            {
                run.Take(new KeyEvent(Keys.Escape, IsDown: true));
                run.Take(new KeyEvent(Keys.Escape, IsDown: false));
                return;
            }

            // Turns the frame's place into a touch by flipping y. This holds for Close as well, as
            // its parent fills the screen and shares its middle.
            var at = new Vector2(640, 360) + run.Root.Find(what)!.Frame!.At * new Vector2(1, -1);
            run.Take(new PressEvent(0, at));
            run.Take(new ReleaseEvent(0, at));
        }
    }

    [Fact]
    public void A_double_tap_does_not_press_what_the_first_tap_has_uncovered()
    {
        // Card lies over Below, and its own tap closes it. The second tap at the same spot then
        // meets Below, which was uncovered only a moment ago and must not react; Beside was in
        // view all along and takes both quick taps.
        using var run = OnScreen("""
            { "name": "Below", "Frame": {}, "Button": {} },
            { "name": "Beside", "at": [200, 0], "Frame": {}, "Button": {} },
            { "name": "Card", "Frame": {}, "Panel": {}, "Button": { "run": [ { "on": "Card", "call": "Close" } ] } }
            """);
        var heard = "";
        foreach (var button in run.Root.FindAll<Button>())
            button.Clicked += () => heard += button.Object.Name + " ";

        run.Tap(640, 360);
        run.Tap(640, 360);
        Assert.Equal("Card ", heard);

        run.Tap(840, 360); // that was there before
        run.Tap(840, 360);
        run.Advance(0.5);
        run.Tap(640, 360);
        Assert.Equal("Card Beside Beside Below ", heard);
    }

    [Fact]
    public void A_drop_down_shows_its_choices_over_everything()
    {
        // The drop-down comes from a template in the content folder, so this run reads real files
        // and only the scene itself is written here.
        using var run = new Run(FromContent, TestRun.Components);
        run.Open("Test");
        var down = run.Get<DropDown>("DropDown");
        List<int> told = [];
        down.Changed += told.Add;

        run.Tap(640, 300);
        var row = run.Root.FindAll<Toggle>()[2].Object;
        Assert.Equal("Plum", row.Get<Label>()!.text);

        // The row's own canvas turns its place into a touch, so the test needn't know where the
        // list is laid out.
        var at = row.Canvas!.ToView(new Vector2(row.WorldPosition.X, row.WorldPosition.Y));
        run.Tap(at.X, at.Y);
        Assert.Equal(("Plum", false), (down.Chosen!.text, down.IsOpen));
        Assert.Equal([2], told);

        run.Tap(640, 300);
        run.Tap(20, 20); // beside the list
        Assert.False(down.IsOpen);

        // Serves the scene from the text below and any other path from the content folder, with
        // null for a file that doesn't exist.
        static byte[]? FromContent(string path)
        {
            var file = Path.Combine(TestRun.ContentFolder(), path);
            return path != "scenes/Test.json" ? File.Exists(file) ? File.ReadAllBytes(file) : null : """
                { "name": "Screen", "Canvas": {}, "children": [
                  { "template": "drop-down", "at": [0, 60], "DropDown": { "choices": [ { "text": "Apple" }, { "text": "Pear" }, { "text": "Plum" } ] } }
                ] }
                """u8.ToArray();
        }
    }

    /// <summary>
    /// Takes JSON objects parted by commas, without the brackets, and sets them as children of one
    /// canvas. The caller disposes of the run.
    /// </summary>
    private static Run OnScreen(string children) => TestRun.Scene($$"""{ "name": "Screen", "Canvas": {}, "children": [ {{children}} ] }""");

    /// <summary>
    /// Sends one event for each char, so an emoji arrives as two halves, one after the other. The
    /// time that passes afterwards lets the label catch up before it is read.
    /// </summary>
    private static void Type(Run run, string letters)
    {
        foreach (var letter in letters)
            run.Take(new TypeEvent(letter));
        run.Advance(0.1);
    }

    /// <summary>
    /// Both events are taken before any time passes, so the key is never held for a frame.
    /// </summary>
    private static void Press(Run run, Keys key)
    {
        run.Take(new KeyEvent(key, IsDown: true));
        run.Take(new KeyEvent(key, IsDown: false));
        run.Advance(0.1);
    }
}
