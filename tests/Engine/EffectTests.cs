/*
 * Checks what moves, fades or is drawn from computed shapes: particles, trails, filled outlines,
 * covers, dashed lines and the opacity of figures and groups. The tests build a small scene, let
 * time pass with Advance or Frame, and compare the state of a component or the painted corners
 * with numbers worked out by hand. Corners come in fours, one quad each, in pixels of the stage.
 * Where Stage.Painting is read, an empty handler is put on Drawing before the frame; do the same
 * in a new test.
 */
namespace Lumenwise.Tests;

public sealed class EffectTests
{
    private const string Dots = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><g id="dot" data-box="0 0 50 50"/></svg>""";

    [Fact]
    public void Particles_come_at_once_and_in_a_stream_and_end_with_their_object()
    {
        using var run = TestRun.Scene("""{ "name": "Sparks", "Particles": { "burst": 5, "rate": 10, "duration": 1, "life": [0.5, 0.5], "endsObject": true } }""");
        var particles = run.Get<Particles>("Sparks");

        // The burst is there as soon as the scene is, before any time has passed.
        Assert.Equal(5, particles.Count);
        run.Advance(1);
        // The stream has ended after its duration of 1 second. The burst died at 0.5, and what is
        // alive came in the last half second: 10 a second * 0.5 = 5.
        Assert.Equal((false, 5), (particles.IsStreaming, particles.Count));
        run.Advance(0.6);

        // The last particle lives until 1.5 at most, so at 1.6 none is left and endsObject has
        // taken the object away.
        Assert.False(particles.Exists());
    }

    [Fact]
    public void An_effect_that_was_hidden_with_its_screen_does_not_burst_again_when_it_is_shown()
    {
        using var run = TestRun.Scene("""{ "name": "Screen", "children": [ { "name": "Feast", "Particles": { "burst": 5, "endsObject": true } }, { "name": "Candle", "Particles": { "rate": 10 } } ] }""");
        var screen = run.Root.Find("Screen")!;
        run.Advance(0.2);

        screen.Shown = false;
        run.Advance(0.1);
        screen.Shown = true;
        run.Advance(0.2);

        // Feast has to be gone for good, while Candle, a stream that does not end its object, must
        // outlive the hiding.
        Assert.Equal(["Candle"], screen.FindAll<Particles>().ConvertAll(effect => effect.Object.Name));
    }

    [Fact]
    public void Particles_stay_behind_unless_they_follow_and_fall_with_gravity()
    {
        using var run = TestRun.Scene("""
            { "name": "Test", "scale": [2, 2], "children": [
              { "name": "Free", "Particles": { "burst": 1, "speed": [0, 0], "gravity": [0, -1], "life": [9, 9], "size": [0.1, 0.1] } },
              { "name": "Bound", "Particles": { "burst": 1, "speed": [0, 0], "life": [9, 9], "size": [0.1, 0.1], "followsObject": true } } ] }
            """);
        // Both bursts have already happened at this point, so the move shows which particles go
        // along with their object.
        run.Root.Find("Free")!.Position = run.Root.Find("Bound")!.Position = new Vector3(5, 0, 0);
        run.Advance(1);

        var (free, bound) = (run.Get<Particles>("Free").WorldBounds, run.Get<Particles>("Bound").WorldBounds);
        // The parent doubles everything: the bound particle is at 5 * 2 = 10 in the world, the
        // free one still at 0. Rounding absorbs small differences.
        Assert.Equal((0, 10), ((int)MathF.Round(free.Middle.X), (int)MathF.Round(bound.Middle.X)));
        Assert.InRange(free.Min.Y, -1.6f, -1.2f); // 1 of its units is 2 in the world, and half of that after a second
    }

    [Fact]
    public void A_trail_follows_and_leaves_no_line_when_it_is_used_again()
    {
        using var run = TestRun.Scene("""{ "name": "Star", "Trail": { "seconds": 0.5 } }""");
        var star = run.Root.Find("Star")!;
        star.TweenX(10, 1).Eased(Ease.Linear);
        run.Advance(1);
        // At 10 units a second the last 0.5 seconds are 5 units long; the tolerance leaves room
        // for the steps between frames.
        Assert.Equal(5, star.Get<Trail>()!.WorldBounds.Size.X, 0.7);

        star.Shown = false;
        // The jump is made while the star is hidden. If the old points survived, the trail would
        // stretch from 10 to -50, which is 60 wide, instead of at most 1.
        star.Position = new Vector3(-50, 0, 0);
        star.Shown = true;
        run.Advance(0.1);

        Assert.InRange(star.Get<Trail>()!.WorldBounds.Size.X, 0, 1);
    }

    /// <summary>
    /// Each outline is a flat list of x and y in turn. The C is a square of 4 * 4 = 16 without a
    /// bite of 3 * 2 = 6, and the arrow a triangle of 8 without a notch of 2; both have corners
    /// that point inwards, where a plain fan could spill over the edge.
    /// </summary>
    [Theory]
    [InlineData(new float[] { 0, 0, 2, 0, 2, 2, 0, 2 }, 4)]
    [InlineData(new float[] { 0, 2, 2, 2, 2, 0, 0, 0 }, 4)] // the other way round
    [InlineData(new float[] { 0, 0, 4, 0, 4, 1, 1, 1, 1, 3, 4, 3, 4, 4, 0, 4 }, 10)] // a C
    [InlineData(new float[] { 0, 0, 2, 1, 4, 0, 2, 4 }, 6)] // an arrow
    public void A_surface_is_filled_whatever_its_outline(float[] numbers, float area)
    {
        Vector2[] outline = [.. numbers.Chunk(2).Select(pair => new Vector2(pair[0], pair[1]))];

        // Fill gives indices into the outline, three to a triangle.
        var filled = Triangles.Fill(outline).Chunk(3)
            .Sum(three => Area(outline[three[0]], outline[three[1]], outline[three[2]]));

        Assert.Equal(area, filled, 0.001);

        // The area has a sign, positive for a triangle that runs counter-clockwise. So the sum
        // also proves the winding: triangles that kept the direction of the second outline would
        // add up to -4.
        static float Area(Vector2 a, Vector2 b, Vector2 c) => ((b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y)) / 2;
    }

    [Fact]
    public void Rubbing_a_cover_tells_how_much_is_gone_and_shows_the_rest()
    {
        using var run = TestRun.Scene("""
            { "name": "Test", "Canvas": {}, "children": [ { "name": "Cover", "Frame": { "size": [200, 100] }, "Cover": { "art": "dots#dot" } } ] }
            """, ("art/dots.svg", Dots));
        run.Drawing += () => { };
        var cover = run.Get<Cover>("Cover");
        // The frame of 200 by 100 is kept as a grid with cells 2 units wide.
        Assert.Equal((100, 50, 0f), (cover.Grid.Width, cover.Grid.Height, cover.Rubbed));

        cover.Rub(new Vector2(50, 50), 40);
        // The second argument of Rub is a width, so the radius is 20. The circle lies wholly
        // inside the frame; the tolerance is for the cells at its rim.
        Assert.Equal(MathF.PI * 20 * 20 / (200 * 100), cover.Rubbed, 0.002);
        run.Frame(0.1);
        Assert.InRange(Painted(), 0.93f, 0.96f);

        // The strokes are 40 wide and only 10 apart, so they overlap and leave no cell standing,
        // not even at the borders.
        for (var y = 0; y <= 100; y += 10)
            cover.Rub(new Vector2(0, y), new Vector2(200, y), 40);
        Assert.Equal(1, cover.Rubbed);
        cover.Reset();
        Assert.Equal(0, cover.Rubbed);

        // The share of the frame that is painted, by the area of its quads and how solid they are.
        float Painted()
        {
            // 1020 is 4 * 255, which turns the sum of the four alphas into an average from 0 to 1.
            var area = 0f;
            var corners = run.Stage.Painting.Corners;
            for (var i = 0; i < corners.Length; i += 4)
                area += (corners[i + 1].At.X - corners[i].At.X) * (corners[i + 2].At.Y - corners[i].At.Y)
                    * (corners[i].Colour.A + corners[i + 1].Colour.A + corners[i + 2].Colour.A + corners[i + 3].Colour.A) / 1020f;
            return area / (200 * 100);
        }
    }

    [Fact]
    public void Dashes_are_as_long_as_they_should_be()
    {
        using var run = TestRun.Scene("""
            { "name": "Test", "children": [ { "name": "Camera", "Camera": {} },
              { "name": "Line", "Line": { "points": [[0, 0], [1, 0], [1, 1]], "width": 0.001, "dash": 0.3, "gap": 0.2 } } ] }
            """);
        run.Drawing += () => { };
        run.Frame(0.1);

        var length = 0f;
        var corners = run.Stage.Painting.Corners;
        // Corners 0 and 2 of a quad lie at one end of a dash, 1 and 3 at the other. The distance
        // between the middles of both ends is therefore its length without its width.
        for (var i = 0; i < corners.Length; i += 4)
            length += Vector2.Distance((corners[i].At + corners[i + 2].At) / 2, (corners[i + 1].At + corners[i + 3].At) / 2);

        // The way is 2 long and a dash with its gap takes 0.5, which makes 4 dashes of 0.3. The
        // stage has 100 pixels to the unit.
        Assert.Equal(1.2f, length / 100, 0.01);
    }

    [Fact]
    public void A_figure_flashes_and_fades_as_one()
    {
        using var run = TestRun.Scene("""
            { "name": "Test", "children": [ { "name": "Camera", "Camera": {} }, { "name": "Friend", "drawing": "dots", "Figure": { "opacity": 0.5 } } ] }
            """, ("art/dots.svg", Dots));
        run.Drawing += () => { };
        run.Do(() => run.Clock.Hold(run)); // a panel that comes in this moment would keep it white
        run.Get<Figure>("Friend").Flash(Color.Red, 0.15);

        run.Frame(0.1);
        // The flash lasts 0.15, so it is still on at 0.1 and over at 0.2, although the clock is
        // held. Colours are multiplied by opacity: red at a half is (127, 0, 0, 127).
        Assert.Equal((Ink.Silhouette, new Color(127, 0, 0, 127)), (run.Stage.Painting.Strokes[0].Ink, run.Stage.Painting.Corners[0].Colour));
        run.Frame(0.1);

        Assert.Equal((Ink.Paint, new Color(127, 127, 127, 127)), (run.Stage.Painting.Strokes[0].Ink, run.Stage.Painting.Corners[0].Colour));
    }

    [Fact]
    public void What_fades_hides_its_own_parts()
    {
        using var run = TestRun.Scene("""
            { "name": "Test", "children": [
              { "name": "Camera", "Camera": {} },
              { "name": "Friend", "Figure": { "opacity": 0.5 }, "drawing": "dots", "children": [ { "name": "Hat", "Picture": { "art": "dots#dot" } } ] },
              { "name": "Gone", "Figure": { "opacity": 0 }, "Picture": { "art": "dots#dot" } },
              { "name": "Canvas", "Canvas": {}, "children": [
                { "name": "Panel", "Group": { "opacity": 0.4 }, "Frame": { "size": [50, 50] }, "Image": { "art": "dots#dot" }, "children": [
                  { "name": "Card", "Group": { "opacity": 0.2 }, "Frame": { "size": [50, 50] }, "Image": { "art": "dots#dot" }, "children": [
                    { "name": "Sign", "Frame": { "size": [9, 9] }, "Image": { "art": "dots#dot" } } ] } ] } ] } ] }
            """, ("art/dots.svg", Dots));
        run.Drawing += () => { };
        run.Frame(0.1);

        // A fading names its first stroke, the number of strokes and the opacity. The strokes are
        // the friend, his hat, the panel, the card and the sign. Gone adds none, or the later
        // indices would shift. The card lies within the panel's range and keeps its own 0.2, not
        // 0.4 * 0.2.
        Assert.Equal([new Fading(0, 2, 0.5f), new Fading(2, 3, 0.4f), new Fading(3, 2, 0.2f)], run.Stage.Painting.Fadings.ToArray());
        // The corners stay solid because the opacity is left to the fading; if each part were
        // faded alone, the friend would show through his hat.
        Assert.All(run.Stage.Painting.Corners.ToArray(), corner => Assert.Equal(255, corner.Colour.A));
    }

    [Fact]
    public void It_is_known_what_a_camera_sees()
    {
        using var run = TestRun.Scene("""
            { "name": "Test", "children": [ { "name": "Camera", "Camera": {} }, { "name": "Dot", "at": [6.5, 0], "Picture": { "art": "dots#dot" } } ] }
            """, ("art/dots.svg", Dots));
        var dot = run.Get<Picture>("Dot");

        // The view ends at 6.4 and the dot is 0.5 wide: around 6.5 it begins at 6.25, around 7 at
        // 6.75.
        Assert.True(dot.IsInView);
        dot.Object.Position += new Vector3(0.5f, 0, 0);
        Assert.False(dot.IsInView);
    }
}
