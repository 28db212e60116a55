/*
 * Plays the plane game from the outside, from steering, coins, missiles and shields to gifts, the
 * shop, sounds and sharing. A test makes its own PlaneGame, mostly starts a flight with Begin, and
 * puts things into the sky with Send. Touches go in through Run.Take, calls into the game through
 * Run.Do, and time passes only as Wait, Until, Frame or Advance step it. What counts is then read
 * from bodies, views and preferences. Tests that need an earlier state set preferences in prepare,
 * and those that look at what stays on disk use a folder of their own.
 */
using Brightfold.Lumenwise.Minigames.ZaviFlies;
using Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;
using Brightfold.Lumenwise.Minigames.ZaviFlies.Hangar;
using Tallpine;

namespace Lumenwise.Tests.Minigames;

public sealed class PlaneTests
{
    /// <summary>Whoever lets go flies on to where he pointed last. Straight behind the plane is a way, too.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, -1)]
    public void It_turns_to_where_the_joystick_pointed_last(float x, float y)
    {
        using var game = new PlaneGame().Begin().Calm();
        var stick = game.Run.Get<VirtualJoystick>("Joystick");

        game.Run.Do(() =>
        {
            stick.Hold(0, new Vector2(x, y));
            stick.Hold(1, new Vector2(-1, 0)); // the other hand comes and goes
            stick.LetGo(1);
        });
        game.Wait(0.05);
        // The first finger goes after a twentieth of a second, long before the turn is done. The
        // three seconds that follow show that the last direction is kept without any hand.
        game.Run.Do(() => stick.LetGo(0));
        game.Wait(3);

        var velocity = game.Plane.Object.Get<Body>()!.Velocity;
        // The plane flies 5 units a second, so (0, -1) has to end near (0, -5), with 0.3 to spare
        // for the rest of the turn.
        Assert.True(Vector2.Distance(new Vector2(x, y) * 5, velocity) < 0.3f, $"{velocity}");
    }

    /// <summary>Also when it lies so near to the plane's side that it would circle around it.</summary>
    [Theory]
    [InlineData(5, 3)]
    [InlineData(-4, 0)]
    [InlineData(2.2f, 0)]
    [InlineData(3, -3)]
    [InlineData(0, -4)]
    [InlineData(1, 3, 0.6)]
    [InlineData(-7, 2, 0.6)]
    public void A_coin_that_somebody_taps_is_caught(float x, float y, double heldFor = 0.1)
    {
        using var game = new PlaneGame().Begin().Calm();
        game.Wait(0.1);
        var coin = game.Send(game.Game.coinPrefab, new Vector2(x, y));

        // A touch is given in points of the view, so the coin's place in the sky is converted. The
        // finger goes up at the same point, as a tap does, even when it was held for 0.6 seconds.
        var at = game.Run.Stage.MainCamera!.ToView(new Vector2(coin.Position.X, coin.Position.Y));
        game.Run.Take(new PressEvent(0, at));
        game.Wait(heldFor);
        game.Run.Take(new ReleaseEvent(0, at));

        // A plane that only circled around the coin would use up this time and fail.
        game.Until(() => game.Coins == 1, 4);
    }

    /// <summary>Another one taps, also after a while, or the hand comes down beside it and stays.</summary>
    [Theory]
    [InlineData(0.5, true)]
    [InlineData(2.5, true)]
    [InlineData(0.5, false)]
    public void A_finger_in_the_sky_leads_it_on(double seconds, bool isLifted)
    {
        using var game = new PlaneGame().Begin().Calm();
        // Finger 0 stays down from here to the end; only finger 1 comes and perhaps goes.
        Do(new PressEvent(0, new Vector2(1000, 300)), 0.1);
        Do(new MoveEvent(0, new Vector2(1000, 360)), seconds);
        Do(new PressEvent(1, new Vector2(640, 700)), 0.1);
        if (isLifted)
            Do(new ReleaseEvent(1, new Vector2(640, 700)), 0.1);
        game.Wait(1.5);
        // After all the waiting a small move of finger 0 has to take the lead again: 5 points when
        // the other finger is gone, 30 when it still rests on the sky.
        Do(new MoveEvent(0, new Vector2(isLifted ? 1005 : 1030, 360)), 3);

        var velocity = game.Plane.Object.Get<Body>()!.Velocity;
        Assert.True(Vector2.Distance(new Vector2(5, 0), velocity) < 0.3f, $"{velocity}");

        // Its seconds are its own and hide those of the test: each event is followed by the time
        // given with it.
        void Do(InputEvent happened, double seconds)
        {
            game.Run.Take(happened);
            game.Wait(seconds);
        }
    }

