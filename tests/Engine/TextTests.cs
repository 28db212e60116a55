/*
 * Checks how labels lay out their text: line breaks, tags, links under a point and shrinking to
 * fit. Start() loads a screen with one label, Sign, in a frame 100 high and as wide as asked. The
 * layout follows later changes to the label, so tests set a field and read Layout again. Lines()
 * turns the placed letters back into text.
 */
namespace Lumenwise.Tests;

public sealed class TextTests
{
    [Fact]
    public void Words_move_to_the_next_line_where_the_frame_ends()
    {
        using var run = Start("""{ "text": "The knight waters his garden", "align": "Left" }""", 160);
        var layout = run.Get<Label>("Sign").Layout;

        // The space stays at the end of the line it breaks.
        Assert.Equal(["The knight ", "waters his ", "garden"], Lines(layout));
        Assert.False(layout.HasCutWord);
        Assert.True(layout.Size.X <= 160);
        // Three lines of the default size 26, each 1.4 times as high, make 109.2, so text may grow
        // past the frame's 100.
        Assert.Equal(3 * 26 * 1.4f, layout.Size.Y, 0.01);
        Assert.Equal(layout.Size.Y, run.Get<Label>("Sign").Measure(160).Y, 0.01);
    }

    /// <summary>
    /// Tags may overlap, and signs that form no tag are shown as they are.
    /// </summary>
    [Theory]
    [InlineData("a <b>bold</b> word", "a bold word")]
    [InlineData("one<br>two", "one\ntwo")]
    [InlineData("3 < 4 > 2", "3 < 4 > 2")]
    [InlineData("<u>a <color=#00AEEF>b</u> c</color>", "a b c")]
    [InlineData("<size=50%>small</size> <voffset=1.45em>up</voffset>", "small up")]
    [InlineData("", "")]
    public void Tags_are_not_shown(string text, string shown)
    {
        using var run = Start($$"""{ "text": "{{text}}" }""", 600);

        Assert.Equal(shown, string.Join('\n', Lines(run.Get<Label>("Sign").Layout)));
    }

    [Fact]
    public void A_link_is_found_under_the_finger_after_code_has_rewritten_the_text()
    {
        using var run = Start("""{ "text": "Ask the wizard" }""", 600);
        var label = run.Get<Label>("Sign");
        Assert.Null(label.LinkAt(new Vector2(640, 360)));

        label.text = "The <link=\"cat\">__</link> sat on the <link=mat><u>__</u></link>";
        var blank = label.Layout.Letters.ToArray().Last(letter => letter.Link == 1);

        // Boxes are measured from the text's middle with y upwards, while screen points have y
        // downwards; the middle of the screen is 640 360.
        Assert.Equal(new TextLink(1, "mat", "__"), label.LinkAt(new Vector2(640 + blank.Box.Middle.X, 360 - blank.Box.Middle.Y)));
        Assert.True(blank.IsUnderlined);
    }

    [Fact]
    public void In_the_world_a_hundred_points_are_a_unit()
    {
        using var run = TestRun.Scene("""
            { "name": "Yard", "children": [
              { "name": "Camera", "at": [1, 0], "Camera": {} },
              { "name": "Sign", "at": [2, 1], "Label": { "text": "To the <link=well>well</link>", "size": 50 } },
              { "name": "Board", "at": [2, -1], "scale": [0.01, 0.01], "Frame": { "size": [400, 100] }, "Canvas": { "isOnScreen": false }, "children": [
                { "name": "Note", "Frame": { "size": [400, 100] }, "Label": { "text": "To the <link=well>well</link>", "size": 50 } } ] }
            ] }
            """);
        var letters = run.Get<Label>("Sign").Layout.Letters;
        var end = letters[^1].Box.Middle; // in points, from the middle of both texts

        // The camera stands at x 1, so x 2 is 100 points right of the middle, at 740; y 1 and -1
        // give 260 and 460.
        Assert.Equal("well", run.Get<Label>("Sign").LinkAt(new Vector2(740 + end.X, 260 - end.Y))?.Id);
        Assert.Equal("well", run.Get<Label>("Note").LinkAt(new Vector2(740 + end.X, 460 - end.Y))?.Id);
        Assert.Equal(run.Get<Label>("Sign").Layout.Size.X / 100, run.Get<Label>("Sign").WorldBounds.Size.X, 0.001);
    }

    [Fact]
    public void Letters_shrink_until_the_text_fits()
    {
        using var run = Start("""{ "text": "Extraordinarily long", "size": 100, "smallestSize": 10 }""", 200);
        var size = run.Get<Label>("Sign").Layout.Letters[0].Size;

        Assert.InRange(size, 20, 40);

        // One point more, with shrinking switched off, must no longer fit: the size found was the
        // largest, to within a point.
        run.Get<Label>("Sign").size = size + 1;
        run.Get<Label>("Sign").smallestSize = 0;

        Assert.True(run.Get<Label>("Sign").Layout.HasCutWord || run.Get<Label>("Sign").Layout.Size.Y > 100);
    }

    /// <summary>However odd the size is that it begins with.</summary>
    [Fact]
    public void Letters_of_any_size_shrink_to_the_same()
    {
        using var run = Start("""{ "text": "Extraordinarily long", "size": 100, "smallestSize": 10 }""", 200);
        var sign = run.Get<Label>("Sign");
        var fitting = sign.Layout.Letters[0].Size;
        // Starts from about ten sizes, 0.3 apart. The results must be exactly equal, so the sizes
        // tried can't simply be counted down from the one it begins with.
        for (sign.size = fitting + 1; sign.size < fitting + 4; sign.size += 0.3f)
            Assert.Equal(fitting, sign.Layout.Letters[0].Size);
    }

    private static Run Start(string label, int width) => TestRun.Scene($$"""
        { "name": "Screen", "Canvas": {}, "children": [ { "name": "Sign", "Frame": { "size": [{{width}}, 100] }, "Label": {{label}} } ] }
        """);

    /// <summary>
    /// A code point may need two chars, so each letter is turned into a string.
    /// </summary>
    private static IEnumerable<string> Lines(TextLayout layout) =>
        layout.Letters.ToArray().GroupBy(letter => letter.Line).Select(line => string.Concat(line.Select(letter => char.ConvertFromUtf32(letter.CodePoint))));
}
