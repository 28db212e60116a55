/*
 * Checks how drawings become objects in a scene and in what order they reach the stage. Each test
 * gives TestRun.Scene a scene as text along with the two drawings below, then reads the object
 * tree or, once a Frame has run, the strokes and corners in Stage.Painting. A hundred units of a
 * drawing make one unit of the world, and y is turned to point upwards. The tests share only
 * constant text, so their order does not matter.
 */
namespace Lumenwise.Tests;

public sealed class DrawingTests
{
    /// <summary>
    /// The pivot of the well, (800, 480) in a drawing 720 high, lands at 800 / 100 = 8 and (720 -
    /// 480) / 100 = 2.4.
    /// </summary>
    private const string Yard = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2000 720">
          <defs><g id="leaf"/></defs>
          <g id="sky" data-box="0 0 1280 720" data-speed="0"/>
          <g id="well" data-box="700 300 200 200" data-pivot="800 480"/>
          <g id="chest-shut" data-box="500 500 100 50" data-pivot="550 540"/>
          <g id="chest-open" data-box="500 480 100 70" data-pivot="550 540" display="none"/>
          <g id="near" data-box="0 600 2300 120" data-speed="1.3"/>
        </svg>
        """;

    /// <summary>
    /// The arm is written before the body and yet names it as its parent, so the order of painting
    /// and the nesting differ; the canvas test needs that. The expected places fit an origin at
    /// (100, 230), the pivot of the shadow: the arm is at (130 - 100) / 100 = 0.3 and (230 - 150) /
    /// 100 = 0.8 within its friend.
    /// </summary>
    private const string Friend = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 -10 200 250">
          <g id="shadow" data-box="50 220 100 20" data-pivot="100 230"/>
          <g id="arm" data-box="120 140 30 50" data-pivot="130 150" data-parent="body"/>
          <g id="body" data-box="50 120 90 80" data-pivot="100 190"/>
        </svg>
        """;

    private static readonly (string, string)[] files = [("art/yard.svg", Yard), ("art/friend.svg", Friend)];

    [Fact]
    public void A_drawing_stands_in_its_pieces()
    {
        using var run = TestRun.Scene("""
            {
              "name": "Yard", "drawing": "yard",
              "children": [
                { "name": "Well", "piece": "well", "id": 7 },
                { "name": "Chest", "pieces": ["chest-shut", "chest-open"] },
                { "name": "Friend", "at": [2, 1], "Figure": { "order": 500 }, "drawing": "friend" }
              ]
            }
            """, files);
        var yard = run.Scenes.Current;

        // Pieces that no child claims come first, under their own ids. The two chest pieces hang
        // below Chest and so are missing here.
        Assert.Equal(["sky", "near", "Well", "Chest", "Friend"], yard.Children.Select(child => child.Name));
        Assert.Equal("8, 2.4 5.5, 1.8 2.3, 1.8", string.Join(" ", PlaceOf("Well"), PlaceOf("chest-open"), PlaceOf("body/arm")));
        Assert.Equal((true, false), (yard.Find("chest-shut")!.Shown, yard.Find("chest-open")!.Shown));
        Assert.Equal(new Vector2(2, 2), yard.Find("Well")!.Get<Picture>()!.WorldBounds.Size);

        // The invariant culture keeps the decimal point, whatever the language of the machine.
        string PlaceOf(string name) => FormattableString.Invariant($"{yard.Find(name)!.WorldPosition.X:0.##}, {yard.Find(name)!.WorldPosition.Y:0.##}");
    }

    [Theory]
    [InlineData("{ 'name': 'A', 'drawing': 'yrad' }", "there is no art file 'yrad'")]
    [InlineData("{ 'name': 'A', 'drawing': 'yard', 'children': [ { 'piece': 'wel' } ] }", "there is no piece 'wel' here, or it is taken")]
    [InlineData("{ 'name': 'A', 'Picture': { 'art': 'yard#wel' } }", "there is no Art 'yard#wel'")]
    [InlineData("{ 'name': 'A', 'Picture': { 'colour': 'red' } }", "expected a colour, such as '#ea5b43', found 'red'")]
    public void A_picture_that_is_not_there_is_named(string scene, string message) =>
        Assert.Equal($"scenes/Test.json:1: {message}", Assert.Throws<ContentException>(() => TestRun.Scene(scene.Replace('\'', '"'), files)).Message.Replace('"', '\''));