    /// <summary>Whoever turns round comes again to where he has been. Clouds that come there, too, keep clear of those that he left.</summary>
    [Fact]
    public void No_cloud_lies_upon_another()
    {
        using var game = new PlaneGame().Begin().Calm();
        var (stick, chance, seen) = (game.Run.Get<VirtualJoystick>("Joystick"), new Random(1), 0);
        for (var i = 0; i < 120; i++)
        {
            // The unit vector is turned by a chance angle of up to a full circle, so the stick is
            // fully held in a new direction each second. The fixed seed of 1 gives the same way at
            // each run.
            game.Run.Do(() => stick.Hold(0, Vector2.Transform(Vector2.UnitX, Matrix.CreateRotationZ(chance.NextSingle() * MathHelper.TwoPi))));
            game.Wait(1);
            var clouds = game.Run.Root.FindAll<CloudController>();
            // Each cloud is compared with all others but itself, by the boxes around their
            // pictures.
            Assert.DoesNotContain(clouds, cloud => clouds.Exists(other => other != cloud && other.look.WorldBounds.Meets(cloud.look.WorldBounds)));
            seen += clouds.Count;
        }

        // Guards the check above, which an empty sky would pass: more than 480 clouds in 120
        // looks, over four at a time.
        Assert.True(seen > 120 * 4, $"{seen}");
    }

    /// <summary>
    /// The kinds count from 0. With 30 points kind 1 joins, with 60 kind 2, and 300 points bring
    /// nothing beyond that.
    /// </summary>
    [Theory]
    [InlineData(29, 0)]
    [InlineData(30, 1)]
    [InlineData(60, 2)]
    [InlineData(300, 2)]
    public void The_longer_the_flight_the_more_kinds_of_missiles_come(int score, int hardest)
    {
        using var game = new PlaneGame().Begin().Calm();
        // Without its collider the plane can't be hit, so the flight lasts until all kinds have
        // had their chance.
        game.Plane.Object.Get<PolygonCollider>()!.Enabled = false;
        game.Run.Do(() => game.Services.ScoreManager.AddScore(score));
        // Points grow with the time in the air, so 29 would pass 30 while the test still watches.
        // A step of 100 keeps that case at the first kind.
        game.Game.timeToAddMissiles = score < 30 ? 100 : 30; // a second passes until the first one is there
        (game.Game.maxActiveMissile, game.Game.minSpamMissileDelay, game.Game.maxSpamMissileDelay) = (1000, 0.01f, 0.01f);

        var seen = new HashSet<int>();
        // Look comes last and always says false: it only notes the kinds in the sky whenever the
        // wait goes on. Having seen enough kinds doesn't end the wait before 8 seconds, so that
        // one kind too many has time to show up.
        game.Until(() => !game.IsFlying || seen.Count > hardest && game.Run.Clock.GameTime > 8 || Look(), 30);

        // The set must match exactly: with hardest 1 it is 0 and 1, neither fewer nor more.
        Assert.Equal(Enumerable.Range(0, hardest + 1), seen.Order());

        bool Look()
        {
            seen.UnionWith(game.InSky<MissileController>().Select(missile => missile.difficultyIndex));
            return false;
        }
    }

