/*
 * Checks columns, grids and rows, frames that fit their content, and scroll views with buttons,
 * bars and pages. The two scenes below, List and Pages, are shared as text, and some tests change
 * them with Replace before loading. A test lets one frame lay things out first, then sends input
 * with Take or Tap and reads sizes and positions. The screen is 1280 by 720 with y downwards for
 * input, while positions in a frame count upwards from its middle or anchor; a scroll position of
 * 1 is the top of a list, 0 its bottom.
 */
namespace Lumenwise.Tests;

public sealed class LayoutTests
{
    /// <summary>
    /// Four rows of 90 with three gaps of 10 are 390 high in a view of 200, which leaves 190 to
    /// scroll. On the screen the view reaches from 540 to 740 across and from 260 to 460 down.
    /// </summary>
    private const string List = """
        { "name": "Screen", "Canvas": {}, "children": [
          { "name": "View", "Frame": { "size": [200, 200] }, "Mask": {}, "ScrollView": {}, "children": [
            { "name": "Rows", "Frame": { "anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "size": [0, 0] },
              "ColumnLayout": { "stretches": true, "spacing": [0, 10], "padding": [5, 0, 5, 0] }, "Fit": {}, "children": [
              { "name": "Row0", "Frame": { "size": [50, 90] }, "Button": {} }, { "name": "Row1", "Frame": { "size": [50, 90] }, "Button": {} },
              { "name": "Row2", "Frame": { "size": [50, 90] }, "Button": {} }, { "name": "Row3", "Frame": { "size": [50, 90] }, "Button": {} }
            ] }
          ] }
        ] }
        """;

    /// <summary>
    /// Three pages of 400 in a view as wide as one, so the middle page is at a scroll position of
    /// 0.5.
    /// </summary>
    private const string Pages = """
        { "name": "Screen", "Canvas": {}, "children": [
          { "name": "View", "Frame": { "size": [400, 200] }, "ScrollView": { "goesAcross": true, "goesUpright": false, "snaps": true }, "children": [
            { "name": "Pages", "Frame": { "size": [0, 200] }, "RowLayout": {}, "Fit": { "width": true }, "children": [
              { "name": "P0", "Frame": { "size": [400, 200] } }, { "name": "P1", "Frame": { "size": [400, 200] } }, { "name": "P2", "Frame": { "size": [400, 200] } }
            ] }
          ] }
        ] }
        """;

    [Fact]
    public void A_column_flows_again_when_a_row_grows_goes_or_comes()
    {
        using var run = TestRun.Scene(List);
        var (rows, last) = (run.Root.Find("Rows")!, run.Root.Find("Row3")!);
        run.Frame(0.1);
        // The width is 200 less the padding of 5 on both sides. The middle of the last row is 3 *
        // 100 + 45 = 345 below the top.
        Assert.Equal((new Vector2(200, 390), new Vector2(190, 90), -345), (rows.Frame!.Size, last.Frame!.Size, last.Position.Y));

        run.Root.Find("Row1")!.Frame!.Size = new Vector2(50, 190);
        run.Root.Find("Row0")!.Shown = false;
        // Rebuild lays out at once, without a frame. Row1 gains 100 and the hidden Row0 gives back
        // 90 and its gap of 10, so the numbers are the same as before.
        rows.Get<Layout>()!.Rebuild();
        Assert.Equal((390, -345), (rows.Frame.Size.Y, last.Position.Y));

        run.Root.Find("Row2")!.Destroy();
        run.Frame(0.1);
        // What is left is 190 + 10 + 90 = 290, with the middle of the last row at 200 + 45.
        Assert.Equal((290, -245), (rows.Frame.Size.Y, last.Position.Y));
    }

