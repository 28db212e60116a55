/*
 * Tests what surrounds the drawing: stars and chapters, cards, gifts, hints, kept pictures, the
 * rating question, sound, and the layout in other windows. A test usually lays down saved progress
 * through prepare, opens a level, wins it with Trace and a careful LineHand or loses it with a
 * dot, and waits until a card is there. It then reads the scene, the things on the screen, and
 * what GameDataManager or the preferences hold. Results and stored values are tied to that moment,
 * so the waits between the steps are part of the tests.
 */
using om.driftwing.minigames.inkreachphysics.Levels;
using om.driftwing.minigames.inkreachphysics.Obstacles;
using om.driftwing.minigames.inkreachphysics.Progress;
using om.driftwing.minigames.inkreachphysics.Rating;
using om.driftwing.minigames.inkreachphysics.Screens;
using om.driftwing.minigames.inkreachphysics.StartScene;
using om.driftwing.minigames.inkreachphysics.Strokes;

namespace Lumenwise.Tests.Minigames;

public sealed class LineTests
{
    /// <summary>
    /// Shares of the ink that were used, so less is better. Where one star is wanted, the tests use
    /// 0.9.
    /// </summary>
    private const float AllStars = 0.2f;
    private const float TwoStars = 0.5f;

    /// <summary>Only what was won up to here counts.</summary>
    [Theory]
    [InlineData(10, 6, 4, 10)]
    [InlineData(10, 5, 5, 11)]
    [InlineData(9, 0, 0, 10)]
    [InlineData(100, 0, 0, 0)]
    public void The_next_chapter_opens_with_its_stars(int level, int withOneStar, int withAll, int next)
    {
        using var game = new LineGame(level, prepare: () =>
        {
            for (var i = 1; i <= withOneStar + withAll; i++)
                GameDataManager.finishLevel(i, i <= withOneStar ? 0.9f : AllStars);
            // Level 10 is won once more with a worse result, which must not take stars away. Six
            // levels with one star and four with three make 18, too few; five and five make 20,
            // and level 11 opens.
            GameDataManager.finishLevel(level, level == 10 && withAll > 0 ? TwoStars : 0.9f);
            // These stars belong to a later chapter. If they were counted, the row with 18 would
            // open the next chapter as well.
            for (var i = 21; i <= 30; i++)
                GameDataManager.finishLevel(i, AllStars);
        });

        game.Run.Do(game.Run.Newest<GameUIController>()!.nextLevel);
        game.Wait(0.3);

        // In the rows 0 means that no level is left: after level 100 the list of chapters comes.
        // If the same level is named again, the way on was refused, and only then the toast is
        // shown.
        if (next == 0)
            Assert.Equal(("Start", true), (game.Run.Scenes.Current.Name, game.Run.Root.Find("ChapterPage")!.IsActive));
        else
            Assert.Equal((next, next == level), (game.Game.currentLevelIndex, game.Run.Root.Find("Toast")!.IsActive));
    }

    /// <summary>It is read while the child looks at the stars that were just won.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1100, 1000)]
    [InlineData(900, 1000)]
    [InlineData(768, 1024)]
    [InlineData(720, 1280)]
    public void What_the_next_chapter_wants_lies_on_no_star(int width, int height)
    {
        // With two stars in the whole chapter the next one stays closed, so nextLevel below brings
        // up the toast.
        using var game = new LineGame(10, prepare: () => GameDataManager.finishLevel(10, TwoStars));
        game.Run.Do(() => game.Run.Screen.Window = new Point(width, height));
        var screens = game.Run.Newest<GameUIController>()!;
        game.Run.Do(screens.showWinDialog);
        game.Run.Do(screens.nextLevel);
        game.Wait(1);

        foreach (var star in (string[])["StarPlace1", "StarPlace2", "StarPlace3"])
            Assert.False(Edges(star).Without(new Vector4(0.2f)).Meets(Edges("Toast")), $"{star} {Edges(star)}, {Edges("Toast")}"); // its turned tips leave the corners free

        Box Edges(string name)
        {
            var thing = game.Run.Root.Find(name)!;
            // The box is taken to its place in the world, so that things with different parents
            // can be compared.
            return thing.Frame!.Box.In(thing.WorldPlace);
        }
    }

