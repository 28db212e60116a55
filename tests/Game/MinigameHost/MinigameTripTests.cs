/*
 * Plays whole visits to a mini-game, from the tap on the door in the scene Place to the return
 * with or without a reward. Trip supplies the shipped game with that place and the bell game; its
 * Enter, Ring and Leave are the usual path, and tests that need a moment in between call the
 * buttons themselves. Around that path the tests cover taps at awkward times, lost focus, slow or
 * failing disks, broken bundles, downloads, and what a visit may leave behind. Time passes only as
 * a test advances the run, so the order of calls and the seconds between them matter.
 */
using Lumenwise.Game.MinigameHost.Downloads;

namespace Lumenwise.Tests.Game;

public sealed class MinigameTripTests
{
    /// <summary>
    /// These two must match RewardObjId in Trip's scene: the feather is promised for 3 rings, the
    /// shield for 5.
    /// </summary>
    private const int Feather = 89;
    private const int Shield = 180;

    /// <summary>
    /// The position of the marker AtDoor in Trip's scene, to which the hotspot sends the player.
    /// </summary>
    private static readonly Vector2 atDoor = new(9, 2);

    [Fact]
    public void There_and_back_with_a_reward_in_the_hand()
    {
        using var trip = new Trip();
        var run = trip.Run;

        trip.Enter();
        Assert.Single(run.Log.Lines, line => line.StartsWith("Minigame url")); // however often he tapped
        Assert.True(run.Screen.IsPortrait);
        Assert.Null(run.Root.FindAll<Player>().Find(player => player.Object.IsActive));

        // Two rings stay below the promised 3; the next one reaches it.
        trip.Ring(2);
        Assert.False(trip.IsShown("RewardScreen"));
        trip.Ring(1);
        Assert.True(trip.IsShown("RewardScreen"));
        Assert.True(run.Clock.IsHeld);
        // The reward screen closes by itself after about two seconds, though it holds the game's
        // clock meanwhile.
        run.Advance(2.1);
        Assert.False(trip.IsShown("RewardScreen"));
        Assert.False(run.Clock.IsHeld);

        // The next scene of the game forgets nothing, and promises no second one.
        run.Open("Bell");
        // Nine rings would also be enough for the shield at 5, yet the feather must be the only
        // thing brought home from this visit.
        trip.Ring(9);
        trip.Leave();

        Assert.Equal((Feather, atDoor), (trip.InHand, trip.Knight));
        Assert.False(trip.IsShown("MinigameLoading"));
        Assert.Equal(["Tower Start none none", "Tower Start none none", "Tower End none none"], trip.ReadLog());
    }

    [Fact]
    public void A_tap_on_the_loading_screen_leads_on_unless_it_was_meant_for_the_door()
    {
        using var trip = new Trip();
        trip.Run.Call("BellTower.Hotspot.Tap");
        trip.Until(() => trip.IsShown("MinigameLoading"));

        // Each Tap takes one second in all. The first comes just as the picture appears and must
        // do nothing; the second comes a second later and leads on.
        Tap();
        Assert.Equal("Place", trip.Scene);
        Tap();
        Assert.NotEqual("Place", trip.Scene);

        void Tap()
        {
            trip.Run.Take(new PressEvent(0, new Vector2(640, 360)));
            trip.Run.Advance(0.1);
            trip.Run.Take(new ReleaseEvent(0, new Vector2(640, 360)));
            trip.Run.Advance(0.9);
        }
    }

    /// <summary>What opens then would hold the time, behind the picture on the way.</summary>
    [Theory]
    [InlineData("MenuButton")]
    [InlineData("PauseButton")]
    public void Whoever_touches_the_book_or_the_rest_as_he_comes_to_the_door_still_gets_in(string button)
    {
        using var trip = new Trip();
        trip.Run.Call("BellTower.Hotspot.Tap");
        // Stops in the last steps of the walk, before the loading picture is there, so the press
        // still reaches the button.
        trip.Until(() => Vector2.Distance(trip.Knight, atDoor) < 0.2f);
        trip.Run.PressOn(trip.Run.Root.Find(button)!);
        trip.Until(() => trip.IsShown("MinigameLoading"));
        // The finger is lifted only when the picture already covers the button, so press and
        // release fall on different sides of the change.
        trip.Run.Take(new ReleaseEvent(0, trip.Run.At(trip.Run.Root.Find(button)!)));

        trip.Until(() => trip.Scene == "Bell");
    }