    [Fact]
    public void A_grid_fills_the_width_and_a_row_keeps_an_empty_place()
    {
        using var run = TestRun.Scene("""
            { "name": "Screen", "Canvas": {}, "children": [
              { "name": "Grid", "Frame": { "size": [250, 300] }, "GridLayout": { "spacing": [10, 20] }, "children": [
                { "name": "A", "Frame": {} }, { "name": "B", "Frame": {} }, { "name": "C", "Frame": {} } ] },
              { "name": "Titled", "Frame": { "size": [250, 300] }, "GridLayout": { "spacing": [10, 20], "align": [0.5, 0], "hasTitle": true }, "children": [
                { "name": "Title", "Frame": { "size": [150, 40] } }, { "name": "D", "Frame": {} }, { "name": "E", "Frame": {} } ] },
              { "name": "Word", "Frame": { "size": [400, 100] }, "RowLayout": { "align": [0.5, 0.5] }, "children": [
                { "name": "Slot", "Frame": { "size": [0, 0] }, "LayoutItem": { "size": [60, 80] } }, { "name": "Letter", "Frame": { "size": [40, 40] } } ] }
            ] }
            """);
        run.Frame(0.1);

        // Two cells of 100 and a gap of 10 fit into 250, so C begins the second row: -125 + 50
        // across and 150 - 100 - 20 - 50 down.
        Assert.Equal(new Vector3(-75, -20, 0), run.Root.Find("C")!.Position);
        // The title takes a row of its own, 40 high. Below it the two cells are 210 wide together
        // and centred, so E is at -105 + 110 + 50 = 55 and 150 - 40 - 20 - 50 = 40.
        Assert.Equal((new Vector3(0, 130, 0), new Vector3(55, 40, 0)), (run.Root.Find("Title")!.Position, run.Root.Find("E")!.Position));
        // The slot counts with the 60 of its LayoutItem, not with its empty frame. Slot and letter
        // are 100 wide, centred, and the letter's middle is at -50 + 60 + 20.
        Assert.Equal(new Vector3(30, 0, 0), run.Root.Find("Letter")!.Position);
    }

