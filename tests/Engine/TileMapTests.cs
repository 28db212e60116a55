/*
 * Checks a tile map from its rows of text to cells, outlines, physics and painting. Level builds a
 * scene whose map begins at 10, 5, with the first row at y = -1, so that cell x, y has its lower
 * left corner at 10 + x, 5 + y in the world. The tests read or change cells through the TileMap
 * and then ask the map, the physics or the strokes of a frame what has come of it.
 */
namespace Lumenwise.Tests;

public sealed class TileMapTests
{
    private static readonly (string, string)[] tiles =
    [
        ("tiles/wall", """{ "letter": "#", "isSolid": true }"""),
        ("tiles/floor", """{ "letter": "." }"""),
        ("tiles/ramp", """{ "letter": "/", "shape": [[0, 0], [1, 0], [1, 1]] }"""),
        ("tiles/slab", """{ "letter": "_", "shape": [[0, 0], [0, 0.5], [1, 0.5], [1, 0]] }"""),
    ];

    [Fact]
    public void Cells_can_be_read_swapped_copied_and_found_in_the_world()
    {
        using var run = Level("""[ "  #. ", " #.# " ]""");
        var map = run.Get<TileMap>("Level");
        var (wall, floor) = (run.Content.Find<Tile>("wall")!, run.Content.Find<Tile>("floor")!);

        // Blank edges do not count: columns 0 and 4 are empty in both rows, which leaves x from 1
        // to 3 and y from -2 to -1.
        Assert.Equal(new Rectangle(1, -2, 3, 2), map.Area);
        Assert.Equal((wall, floor, null), (map[2, -1], map[3, -1], map[1, -1]));
        Assert.Equal(new Point(3, -1), map.CellAt(new Vector2(10 + 3.99f, 5 - 0.01f)));
        Assert.Equal(new Vector2(13, 4), map.CornerOf(new Point(3, -1)));

        // Source and target overlap. The floor at 2, -2 has to reach 3, -2 although the wall from
        // 1, -2 lands on it, and the empty cell 1, -1 is copied too and clears 2, -1.
        map.Copy(new Rectangle(1, -2, 2, 2), map, new Point(2, -2));
        map.Swap(floor, null);

        Assert.Equal(new Rectangle(1, -2, 3, 2), map.Area);
        Assert.Equal([wall, wall, null, null, null, wall], new[] { map[1, -2], map[2, -2], map[3, -2], map[1, -1], map[2, -1], map[3, -1] });
    }

    [Theory]
    [InlineData("""[ "###", "#.#", "###" ]""", 8)] // a wall around a yard: a line outside, one inside
    [InlineData("""[ "# ", " #" ]""", 8)] // corners that touch
    [InlineData("""[ "  /", " /#", "/##" ]""", 3)] // a long slope is one line
    [InlineData("""[ "#_#" ]""", 8)]
    [InlineData("""[ "__#__" ]""", 8)]
    public void Shapes_that_touch_have_one_line_around_them(string rows, int corners)
    {
        using var run = Level(rows);

        Assert.Equal(corners, run.Get<TileMap>("Level").FindOutlines().Sum(outline => outline.Count));
    }

    [Fact]
    public void Rays_and_points_see_what_has_become_of_the_walls()
    {
        using var run = Level("""[ "##", "##" ]""");
        var map = run.Get<TileMap>("Level");

        Assert.Equal(0, run.Physics.FirstHit(new(11, 4), new(14, 4))?.Distance);
        map[1, -1] = map[1, -2] = null;
        run.Frame(0.02);

        Assert.Empty(run.Physics.At(new(11.5f, 4.5f)));
        Assert.Equal(1, run.Physics.FirstHit(new(12, 4.5f), new(10, 4.5f))!.Value.Distance, tolerance: 0.001f);
    }

    [Fact]
    public void A_tile_shows_where_its_kind_ends()
    {
        using var run = TestRun.Scene(
            """{ "name": "Level", "Camera": {}, "TileMap": { "tiles": ["rock"], "rows": ["###", "###", "## "] } }""",
            ("tiles/rock", """{ "letter": "#", "rules": { "JoinedLook": { "file": "rocks", "name": "rock", "marks": "Letters" } } }"""),
            ("art/rocks.svg", $"""<svg viewBox="0 0 9 9">{string.Concat(new[] { "rock", "rock-nw", "rock-n", "rock-ne", "rock-w", "rock-es", "rock-sw", "corner-se" }
                .Select(name => $"<g id=\"{name}\" data-box=\"0 0 9 9\"/>"))}</svg>"""));

        List<string> painted = [];
        run.Drawing += () => painted = [.. run.Stage.Painting.Strokes.ToArray().Select(stroke => ((Art)stroke.Look!).Group!)];
        run.Frame(0.02);

        // Rows are painted from the bottom up, each from the left. Eight tiles make nine strokes:
        // the middle one has neighbours on all four sides but none at its lower right, so it gets
        // "rock" and then "corner-se" on top.
        Assert.Equal(["rock-sw", "rock-es", "rock-w", "rock", "corner-se", "rock-es", "rock-nw", "rock-n", "rock-ne"], painted);
    }

    /// <summary>Its upper left corner is at 10, 5.</summary>
    private static Run Level(string rows) => TestRun.Scene(
        $$"""{ "name": "Level", "at": [10, 5], "TileMap": { "tiles": ["wall", "floor", "ramp", "slab"], "rows": {{rows}} }, "TileCollider": {} }""", tiles);
}