    /// <summary>The picture on the way back is still there when the title asks who plays.</summary>
    [Fact]
    public void Who_comes_back_after_an_hour_s_pause_finds_the_title_free()
    {
        using var trip = new Trip();
        var run = trip.Run;
        // Two profiles, so that the title has a choice to offer.
        run.Do(() =>
        {
            foreach (var name in (string[])["Ann", "Ben"])
            {
                ProfileSystemManager.AddProfileToList(new() { profileName = name });
                Profiles.Instance.Create(name);
            }
        });
        Touch();
        trip.Enter();
        // The pause falls inside the mini-game. The way home then ends at the title scene instead
        // of at Place.
        run.Clock.UtcNow += TimeSpan.FromHours(2);
        run.Call("Out.Button.Click");
        run.Advance(0.1);
        run.Call("GoHome.Button.Click");
        trip.Until(() =>
        {
            Touch();
            return trip.Scene == "QEV_Existence";
        });
        run.Advance(1);

        Assert.False(trip.IsShown("MinigameLoading"));

        // Gives the game input, a little time and a finished disk. It is called once before the
        // two hours and repeatedly after them, so there is input on both sides of the pause.
        void Touch()
        {
            run.Take(new MoveEvent(0, new Vector2(600, 300)));
            run.Advance(0.1);
            run.Disk.Finish();
        }
    }

    [Fact]
    public void Each_reward_is_won_once()
    {
        using var trip = new Trip();
        List<int> won = [];

        // Five rings satisfy both promises, but a visit pays out only the first that is still
        // open: the feather, then the shield, then nothing on the third and fourth visit.
        for (var i = 0; i < 4; i++)
        {
            trip.Enter();
            trip.Ring(5);
            trip.Run.Call("RewardClose.Button.Click");
            Assert.False(trip.Run.Clock.IsHeld); // he plays on at once
            trip.Leave();
            won.Add(trip.InHand);
            // Without this, the third visit would still find the shield in the hand. It also shows
            // that a reward stays won after the thing itself is gone.
            trip.Run.Newest<RuntimeInventory>()!.Remove(trip.InHand);
        }

        Assert.Equal([Feather, Shield, RuntimeInventory.None, RuntimeInventory.None], won);
    }

    [Fact]
    public void Whoever_is_called_away_sees_his_reward_when_he_is_back()
    {
        using var trip = new Trip();
        trip.Enter();
        trip.Ring(5);
        trip.Run.Take(new FocusEvent(false));
        // A minute without focus must not use up the two seconds of the reward screen; they run on
        // only when focus returns.
        trip.Run.Advance(60);
        Assert.True(trip.IsShown("RewardScreen"));

        trip.Run.Take(new FocusEvent(true));
        trip.Run.Advance(2.1);
        Assert.False(trip.IsShown("RewardScreen"));
    }

    [Fact]
    public void A_reward_waits_until_the_game_is_saved_with_it()
    {
        using var trip = new Trip();
        trip.Enter();
        trip.Ring(5);
        // No stay, because Leave would otherwise finish the disk work itself and hide the moments
        // that the loop below examines.
        trip.Leave(stay: 0);

        for (var frame = 0; frame < 200; frame++)
        {
            trip.Run.Frame(0.02);
            trip.Run.Disk.Finish(); // whatever is there now is all there is, if the program ends
            // In each of these 200 frames, 4 seconds in all, the disk must hold the promise, the
            // saved feather or both. So the promise may be cleared only after the save is written;
            // the other way round, a crash in between would lose the reward.
            Assert.True(IsWaiting() || IsSaved());
        }

        Assert.True(IsSaved() && !IsWaiting());

        bool IsWaiting() => Read("preferences.json").Contains("\"Ann MainGameRewardCheck\": 1");
        bool IsSaved() => Read("Lumenwise_0_0.savj").Contains($"\"id\":{Feather}");
        string Read(string file) => File.ReadAllText(Path.Combine(trip.Run.DataFolder, file));
    }

