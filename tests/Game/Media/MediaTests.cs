
/*
 * Checks how pictures and templates are loaded from bundles and freed again, how a cover is rubbed
 * off, and how the list of loaded media is kept small. The loading tests share the little world
 * built by Start, in which two MediaLoaders, Book and Other, name the same bundle. Hiding an
 * object makes its loader let go and showing it wakes the loader again, so the tests steer loaders
 * through Shown. A load runs as a routine started on the picture that receives it.
 */
namespace Lumenwise.Tests.Game;

public sealed class MediaTests
{
    /// <summary>
    /// Two drawings side by side, each naming its half of the sheet. The same text serves as the
    /// game's own picture and as the bundle's.
    /// </summary>
    private const string Sheet = """<svg viewBox="0 0 20 10"><g id="Sun" data-box="0 0 10 10"/><g id="Moon" data-box="10 0 10 10"/></svg>""";

    /// <summary>
    /// Made up of the folderName and assetBundleName that the loaders in Start carry; the three
    /// must agree or the bundle isn't found.
    /// </summary>
    private const string Tale = "media/Tales/Night/night";

    /// <summary>
    /// Sheet and name are given apart here, and the loaded picture calls itself "Sky#Moon".
    /// </summary>
    private static readonly SpriteLoaderInfo moon = new() { isSpriteSheet = true, spriteSheetName = "Sky", spriteName = "Moon" };

    [Fact]
    public void A_loader_opens_its_own_bundle_and_gives_it_back()
    {
        using var run = Start();
        var (loader, picture) = (run.Get<MediaLoader>("Book"), run.Get<Image>("Book/Picture"));

        run.Do(() => picture.Start(loader.LoadSprite(moon, picture)));
        run.Do(() => picture.Start(loader.LoadPrefab("Page", run.Root.Find("Book/Pages"))));
        run.Advance(0.1);
        // Kept in a variable because the test must still ask this very picture whether it was
        // freed after the book is hidden.
        var first = picture.art!;
        Assert.Equal(("Sky#Moon", 255), ($"{first}", picture.colour.A));
        // Pages held a child called Old before. Only Page is left, so loading a template replaces
        // what was there.
        Assert.Equal(["Page"], run.Root.Find("Book/Pages")!.Children.Select(page => page.Name));

        run.Root.Find("Book")!.Shown = false;
        Assert.True(first.IsFreed);

        run.Root.Find("Book")!.Shown = true;
        run.Do(() => picture.Start(loader.LoadSprite(moon, picture)));
        Assert.False(picture.art!.IsFreed);
    }

    [Fact]
    public void Two_loaders_of_one_bundle_don_t_empty_each_other()
    {
        using var run = Start();
        var picture = run.Get<Image>("Book/Picture");
        run.Do(() => picture.Start(run.Get<MediaLoader>("Book").LoadSprite(moon, picture)));

        // Other names the same bundle as Book. Letting go of it here mustn't free a picture that
        // Book still uses.
        run.Root.Find("Other")!.Shown = false;

        Assert.False(picture.art!.IsFreed);
    }

    [Fact]
    public void What_has_no_bundle_finds_the_game_s_own_pictures_even_while_it_is_hidden()
    {
        using var run = Start();
        var picture = run.Get<Image>("Book/Picture");
        run.Root.Find("Other")!.Shown = false;

        // The entry isn't marked as part of a sheet, and its name holds the sheet itself,
        // "look#Sun", which is the game's own art and not the bundle's. The routine runs on the
        // visible picture, so the hidden loader doesn't stop it.
        run.Do(() => picture.Start(run.Get<MediaLoader>("Other").LoadSprite(new SpriteLoaderInfo { spriteName = "look#Sun" }, picture)));

        Assert.Equal("look#Sun", $"{picture.art}");
    }

    [Fact]
    public void Outside_a_game_all_wait_until_a_loader_wakes_within_one()
    {
        using var run = Start(isInGame: false);
        var picture = run.Get<Image>("Book/Picture");
        run.Do(() => picture.Start(run.Get<MediaLoader>("Book").LoadSprite(moon, picture)));
        run.Advance(0.1);
        // While it waits, the picture has no art and is fully transparent, so no empty frame is
        // seen.
        Assert.Equal((null, 0), (picture.art, picture.colour.A));

        // The flag must be set before Other is shown again, since waking is the moment at which it
        // matters. It is Other that wakes and Book's picture that appears: one loader releases
        // what all of them have waiting.
        run.Story.IsGameInProgress = true;
        run.Root.Find("Other")!.Shown = false;
        run.Root.Find("Other")!.Shown = true;
        run.Advance(0.1);

        Assert.Equal(("Sky#Moon", 255), ($"{picture.art}", picture.colour.A));
    }

