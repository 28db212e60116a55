/*
 * Sends pointer events to small screens and checks when a button lights up, when it acts and how
 * often. `Take` sends one event and lets time pass, `run.Tap` does a press and a release, and
 * `Click` goes round the pointer altogether. What a button did is read from the `Gong` beside it,
 * which appends to one text, so a call too many shows up as a longer text.
 */
namespace Lumenwise.Tests;

public sealed class ButtonTests
{
    /// <summary>
    /// The button is 200 by 50 but turned by 90, so around the middle at (640, 360) it reaches from
    /// 615 to 665 across and from 260 to 460 down. That is why (640, 450) hits it and (730, 360)
    /// does not.
    /// </summary>
    private const string Screen = """
        {
          "name": "Screen", "Canvas": {}, "children": [
            { "name": "Panel", "Frame": { "size": [400, 400] }, "Group": {}, "children": [
              { "name": "Go", "turn": 90, "Frame": { "size": [200, 50] }, "Button": { "run": [ { "call": "Strike", "with": "gong" } ] }, "Gong": {} }
            ] }
          ]
        }
        """;

    [Fact]
    public void What_appears_under_a_resting_mouse_is_not_pointed_at()
    {
        using var run = TestRun.Scene("""
            { "name": "Screen", "Canvas": {}, "children": [ { "name": "Lower", "Frame": { "size": [200, 50] }, "Button": {} }, { "name": "Upper", "Frame": { "size": [200, 50] }, "Button": {} } ] }
            """);
        // A move without a press makes this pointer a mouse, which can hover. Of two buttons in
        // the same place, the later child is on top.
        Take(run, new MoveEvent(0, new Vector2(640, 360)));
        Assert.Equal(WidgetState.Hover, run.Get<Button>("Upper").State);

        // The click hides the upper button, which leaves the lower one under a mouse that has not
        // moved. It stays at rest until the move by one point further down.
        run.Get<Button>("Upper").Clicked = () => run.Root.Find("Upper")!.Shown = false;
        Take(run, new PressEvent(0, new Vector2(640, 360)));
        Take(run, new ReleaseEvent(0, new Vector2(640, 360)));
        Assert.Equal(WidgetState.Rest, run.Get<Button>("Lower").State);

        Take(run, new MoveEvent(0, new Vector2(641, 360)));
        Assert.Equal(WidgetState.Hover, run.Get<Button>("Lower").State);
    }

    [Fact]
    public void No_button_stays_lit_where_a_finger_was_lifted()
    {
        using var run = TestRun.Scene(Screen);
        Take(run, new PressEvent(0, new Vector2(640, 360)));
        // A slip of a point or two keeps the press. This pointer never moved before it was
        // pressed, so after the release there is no hover to go back to.
        Take(run, new MoveEvent(0, new Vector2(642, 361)));
        Assert.Equal(WidgetState.Pressed, run.Get<Button>("Go").State);

        Take(run, new ReleaseEvent(0, new Vector2(642, 361)));
        Assert.Equal(WidgetState.Rest, run.Get<Button>("Go").State);
    }

    /// <summary>
    /// Either finger may be lifted first; the first release acts, and a second strike would make
    /// the text "gonggong".
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void Two_fingers_on_a_button_press_it_once(int first, int second)
    {
        using var run = TestRun.Scene(Screen);
        Take(run, new PressEvent(0, new Vector2(640, 360)));
        Take(run, new PressEvent(1, new Vector2(640, 400)));
        Take(run, new ReleaseEvent(first, new Vector2(640, 360)));
        Assert.Equal("gong", run.Get<Gong>("Go").heard);
        Take(run, new ReleaseEvent(second, new Vector2(640, 360)));

        Assert.Equal("gong", run.Get<Gong>("Go").heard);
    }

    /// <summary>While the other one plays elsewhere, or on the button itself. A small child's finger that presses slowly is no such hand.</summary>
    [Theory]
    [InlineData(300, 5, "")]
    [InlineData(640, 5, "gong")]
    [InlineData(300, 3, "gong")]
    public void A_hand_that_has_rested_on_a_button_does_not_press_it(float x, double seconds, string heard)
    {
        using var run = TestRun.Scene(Screen);
        Take(run, new PressEvent(0, new Vector2(640, 400)));
        run.Advance(seconds);
        Take(run, new PressEvent(1, new Vector2(x, 360)));
        Take(run, new ReleaseEvent(1, new Vector2(x, 360)));
        Take(run, new ReleaseEvent(0, new Vector2(640, 400)));

        Assert.Equal(heard, run.Get<Gong>("Go").heard);
    }

