/*
 * Checks what the ball games share: sound, saved balls and coins, boxes, messages, the list of
 * other games and small helpers. Most tests build a tiny scene from JSON, move things by hand,
 * advance the clock and look at the outcome. Two play in a RunnerGame instead, because they need
 * its boxes and its menu. Calls to DataManager and GameUtils are made inside run.Do, and what they
 * saved is read back from the preferences of the run.
 */
using Lumenwise.Minigames.Bounce.Shell;
using Lumenwise.Minigames.Bounce.Shell.MoreGames;
using Lumenwise.Minigames.Bounce.Shell.Tools;

namespace Lumenwise.Tests.Minigames;

/// <summary>What lies below both ball games.</summary>
public sealed class BallShellTests
{
    /// <summary>
    /// A manager with one source for effects and one for music, found by the names of its children.
    /// Tests that put in this template must hand over the files below as well.
    /// </summary>
    private const string Sounds = """
        { "name": "Sounds", "MusicManager": { "effectSource": "Effects", "musicSource": "Music", "Sources": [ "Effects", "Music" ] }, "children": [ { "name": "Effects", "Source": {} }, { "name": "Music", "Source": { "kind": "Music", "loop": true } } ] }
        """;

    /// <summary>
    /// The four sounds have the same notes, so the tests tell them apart by their clip objects and
    /// not by what is heard. They are played on the shipped wood instrument, which is therefore
    /// read from the real content folder.
    /// </summary>
    private static readonly (string, string)[] files =
    [
        ("templates/sounds", Sounds),
        .. new[] { "grow", "shrink", "jump", "near" }.Select(static name => ($"sounds/{name}", """{ "step": 0.5, "loudness": -25, "parts": [ { "play": "wood", "notes": [ "C5 C5 C5 C5 C5" ] } ] }""")),
        ("instruments/wood", File.ReadAllText(Path.Combine(TestRun.ContentFolder(), "instruments/wood.json"))),
    ];

    [Fact]
    public void The_master_level_is_full_or_silent()
    {
        using var run = TestRun.Scene("""{ "name": "Room", "children": [ { "template": "sounds" } ] }""", files);
        var (music, tune) = (run.Get<MusicManager>("Sounds"), run.Content.Find<Clip>("grow"));
        Assert.Equal((1, 1), (music.MasterVolume, music.effectSource.volume));

        run.Do(() =>
        {
            // Off is not the same as 0. The expected volumes fit (level + 80) / 81: level 1 gives
            // 1 and level 0 gives 80/81, which is still nearly full, while Off gives silence.
            music.MasterVolume = MusicManager.Off;
            Assert.Equal((0, 0), (music.effectSource.volume, music.musicSource.volume));
            music.MasterVolume = 0;
            Assert.Equal(80 / 81f, music.musicSource.volume);
            music.PlayOneShot(tune);
            // After a single shot at level 0 the effect source stands at 0, although the music
            // source has 80/81 at the same level.
            Assert.Equal(0, music.effectSource.volume);
            music.MasterVolume = 1;
            music.PlayMusic(tune);
        });
        run.Advance(0.4);
        run.Do(() => music.PlayMusic(tune)); // begins anew
        run.Advance(0.4);
        // The new start comes with a delay: 0.4 seconds after the call the time still stands at 0.
        // After 0.7 seconds it is between 0.1 and 0.3, so the tune began 0.4 to 0.6 seconds after
        // the call.
        Assert.Equal(0, music.musicSource.Time);
        run.Advance(0.3);
        Assert.InRange(music.musicSource.Time, 0.1, 0.3);
    }

    [Fact]
    public void The_first_music_stays()
    {
        // "lives" lets the first manager outlast the change of scene. The next scene brings a
        // second one from the same template, and that one must give way, or two would play at
        // once.
        using var run = TestRun.Scene("""{ "name": "Room", "children": [ { "template": "sounds", "lives": "Visit" } ] }""", [.. files, ("scenes/Next", """{ "name": "Next", "children": [ { "template": "sounds", "name": "Second" } ] }""")]);
        var first = run.Get<MusicManager>("Sounds");

        run.Open("Next");
        run.Advance(0.1);

        run.Do(() => Assert.Same(first, MusicManager.Instance));
        Assert.Null(run.Root.Find("Second"));
    }