    [Fact]
    public void A_bubble_grows_with_its_text_and_a_frame_without_news_leaves_no_garbage()
    {
        using var run = TestRun.Scene("""
            { "name": "Screen", "Canvas": {}, "children": [
              { "name": "Bubble", "Frame": { "size": [200, 10] }, "Label": { "text": "Hello!", "margin": [10, 20, 10, 20] }, "Fit": {} } ] }
            """);
        var bubble = run.Root.Find("Bubble")!;
        run.Drawing += () => { };
        run.Advance(0.1);
        // The margins above and below make 40, and a line is 26 * 1.4 = 36.4 high. The longer text
        // breaks into three lines in the 180 that the side margins leave.
        Assert.Equal(40 + 26 * 1.4, bubble.Frame!.Size.Y, 0.01);

        bubble.Get<Label>()!.text = "Hello! Shall I put the kettle on?";
        run.Advance(0.1);
        Assert.Equal(40 + 3 * 26 * 1.4, bubble.Frame.Size.Y, 0.01);

        // The frames before have done the layout and the first drawing, so this one has nothing
        // new to do. Anything that allocates between the two readings would be counted too.
        var before = GC.GetAllocatedBytesForCurrentThread();
        run.Frame(0.1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void A_button_leaves_a_drag_to_its_scroll_view()
    {
        using var run = TestRun.Scene(List);
        var (view, clicks, scrolls) = (run.Get<ScrollView>("View"), 0, 0);
        foreach (var button in run.Root.FindAll<Button>())
            button.Clicked += () => clicks++;
        view.Scrolled += () => scrolls++;
        run.Frame(0.1);
        Assert.Equal(1, view.Position.Y);

        // The press lands on Row0, and the finger then moves up by more than a row. The button
        // must give up its click, while the list follows.
        run.Take(new PressEvent(0, new Vector2(640, 300)));
        for (var y = 300; y > 200; y -= 10)
            run.Take(new MoveEvent(0, new Vector2(640, y)));
        run.Advance(0.1);
        run.Take(new ReleaseEvent(0, new Vector2(640, 200)));
        run.Advance(3);
        Assert.Equal(0, clicks);
        Assert.InRange(view.Position.Y, 0, 0.7);
        Assert.True(scrolls > 0);

        run.Tap(640, 300);
        Assert.Equal(1, clicks);

        view.Position = Vector2.One;
        // Centring the row would need a scroll of 345 - 100 = 245, but only 190 are there, so the
        // position stops at 0.
        view.Centre(run.Root.Find("Row3")!);
        Assert.Equal(0, view.Position.Y); // as far as it goes

        run.Take(new WheelEvent(1));
        run.Frame(0.1);
        Assert.InRange(view.Position.Y, 0.3, 0.6);
    }

    [Fact]
    public void A_bar_from_the_top_moves_a_list_as_it_goes()
    {
        // Replace leaves the text as it is when it finds nothing, so a change to the wording or
        // spacing of List has to be made here as well.
        using var run = TestRun.Scene(List.Replace("\"ScrollView\": {}", "\"ScrollView\": { \"bar\": \"Bar\" }").Replace("{ \"name\": \"View\"", "{ \"name\": \"Bar\", \"Frame\": {}, \"Slider\": { \"from\": \"Top\" } }, { \"name\": \"View\""));
        var (view, bar) = (run.Get<ScrollView>("View"), run.Get<Slider>("Bar"));
        run.Frame(0.1);
        bar.Value = 0.25f;
        // A bar from the top counts the other way round than the view: 1 - 0.25 = 0.75. The view
        // follows at once, whereas the bar below is read after a frame.
        Assert.Equal(0.75f, view.Position.Y, 0.01f);

        view.Position = Vector2.Zero;
        run.Frame(0.1);
        Assert.Equal(1, bar.Value, 0.01f);
    }

    [Fact]
    public void A_list_tells_that_it_goes_on_below()
    {
        using var run = TestRun.Scene(List.Replace("\"ScrollView\": {}", "\"ScrollView\": { \"more\": \"More\" }").Replace("{ \"name\": \"View\"", "{ \"name\": \"More\", \"hidden\": true, \"Frame\": { \"hold\": \"Lower\" }, \"Button\": {} }, { \"name\": \"View\""));
        var (view, clicks) = (run.Get<ScrollView>("View"), 0);
        foreach (var row in view.Content.Children)
            row.Get<Button>()!.Clicked += () => clicks++;
        run.Advance(0.1);
        // At the top the view ends exactly where Row2 begins, so no cut row hints at more and the
        // sign has to.
        Assert.True(view.Object.Find("More")!.Shown);

        run.Tap(640, 410); // it lies over a row
        run.Advance(1);
        // The tap goes to the sign alone, which scrolls the list to its end.
        Assert.Equal(0, clicks);
        Assert.Equal(0, view.Position.Y, 0.01f);

        // The list is 47.5 further down, and its lower edge cuts through Row2, which lies from 200
        // to 290.
        view.Position = new Vector2(0, 0.75f);
        run.Advance(0.1);
        Assert.False(view.Object.Find("More")!.Shown); // a row is seen in part
        view.Position = Vector2.Zero;
        run.Advance(0.1);
        Assert.False(view.Object.Find("More")!.Shown);
    }

    /// <summary>Also if a hand rests on it, which trembles.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_view_of_pages_comes_to_rest_on_one(bool restsHand)
    {
        using var run = TestRun.Scene(Pages);
        var view = run.Get<ScrollView>("View");
        run.Frame(0.1);
        view.GoTo(2);
        run.Advance(2);
        // GoTo takes time, so the page and the position are read after the movement has ended.
        Assert.Equal((2, 3, 1), (view.Page, view.PageCount, view.Position.X));

        if (restsHand)
            run.Take(new PressEvent(1, new Vector2(700, 400)));
        run.Advance(1.1);
        run.Take(new PressEvent(0, new Vector2(600, 360)));
        // 250 to the right is 0.625 of a page, from page 2 back to 1.375, and the nearest is page
        // 1. The half second of rest takes the speed out of the drag, so only the distance
        // decides.
        run.Take(new MoveEvent(0, new Vector2(850, 360)));
        run.Advance(0.5);
        run.Take(new ReleaseEvent(0, new Vector2(850, 360)));
        run.Frame(0.02);
        // The resting finger moves by a pixel while the view is on its way and must not stop it
        // between two pages.
        run.Take(new MoveEvent(1, new Vector2(701, 400)));
        run.Advance(2);
        Assert.Equal((1, 0.5f), (view.Page, view.Position.X));
    }

    /// <summary>A short one as well as a long one, whichever part of it the last frame has seen, and also with two fingers.</summary>
    [Theory]
    [InlineData(100, 8, 1)]
    [InlineData(100, 60, 1)]
    [InlineData(300, 60, 1)]
    [InlineData(100, 60, 2)]
    public void A_swipe_turns_one_page(float length, double framesASecond, int fingers)
    {
        const double time = 0.2;
        using var run = TestRun.Scene(Pages);
        var view = run.Get<ScrollView>("View");
        run.Frame(0.1);
        view.Page = 0;

        Take((finger, at) => new PressEvent(finger, at), 0);
        run.Frame(1 / framesASecond);
        // The frame runs after each move, the last one included, and Math.Min ends the swipe
        // exactly at its full length.
        for (var gone = 0.0; gone < time; run.Frame(1 / framesASecond))
        {
            gone = Math.Min(time, gone + 1 / framesASecond);
            Take((finger, at) => new MoveEvent(finger, at), (float)(gone / time));
        }

        Take((finger, at) => new ReleaseEvent(finger, at), 1);
        run.Advance(2);

        Assert.Equal(1, view.Page);

        void Take(Func<int, Vector2, InputEvent> happens, float share)
        {
            // The fingers start 60 apart and move by the same length, which must count as one
            // swipe.
            for (var finger = 0; finger < fingers; finger++)
                run.Take(happens(finger, new Vector2(750 - 60 * finger - length * share, 360)));
        }
    }
}