    [Fact]
    public void Each_finger_rubs_its_own_way_and_only_while_it_may()
    {
        using var run = TestRun.Scene("""
            {
              "name": "Lesson", "Canvas": {}, "ScratchCardManager": { "cover": "Stone" },
              "children": [ { "name": "Stone", "Frame": { "size": [400, 200] }, "Cover": {}, "ScratchCard": { "spellLearningScratchCard": true, "brush": 40 }, "EraseProgress": {} } ]
            }
            """);
        List<float> told = [];
        run.Get<EraseProgress>("Stone").OnProgress += told.Add;
        var cover = run.Get<Cover>("Stone");

        // The first rub comes before CanScratch is set and must leave no trace.
        Rub();
        Assert.Equal(0, cover.Rubbed);

        run.Get<ScratchCardManager>("Lesson").CanScratch = true;
        Rub();
        // Each finger crosses the full width of 400 with a brush of 40. Two bands make 32,000 of
        // 80,000, or 0.4, and 0.02 is allowed for the edges.
        Assert.Equal(2 * 400 * 40 / (400f * 200), cover.Rubbed, 0.02f); // two bands, and nothing between them
        Assert.Equal(cover.Rubbed, told[^1]);

        run.Call("Lesson.ScratchCardManager.ResetScratchCard");
        Assert.Equal(0, cover.Rubbed);

        void Rub()
        {
            // The fingers take turns at each stage, 100 apart. If the cover kept one last point
            // for both, a stroke would run from one finger to the other and rub the space between
            // them.
            for (var finger = 0; finger < 2; finger++)
                run.Take(new PressEvent(finger, new Vector2(440, 310 + finger * 100)));
            run.Frame(0.02);
            for (var finger = 0; finger < 2; finger++)
                run.Take(new MoveEvent(finger, new Vector2(840, 310 + finger * 100)));
            run.Frame(0.02);
            for (var finger = 0; finger < 2; finger++)
                run.Take(new ReleaseEvent(finger, new Vector2(840, 310 + finger * 100)));
            run.Frame(0.02);
        }
    }

    [Fact]
    public void The_list_of_what_was_seen_does_not_grow_for_ever()
    {
        var folder = Directory.CreateTempSubdirectory("media-").FullName;
        // A single line of 1.1 million characters stands for a list that has grown too long. Two
        // lines are left after the load below, so the old content isn't carried on.
        File.WriteAllText(Path.Combine(folder, "MediaLoaderInfo.csv"), new string('x', 1_100_000));
        using (var run = Story.StartIn(folder, _ => { }, ("QEV_PlayerHome", """{ "name": "Lesson", "Canvas": {}, "MediaLoader": {}, "children": [ { "name": "LessonPicture", "Frame": {}, "Image": {} } ] }""")))
        {
            var page = run.Get<Image>("LessonPicture");
            run.Story.IsGameInProgress = true;
            // The loader woke before the game was in progress; hiding and showing it lets it wake
            // again within one.
            run.Do(() => run.Root.Find("Lesson")!.Shown = false);
            run.Do(() => run.Root.Find("Lesson")!.Shown = true);
            run.Do(() => page.Start(run.Get<MediaLoader>("Lesson").LoadSprite(new SpriteLoaderInfo { spriteName = "ui/glyphs#close" }, page)));
            run.Advance(0.1);
            Assert.Equal(2, File.ReadLines(Path.Combine(folder, "MediaLoaderInfo.csv")).Count());
            run.Do(PersistentEngineManager.ResetAndDeleteAllData);
        }

        // The pattern also catches files that only begin with this name, such as a copy set aside.
        Assert.Empty(Directory.GetFiles(folder, "MediaLoaderInfo*")); // nobody shall know what was seen here
        Directory.Delete(folder, recursive: true);
    }

    private static Run Start(bool isInGame = true)
    {
        var run = World.Start(
            ("art/look.svg", Sheet),
            ($"{Tale}/art/Sky.svg", Sheet),
            ($"{Tale}/templates/Page", """{ "name": "Page", "Frame": {}, "Image": { "art": "Sky#Sun" } }"""),
            ("scenes/QEV_KnightsYard", """
                {
                  "name": "QEV_KnightsYard", "SceneSettings": { "number": 3 },
                  "children": [
                    { "name": "Book", "Canvas": {}, "MediaLoader": { "folderName": "Tales/Night", "assetBundleName": "night" },
                      "children": [ { "name": "Picture", "Frame": {}, "Image": {} }, { "name": "Pages", "Frame": {}, "children": [ { "name": "Old" } ] } ] },
                    { "name": "Other", "MediaLoader": { "folderName": "Tales/Night", "assetBundleName": "night" } }
                  ]
                }
                """));
        // Set before the scene opens, because its loaders wake on opening and act on this flag.
        run.Story.IsGameInProgress = isInGame;
        run.Open("QEV_KnightsYard");
        return run;
    }
}
