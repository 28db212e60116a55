/*
 * Checks how a layer assigns tiles to cells: rounding of places, the limits of the map, and which
 * of several tiles in a cell is found. Each test gets a fresh scene, since the test class is
 * created anew for it and disposed afterwards.
 */
using Corvane.Kindling.Tiler;

namespace Lumenwise.Tests.Minigames;

/// <summary>What lies in which cell.</summary>
public sealed class DigLayerTests : IDisposable
{
    /// <summary>
    /// The layer lies at height 5, so world height 5 is row 0 and 4 is row -1.
    /// </summary>
    private readonly Run run = TestRun.Scene("""{ "name": "Ground", "at": [0, 5], "Tilelayer": {}, "children": [ { "name": "One", "TileBehaviour": {} }, { "name": "Other", "TileBehaviour": {} } ] }""");

    private Tilelayer Layer => run.Get<Tilelayer>("Ground");
    private TileBehaviour One => run.Get<TileBehaviour>("One");
    private TileBehaviour Other => run.Get<TileBehaviour>("Other");

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData(2.5, 2)] // the middle between two cells belongs to the even one
    [InlineData(3.5, 4)]
    [InlineData(-2.5, -2)]
    [InlineData(2.51, 3)]
    public void A_place_of_the_world_has_one_cell(float x, int cell)
    {
        Layer.SetMap(cell, -1, One);
        Assert.Same(One, Layer.GetTile(x, 4));
    }

    [Theory]
    [InlineData(-320, true)]
    [InlineData(319, true)]
    [InlineData(320, false)]
    [InlineData(-321, false)]
    public void Beyond_the_last_cell_nothing_can_lie(int x, bool canLie)
    {
        Layer.SetMap(x, 0, One);
        // Columns run from -320 to 319. Beyond them SetMap must not throw, and a missing cell
        // counts as empty.
        Assert.Equal(canLie, Layer.GetMap(x, 0)?.Count == 1);
    }

    [Fact]
    public void A_tile_lies_in_one_cell_and_counts_while_it_is_shown()
    {
        Layer.SetMap(1, 0, One);
        Layer.SetMap(1, 0, Other);
        Layer.SetMap(1, 0, One); // now on top
        // Of the shown tiles the one lying lowest is found, not the one on top.
        Assert.Same(Other, Layer.GetTile(1, 5));
        Other.Object.Shown = false;
        Assert.Same(One, Layer.GetTile(1, 5));

        // Setting a tile elsewhere takes it out of its old cell; there only the hidden one
        // remains.
        Layer.SetMap(2, 0, One);
        Assert.Null(Layer.GetTile(1, 5));
        One.Erase();
        Assert.Empty(Layer.GetMap(2, 0)!);
        Assert.Null(run.Root.Find("One"));
    }
}
