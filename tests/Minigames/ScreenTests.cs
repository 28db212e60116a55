/*
 * Checks the screen manager in small scenes: which screen is in front, which ones wait, which take
 * touches, and where the key focus goes. Most tests build their scene with Start, which leaves
 * Home showing, then act through Do and compare what Shown returns. The manager notices a request
 * only when it next looks, so Do lets a Round pass after each act; an assertion made sooner could
 * still see the old state.
 */
using ScreenMgr;

namespace Lumenwise.Tests.Minigames;

public sealed class ScreenTests
{
    private const double Round = 0.25; // the manager looks ten times a second

    /// <summary>
    /// Page is asked for after Alert but has no layerPriority set, so it waits behind and comes up
    /// once Alert is hidden.
    /// </summary>
    [Fact]
    public void The_screen_with_the_higher_priority_stays_in_front()
    {
        using var run = Start();
        var screens = run.Get<ScreenManager>("Screens");
        Assert.Equal("Home", Shown(run));

        Do(run, () => screens.Show("Alert"));
        Do(run, () => screens.Show("Page"));
        Assert.Equal("Alert", Shown(run));

        Do(run, screens.Hide);
        Assert.Equal("Page", Shown(run));
        Do(run, screens.Hide);
        Assert.Equal("Home", Shown(run));

        // An unknown name is an error for the caller, and the exception has to come out through
        // Do.
        Assert.Throws<KeyNotFoundException>(() => Do(run, () => screens.Show("Nothing")));
    }

    [Fact]
    public void A_screen_can_stay_below_and_cannot_be_used_then()
    {
        using var run = Start();
        var screens = run.Get<ScreenManager>("Screens");

        Do(run, () => screens.Show("Glass"));

        // Both names appear, in the order of the scene's children, because Glass sets hideCurrent
        // to false.
        Assert.Equal("Home Glass", Shown(run));
        Assert.Equal((false, true), (run.Get<Group>("Home").takesTouches, run.Get<Group>("Glass").takesTouches));

        Do(run, screens.Hide);
        Assert.True(run.Get<Group>("Home").takesTouches);
    }

    // What is asked for while A is shown, and what comes then each time that one is hidden.
    [Theory]
    [InlineData("NORMAL", "A, B, Home")]
    [InlineData("RIGHT_NEXT", "A, B, Home")]
    [InlineData("FORCE", "B, A, Home")]
    [InlineData("FORCE_WITHOUT_CLOSE_PREV_POPUP", "A B, A, Home")]
    public void Popups_come_one_after_the_other(string action, string expected)
    {
        using var run = Start();
        var screens = run.Get<ScreenManager>("Screens");
        Do(run, () => screens.AddPopup("A", ScreenManager.PopupAction.NORMAL, false));
        Do(run, () => screens.AddPopup("B", Enum.Parse<ScreenManager.PopupAction>(action), false));

        // A comma separates one step from the next, a space the screens seen together. "A B, A,
        // Home" means both at first, A alone after one Hide, and Home after another.
        List<string> seen = [Shown(run)];
        // Nine entries are the limit, so a popup that keeps coming back fails the comparison below
        // instead of looping for ever.
        while (seen[^1] != "Home" && seen.Count < 9)
        {
            Do(run, screens.Hide);
            seen.Add(Shown(run));
        }

        Assert.Equal(expected, string.Join(", ", seen));
    }

    [Fact]
    public void Popups_that_are_asked_for_in_one_go_all_come()
    {
        using var run = Start();
        var screens = run.Get<ScreenManager>("Screens");

        // All three requests share one Do, so no time passes between them, and neither popup may
        // replace the other.
        Do(run, () =>
        {
            screens.Show("Page");
            screens.AddPopup("A", ScreenManager.PopupAction.NORMAL, false);
            screens.AddPopup("B", ScreenManager.PopupAction.NORMAL, false);
        });
        run.Advance(Round);
        // A stands in front although Page was asked for first, as its layer is Popup; B waits its
        // turn.
        Assert.Equal("A", Shown(run));

        Do(run, screens.Hide);
        run.Advance(Round);
        Assert.Equal("B", Shown(run));
    }