    [Fact]
    public void What_touches_the_ball_sounds_once_while_it_does()
    {
        using var run = TestRun.Scene("""
            {
              "name": "Room",
              "children": [
                { "template": "sounds" },
                { "name": "soundPlayer2", "AudioClipPlayer": { "growSound": "grow", "shrinkSound": "shrink", "jumpSound": "jump" } },
                { "name": "Pump", "BoxCollider": { "isTrigger": true }, "inflaterSoundPlay": {} },
                { "name": "Field", "BoxCollider": { "isTrigger": true }, "soundPickAndPlay": {} },
                { "name": "Bees", "BoxCollider": { "isTrigger": true }, "Source": {}, "proximitySensor": { "audioSource": "Bees", "proximitySound": "near" } },
                { "name": "Leaf", "at": [5, 0], "Body": { "gravity": 0 }, "CircleCollider": {} },
                { "name": "Ball", "tag": "Player", "at": [9, 0], "Body": { "gravity": 0 }, "CircleCollider": {} }
              ]
            }
            """, files);
        // The leaf has a body and a circle like the ball but lacks the Player tag, so lying in all
        // three fields it must set off nothing.
        run.Root.Find("Leaf")!.Position = Vector3.Zero;
        run.Advance(0.1);
        Assert.Equal(0, run.Sound.Voices.Length);

        run.Root.Find("Leaf")!.Position = new Vector3(5, 0, 0);
        run.Root.Find("Ball")!.Position = Vector3.Zero;
        run.Advance(0.2);
        var heard = run.Sound.Voices.ToArray();
        // The ball lies in the fields for 0.2 seconds, which is many steps, yet each clip may have
        // just one voice. A clip that is started again and again has several and drops out of this
        // list.
        Assert.Equal(["grow", "near", "shrink"], new[] { "grow", "near", "shrink" }.Where(name => heard.Count(voice => voice.Clip == run.Content.Find<Clip>(name)) == 1));
        // Rules out any further voice, such as the jump, which lies ready in the player but is not
        // heard.
        Assert.Equal(3, heard.Length);
        Assert.Same(run.Content.Find<Clip>("jump"), run.Get<AudioClipPlayer>("soundPlayer2").soundPlayer.clip);

        run.Root.Find("Ball")!.Position = new Vector3(9, 0, 0);
        run.Advance(0.1);
        // Only the sound of nearness must end when the ball leaves; the other two may ring out.
        Assert.DoesNotContain(run.Sound.Voices.ToArray(), voice => voice.Clip == run.Content.Find<Clip>("near"));
    }

    [Fact]
    public void Balls_are_kept_by_their_names()
    {
        using var run = TestRun.Scene("""{ "name": "Room" }""");
        run.Do(() =>
        {
            // With nothing saved, ball8 is both the current ball and the only one owned, and no
            // ball is new.
            Assert.Equal(("ball8", "ball8", "", true, false), (DataManager.GetCurrentBall(), DataManager.GetMyBall(), DataManager.GetNewBall(), DataManager.ContainBall("ball8"), DataManager.isKey("FirstJump")));

            DataManager.AddMyBall("ball3");
            DataManager.AddMyBall("ball3");
            DataManager.AddNewBall("ball3");
            DataManager.AddNewBall("ball5");
            // The names are kept as one text with hyphens between them. A name added twice stands
            // there once, and the ball owned from the start is written along with the first
            // addition.
            Assert.Equal(("ball8-ball3", "ball3-ball5"), (run.Preferences.GetText("MY_BALL"), DataManager.GetNewBall()));
            DataManager.RemoveNewBall("ball3");
            // No hyphen may be left over when the first name goes.
            Assert.Equal("ball5", DataManager.GetNewBall());

            Assert.Equal([1, 2, 3], [DataManager.PlusCoin(), DataManager.PlusCoin(), DataManager.PlusCoin()]);
            DataManager.MinusCoin(10);
            // 3 - 10 = -7: the number of coins does not stop at zero.
            Assert.Equal(-7, DataManager.GetCoin());

            // Text that is no date counts as a share made just now, while a bonus that was never
            // saved counts as taken a day ago.
            run.Preferences.Set("LAST_SHARE", "no moment");
            Assert.Equal(run.Clock.UtcNow, DataManager.LastShare);
            Assert.Equal(run.Clock.UtcNow.AddDays(-1), DataManager.lastBonus);
        });
    }