    /// <summary>The sheet fills the height, no sign lies on it, and a line is where the finger was. Whoever drags the window upright has all as it was.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(1000, 980)]
    public void In_a_wide_window_the_signs_stand_beside_the_sheet(int width, int height)
    {
        string[] signs = ["Home", "InkBar", "InkStar1", "InkStar3", "Hint", "Restart", "LevelTag"];
        using var game = new LineGame(2);
        // Taken before the window changes, and compared at the end without any tolerance: the way
        // back must not leave a sign even slightly displaced.
        var upright = signs.Select(game.MiddleOf).ToList();

        ShowIn(width, height);
        var (lower, upper) = (game.ToView(new Vector2(-2.15f, -3.65f)), game.ToView(new Vector2(2.15f, 3.4f)));
        var screen = game.Run.Screen.Size;
        // In the view Y grows downwards, so the lower corner has the greater one. In a window 720
        // high the sheet must take at least 648.
        Assert.InRange(lower.Y - upper.Y, screen.Y * 0.9f, screen.Y);
        Assert.All(signs, sign => Assert.True(game.BoxOf(sign).Max.X < lower.X || game.BoxOf(sign).Min.X > upper.X, sign));
        // The hand aims through ToView, so a win shows that the line also appears where the finger
        // is in this window.
        Assert.True(game.Trace(new LineHand()));

        ShowIn(720, 1280);
        Assert.Equal(upright, signs.Select(game.MiddleOf));

        void ShowIn(int x, int y)
        {
            game.Run.Do(() => game.Run.Screen.Window = new Point(x, y));
            game.Wait(0.1);
        }
    }

    /// <summary>
    /// The result before, and whether the new one replaces it. -1 stands for a level that was never
    /// won, 0.9 is worse than a careful hand, and 0.05 is better than it can be.
    /// </summary>
    [Theory]
    [InlineData(-1, true)]
    [InlineData(0.9f, true)]
    [InlineData(0.05f, false)]
    public void The_best_result_is_kept(float before, bool isBetter)
    {
        using var game = new LineGame(1, prepare: () => GameDataManager.finishLevel(1, before));

        Assert.True(game.Trace(new LineHand()));
        game.Until(() => game.Run.Root.Find("WonCard")!.IsActive);

        game.Run.Do(() => Assert.Equal(isBetter ? game.Game.WonWith : before, GameDataManager.getLevelUsedInk(1)));
        // This holds up the rows above: only while the careful hand stays between 0.1 and 0.33 is
        // 0.9 really worse and 0.05 really better.
        Assert.InRange(game.Game.WonWith, 0.1f, 0.33f);
    }

    /// <summary>Whoever has done the whole first chapter has two gifts. Where others have done most of it, a child begins with his first level.</summary>
    [Theory]
    [InlineData(false, "0")]
    [InlineData(true, "2")]
    public void A_gift_is_for_the_levels_that_this_child_has_won(bool wasHis, string gifts)
    {
        using var game = new LineGame(1, prepare: () =>
        {
            var store = Run.Current.Preferences;
            for (var level = 1; level <= (wasHis ? 10 : 9); level++)
                GameDataManager.finishLevel(level, 0.9f);
            // The keys begin with a space. Without it something else would be written, and the
            // game would not find these values.
            store.Set(" MiniGameReward", "3,7");
            store.Set(" CurrentRewardID", "146,97");
            if (!wasHis)
                return;

            store.Set(" line drawing levels", "9"); // so it was noted in an older version
            store.Set(" Line drawing_LastSave", "1");
        });
        game.Wait(3); // whoever gets a gift now looks at it
        Assert.True(game.Trace(new LineHand()));
        game.Until(() => game.Run.Root.Find("WonCard")!.IsActive);
        game.Wait(1);
        Assert.Equal(gifts, game.Run.Preferences.GetText(" Line drawing_LastSave", "0"));
        // The nine levels laid down for the other child do not count as his, so after this win he
        // has 1. The child with the older note is credited with all ten.
        Assert.Equal(wasHis ? 10 : 1, game.Run.Preferences.GetInt("_WonLevels"));
    }

    [Fact]
    public void The_light_falls_from_above_whatever_way_a_thing_turns()
    {
        using var game = new LineGame(1);
        var thing = game.Run.Root.FindAll<ColliderToMesh>()[0].Object;
        // Turned by 180 degrees, an edge that merely hung on the thing would come out above it. It
        // must be below both times.
        foreach (var turn in new[] { 0, 180 })
        {
            thing.Turn = turn;
            game.Wait(0.02);
            Assert.True(thing.Find("Edge")!.WorldPosition.Y < thing.WorldPosition.Y);
        }
    }