    [Fact]
    public void All_can_be_hidden_also_what_was_set_aside()
    {
        using var run = Start();
        var screens = run.Get<ScreenManager>("Screens");
        Do(run, () => screens.AddPopup("A", ScreenManager.PopupAction.NORMAL, false));
        // This action leaves A visible under B, so there are two popups to clear.
        Do(run, () => screens.AddPopup("B", ScreenManager.PopupAction.FORCE_WITHOUT_CLOSE_PREV_POPUP, false));

        Do(run, () => screens.HideAllAndShow("Page"));
        // One second gives the manager about ten looks, enough for a popup left waiting to come
        // back and fail the test.
        run.Advance(1);

        Assert.Equal("Page", Shown(run));
    }

    /// <summary>Whatever way it comes, it can be used then, and it goes again.</summary>
    [Theory]
    [InlineData("AnimatorScreen", """{ "animator": "Card" }""")]
    [InlineData("Popup", """{ "Message": "Hello", "textMessage": "Card" }""")]
    [InlineData("TweenedScreen", """{}""")]
    [InlineData("GUIBasePopup", """{ "popupContent": "Card", "configures": "slide" }""")]
    public void Every_kind_of_screen_comes_and_goes(string kind, string fields)
    {
        // This scene names no defaultScreen, so nothing is left to show once Page has gone. Double
        // braces insert the kind and its fields; single ones belong to the JSON.
        using var run = TestRun.Scene(
            $$"""
            {
              "name": "Test",
              "children": [ {
                "name": "Canvas", "Canvas": {},
                "children": [ {
                  "name": "Screens", "Frame": { "hold": "All" }, "ScreenManager": {},
                  "children": [ {
                    "name": "Page", "Frame": { "hold": "All" }, "Group": {}, "Shade": { "colour": "#2a2244b0" }, "{{kind}}": {{fields}},
                    "children": [ { "name": "Back", "Frame": {} }, { "name": "Card", "Frame": {}, "Label": {}, "Animator": { "animations": "card" } } ]
                  } ]
                } ]
              } ]
            }
            """,
            ("popups/slide", """{ "animInEase": { "points": [[0, 0], [1, 1]] }, "animOutEase": { "points": [[0, 0], [1, 1]] } }"""),
            ("animations/card", """{ "states": [ { "name": "In", "tracks": [ { "scale": [[0, 0], [0.5, 1]] } ] }, { "name": "Out", "tracks": [ { "scale": [[0, 1], [0.5, 0]] } ] } ] }"""));
        var screens = run.Get<ScreenManager>("Screens");

        Do(run, () => screens.Show("Page"));
        // The card's animation takes half a second, so after a whole one it must be at rest: full
        // size, no offset, and its group open to touches.
        run.Advance(1);
        var card = run.Root.Find("Card")!;
        Assert.Equal((true, new Vector3(1), Vector2.Zero), (run.Get<Group>("Page").takesTouches, card.SeenPlace.Scale, card.Frame!.At));

        Do(run, screens.Hide);
        run.Advance(1);
        Assert.Equal("", Shown(run));
    }

    [Fact]
    public void Copies_are_shown_by_themselves_and_end_when_they_are_hidden()
    {
        using var run = Start();
        var screens = run.Get<ScreenManager>("Screens");

        Do(run, () => screens.ShowPopup<BaseScreen>("A"));
        Do(run, () => screens.ShowPopup<BaseScreen>("A"));
        // The pattern allows one name only, so two copies shown together, or A itself, would not
        // match.
        Assert.Matches(@"^A \(\d+\)$", Shown(run));
        Assert.Equal(2, run.Root.Branch().Count(thing => thing.Name.StartsWith("A (")));

        Do(run, screens.HideAll);
        run.Advance(Round);
        Assert.Equal("Home", Shown(run));
        // The copies must have left the tree. Being inactive is not enough, since the count of two
        // above also included the copy that was not shown.
        Assert.DoesNotContain(run.Root.Branch(), thing => thing.Name.StartsWith("A ("));
    }

