/*
 * Checks the parts that work from scene data alone: effects on pictures, animations, placing and
 * scattering, read-outs and bars, and scripted pages. Most tests hand a piece of JSON to Show,
 * Read or Page, which wrap it in a scene with the art it needs, then let time pass and look at the
 * objects. Read also sets the level's numbers, and Page lets one frame go by so that the script
 * has become entries. Sizes follow from a view of 1280 by 720 pixels at 100 to a unit, which is
 * 12.8 by 7.2 units.
 */
using Corvane.Kindling.Framework;
using Corvane.Kindling.Prototyping;
using Corvane.Kindling.SpriteSystem;
using Corvane.SimpleGameUI;

namespace Lumenwise.Tests.Minigames;

/// <summary>What moves and shows itself without any code, what is scattered, and what is read.</summary>
public sealed class ToolkitEffectTests
{
    /// <summary>
    /// The part after # in a name such as p#a chooses a group here. Groups a, b and c are 1 by 1
    /// unit, and wide is 2 by 1; several expected positions rest on these sizes.
    /// </summary>
    private const string Pictures = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 100">
          <g id="a" data-box="0 0 100 100"/><g id="b" data-box="100 0 100 100"/><g id="c" data-box="200 0 100 100"/><g id="wide" data-box="0 0 200 100"/>
        </svg>
        """;

    /// <summary>
    /// Fading in takes a second, so 0.25 seconds give 0.25, and it stays at 1 afterwards. Fading
    /// out at speed 2 leaves 1 - 2 * 0.25 = 0.5 and is over after half a second, when the object
    /// itself goes; null stands for that.
    /// </summary>
    [Theory]
    [InlineData("{}", 0.5, 0.5)]
    [InlineData("{}", 1, 0.5)]
    [InlineData("""{ "pingPongSettings": { "max": 0.2 } }""", 1, 0.22)] // less than the usual lowest
    [InlineData("""{ "mode": "FadeIn" }""", 0.25, 0.25)]
    [InlineData("""{ "mode": "FadeIn" }""", 2, 1.0)]
    [InlineData("""{ "mode": "FadeOut", "fadeOutSettings": { "speed": 2 } }""", 0.25, 0.5)]
    [InlineData("""{ "mode": "FadeOut", "fadeOutSettings": { "speed": 2 } }""", 0.6, null)]
    public void A_picture_pulses_fades_or_appears(string effect, double seconds, double? opacity)
    {
        using var run = Show($$"""{ "name": "Thing", "Picture": {}, "AlphaEffects": {{effect}} }""");

        run.Advance(seconds);

        if (opacity is { } expected)
            Assert.Equal(expected, run.Get<Picture>("Thing").colour.A / 255.0, 0.04);
        else
            Assert.Null(run.Root.Find("Thing"));
    }

    /// <summary>
    /// Speed is in pictures a second and may be negative, which runs the row backwards from a to c.
    /// The loop of three is back at a by 0.25 already. AnimateOnce stops at the last picture
    /// however fast it is, and takes the object away unless destroy is false.
    /// </summary>
    [Theory]
    [InlineData("AnimateLoop", "\"startRandom\": false, \"speed\": 10", 0.01, "a")]
    [InlineData("AnimateLoop", "\"startRandom\": false, \"speed\": 10", 0.13, "b")]
    [InlineData("AnimateLoop", "\"startRandom\": false, \"speed\": 10", 0.2, "c")]
    [InlineData("AnimateLoop", "\"startRandom\": false, \"speed\": 10", 0.25, "a")]
    [InlineData("AnimateLoop", "\"startRandom\": false, \"speed\": -10", 0.05, "c")]
    [InlineData("AnimateOnce", "\"speed\": 10, \"destroy\": false", 5, "c")]
    [InlineData("AnimateOnce", "\"speed\": 200, \"destroy\": false", 5, "c")]
    [InlineData("AnimateOnce", "\"speed\": 10", 0.3, null)]
    public void Pictures_follow_each_other(string animation, string fields, double seconds, string? shown)
    {
        // A random start would leave the first picture open, so the loop rows switch it off.
        using var run = Show($$"""{ "name": "Thing", "Picture": {}, "{{animation}}": { {{fields}}, "sprites": [ "p#a", "p#b", "p#c" ] } }""");

        run.Advance(seconds);

        Assert.Equal(shown, run.Root.Find("Thing")?.Get<Picture>()!.art!.Group);
    }

    [Fact]
    public void Code_can_say_which_row_of_pictures_goes_on()
    {
        using var run = Show("""{ "name": "Thing", "Picture": {}, "AnimationGroup": { "spriteGroup": [ { "name": "run", "speed": 10, "sprites": [ "p#a", "p#b", "p#c" ] } ] } }""");
        var (rows, look) = (run.Get<AnimationGroup>("Thing"), run.Get<Picture>("Thing"));
        // A tenth of a second at speed 10 moves the row on by one, which is why Loop shows b
        // below.
        run.Frame(0.1);

        run.Do(() =>
        {
            // An unknown row gives -1, null and false and does not throw.
            Assert.Equal((-1, null, false), (rows.GetFrame("fly"), rows.GetSprite("fly", 0)?.Group, rows.Once("fly", look, 1)));
            // Frame numbers wrap round the row: 4 in a row of three is 1, which is b.
            Assert.Equal("b", rows.GetSprite("run", 4)!.Group);
            rows.Loop("run", look, 1);
            Assert.Equal("b", look.art!.Group);
            // When Once gives false it leaves the picture as it was.
            Assert.False(rows.Once("run", look, 5));
            Assert.Equal("b", look.art!.Group);
        });
    }

    /// <summary>
    /// At 5 units a second the thing is at 6 after 1.2 seconds, still in view, and at 7.5 after
    /// 1.5, past the edge at 6.4 by more than half its width. Upwards the edge is at 3.6, so 0.9
    /// seconds are enough. What starts outside at 9 is kept, even if it does not move, because it
    /// has not been in view yet.
    /// </summary>
    [Theory]
    [InlineData("[0, 0]", "[5, 0, 0]", 1.2, true)]
    [InlineData("[0, 0]", "[5, 0, 0]", 1.5, false)]
    [InlineData("[0, 0]", "[0, -5, 0]", 0.9, false)]
    [InlineData("[9, 0]", "[-1, 0, 0]", 1, true)]
    [InlineData("[9, 0]", "[0, 0, 0]", 1, true)]
    public void What_leaves_the_view_ends_and_what_comes_may(string at, string velocity, double seconds, bool isThere)
    {
        using var run = Show($$"""{ "name": "Thing", "at": {{at}}, "Picture": { "art": "p#a" }, "SpriteBorders": {}, "MotionEffects": { "linearSettings": { "velocity": {{velocity}} } } }""");

        run.Advance(seconds);

        Assert.Equal(isThere, run.Root.Find("Thing") is not null);
    }

    [Fact]
    public void Things_take_their_place_in_the_view()
    {
        using var run = Show("""
            { "name": "Sky", "Picture": { "art": "p#a" }, "SpriteToScreenSize": {} },
            { "name": "Guest", "at": [1, 1], "Picture": { "art": "p#wide" }, "StartOffScreen": { "startPosition": "Right" } },
            { "name": "Wheel", "MotionEffects": { "mode": "Rotate" } },
            { "name": "Later" }, { "name": "Clock", "Activator": { "obj": "Later", "timer": 0.5 } }
            """);
        run.Frame(0.1);

        // The view is 12.8 units wide and the picture 1, so the scale is 12.8.
        Assert.Equal(12.8f, run.Root.Find("Sky")!.Scale.X, 0.01f);
        // The right edge at 6.4 and half of the 2 units of the wide picture make 7.4, so the guest
        // starts just out of sight.
        Assert.Equal(7.4f, run.Root.Find("Guest")!.Position.X, 0.01f);
        Assert.Equal(10, run.Root.Find("Wheel")!.Turn, 0.1f);
        Assert.False(run.Root.Find("Later")!.IsActive);
        // Together with the frame above, 0.6 seconds have passed, which is more than the timer's
        // 0.5.
        run.Advance(0.5);
        Assert.True(run.Root.Find("Later")!.IsActive);
    }

    [Fact]
    public void What_is_scattered_lies_apart_and_takes_all_pictures_alike()
    {
        using var run = Show("""
            { "name": "Pond", "at": [3, 0], "LevelGeneratorMarker": {} },
            { "name": "Pebbles", "BackgroundGenerator": { "sprites": [ "p#a", "p#b", "p#c" ], "count": 6, "distance": 1 } },
            { "name": "Trees", "LevelGenerator": { "template": "tree", "count": 3, "distance": 1 } }
            """);

        run.Do(() =>
        {
            // Both generators and the marker enter what they place in this one static list, which
            // is how they keep clear of each other: 1 + 6 + 3 = 10.
            var all = LevelGeneratorBase.objects;
            Assert.Equal(10, all.Count);
            // Six pebbles from three pictures make two of each. Sorting the names leaves the order
            // of scattering open.
            Assert.Equal(["a", "a", "b", "b", "c", "c"], run.Root.Find("Pebbles")!.Children.Select(pebble => pebble.Name).Order());
            foreach (var thing in all)
                Assert.All(all.Where(other => other != thing), other => Assert.True(Vector3.Distance(thing.WorldPosition, other.WorldPosition) > 1));
            // Neither generator sets a safeZone, yet a ring of 1.5 around the middle stays free.
            // The pond is left out because its place is given by the scene.
            Assert.All(all.Where(thing => thing.Name != "Pond"), thing => Assert.True(thing.WorldPosition.Length() > 1.5f));
        });
    }

    [Fact]
    public void Where_there_is_no_room_nothing_is_scattered()
    {
        // A safeZone of 99 covers the whole view, so the generator has to give up instead of
        // searching for ever.
        using var run = Show("""{ "name": "Trees", "LevelGenerator": { "template": "tree", "safeZone": 99 } }, { "name": "Grid", "LevelGenerator": { "gridSizeInPixels": 64 } }""");

        Assert.Empty(run.Root.Find("Trees")!.Children);
        // 64 pixels are 0.64 units. 1 / 0.64 is about 1.56 and is cut to 1, and the negative side
        // is cut towards zero as well, so -1 becomes -0.64 and not -1.28.
        Assert.Equal(new Vector3(0.64f, -0.64f, 0), run.Get<LevelGenerator>("Grid")._Grid(new Vector3(1, -1, 0)));
    }

    [Fact]
    public void What_all_scenes_share_comes_only_once()
    {
        using var run = TestRun.Start(("scenes/Level", """{ "name": "Level", "Instantiator": { "keepAcrossScenes": [ "tree" ], "instantiate": [ "bush" ] } }"""), ("templates/tree", """{ "name": "Tree" }"""), ("templates/bush", """{ "name": "Bush" }"""));
        run.Open("Level");
        // The second opening is the point of the test: the tree is kept from the first and must
        // not be made again, and the first bush must be gone with its scene.
        run.Open("Level");

        Assert.Equal(["Bush(Clone)", "Tree(Clone)"], run.Root.Branch().Select(thing => thing.Name).Where(name => name.EndsWith("(Clone)")).Order());
    }

    [Fact]
    public void One_picture_is_laid_on_another()
    {
        Pixels below = new(4, 3), above = new(2, 2);
        Array.Fill(below.Colours, new Color(100, 100, 100, 255));
        above.Colours[0] = new Color(200, 0, 0, 255);
        above.Colours[3] = new Color(100, 0, 0, 127);

        var merged = TextureHelpers.MergeTextures(below, above);

        // The smaller picture is laid in the middle, (4 - 2) / 2 = 1 to the right and (3 - 2) / 2
        // = 0 down in whole numbers. Its first pixel so lands at index 1, and index 0 stays as it
        // was.
        Assert.Equal((new Color(200, 0, 0, 255), below.Colours[0]), (merged.Colours[1], merged.Colours[0]));
        // The pixel at (1, 1) above lands at (2, 1), which is 1 * 4 + 2 = 6. Alpha lies between
        // 255 and 127 at 191; green goes from 100 to about 50, and times 191 / 255 that is 37.
        Assert.Equal(new Color(111, 37, 37, 191), merged.Colours[6]); // half way, and premultiplied
        // The number is pixels per unit, so 4 by 3 pixels at 0.5 make 8 by 6 units.
        Assert.Equal(new Vector2(8, 6), TextureHelpers.TextureToSprite(merged, 0.5f).Bounds.Size);
    }

    /// <summary>
    /// Read leaves 3 of 5 enemies, so 2 / 5 is done. Hero has 2 of 4 and Friend 4 of 4, which is
    /// 50% for the chosen player and 6 / 8 = 75% for both. An id that nobody has gives an empty
    /// text.
    /// </summary>
    [Theory]
    [InlineData("GameProgressUI", "{}", "40%")]
    [InlineData("EnemiesUI", """{ "format": 3, "prefix": "<" }""", "<003")]
    [InlineData("LivesUI", "{}", "3")]
    [InlineData("StructuralIntegrityUI", "{}", "50%")]
    [InlineData("StructuralIntegrityUI", """{ "selectedPlayerOnly": false }""", "75%")]
    [InlineData("StructuralIntegrityUI", """{ "id": "Nobody" }""", "")]
    public void Numbers_of_the_level_are_read(string readOut, string fields, string text)
    {
        using var run = Read($$"""{ "name": "Text", "Label": { "text": "" }, "{{readOut}}": {{fields}} }""");

        Assert.Equal(text, run.Get<Label>("Text").text);
    }

    /// <summary>
    /// Unlike the percentage, the plain progress bar shows what is left, 3 / 5, and reverse shows
    /// what is done, 2 / 5. The mode decides which side of the scale is changed.
    /// </summary>
    [Theory]
    [InlineData("GameProgressBarUI", "{}", 0.6f, 1)]
    [InlineData("GameProgressBarUI", """{ "reverse": true, "mode": "Vertical" }""", 1, 0.4f)]
    [InlineData("HealthBarUI", "{}", 0.5f, 1)]
    public void Bars_show_the_same(string bar, string fields, float x, float y)
    {
        using var run = Read($$"""{ "name": "Bar", "{{bar}}": {{fields}} }""");

        Assert.InRange(Vector3.Distance(new Vector3(x, y, 0), run.Root.Find("Bar")!.Scale), 0, 0.001f);
    }

    [Fact]
    public void A_page_is_written_line_by_line()
    {
        using var run = Page("allCaps=no\ntextCropping=false\ntext=One|Two\ny+=20\nscale=2\ny+=20\ncolor=1,0,0,0.5\ncolor=0,1,0\ncolor=1,1\ntext=Go&https://a.org\ntext=a=b\nfontSize=big\ntext=Never");
        var page = run.Get<ScrollBox>("Page");

        // The bar splits One and Two into lines, and what follows & becomes the link. Neither the
        // text with a second = nor anything after the unreadable font size appears.
        Assert.Equal(["One", "Two", "Go"], page.content.Children.Select(entry => entry.Name));
        // The colour with three parts keeps the former alpha of 0.5, which is 127, and the one
        // with two parts changes nothing.
        Assert.Equal((new Color(0, 255, 0, 127), "https://a.org"), (page.content.Find("Go")!.Get<Label>()!.colour, page.content.Find("Go")!.Get<Corvane.SimpleGameUI.Link>()!.link));
        var heights = page.content.Children.Sum(entry => entry.Get<Label>()!.Measure().Y * entry.Scale.Y);
        // Gaps grow with the scale in force: 20 + 2 * 20 = 60. Each line also adds 2 times its
        // scale, 2 + 2 for the first two and 4 for Go.
        Assert.Equal(heights + 60 + 2 * 2 + 2 * 2, page.contentHeight, 0.1f);
    }

    [Fact]
    public void A_tap_on_a_line_with_an_address_opens_that_page()
    {
        using var run = Page("text=Hello&example.org/cave");
        List<Uri> pages = [];
        run.PageAsked += pages.Add;

        // The box is 400 high around 360, so it begins at 160, and 180 falls on the first line.
        run.Tap(640, 180);

        Assert.Equal("https://example.org/cave", Assert.Single(pages).AbsoluteUri);
    }

    [Fact]
    public void A_long_text_flows_and_pictures_stand_side_by_side()
    {
        using var run = Page("text=The mole plays tag with all of us\nimageRow=a,b\nimageRow=a,none\nimage=none\ntext=Never");
        var entries = run.Get<ScrollBox>("Page").content.Children;

        // A long text becomes several labels, each named after its words with the blanks kept, so
        // joining the names gives the text back.
        Assert.Equal("The mole plays tag with all of us ", string.Concat(entries.Where(entry => entry.Get<Label>() is not null).Select(entry => entry.Name)));
        Assert.True(entries.Length >= 4);
        // The last two entries are still a and b of the first row: a row that names an unknown
        // picture adds nothing, not even its known one.
        Assert.Equal([-62, 54], entries[^2..].Select(entry => entry.Position.X));
    }

    /// <summary>Which is a little longer than its box.</summary>
    [Fact]
    public void A_finger_pushes_a_page_to_its_ends_and_no_farther()
    {
        using var run = Page("y+=450\ntext=The end");
        var page = run.Get<ScrollBox>("Page");
        // This is how far the content can move before its end meets the bottom of the 400 high
        // box.
        var most = page.contentHeight - 400;

        Push(run, 400, 300);
        Assert.InRange(page.content.Position.Y, most * 0.8f, most);
        Push(run, 300, 400);
        Assert.InRange(page.content.Position.Y, 0, most * 0.2f);
    }

    private static void Push(Run run, float from, float to)
    {
        run.Take(new PressEvent(0, new Vector2(640, from)));
        run.Frame(0.02);
        run.Take(new MoveEvent(0, new Vector2(640, to)));
        run.Frame(0.02);
        run.Take(new ReleaseEvent(0, new Vector2(640, to)));
        run.Advance(0.3);
    }

    /// <summary>
    /// The pattern "is var run" always matches and only gives the scene a name, so that an
    /// expression can pass it on to Shown; the null is never reached.
    /// </summary>
    private static Run Page(string script) => TestRun.Scene("""
        { "name": "Room", "children": [
          { "name": "Canvas", "Canvas": {}, "children": [ { "name": "Page", "Frame": { "size": [300, 400] }, "ScrollBoxSwipe": { "scrollBox": "Page" }, "ScrollBox": { "script": "page", "assetBank": "Bank" } } ] },
          { "name": "Bank", "AssetBank": { "assets": [ { "BankSprite": { "name": "a", "art": "p#a" } }, { "BankSprite": { "name": "b", "art": "p#b" } } ] } } ] }
        """, ("page.txt", script), ("art/p.svg", Pictures)) is var run ? Shown(run) : null!;

    private static Run Shown(Run run)
    {
        // The entries exist only once the box has had a frame to read its script.
        run.Frame(0.02);
        return run;
    }

    private static Run Read(string readOut)
    {
        var run = Show($$"""
            { "name": "Hero", "PlayersGroup": {}, "CollisionData": { "structuralIntegrity": 4 } },
            { "name": "Friend", "PlayersGroup": {}, "CollisionData": { "structuralIntegrity": 4 } }, {{readOut}}
            """);
        run.Do(() =>
        {
            (PlayerData.enemyCount, PlayerData.progress) = (5, 3);
            // This frame lets the read-outs see Hero at his full 4 before he drops to 2, so that 2
            // can be shown as half.
            run.Frame(0.02);
            run.Get<CollisionData>("Hero").structuralIntegrity = 2;
        });
        run.Frame(0.02);
        return run;
    }

    private static Run Show(string things) => TestRun.Scene($$"""{ "name": "Room", "children": [ { "name": "Camera", "Camera": {} }, {{things}} ] }""", ("art/p.svg", Pictures), ("templates/tree", """{ "name": "Tree" }"""));
}