    [Fact]
    public void The_picture_of_a_level_shows_the_pot_below_the_drop()
    {
        using var game = new LineGame(1);
        // The sketch is drawn into an empty thing of its own, where its pot and drop are found by
        // the names of their models.
        var (book, sketch) = (LevelBook.Of(game.Run), new GameObject("Sketch", game.Run.Root));
        game.Run.Do(() => book.Sketch(1, sketch));
        Assert.True(sketch.Find(book.pot.Name)!.Position.Y < sketch.Find(book.drop.Name)!.Position.Y);
    }

    [Fact]
    public void Whoever_taps_on_before_all_stars_are_there_has_his_gift_in_the_list_of_levels()
    {
        using var game = new LineGame(1, prepare: () =>
        {
            Run.Current.Preferences.Set(" MiniGameReward", "1");
            Run.Current.Preferences.Set(" CurrentRewardID", "146");
        });
        Assert.True(game.Trace(new LineHand()));
        game.Until(() => game.Run.Root.Find("WonCard")!.IsActive);
        // The card is up, but its stars are still coming. Leaving now must not lose the gift: it
        // has to appear after the change to the start scene.
        game.Wait(0.6);
        game.Tap("Levels");
        game.Until(() => game.Run.Root.Find("RewardScreen")!.IsActive);

        Assert.Equal("Start", game.Run.Scenes.Current.Name);
    }

    [Theory]
    [InlineData("Home")]
    [InlineData("Restart")]
    public void Nobody_leaves_between_a_win_and_its_card(string button)
    {
        using var game = new LineGame(1);
        Assert.True(game.Trace(new LineHand()));
        // Trace returns in the frame of the win, so this tap falls into the gap before the card.
        game.Tap(button);
        game.Wait(1.5);

        Assert.True(game.Run.Root.Find("WonCard")!.IsActive);
        // The tap must not reach the sheet behind the button either.
        Assert.Equal(0, game.Dots);
    }

    [Fact]
    public void What_is_drawn_after_the_win_costs_nothing()
    {
        using var game = new LineGame(1);
        Assert.True(game.Trace(new LineHand()));
        // Noted before the next stroke. That one is nearly three units long and would clearly
        // raise the ink if it were still counted.
        var won = game.Game.WonWith;

        game.Draw(Enumerable.Range(0, 40).Select(i => new Vector2(-1.5f + i * 0.07f, 2)));
        game.Until(() => game.Run.Root.Find("WonCard")!.IsActive);

        game.Run.Do(() => Assert.Equal(won, GameDataManager.getLevelUsedInk(1)));
    }

    /// <summary>Its picture is taken a moment later.</summary>
    [Fact]
    public void A_solved_sheet_shows_no_guides_any_more()
    {
        using var game = new LineGame(2);
        game.Tap("Hint");
        game.Run.Frame(0.02);
        // Shows that the hint works before the win. Otherwise the last check would also hold if
        // guides never appeared at all.
        Assert.True(AreShown());
        game.Begin(2);
        Assert.True(game.Trace(new LineHand()));

        game.Run.Do(() => game.Run.Newest<GameUIController>()!.getHintViaVideoAdsInGame());
        Assert.False(AreShown());

        bool AreShown() => game.Game.currentLevel!.tutorialSetting.allDashed.TrueForAll(guide => guide.Object.IsActive);
    }

    [Fact]
    public void A_lost_drop_costs_nothing_but_a_new_try()
    {
        using var game = new LineGame(1);

        // A dot far from everything only lets the drop go, with nothing to guide it.
        game.Draw([new(-1.9f, 3)]);
        // Watch also says false when everything has merely come to rest. That the drop is truly
        // lost is shown by the card that follows.
        Assert.False(game.Watch());
        game.Until(() => game.Run.Root.Find("LostCard")!.IsActive);
        game.Wait(0.6);
        game.Tap("LostCard/Again");
        game.Wait(0.3);

        Assert.True(game.Game.currentLevel!.character.Exists());
        // A lost try leaves the level as never won, which is -1, and is counted once as a retry.
        game.Run.Do(() => Assert.Equal((-1, 1), (GameDataManager.getLevelUsedInk(1), GameController.retryCount)));
    }