    [Fact]
    public void A_shield_saves_the_plane_and_two_missiles_burst_on_each_other()
    {
        using var game = new PlaneGame().Begin().Calm();
        var missile = game.Game.missiles[0];

        game.Send(missile, new Vector2(6, 0));
        game.Send(missile, new Vector2(6.1f, 0));
        game.Wait(0.1);
        Assert.Empty(game.InSky<MissileController>());
        // One burst for the pair, not one for each missile.
        Assert.Single(game.InSky<ParticleController>(), static burst => burst.Object.Name == "MissileMeeting");

        game.Send(game.Game.shieldPrefab, new Vector2(0, 1));
        // The shield has to be on before the next missile is sent, which starts only 0.3 units
        // from the plane.
        game.Until(() => game.Plane.isProtectorOn);
        game.Send(missile, new Vector2(0, 0.3f));
        game.Until(() => game.InSky<MissileController>().Count == 0);
        Assert.True(game.IsFlying);

        game.Wait(7); // 6.5 seconds at first
        Assert.False(game.Plane.isProtectorOn);
        // The same missile at the same place now ends the flight, so it was the shield that saved
        // the plane before.
        game.Send(missile, new Vector2(0, 0.3f));
        game.Until(() => !game.IsFlying);
        game.Until(() => game.Run.Root.Find("Restart")!.IsActive);
    }

    /// <summary>It is on its way to where coins are counted when the sky closes, or when the program is killed.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_coin_that_was_caught_is_never_lost(bool isKilled)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        // The block ends the game before its folder is deleted below.
        using (var game = new PlaneGame(folder).Begin().Calm())
        {
            game.Send(game.Game.coinPrefab, new Vector2(0, 1.2f));
            // A caught coin is first written down as promised and counted later. The test stops in
            // between, where the coin exists only as this note.
            game.Until(() => game.Run.Preferences.GetInt("Coin__0_promised") == 1);
            Assert.Equal(0, game.Coins);
            if (isKilled)
            {
                game.Run.Preferences.Save();
                game.Run.Disk.Finish();
                // The second game opens on the folder while the first has not been closed, as
                // after a kill. It has to turn the promise into a coin by itself.
                using var next = new PlaneGame(folder);
                Assert.Equal(1, next.Coins);
            }
            else
            {
                // Leaving the scene must count the promised coin at once, without waiting for its
                // way to end.
                game.Run.Open("Upgrade");
                Assert.Equal(1, game.Coins);
            }
        }