    /// <summary>He is in the next game already when the first gift is safe.</summary>
    [Fact]
    public void What_is_won_while_a_virus_scanner_holds_the_saved_game_comes_too()
    {
        using var trip = new Trip();
        using var free = new ManualResetEventSlim();
        var run = trip.Run;
        trip.Enter();
        trip.Ring(3);
        run.Call("RewardClose.Button.Click");
        // Puts a job into the disk's queue that blocks until free is set, so work queued later has
        // to wait behind it. The limit of 30 seconds keeps a failed test from hanging.
        var held = run.Disk.ReadInTurn(() => free.Wait(TimeSpan.FromSeconds(30)));
        run.Call("GoHome.Button.Click");
        // Leave can't be used here: it calls Disk.Finish, which would wait for the held job.
        PlayUntil(() => trip.Scene == "Place" && !trip.IsShown("MinigameLoading"));
        Assert.Equal(Feather, trip.InHand);
        // Empties the hand, so that the shield at the end can't be confused with the first gift.
        run.Newest<RuntimeInventory>()!.Remove(Feather);

        run.Call("BellTower.Hotspot.Tap");
        PlayUntil(() => trip.Scene == "Bell");
        for (var ring = 0; ring < 5; ring++)
            run.Call("Table/Bell.Button.Click");
        PlayUntil(() => trip.IsShown("RewardScreen"));
        // Proves that the whole second game up to its reward was played while the disk was still
        // blocked.
        Assert.False(held.IsCompleted);
        free.Set();
        run.Advance(1);
        trip.Leave();

        Assert.Equal(Shield, trip.InHand);

        // Goes frame by frame and gives up after 60 seconds of the run's own clock, which is 3000
        // frames, not 60 seconds of waiting.
        void PlayUntil(Func<bool> isSo)
        {
            for (var end = run.Clock.RealTime + 60; !isSo(); run.Frame(0.02))
                Assert.True(run.Clock.RealTime < end, "It never came.");
        }
    }

    [Fact]
    public void A_reward_comes_once_though_the_power_fails_when_it_is_saved()
    {
        using var trip = new Trip();
        trip.Enter();
        trip.Ring(5);
        trip.Leave();

        trip.Run.Preferences.Set("Ann MainGameRewardCheck", 1); // as the disk has it until a moment after that save
        trip.Run.Load(0);
        trip.Run.Advance(0.5);

        // The save already contains the feather and the flag still promises it. Loading has to
        // notice this and not hand out a second one.
        Assert.Equal(1, trip.Run.Newest<RuntimeInventory>()!.Count(Feather));
    }

    [Fact]
    public void Nothing_of_a_game_is_left_after_ten_visits()
    {
        using var trip = new Trip();
        var before = trip.Remains();

        for (var i = 0; i < 10; i++)
        {
            trip.Enter();
            // Enter waits one second after arrival, so the tune must be near its beginning on each
            // visit. A position that grows from visit to visit would mean that it had played on in
            // between.
            Assert.InRange(trip.Run.Sound.Music!.Position, 0, 2);
            trip.Leave();
        }

        Assert.Equal(before, trip.Remains());
    }

    [Fact]
    public void A_game_that_broke_off_can_be_entered_again()
    {
        using var trip = new Trip();
        trip.Enter();
        // Ends the visit and opens Place directly, past the exit panel and the usual way home. The
        // next Enter must not trip over anything half finished.
        trip.Run.Visit.End();
        trip.Run.Open("Place"); // as after a fault

        trip.Enter();

        Assert.Equal("Bell", trip.Scene);
    }

    /// <summary>
    /// A null text takes the file away, other texts replace it. The rows cover a missing, foreign
    /// or unreadable manifest, a missing or cut-off scene, and a torn file at the path of the
    /// bundle folder itself.
    /// </summary>
    [Theory]
    [InlineData("bundles/bell/bundle.json", null)]
    [InlineData("bundles/bell/bundle.json", """{ "project": "Elsewhere", "scene": "Bell" }""")]
    [InlineData("bundles/bell/bundle.json", "PK torn")]
    [InlineData("bundles/bell/scenes/Bell.json", null)]
    [InlineData("bundles/bell/scenes/Bell.json", """{ "name": "Bell", "children": [""")]
    [InlineData("bundles/bell", "PK torn")]
    public void A_game_that_will_not_open_leaves_the_player_where_he_is(string file, string? text)
    {
        using var trip = new Trip((file, text));
        var run = trip.Run;

        run.Call("BellTower.Hotspot.Tap");
        trip.Until(() => run.Newest<SubtitlePanel>()?.Current is not null);

        Assert.Contains("won't open", run.Newest<SubtitlePanel>()!.Current!.text);
        Assert.Equal(("Place", atDoor), (trip.Scene, trip.Knight));
        Assert.False(trip.IsShown("MinigameLoading"));
        // Once the message has had its time, a tap on the floor must make him walk, which shows
        // that control is back with the player.
        run.Advance(8);
        run.Tap(300, 500);
        Assert.True(run.Newest<Player>()!.IsWalking);
    }