    /// <summary>The drop lies in its bed, and neither wins nor loses.</summary>
    [Fact]
    public void A_stuck_drop_wants_a_new_try()
    {
        using var game = new LineGame(5);
        var again = game.Run.Root.Find("Restart")!;
        game.Wait(3);
        Assert.Equal(1, again.Scale.X); // it hangs, and waits

        game.Draw([new(-1.5f, 0.5f)]);
        // Once the drop lies still, the button begins to swell. That is the only sign, since no
        // card comes for a drop that is not lost.
        game.Until(() => again.Scale.X > 1.1f);
        Assert.False(game.IsLost);

        game.Tap("Restart");
        game.Wait(3);
        // After the restart the drop hangs again, so the button must be calm again.
        Assert.Equal(1, game.Run.Root.Find("Restart")!.Scale.X);
    }

    [Fact]
    public void The_list_of_chapters_stands_at_the_one_whose_levels_were_looked_at()
    {
        using var game = new LineGame(1, prepare: () =>
        {
            for (var level = 2; level <= 50; level++)
                GameDataManager.finishLevel(level, AllStars);
        });
        game.Run.Open("Start");
        game.Wait(0.3);
        game.Tap("Play");
        game.Wait(0.3);
        var list = game.Run.Root.Find("ChapterList")!.Get<ScrollView>()!;
        Assert.Equal(0, list.Page); // level 1 is still to be won

        game.Run.Do(() => game.Run.Newest<UICanvasManager>()!.EnterLevelPanel(5));
        game.Wait(0.3);
        game.Tap("ToChapters");
        game.Wait(0.3);

        // Chapters are counted from 1 and pages from 0, so chapter 5 is page 4.
        Assert.Equal(4, list.Page);

        game.Run.Do(() => game.Run.Screen.Window = new Point(1280, 720)); // two columns
        game.Wait(0.1);
        Assert.Equal(4, list.Page);
    }

    [Fact]
    public void Whoever_taps_on_needs_no_longer_be_told_what_a_chapter_wants()
    {
        using var game = new LineGame(1);
        game.Run.Open("Start");
        game.Wait(0.3);
        game.Tap("Play");
        game.Wait(0.3);
        game.Tap("Chapter2");
        game.Wait(0.6);
        game.Tap("ToastEar");
        game.Wait(0.3);
        // A tap on the ear of the toast leaves it open; only going on into a chapter puts it away.
        Assert.True(game.Run.Root.Find("Toast")!.IsActive);

        game.Tap("Chapter1");
        game.Wait(0.3);

        Assert.Equal((true, false), (game.Run.Root.Find("LevelPage")!.IsActive, game.Run.Root.Find("Toast")!.IsActive));
    }

    /// <summary>Also where no file can be written the child has won.</summary>
    [Theory]
    [InlineData(true, 720, 320)]
    [InlineData(true, 1920, 480)]
    [InlineData(false, 720, null)]
    public void A_solved_sheet_is_kept_as_a_picture(bool hasRoom, int window, int? height)
    {
        var folder = Directory.CreateTempSubdirectory("lines-").FullName;
        var picture = Path.Combine(folder, "screenshot", "Level_1.png");
        // A file takes the name that the folder needs, so the picture cannot be written, whatever
        // rights the test has.
        if (!hasRoom)
            File.WriteAllText(Path.Combine(folder, "screenshot"), "no folder");
        // A block, so that the game is closed before the picture is read and the folder deleted.
        using (var game = new LineGame(1, dataFolder: folder))
        {
            game.Run.Screen.Window = new Point(window * 9 / 16, window);
            Assert.True(game.Trace(new LineHand()));
            game.Until(() => game.Run.Root.Find("WonCard")!.IsActive);
            game.Run.Advance(1);
            // In the row without room, the line in the log is what ends the wait. The win card was
            // already there by then, so the failure did not hold it up.
            game.Run.Until(() => hasRoom ? File.Exists(picture) : game.Run.Log.Lines.Any(line => line.Contains("could not be kept")));
        }

        // Without a picture there is nothing to read, and the height is null as in the last row.
        Assert.Equal(height, Png.TryRead(picture)?.Height);
        Directory.Delete(folder, recursive: true);
    }