    [Fact]
    public void What_a_screen_covers_is_not_painted()
    {
        using var run = TestRun.Scene("""
            {
              "name": "Yard", "drawing": "yard",
              "children": [
                { "name": "Camera", "Camera": {} },
                { "name": "Hud", "Canvas": {}, "children": [ { "name": "Badge", "Frame": { "size": [50, 50] }, "Image": { "art": "yard#well" } } ] },
                { "name": "Lesson", "hidden": true, "Canvas": { "order": 5, "coversAll": true }, "children": [ { "name": "Ground", "Frame": { "size": [1280, 720] }, "Image": { "art": "yard#well" } } ] }
              ]
            }
            """, files);
        run.Drawing += () => { };

        Assert.True(CountStrokes() > 2);
        run.Root.Find("Lesson")!.Shown = true;
        // Only Ground is left: its canvas covers all, so neither the yard nor the badge on the
        // canvas of lower order may cost a stroke.
        Assert.Equal(1, CountStrokes());

        int CountStrokes()
        {
            run.Frame(0);
            return run.Stage.Painting.Strokes.Length;
        }
    }

    [Fact]
    public void Pictures_are_painted_from_back_to_front()
    {
        using var run = TestRun.Scene("""
            {
              "name": "Yard", "drawing": "yard",
              "children": [
                { "name": "Camera", "at": [6.4, 3.6], "Camera": {} },
                { "name": "Friend", "at": [2, 1], "Figure": { "order": 500 }, "drawing": "friend" },
                { "name": "Lamp", "at": [3, 3, -1], "Picture": { "art": "yard#well", "order": 500 } }
              ]
            }
            """, files);
        run.Drawing += () => { };

        run.Frame(0.1);

        Assert.Equal(["sky", "well", "chest-shut", "shadow", "arm", "body", "well", "near"], Painted());
        // The camera in the middle of a 12.8 by 7.2 view makes a pixel equal to a unit of the
        // drawing, so the well starts at the corner of its own data-box.
        Assert.Equal(new Vector2(700, 300), run.Stage.Painting.Corners[run.Stage.Painting.Strokes[1].FirstCorner].At);

        run.Root.Find("Camera")!.Position += new Vector3(4, 0, 0);
        run.Frame(0.1);

        // A speed of 0 ties the sky to the camera: its middle was at 6.4 and has moved by the same
        // 4.
        Assert.Equal(4, run.Root.Find("sky")!.Position.X - 6.4f, 0.001);
        // The view now begins at x = 4. The friend ends at 2.5, and the lamp, 2 wide around x = 3,
        // only touches the edge, so both are left out.
        Assert.Equal(["sky", "well", "chest-shut", "near"], Painted());

        IEnumerable<string> Painted() => run.Stage.Painting.Strokes.ToArray().Select(stroke => ((Art)stroke.Look!).Group!);
    }

    [Fact]
    public void A_figure_on_a_canvas_keeps_its_parts_in_order()
    {
        using var run = TestRun.Scene("""{ "name": "Screen", "Canvas": {}, "children": [ { "name": "Friend", "scale": [100, 100], "Figure": {}, "drawing": "friend" } ] }""", files);
        run.Drawing += () => { };
        run.Frame(0.1);

        Assert.Equal(["shadow", "arm", "body"], run.Stage.Painting.Strokes.ToArray().Select(stroke => ((Art)stroke.Look!).Group!));
    }

    /// <summary>Mirrored or not, and on whatever he hangs.</summary>
    [Fact]
    public void Whoever_hangs_head_down_has_no_shadow_in_the_air()
    {
        using var run = TestRun.Scene("""{ "name": "Rope", "children": [ { "name": "Friend", "scale": [-0.7, 0.7], "Figure": {}, "drawing": "friend" } ] }""", files);
        var (friend, shadow) = (run.Root.Find("Friend")!, run.Root.Find("shadow")!.Get<Picture>()!);

        // Select is lazy, so the turns are made one by one while Assert.Equal compares. The frame
        // is needed between the turn and the reading, and -150 shows that he need not hang exactly
        // upside down.
        Assert.Equal([true, false, true, false], new[] { 0f, 180, 360, -150 }.Select(turn =>
        {
            friend.Turn = turn;
            run.Frame(0.1);
            return shadow.Enabled;
        }));
    }
}