        Directory.Delete(folder, recursive: true);
    }

    /// <summary>In the air, hit, on the ground, in the middle of a gift: nothing is left behind, and no coin is lost.</summary>
    [Fact]
    public void A_visit_can_end_at_any_moment()
    {
        // Nine moments, from 0 to 2.96 seconds. The steps are uneven on purpose of reach: they
        // fall before the coin, after it and into the time when the missile ahead has struck.
        for (var moment = 0.0; moment < 3; moment += 0.37)
        {
            using var game = new PlaneGame().Begin().Calm();
            game.Send(game.Game.coinPrefab, new Vector2(0, 1.2f));
            game.Send(game.Game.shieldPrefab, new Vector2(0, 8));
            game.Send(game.Game.missiles[0], new Vector2(0, 5));
            game.Send(game.Game.missiles[0], new Vector2(4, 0));
            game.Send(game.Game.missiles[0], new Vector2(4.1f, 0));
            game.Wait(moment);
            // The gift is offered only once the flight is over, so just the later moments get
            // here. A third of the moment more puts the end at different points of the gift.
            if (game.Run.Root.Find("Gift") is { IsActive: true })
            {
                game.Tap("Gift");
                game.Wait(moment / 3);
            }

            game.Run.Visit.End();
            game.Run.Open("Outside");
            game.Wait(1);

            Assert.Equal(0, game.Run.Preferences.GetInt("Coin__0_promised"));
            // The coin lies 1.2 units ahead, which takes at most 0.24 seconds at 5 units a second.
            // At 0 it isn't caught yet, from 0.37 on it is. A gift can add more, so only "some" is
            // asked for.
            Assert.Equal(moment > 0.2, game.Coins > 0);
            // The services must go with the visit, or the next one would find those of the last.
            Assert.Null(game.Run.Newest<ServicesManager>());
        }
    }

    [Fact]
    public void Whoever_is_called_away_finds_his_plane_where_it_was()
    {
        using var game = new PlaneGame().Begin();
        game.Wait(2);

        game.Run.Take(new FocusEvent(false));
        game.Run.Frame(1 / 60.0);
        // Taken after one more frame, so that the loss of focus has been handled before the minute
        // starts.
        var place = game.Plane.Object.Position;
        game.Run.Advance(60);
        Assert.Equal(place, game.Plane.Object.Position);

        game.Run.Take(new FocusEvent(true));
        game.Run.Advance(0.1);
        // The flight goes on after this tap; the position must then change again.
        game.Tap("Stay");
        game.Wait(1);
        Assert.True(game.IsFlying);
        Assert.NotEqual(place, game.Plane.Object.Position);
    }

    /// <summary>Or the game would stop for a moment again and again.</summary>
    [Fact]
    public void A_flight_leaves_hardly_any_garbage()
    {
        using var game = new PlaneGame().Begin();
        game.Plane.Object.Get<PolygonCollider>()!.Enabled = false;
        game.Run.Take(new PressEvent(0, new Vector2(900, 200)));
        // Half a minute of flight first, so that what is made once and used again is not counted
        // as garbage.
        game.Wait(30);

        Assert.InRange(game.Run.Garbage(400), 0, 400);
    }

    [Fact]
    public void Coins_that_were_missed_make_room_for_others()
    {
        using var game = new PlaneGame().Begin().Calm();
        var coin = game.Send(game.Game.coinPrefab, new Vector2(3, 0));

        // The coin lies beside the way and nobody steers, so it has to vanish by being left
        // behind.
        game.Until(() => !coin.Shown, 6);

        Assert.Equal(0, game.Coins);
    }

    [Fact]
    public void Ten_minutes_of_flight_leave_as_many_objects_as_one()
    {
        using var game = new PlaneGame().Begin();
        game.Run.Do(() => game.Services.ScoreManager.AddScore(60)); // all kinds come from the start
        var pilot = PlanePilot.Practised(1);

        // Both counts go on in the same sky with the same pilot: one minute, then nine more.
        var first = Count(1);
        Assert.InRange(Count(9), 0, first + first / 10); // a few more may have met in the sky at once

        int Count(int minutes)
        {
            // No step in the loop head: the pilot moves the clock himself. A lost plane is put
            // back into the same sky, since opening a new one would clear away the objects to be
            // counted.
            for (var end = game.Run.Clock.GameTime + minutes * 60; game.Run.Clock.GameTime < end;)
            {
                pilot.Fly(game, end - game.Run.Clock.GameTime);
                if (!game.IsFlying)
                    game.Run.Do(game.Game.SetContinueGame);
            }

            // Counts the whole tree below the root, so things that are kept for later use count as
            // well.
            return game.Run.Root.Branch().Count;
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_gift_comes_every_six_hours_and_whoever_leaves_early_has_all_of_it(int counted)
    {
        using var game = new PlaneGame().Begin();
        game.Run.Do(game.Game.GameOver);
        game.Until(() => game.Run.Get<Button>("Gift") is { Object.IsActive: true, isInteractive: true });
        game.Tap("Gift");
        game.Wait(0.1);
        // The button is shut at once, so a second tap can't fetch a second gift.
        Assert.False(game.Run.Get<Button>("Gift").isInteractive);
        // With 0 the scene is left right after the tap, with 3 while the coins are being counted.
        // Either way the whole gift has to be there afterwards.
        game.Until(() => game.Coins >= counted);
        game.Run.Open("Upgrade");

        Assert.InRange(game.Coins, 50, 100);
        Assert.Equal(0, game.Coins % 5);

        game.Run.Do(() =>
        {
            game.Run.Clock.UtcNow += TimeSpan.FromHours(5.9);
            Assert.False(game.Services.DailyRewardManager.CanRewardNow());
            game.Run.Clock.UtcNow += TimeSpan.FromHours(0.1);
            Assert.True(game.Services.DailyRewardManager.CanRewardNow());

            game.Services.DailyRewardManager.ResetNextRewardTime();
            // The next gift now lies a year and six hours ahead. The game must see that no wait
            // can be so long and give it.
            game.Run.Clock.UtcNow -= TimeSpan.FromDays(365); // somebody has put the clock right
            Assert.True(game.Services.DailyRewardManager.CanRewardNow());
        });
    }

    /// <summary>The power can fail between two files: each of them has the coins and the time of the next gift, or neither.</summary>
    [Fact]
    public void No_gift_comes_twice()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = new PlaneGame(folder).Begin())
        {
            game.Run.Do(game.Game.GameOver);
            game.Until(() => game.Run.Get<Button>("Gift") is { Object.IsActive: true, isInteractive: true });
            game.Run.Call("Gift.Button.Click");
            game.Run.Disk.Finish();
            var files = Directory.GetFiles(folder, "preferences.*").Select(File.ReadAllText).ToList();
            // Without this the check below would also pass if no file had kept the gift at all.
            Assert.Contains(files, static text => text.Contains("_promised"));
            // Both marks or neither, in each file: whichever one survives, the coins can't be
            // there while the time still allows another gift.
            Assert.All(files, static text => Assert.Equal(text.Contains("_promised"), text.Contains(DailyRewardManager.NextRewardTimePPK)));
        }

        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Each step costs twice as much as the one before, and the last one is the last.</summary>
    [Theory]
    [InlineData(1, 5, 2, 0, "10")]
    [InlineData(1, 4, 1, 4, "5")]
    [InlineData(3, 100, 4, 80, "40")]
    [InlineData(29, int.MaxValue, 30, int.MaxValue - (5 << 28), "MAX")]
    [InlineData(30, int.MaxValue, 30, int.MaxValue, "MAX")]
    public void A_better_shield_has_its_price(int level, int coins, int levelThen, int coinsThen, string priceThen)
    {
        // Level and coins have to be in the preferences before the game reads them, so they are
        // set in prepare.
        using var game = new PlaneGame(prepare: () =>
        {
            Run.Current.Preferences.Set("STLevel__0", level);
            Run.Current.Preferences.Set("Coin__0", coins);
        });
        game.Run.Open("Upgrade");
        game.Wait(0.1);

        // A step costs 5 times 2 to the power of level - 1. From level 3 that is 20: 100 coins
        // become 80, and the next price is 40. At level 29 it is 5 << 28, or 1,342,177,280, which
        // still fits an int; the next doubling would not, and level 30 is the last. With 4 coins
        // at level 1 nothing changes.
        game.Run.Do(game.Run.Get<UpgradeController>("Shop").UpgradeShieldTimeBtn);

        Assert.Equal((levelThen, coinsThen), (game.Run.Preferences.GetInt("STLevel__0"), game.Coins));
        Assert.EndsWith(priceThen, game.Run.Get<Label>("BuyShield").text);
        // Each level adds 1.5 seconds to 5, so level 2 protects for 8. A refused purchase must
        // leave the time as it was.
        Assert.Equal(5 + 1.5f * levelThen, Shield(), 0.001);

        float Shield()
        {
            var time = 0f;
            game.Run.Do(() => time = DataController.GetShieldTime());
            return time;
        }
    }

    [Fact]
    public void A_plane_is_bought_chosen_and_flown()
    {
        using var game = new PlaneGame(prepare: () =>
        {
            Run.Current.Preferences.Set("Coin__0", 60);
            // The saved choice lies beyond the end of the list, and the scene has to open on a
            // plane that exists.
            Run.Current.Preferences.Set("TALLPINE_CURRENT_CHARACTER", 99); // a longer list was there once
        });
        game.Run.Open("Character");
        game.Wait(0.1);
        var planes = game.Run.Get<CharacterScroller>("Planes");
        Assert.Equal("Owl", planes.currentCharacter.characterName);
        Assert.False(game.Run.Root.Find("Buy")!.IsActive); // too dear

        game.Run.Take(new PressEvent(0, new Vector2(500, 300)));
        game.Run.Frame(1 / 60.0);
        // The finger is drawn 380 points to the right with a frame after each 20, as a hand would
        // do it, and brings the neighbouring plane to the middle.
        for (var x = 500; x <= 880; x += 20)
        {
            game.Run.Take(new MoveEvent(0, new Vector2(x, 300)));
            game.Run.Frame(1 / 60.0);
        }

        game.Run.Take(new ReleaseEvent(0, new Vector2(880, 300)));
        game.Wait(0.5);
        Assert.Equal("Swift", planes.currentCharacter.characterName);
        // After letting go the plane must settle exactly in the middle, not stay where the finger
        // left it.
        Assert.Equal(0, planes.currentCharacter.Object.Position.X, 0.001);

        game.Tap("Buy");
        game.Wait(0.3);
        game.Tap("Choose");
        game.Until(() => game.Run.Scenes.Current.Name == "Gameplay");
        // All 60 coins are spent, and the 1 under the plane's own key marks it as bought.
        Assert.Equal((0, 1), (game.Coins, game.Run.Preferences.GetInt("SWIFT")));
        Assert.EndsWith("plane-2", $"{game.Run.Get<Picture>("PlaneLook").art}");
    }

    [Fact]
    public void The_second_in_which_the_plane_was_lost_can_bring_the_star()
    {
        // The best so far is 2, so 2 points only equal it and a third is needed for the star.
        using var game = new PlaneGame(prepare: static () => Run.Current.Preferences.Set("Ann_Zavi_BESTSCORE_Version1", 2)).Begin().Calm();
        game.Wait(2.2);
        game.Run.Do(game.Game.GameOver);
        game.Wait(0.6);
        Assert.False(game.Run.Root.Find("NewBest")!.IsActive);

        // The flight lasted 2.2 seconds, and with 0.6 after the crash that makes 2.8. These 0.4
        // bring it to 3.2, past the third second, whose point still counts.
        game.Wait(0.4);

        Assert.True(game.Run.Root.Find("NewBest")!.IsActive);
    }

    /// <summary>Nothing here ever gives a lost plane back. But something could.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lost_flight_can_be_given_back_for_a_while(bool isGiven)
    {
        using var game = new PlaneGame().Begin().Calm();
        game.Wait(2.1);
        game.Run.Do(game.Game.Revive);
        game.Wait(2);
        // Half of the bar after two seconds means that the offer stands for four.
        Assert.Equal(0.5, game.Run.Get<Image>("ReviveTime").fill, 0.02);
        if (isGiven)
            game.Run.Do(() => game.Services.AdManager.OnRewardedVideoClosed(isFinishedVideo: true));
        // Together 4.2 seconds since the offer: without an answer it has run out. With one, the
        // plane has flown for 2.2 seconds more.
        game.Wait(2.2);

        Assert.Equal((isGiven ? GameState.Playing : GameState.GameOver, isGiven), (game.Game.GameState, game.Game.IsRevived));
        // Given back, the 2.1 seconds before and the 2.2 after make at least 4 points. Otherwise
        // it stays at the 2 from before, so no points come while the offer stands.
        Assert.InRange(game.Services.ScoreManager.Score, isGiven ? 4 : 2, 5);
    }

    [Fact]
    public void Many_sounds_of_a_kind_are_left_out_and_all_can_be_silent()
    {
        using var game = new PlaneGame();
        var sounds = game.Services.SoundManager;
        game.Wait(0.1);
        // All nine are asked for within one call, so none can end before the next one starts.
        game.Run.Do(() =>
        {
            for (var i = 0; i < 9; i++)
                sounds.PlaySound(sounds.coin);
        });
        Assert.Equal(7, sounds.coin.simultaneousPlayCount);
        game.Wait(sounds.coin.clip!.Length + 0.1);
        // The count has to fall again when the clip is over, or this sound would stay silent for
        // good after seven.
        Assert.Equal(0, sounds.coin.simultaneousPlayCount);

        Assert.Equal(PlayingState.Playing, sounds.musicState);
        game.Run.Do(sounds.ToggleMusic);
        // A new scene is opened on purpose: the music must stay off across it.
        game.Begin().Wait(1);
        Assert.Equal(PlayingState.Paused, sounds.musicState);
        game.Run.Do(sounds.ToggleMute);
        Assert.Equal((1, true), (game.Run.Preferences.GetInt("MutePreference"), sounds.Object.Get<Source>()!.mute));
    }

    [Fact]
    public void A_page_to_tell_of_the_game_opens_only_where_there_is_one()
    {
        using var game = new PlaneGame();
        List<string> asked = [];
        game.Run.PageAsked += page => asked.Add(page.AbsoluteUri);
        var share = game.Services.ShareManager;

        game.Run.Do(share.TwitterShare);
        // The first call had no usable address. The list below holds one page only, so that call
        // must have asked for nothing.
        share.titterAddress = "https://short.example/new";
        game.Run.Do(share.TwitterShare);

        // The text goes into the address escaped: spaces as %20, the exclamation mark as %21 and
        // the colon as %3A.
        Assert.Equal(["https://short.example/new?text=Hey%20Guys%21%20Check%20out%20my%20score%3A%20&lang=en"], asked);
    }
}