    [Fact]
    public void What_went_out_of_reach_under_a_finger_does_not_act()
    {
        using var run = TestRun.Scene(Screen);
        Take(run, new PressEvent(0, new Vector2(640, 450)));
        // Reach is asked again on release: the press was good, and the finger is still over the
        // button.
        run.Get<Group>("Panel").takesTouches = false;
        Take(run, new ReleaseEvent(0, new Vector2(640, 450)));

        Assert.Equal("", run.Get<Gong>("Go").heard);
    }

    [Fact]
    public void A_button_acts_when_the_finger_is_lifted_on_it()
    {
        using var run = TestRun.Scene(Screen);
        var (button, gong) = (run.Get<Button>("Go"), run.Get<Gong>("Go"));
        // Kept in a variable because `-=` below needs an equal delegate, and a second lambda with
        // the same text would not be one.
        Action second = () => gong.heard += " second";
        button.Clicked += () => gong.heard += " first";
        button.Clicked += second;

        run.Tap(640, 450);
        // The calls listed under "run" come before the `Clicked` handlers, which follow in the
        // order they were added.
        Assert.Equal("gong first second", gong.heard);

        button.Clicked -= second;
        run.Tap(640, 450);
        Assert.Equal("gong first secondgong first", gong.heard);

        button.Clicked = null;
        gong.heard = "";
        run.Tap(640, 450, releaseX: 740); // lifted beside it
        run.Tap(730, 360); // beside it, as it stands on its end
        Assert.Equal("", gong.heard);

        button.Click();
        Assert.Equal("gong", gong.heard);
    }

    [Fact]
    public void A_button_that_is_off_or_in_a_resting_group_does_nothing()
    {
        using var run = TestRun.Scene(Screen);
        var (button, group) = (run.Get<Button>("Go"), run.Get<Group>("Panel"));

        // The first tap tests the button's own switch. The next line turns that back on as it
        // turns the group off, so the second tap tests the group alone.
        button.isInteractive = false;
        run.Tap(640, 360);
        (button.isInteractive, group.isInteractive) = (true, false);
        run.Tap(640, 360);
        Assert.Equal("", run.Get<Gong>("Go").heard);

        group.isInteractive = true;
        run.Tap(640, 360);
        Assert.Equal("gong", run.Get<Gong>("Go").heard);
    }

    [Fact]
    public void Buttons_open_and_close_a_panel()
    {
        using var run = TestRun.Scene("""
            { "name": "Screen", "Canvas": {}, "children": [
              { "name": "Open", "Frame": {}, "Button": { "run": [ { "on": "Options", "call": "Open" } ] } },
              { "name": "Options", "hidden": true, "Frame": { "isSolid": true }, "Panel": {}, "children": [
                { "name": "Close", "Frame": {}, "Button": { "run": [ { "on": "Options", "call": "Close" } ] } } ] }
            ] }
            """);
        var options = run.Root.Find("Options")!;

        run.Tap(640, 360);
        Assert.True(options.IsActive);

        run.Advance(0.3);
        // The same spot now belongs to "Close", as the panel comes later among the children and
        // lies over "Open".
        run.Tap(640, 360);
        Assert.False(options.IsActive);
    }

    [Fact]
    public void A_button_whose_call_leads_back_to_it_acts_once()
    {
        using var run = TestRun.Scene("""
            { "name": "Screen", "Canvas": {}, "children": [
              { "name": "Go", "Frame": {}, "Button": { "run": [ { "call": "Click" }, { "on": "Other", "call": "Click" } ] }, "Gong": {} },
              { "name": "Other", "Frame": {}, "Button": { "run": [ { "on": "Go", "call": "Click" } ] } }
            ] }
            """);
        var gong = run.Get<Gong>("Go");

        run.Do(run.Get<Button>("Go").Click);
        // "Click" without "on" reaches both the button, which is already acting and ignores it,
        // and the gong: one click. `Other` then calls `Go` again with the same result: two.
        Assert.Equal("click click ", gong.heard);

        // A second round adds two more, so the guard against re-entry is lifted once the first has
        // ended.
        run.Do(run.Get<Button>("Go").Click);
        Assert.Equal("click click click click ", gong.heard);
    }

    /// <summary>A frame or more goes by before the next one.</summary>
    private static void Take(Run run, InputEvent happened)
    {
        run.Take(happened);
        run.Advance(0.1);
    }

    public sealed class Gong : Component
    {
        public string heard = "";

        [Callable] public void Strike(string sound) => heard += sound;

        /// <summary>
        /// Shares its name with the button's own `Click`, so that one call reaches both components
        /// of the object.
        /// </summary>
        [Callable] public void Click() => heard += "click ";
    }
}