    [Fact]
    public void A_game_can_come_from_the_net()
    {
        using var trip = new Trip();
        var before = trip.Remains();

        trip.Run.Do(trip.Upload("Splash").LoadBundle);
        trip.Until(() => trip.Scene == "Splash");
        trip.Run.Advance(1);
        trip.Ring(9);
        Assert.False(trip.IsShown("RewardScreen")); // nobody promised one here
        trip.Leave();

        Assert.Equal(before, trip.Remains());
    }

    /// <summary>Its loader doesn't ask where the player stands: he may be nowhere yet.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_can_begin_by_itself_and_leads_home(bool isBehindPicture)
    {
        using var trip = new Trip();
        var (run, pack) = (trip.Run, trip.Upload("Bell"));
        // Nobody calls LoadBundle here: both loaders start on their own once they are in the
        // scene. Home is then QEV_PlayerHome and not Place, unlike after a visit through the door.
        run.Do(() => run.Scenes.Current.Add(isBehindPicture
            ? new AssetBundleSceneLoader { url = pack.url, hash = pack.hash, loadingScreen = run.Root.Find("BellTower")! }
            : (Component)new LoadingAssets { url = pack.url, hash = pack.hash, sceneName = "Bell" }));

        trip.Until(() => trip.Scene == "Bell");
        run.Advance(1);
        run.Call("GoHome.Button.Click");

        trip.Until(() => trip.Scene == "QEV_PlayerHome");
    }

    /// <summary>
    /// The first row spoils the hash of the right scene; the second keeps a correct hash, but the
    /// pack holds another scene. Either must be turned away.
    /// </summary>
    [Theory]
    [InlineData("Splash", "00")]
    [InlineData("Elsewhere", null)]
    public void A_game_from_the_net_must_be_the_expected_one(string scene, string? hash)
    {
        using var trip = new Trip();
        var loader = trip.Upload(scene);
        loader.hash = hash ?? loader.hash;

        trip.Run.Do(loader.LoadBundle);
        trip.Until(() => trip.Run.Newest<SubtitlePanel>()?.Current is not null);

        Assert.Equal("Place", trip.Scene);
    }

    [Theory]
    [InlineData(null, "Splash")]
    [InlineData("00", "Place")]
    public void More_places_can_come_from_the_net(string? hash, string expected)
    {
        using var trip = new Trip();
        var loader = trip.Upload("Splash");
        var packs = new DLCManager { dlcPackData = [new() { name = "A splash", url = loader.url, hash = hash ?? loader.hash, sceneName = "Splash" }] };
        trip.Run.Do(() => trip.Run.Scenes.Current.Add(packs));

        trip.Run.Do(() => packs.LoadBundle(0));
        // Even a good pack must not change the scene within the first 3.4 seconds.
        trip.Run.Advance(3.4);
        Assert.Equal("Place", trip.Scene);
        // Waits for either outcome, so that the row with the wrong hash ends at its log line
        // instead of running out of time.
        trip.Until(() => trip.Scene == "Splash" || trip.Run.Log.Lines.Any(line => line.Contains("not the one that was expected")));
        trip.Run.Advance(1);
        Assert.Equal((expected, expected == "Splash"), (trip.Scene, trip.Run.Is(() => DLCManager.CheckAssetBundleAlreadyLoaded("Splash"))));
        if (expected == "Splash")
            trip.Leave();
    }

    [Fact]
    public void The_game_waits_while_the_player_is_asked_whether_he_leaves()
    {
        using var trip = new Trip();
        trip.Enter();
        var clock = trip.Run.Clock;

        trip.Run.Call("Out.Button.Click");
        trip.Run.Advance(0.1);
        var time = clock.GameTime;
        trip.Run.Advance(1);
        Assert.True(trip.IsShown("ExitPanel"));
        // One second passed with the panel open, and the game's time did not move at all.
        Assert.Equal(time, clock.GameTime);

        trip.Run.Call("Stay.Button.Click");
        trip.Run.Advance(1);
        Assert.False(trip.IsShown("ExitPanel"));
        // BellTune sets the scale to 0.5, so one second gives half a second of game time. Closing
        // the panel must bring back that scale and not 1.
        Assert.Equal(0.5, clock.GameTime - time, 0.05); // the game's own pace
        Assert.Equal("Bell", trip.Scene);
    }
}