    [Fact]
    public void A_box_asks_again_and_again()
    {
        using var game = new RunnerGame();
        List<object?> answers = [];

        // The numbers are handed back to the callbacks as they are, so the list tells which button
        // of which question was pressed.
        game.Run.Do(() => Context.Confirm.AddMessageYes("One?", answers.Add, 1, "Yes"));
        // Comes while the first question is still open and takes its place. The first one is never
        // answered, so 1 is missing from the answers below.
        game.Run.Do(() => Context.Confirm.AddMessageYesNo("Two?", answers.Add, 2, answers.Add, 3, "Yes", "No", showClose: false));
        game.Wait(0.1);
        game.Tap("ConfirmNo");
        game.Run.Do(() => Context.Confirm.AddMessageYes("Three?", answers.Add, 4, "Yes"));
        game.Wait(0.1);
        game.Tap("ConfirmYes");

        Assert.Equal([3, 4], answers);
        // One box serves all questions: it is filled anew and hidden, not made again each time.
        Assert.Single(game.Run.Root.Find("Canvas")!.Children, child => child.Name == "ConfirmBox");
        Assert.False(game.Run.Root.Find("ConfirmBox")!.IsActive);
    }

    [Fact]
    public void Who_waits_touches_nothing_until_the_time_is_over()
    {
        using var game = new RunnerGame();
        List<string> over = [];
        game.Run.Do(() => Context.Waiting.ShowWaiting(2, _ => over.Add("first")));
        game.Wait(1);
        // Starts the wait anew after one second, so it ends at about three seconds and not at two.
        // The first callback is dropped.
        game.Run.Do(() => Context.Waiting.ShowWaiting(2, _ => over.Add("second")));

        game.Tap("StartRun");
        game.Wait(1.7);
        // At about 2.7 seconds the first wait would have been over, but nothing has been called,
        // and the tap on the start button was swallowed.
        Assert.Equal((true, 0), (game.Scene.mainMenuUI.Shown, over.Count));
        game.Wait(0.4);

        Assert.Equal(["second"], over);
        // The same tap as before now reaches the menu, so the cover is really gone.
        game.Tap("StartRun");
        Assert.False(game.Scene.mainMenuUI.Shown);
    }

    [Fact]
    public void A_message_goes_to_all_who_want_it()
    {
        using var run = TestRun.Scene("""{ "name": "Room" }""");
        List<string> heard = [];
        var fails = true;
        run.Do(() =>
        {
            GameUtils.EventHandlerIni();
            GameUtils.RaiseMessage(GameEvent.OnPlayerPassRingEvent.Instance); // nobody listens
            GameUtils.AddHandler<GameEvent.OnPlayerPassRingEvent>(Once);
            // Added twice on purpose: the list below shows that it is called once a round.
            GameUtils.AddHandler<GameEvent.OnPlayerPassRingEvent>(Once);
            GameUtils.AddHandler<GameEvent.OnPlayerPassRingEvent>(Failing);
            GameUtils.AddHandler<GameEvent.OnPlayerPassRingEvent>(Last);

            GameUtils.RaiseMessage(GameEvent.OnPlayerPassRingEvent.Instance);
            // The failing handler ends the round, so "last" is not reached. The exception goes
            // into the log and not to whoever raised the message.
            Assert.Equal(["once", "failing"], heard);
            Assert.Single(run.Log.Lines, line => line.Contains("Exception while raising message"));

            fails = false;
            heard.Clear();
            GameUtils.RaiseMessage(GameEvent.OnPlayerPassRingEvent.Instance);
            GameUtils.RaiseMessage(GameEvent.OnPlayerPassRingEvent.Instance);
            // "once" took itself off in the round that failed, yet it is heard again in the next
            // and is gone in the one after. A removal made during a round thus holds only if that
            // round runs to its end.
            Assert.Equal(["once", "failing", "last", "failing", "last"], heard);

            var bus = ServiceFactory.Instance.Resolve<MessageRouter>();
            Assert.Same(bus, ServiceFactory.Instance.Resolve<MessageRouter>());
            // Starting anew replaces the router, and with it goes everyone who listened on the old
            // one.
            GameUtils.EventHandlerIni();
            Assert.NotSame(bus, ServiceFactory.Instance.Resolve<MessageRouter>());
            Assert.Null(ServiceFactory.Instance.Resolve<ExceptionBox>());
        });

        void Once(GameEvent.OnPlayerPassRingEvent message)
        {
            heard.Add("once");
            GameUtils.RemoveHandler<GameEvent.OnPlayerPassRingEvent>(Once);
        }

        void Failing(GameEvent.OnPlayerPassRingEvent message)
        {
            heard.Add("failing");
            if (fails)
                throw new InvalidOperationException();
        }

        void Last(GameEvent.OnPlayerPassRingEvent message) => heard.Add("last");
    }