    // Level, its ink, wins with all stars before, the last time, whether there was a first time; then whether he is asked.
    [Theory]
    [InlineData(15, 0.9f, 0, "", 0, true)]
    [InlineData(15, 0.9f, 0, "", 1, false)]
    [InlineData(3, AllStars, 4, "20251231", 1, true)]
    [InlineData(3, TwoStars, 4, "20251231", 1, false)]
    [InlineData(3, AllStars, 4, "20260101", 1, false)]
    public void Somebody_is_asked_for_his_stars_now_and_then(int level, float ink, int wins, string last, int hasShown, bool isAsked)
    {
        using var game = new LineGame(level, prepare: () =>
        {
            GameDataManager.set3StarCountSinceLastRate(wins);
            GameDataManager.setLastRateDate(last);
            GameDataManager.setHasShowRate(hasShown == 1);
        });
        var rating = game.Run.Newest<RatingPanelManager>()!;
        var stars = InkHelper.usedInkToStars(ink);

        // The question comes in two steps: dealRateBg puts up the waiting ground, dealRate the
        // card. Both must decide alike, or one would stand there without the other.
        game.Run.Do(() => rating.dealRateBg(level, stars));
        Assert.Equal(isAsked, game.Run.Root.Find("RateWait")!.IsActive);
        game.Run.Do(() => rating.dealRate(level, stars));
        game.Wait(1);
        Assert.Equal(isAsked, game.Run.Root.Find("RateCard")!.IsActive);
        if (!isAsked)
            return;

        game.Tap("Rate2");
        game.Tap("RateOk");
        game.Wait(1);
        game.Run.Do(() => Assert.Equal((false, "20260101"), (GameDataManager.needRate(), GameDataManager.getLastRateDate())));
        // Level 15 with three stars, right after the answer: he must not be asked twice on the
        // same day.
        game.Run.Do(() => rating.dealRate(15, 3));
        game.Wait(1);
        Assert.False(game.Run.Root.Find("RateCard")!.IsActive);
    }

    [Fact]
    public void Music_and_effects_are_switched_for_good()
    {
        using var game = new LineGame(1);
        game.Run.Open("Start");
        game.Wait(0.5);
        Assert.Contains("thinking", Heard());

        game.Tap("Gear");
        game.Wait(0.15);
        game.Tap("MusicSwitch"); // is still on its way
        game.Wait(0.5);
        // The first tap came while the panel was moving and must not have counted. If both had,
        // the music would be on again and the check for silence below would fail.
        game.Tap("MusicSwitch");
        game.Tap("EffectSwitch");
        game.Begin(1);
        game.Wait(0.5);
        Assert.Equal("", Heard());

        game.Run.Open("Start");
        game.Wait(0.5);
        game.Tap("Gear");
        game.Wait(0.5);
        game.Tap("MusicSwitch");
        Assert.Contains("thinking", Heard());
        // Only the music was switched on again; the effects stay off over both changes of scene.
        Assert.Equal((0, 1), (game.Run.Preferences.GetInt("GameSound"), game.Run.Preferences.GetInt("GameMusic")));

        // Music other than "thinking" is named too, so an empty text means that no music plays at
        // all.
        string Heard() => string.Join(' ', game.Run.Sound.Voices.ToArray().Where(voice => voice.Kind == SoundKind.Music).Select(voice => voice.Clip == game.Run.Content.Find<Clip>("thinking") ? "thinking" : "other"));
    }

    /// <summary>Two fingers all over the screen, for some minutes: whatever they have done, the next level can be won.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_scribbles_everywhere_breaks_nothing(int seed)
    {
        using var game = new LineGame(1, framesASecond: 20);
        var chance = new Random(seed);
        HashSet<string> seen = [];
        for (var i = 0; i < 400; i++)
        {
            // One time in three the finger moves to another place; otherwise it is a tap. The seed
            // fixes the whole sequence, so a failure can be repeated.
            var (from, to) = (Somewhere(), chance.Next(3) == 0 ? Somewhere() : default(Vector2?));
            // Only where the finger comes down is looked at. Such a round is skipped whole, and no
            // event is sent.
            if (game.Run.Pointing.Find(from) is { Name: "GoHome" })
                continue;

            // The two fingers take turns, and each is lifted before the round ends.
            game.Run.Take(new PressEvent(i % 2, from));
            game.Wait(chance.NextDouble() * 0.2);
            if (to is { } there)
                game.Run.Take(new MoveEvent(i % 2, there));
            game.Wait(chance.NextDouble() * 0.2);
            game.Run.Take(new ReleaseEvent(i % 2, to ?? from));
            game.Wait(chance.NextDouble() * 0.4);
            seen.Add(game.Run.Scenes.Current.Name);
        }

        // Both the level and the start scene must have been reached, or the scribbling would have
        // tried only half of the game.
        Assert.Equal(2, seen.Count);
        game.Begin(1);
        Assert.True(game.Trace(new LineHand()));

        Vector2 Somewhere() => new(chance.Next(720), chance.Next(1280));
    }
}