    [Fact]
    public void Whoever_uses_keys_finds_the_focus_where_it_was()
    {
        using var run = Start();
        var screens = run.Get<ScreenManager>("Screens");
        run.Take(new KeyEvent(Microsoft.Xna.Framework.Input.Keys.Tab, IsDown: true));
        run.Advance(0.1);

        Do(run, () => screens.Show("Page"));
        Assert.Equal("Yes", run.Focus.Widget?.Object.Name);
        // The focus is moved off Yes, where it begins, so that finding it on No after Alert proves
        // that it was remembered.
        run.Focus.MoveTo(run.Get<Button>("No"));

        Do(run, () => screens.Show("Alert"));
        Do(run, screens.Hide);
        Assert.Equal("No", run.Focus.Widget?.Object.Name);

        // The cancel key leads to the way out, then takes it.
        run.Focus.MoveTo(run.Get<Button>("Yes"));
        // The first Escape moves from Yes to No, the cancelSelection of Page; the second presses
        // No, whose run list calls Hide on Screens.
        Press(run);
        Assert.Equal("No", run.Focus.Widget?.Object.Name);
        Press(run);
        run.Advance(Round);
        Assert.Equal("Home", Shown(run));
    }

    private static void Press(Run run)
    {
        run.Take(new KeyEvent(Microsoft.Xna.Framework.Input.Keys.Escape, IsDown: true));
        run.Take(new KeyEvent(Microsoft.Xna.Framework.Input.Keys.Escape, IsDown: false));
        run.Advance(0.1);
    }

    /// <summary>Lets the manager notice it.</summary>
    private static void Do(Run run, Action act)
    {
        run.Do(act);
        run.Advance(Round);
    }

    /// <summary>
    /// Only direct children of Screens count, in scene order. When none is active the result is an
    /// empty string.
    /// </summary>
    private static string Shown(Run run) => string.Join(" ", run.Root.Find("Screens")!.Children.Where(screen => screen.IsActive).Select(screen => screen.Name));

    private static Run Start()
    {
        var run = TestRun.Scene("""
            {
              "name": "Test",
              "children": [ {
                "name": "Canvas", "Canvas": {},
                "children": [ {
                  "name": "Screens", "Frame": { "hold": "All" }, "ScreenManager": { "defaultScreen": "Home" },
                  "children": [
                    { "name": "Home", "Frame": {}, "Group": {}, "SimpleTweenScreen": {} },
                    {
                      "name": "Page", "Frame": {}, "Group": {}, "SimpleTweenScreen": { "cancelSelection": "No" },
                      "children": [
                        { "name": "Yes", "Frame": {}, "Button": {}, "CancelTrigger": {} },
                        { "name": "No", "Frame": {}, "Button": { "run": [ { "on": "Screens", "call": "Hide" } ] }, "CancelTrigger": {} }
                      ]
                    },
                    { "name": "Glass", "Frame": {}, "Group": {}, "SimpleTweenScreen": { "hideCurrent": false } },
                    { "name": "Alert", "Frame": {}, "Group": {}, "SimpleTweenScreen": { "layerPriority": "Alert" } },
                    { "name": "A", "Frame": {}, "Group": {}, "SimpleTweenScreen": { "layerPriority": "Popup" } },
                    { "name": "B", "Frame": {}, "Group": {}, "SimpleTweenScreen": { "layerPriority": "Popup" } }
                  ]
                } ]
              } ]
            }
            """);
        // The manager needs a look before Home is up, so each test begins from a settled state.
        run.Advance(Round);
        return run;
    }
}