    /// <summary>
    /// Nobody registers this type; it stands for a service that the factory doesn't know and
    /// answers with null.
    /// </summary>
    private sealed class ExceptionBox;

    /// <summary>
    /// In the last list the 1 is no object and "a" lacks its other fields, so just "b" counts. Its
    /// numbers come as text and must be read all the same.
    /// </summary>
    [Theory]
    [InlineData("no list at all", 0)]
    [InlineData("""{ "_embedded": { "apps": 3 } }""", 0)]
    [InlineData("""{ "_embedded": { "apps": [ 1, { "id": "a" }, { "id": "b", "zorder": "2", "gold": "30", "packageName": "kites" } ] } }""", 1)]
    public void A_bad_list_of_other_games_harms_nothing(string feed, int readable)
    {
        using var run = TestRun.Scene("""{ "name": "Room" }""");
        run.Do(() =>
        {
            DataManager.SetCachedAds(feed); // as an older game may have kept it
            Assert.Equal(readable, DataManager.GetCachedAds().Count);
            // An answer that is no JSON must leave the kept list as it was.
            MoreGameContext.Processjson("<html>");
            Assert.Equal(feed, run.Preferences.GetText("CACHED_ADS"));
        });
    }

    [Fact]
    public void A_game_from_the_list_pays_its_coins_once()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        // The block closes the run before its folder is deleted at the end.
        using (var run = new Run(TestRun.Files(
            ("settings.json", """{ "moreGames": "https://cloud.invalid/web/games", "ownPackage": "balls" }"""),
            ("templates/row", """
                {
                  "name": "Row", "Frame": {}, "Button": {}, "GameElement": { "Icon": "Icon", "Title": "Title", "Description": "Words", "Price": "Price", "ButtonText": "Install", "installButton": "Row" },
                  "children": [ { "name": "Icon", "Frame": {}, "Image": {} }, { "name": "Title", "Frame": {}, "Label": {} }, { "name": "Words", "Frame": {}, "Label": {} }, { "name": "Price", "Frame": {}, "Label": {} }, { "name": "Install", "Frame": {}, "Label": {} } ]
                }
                """),
            ("scenes/Room", """{ "name": "Room", "Canvas": {}, "CameraScale": {} }"""),
            ("scenes/Panel", $$"""{ "name": "Panel", "Canvas": {}, "MoreGamePanel": { "listGames": [ "Slot1", "Slot2" ] }, "children": [ {{string.Join(", ", new[] { 1, 2 }.Select(Slot))}} ] }"""),
            ("scenes/Shop", """{ "name": "Shop", "Canvas": {}, "FreeCoinBox": { "Content": "Rows", "row": "row" }, "children": [ { "name": "Rows", "Frame": {} } ] }""")), TestRun.Components) { DataFolder = folder })
        {
            // What the run fetches from the web is laid out as files in its data folder, so the
            // test needs no network.
            var web = Directory.CreateDirectory(Path.Combine(folder, "cloud/web")).FullName;
            // Only the second entry may be shown: the first is the game's own package, and the
            // third has no name, picture or page.
            File.WriteAllText(Path.Combine(web, "games"), """
                { "_embedded": { "apps": [
                  { "id": "1", "packageName": "balls", "displayApp": "2", "zorder": "0", "gold": "0" },
                  { "id": "2", "packageName": "kites", "name": "Kites", "icon": "https://cloud.invalid/web/kite.png", "url": "file:///etc", "zorder": "1", "gold": "30" },
                  { "id": "3", "packageName": "boats", "zorder": "1", "gold": "30" } ] } }
                """);
            using (var icon = File.Create(Path.Combine(web, "kite.png")))
                Png.Write(new Pixels(2, 2), icon);
            run.Open("Room");
            run.Do(() => run.Get<CameraScale>("Room").Start(MoreGameContext.LoadJSON()));
            // The panel and the shop are opened only when the list has been kept.
            run.Until(() => run.Preferences.Has("CACHED_ADS"));

            run.Open("Panel"); // one of the two slots stays empty
            // The picture arrives some frames after the scene is opened, so the texts are looked
            // at once it has pixels.
            run.Until(() => run.Root.FindAll<Image>().Exists(icon => icon.Pixels is not null));
            Assert.Equal(("Kites", "kites"), (run.Get<Label>("Name1").text, run.Get<AppInfoItem>("Slot1").packageName));
            Assert.False(run.Root.Find("Slot2")!.Shown);

            run.Open("Shop");
            run.Until(() => run.Root.FindAll<Image>().Exists(icon => icon.Pixels is not null));
            var row = Assert.Single(run.Root.FindAll<GameElement>());
            Assert.Equal(("Kites", "+30", "Install"), (row.Title.text, row.Price.text, row.ButtonText.text));

            run.Do(row.OnOpenButtonClick); // no page of the web: nothing opens
            // Pretends that the game has been installed meanwhile. The row takes this up after the
            // focus event, and its button changes from "Install" to "Claim".
            run.Do(() => PackageUtils.CanStart = package => package == "kites");
            run.Take(new FocusEvent(false));
            run.Advance(0.1);
            Assert.Equal("Claim", row.ButtonText.text);
            run.Do(row.OnOpenButtonClick);
            // The second click must pay nothing: 30 coins are expected and not 60, and the row is
            // gone.
            run.Do(row.OnOpenButtonClick);
            run.Do(() => Assert.Equal((30, AppInstallSate.Removed), (DataManager.GetCoin(), DataManager.GetAppState("kites"))));
            Assert.False(row.Object.Shown);
        }

        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The number in the names ties each slot to its own picture and label, which are found by
    /// name. With two dollar signs, single braces stay JSON and double ones insert the number.
    /// </summary>
    private static string Slot(int number) => $$"""
        { "name": "Slot{{number}}", "Frame": {}, "AppInfoItem": { "Icon": "Icon{{number}}", "Name": "Name{{number}}" }, "children": [ { "name": "Icon{{number}}", "Frame": {}, "Image": {} }, { "name": "Name{{number}}", "Frame": {}, "Label": {} } ] }
        """;

    [Fact]
    public void Small_tools()
    {
        // Shortened from a million on, to two decimals at most and without idle zeros: 1234567
        // becomes 1.23M, but 2000000 becomes 2M.
        Assert.Equal(["999999", "1M", "1.23M", "2M"], new long[] { 999999, 1000000, 1234567, 2000000 }.Select(Wobbler2XUtils.FormatChip));
        // A mark joins the letter before it; the first one has none and is dropped.
        Assert.Equal(["H", "i,", "y", "o!"], StringUtils.SplitString("!Hi,yo!"));
        // Two negative numbers give 0 and not -1, so this is no plain maximum.
        Assert.Equal(0, MathUtils.Max(-3, -1));
        int[] row = [1, 2, 3, 4];
        // Takes the 1 out of place 0 and puts it in at place 2; those between move one place
        // forward.
        row.ShiftElement(0, 2);
        Assert.Equal([2, 3, 1, 4], row);
        Assert.Equal(9, MathUtils.PasswordGenerator(9, strongPassword: true).Length);

        using var run = TestRun.Scene("""
            { "name": "Room", "children": [ { "name": "Hero", "at": [9, 0] }, { "name": "Camera", "Camera": {}, "CameraFollow2": { "maxXAndY": [3, 1], "minXAndY": [0, 0], "Player": "Hero" } } ] }
            """);
        run.Advance(4);
        Assert.Equal(3.8f, run.Root.Find("Camera")!.Position.X, 0.01f);

        var file = Path.GetTempFileName();
        run.Do(() =>
        {
            FileIOUtils.WriteTextFile($"{file}.txt", "Hop");
            // The bare name was created empty by GetTempFileName. It goes, so that reading must
            // find the one ending in .txt. The text comes back with a line break added, and null
            // once that file is gone too.
            File.Delete(file);
            Assert.Equal("Hop\n", FileIOUtils.ReadTextFile(file));
            File.Delete($"{file}.txt");
            Assert.Null(FileIOUtils.ReadTextFile(file));
            DateUtils.SetDeltaTime(5000);
            Assert.Equal(5000, DateUtils.CurrentTime);
        });
    }
}
