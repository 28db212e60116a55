/*
 * Plays the runner with simulated fingers, keys and frames, and checks jumps, falls, gifts,
 * pauses, the shop and the ways between scenes. Many tests write their own course: Rolling puts
 * the rows into block 11, starts a game and returns once the ball moves, so that distances can be
 * reckoned from about zero. From there a test gives input, lets time pass with Wait, Until or
 * Frame, and looks at the ball, the scene or, through DataOf, the stored data. At 7.8 columns a
 * second, times and places follow from one another. The last two tests need no course and build
 * small scenes of their own.
 */
using Lumenwise.Minigames.Bounce.Runner;
using Lumenwise.Minigames.Bounce.Shell;
using Lumenwise.Minigames.Bounce.Shell.MoreGames;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Minigames;

public sealed class RunnerTests
{
    /// <summary>
    /// Height of the ball at rest on the bare road. On top of one box it is one more, and a height
    /// above this plus one can only come from a jump or from something that carries it.
    /// </summary>
    private const float Standing = 2.5f;

    /// <summary>
    /// Run at three frame rates with the same bounds, so neither height nor length of a jump may
    /// depend on how often a frame is drawn. 6.2 to 6.9 columns at 7.8 a second make a jump of
    /// about 0.8 to 0.9 seconds, on which other waits here rest.
    /// </summary>
    [Theory]
    [InlineData(25)]
    [InlineData(60)]
    [InlineData(144)]
    public void A_tap_lets_it_jump_four_units_high(double framesASecond)
    {
        using var game = Rolling([""], framesASecond);

        var (highest, begun) = (0f, game.At.X);
        game.Tap();
        // The height is noted first, so it is taken at each check. Without the bound of 3 the wait
        // would end at once, as the ball is still on the ground at 2.5 when the tap has just come.
        game.Until(() => (highest = Math.Max(highest, game.At.Y)) > 3 && game.Ball.IsOnGround, 2);

        Assert.InRange(highest, Standing + 3.85f, Standing + 4.01f);
        Assert.InRange(game.At.X - begun, 6.2f, 6.9f);
    }

    [Fact]
    public void A_finger_that_stays_down_lets_it_jump_again_and_again()
    {
        using var game = Rolling([""]);
        var jumps = 0;

        game.Press();
        // One jump covers some 6.5 columns, so with the finger down from the start jumps begin
        // near 0, 6.5, 13 and 19.5. The fifth would begin near 26, beyond the limit of 24.
        while (game.At.X < 24)
            jumps += game.Frame() ? 1 : 0;

        Assert.Equal(4, jumps);
    }

    /// <summary>The one hand has taken another hold of it in the middle of a run, the other one lies down.</summary>
    [Theory]
    [InlineData(20, 0.6)]
    [InlineData(600, 1.1)]
    public void A_hand_that_holds_the_device_or_rests_does_not_keep_it_jumping(float x, double seconds)
    {
        // Finger 1 goes down and is never lifted, while finger 0 makes one short tap. If the
        // resting finger counted as held, the ball would leave the ground again right after
        // landing, and the check 0.2 seconds later would find it in the air.
        using var game = Rolling([""]);
        game.Run.Take(new PressEvent(1, new Vector2(x, 300)));
        game.Wait(seconds);
        game.Tap();
        game.Wait(0.5);
        game.Until(() => game.Ball.IsOnGround);
        game.Wait(0.2);

        Assert.True(game.Ball.IsOnGround);
    }

    /// <summary>It rolls past more than a column in a frame. Where none comes, nothing ends the run.</summary>
    [Fact]
    public void On_a_slow_computer_there_is_always_a_road_before_it()
    {
        // At five frames a second the ball goes 7.8 / 5 = 1.56 columns a frame, so painting just
        // one column a frame would fall behind. The painted edge must stay 5 to 15 columns ahead.
        using var game = Rolling([""], framesASecond: 5);

        game.Wait(5);

        Assert.InRange(DataOf(game, () => GameController.columnPainted) - game.At.X, 5, 15);
    }

    [Fact]
    public void A_key_is_as_good_as_a_finger()
    {
        // Uses no Rolling, because the key itself has to stand in for the tap that sets the ball
        // rolling.
        using var game = new RunnerGame(25, files: ("Skipstone/Blocks/11.txt", RunnerGame.Written("")));
        game.Tap("StartRun");
        game.Wait(0.3);
        Press(Keys.Space);
        game.Wait(0.5);
        Assert.True(game.At.X > 2 && game.Ball.IsOnGround); // it rolls, and hasn't jumped

        Press(Keys.Up);
        Assert.True(game.At.Y > Standing + 1);

        // Takes 0.2 seconds in all, half with the key down. The height after the second key is
        // therefore measured early in the jump, well before the ball comes down again.
        void Press(Keys key)
        {
            game.Run.Take(new KeyEvent(key, true));
            game.Wait(0.1);
            game.Run.Take(new KeyEvent(key, false));
            game.Wait(0.1);
        }
    }

    /// <summary>
    /// A jump lasts a little over 0.8 seconds. The second tap comes 0.72 or 0.5 seconds after the
    /// first, and both cases are measured at 0.95: a remembered tap has by then carried the ball up
    /// again, a forgotten one leaves it on the road.
    /// </summary>
    [Theory]
    [InlineData(0.08, true)]
    [InlineData(0.3, false)]
    public void A_tap_just_before_it_lands_counts(double seconds, bool jumps)
    {
        using var game = Rolling([""]);
        game.Tap();
        game.Wait(0.8 - seconds);
        game.Tap();
        game.Wait(seconds + 0.15);

        Assert.Equal(jumps, game.At.Y > Standing + 1);
    }

    [Theory]
    [InlineData("Box", true)] // it runs into its side
    [InlineData("BoxTall", true)]
    [InlineData("Thorns", true)]
    [InlineData("ThornsTall", true)]
    [InlineData("Burr", true)]
    [InlineData("Gold", false)]
    public void What_ends_the_run(string thing, bool isTheEnd)
    {
        // Six empty cells put the thing at x = 9.
        using var game = Rolling([$",,,,,,{thing}"]);

        // About 12.5 columns, enough to pass the thing, yet less than the three seconds after
        // which a new run would bring the ball back.
        game.Wait(1.6);

        Assert.Equal((!isTheEnd, !isTheEnd), (game.Course.gameStarted, game.Ball.Object.IsActive));
        Assert.Equal(isTheEnd ? 0 : 1, DataOf(game, DataManager.GetCoin));
    }

    [Fact]
    public void Boxes_carry_it()
    {
        // The seven boxes stand from x = 9 to 15. A tap just after 5 brings the ball down near 11,
        // on top of them and not against the side of the first.
        using var game = Rolling([",,,,,,Box,Box,Box,Box,Box,Box,Box"]);
        game.Until(() => game.At.X > 5);

        game.Tap();
        // The height keeps the wait from ending on the road, where the ball still stands when the
        // tap has just come.
        game.Until(() => game.Ball.IsOnGround && game.At.Y > Standing + 0.5f, 2);
        Assert.Equal(Standing + 1, game.At.Y, 0.01f);

        // Some nine columns more lead beyond the last box, so the ball must have come down to the
        // road without ending the run.
        game.Wait(1.2);
        Assert.Equal((true, Standing), (game.Course.gameStarted, MathF.Round(game.At.Y, 2)));
    }

    [Fact]
    public void A_giant_breaks_what_would_end_the_run()
    {
        // Four obstacles lie inside the giant's zone and one more behind its end. The last thorns
        // show that the ball can be hurt again once it is small.
        using var game = Rolling([",,GiantTransformer,,,,,,,,,Box,BoxTall,Thorns,ThornsTall,,,,NormalTransformer,,,,,,,,,Thorns"]);

        game.Until(() => game.Ball.GiantState);
        game.Wait(0.6);
        Assert.Equal(4, game.Ball.Object.Scale.X);
        Assert.True(game.Run.Root.Find("Far")!.Scale.X > 1.1f); // no view beyond its end
        // Past the four obstacles, but still before the NormalTransformer.
        game.Until(() => game.At.X > 19);
        Assert.DoesNotContain(game.Run.Root.Find("Course")!.Children, thing => thing is { IsActive: true, Tag: "Obstacle" });

        game.Until(() => !game.Ball.GiantState, 3);
        Assert.Equal((true, 1), (game.Course.gameStarted, game.Ball.Object.Scale.X));
        game.Until(() => !game.Course.gameStarted, 3);
    }

    [Fact]
    public void Each_hint_stops_it_once_until_somebody_taps()
    {
        // Plays the shipped blocks, with both hints still unseen.
        using var game = new RunnerGame(knowsHints: false);
        game.Begin();

        foreach (var (key, jumps) in (ReadOnlySpan<(string, int)>)[("FirstJump", 1), ("HoldJump", 2)])
        {
            game.Until(() => game.Ball.PauseGameTutorial);
            var at = game.At.X;
            game.Wait(1);
            // The key is already set while the hint is showing, not only after the tap.
            Assert.Equal((at, true, true), (game.At.X, game.Run.Root.Find("JumpHint")!.IsActive, DataOf(game, () => DataManager.isKey(key))));

            game.Press();
            // For two jumps this lets go 2 * 6.3 - 3 = 9.6 columns on, in the middle of the second
            // jump: late enough for it to have begun, early enough that no third follows.
            game.Until(() => game.At.X > at + (jumps * 6.3f) - 3);
            game.Release();
            Assert.False(game.Run.Root.Find("JumpHint")!.IsActive);
        }

        game.Until(() => game.Ball.IsOnGround);
        Assert.True(game.Course.gameStarted);
    }

    [Fact]
    public void After_a_fall_the_next_run_comes_by_itself()
    {
        using var game = Rolling([",,,,,,Thorns"]);
        game.Until(() => !game.Course.gameStarted);
        // Read before the next run begins, to compare with the label and the stored record.
        var best = GameControllerMetres(game);

        // The two waits close in on the moment: nothing after 2.9 seconds, the new run ready after
        // 3.1.
        game.Wait(2.9);
        Assert.False(game.Course.UI_PanelTut.IsActive);
        game.Wait(0.2);
        Assert.Equal((true, true, 0), (game.Course.UI_PanelTut.IsActive, game.Ball.Object.IsActive, game.At.X));
        Assert.Equal($"High Score: {best}m", game.Scene.hightScore.text);

        // Roll and not Begin, because the new run waits for its first tap without a way through
        // the menu. The same thorns end it at the same place, so the record must stay as it was.
        game.Roll();
        game.Until(() => !game.Course.gameStarted);
        Assert.Equal(best, DataOf(game, DataManager.GetHightScore));
        Assert.True(game.Run.Root.Find("Road")!.Children.Any(piece => piece.Position.X < 0)); // the road begins anew, too
    }

    [Theory]
    [InlineData(1 / 60.0)]
    [InlineData(0.2)] // the device stands still for a moment, and the ball is beyond sixty metres at once
    public void Whoever_comes_far_enough_gets_the_gift(double frame)
    {
        // Ninety commas make 91 empty cells, so nothing can end the run before sixty metres.
        using var game = Rolling([new string(',', 90)]);
        game.Run.Preferences.Set("Ann MiniGameReward", "60,150");
        game.Run.Preferences.Set("Ann CurrentRewardID", "4,88");
        // The screen must still be closed just short of the mark. One frame of 0.2 seconds then
        // leads from about 59.2 to 60.8, so a check for exactly sixty would miss it; the short
        // frame gets there during the wait.
        game.Until(() => game.At.X > 59.2f, 20);
        Assert.False(game.Run.Root.Find("RewardScreen")!.IsActive);

        game.Run.Frame(frame);
        game.Wait(0.2);
        Assert.True(game.Run.Root.Find("RewardScreen")!.IsActive);
    }

    [Fact]
    public void Whoever_was_promised_a_gift_for_rings_does_not_get_it_for_metres()
    {
        // The promise of 4 and 8 is stored while rings are played, and only then does the
        // variation change. Six metres are more than the 4, so a mix-up of the two counts would
        // show.
        using var game = new RingGame();
        game.Run.Preferences.Set("Ann MiniGameReward", "4,8");
        game.Run.Preferences.Set("Ann CurrentRewardID", "108,126");
        game.Run.Do(() => MinigamesManager.MinigameVariationName = "Rings");
        game.Tap("RunButton");
        game.Wait(0.5);
        game.Tap("StartRun");
        game.Wait(0.5);
        game.Tap("TapToRoll");
        game.Until(() => game.Run.Get<Label>("ScoreLabel").text == "6 m");

        Assert.Equal(0, game.Run.Preferences.GetInt("Ann MainGameRewardCheck")); // none waits for her at home
    }

    [Fact]
    public void A_tap_brings_the_next_run_once_the_pieces_have_flown()
    {
        using var game = Rolling([",,,,,,Thorns"]);
        game.Until(() => !game.Course.gameStarted);

        // A tap 0.4 seconds after the fall must do nothing, even later. The next one, after a full
        // second, works at once, long before the three seconds of waiting are over.
        game.Wait(0.4);
        game.Tap();
        game.Wait(0.6);
        Assert.False(game.Course.UI_PanelTut.IsActive);

        game.Tap();
        game.Wait(0.1);
        Assert.Equal((true, true, 0), (game.Course.UI_PanelTut.IsActive, game.Ball.Object.IsActive, game.At.X));
    }

    [Fact]
    public void The_course_grows_harder_and_has_a_giant_in_every_sixth_block()
    {
        using var game = new RunnerGame(files: ("Skipstone/Blocks/11.txt", RunnerGame.Written("")));
        game.Run.Do(() =>
        {
            // The group depends on how many columns the map holds: 10 still give group 0, 11 give
            // group 1. The columns may be empty, as only their number counts here.
            foreach (var (columns, group) in (ReadOnlySpan<(int, int)>)[(10, 0), (11, 1), (31, 2), (61, 3), (81, 4), (131, 5), (201, 6)])
            {
                Block.Clear();
                Block.AddUnits([.. Enumerable.Repeat<IReadOnlyList<Unit>>([], columns)]);
                Assert.Equal(group, game.Course.ReturnBlock());
            }
        });

        game.Begin();
        // The loop above leaves 201 columns behind, so this wait means something only because a
        // new run starts with a fresh map. The empty columns must be gone too, since column[^1]
        // fails on one.
        game.Until(() => Block.map.Count > 60);

        game.Run.Do(() =>
        {
            // A transformer is the last unit of its column. The giant's zone has to be closed by
            // the column that ends the map at this moment.
            var zones = Block.map.Select((column, i) => (Id: column[^1].id, i)).Where(static column => column.Id.EndsWith("Transformer")).ToList();
            Assert.Equal(["GiantTransformer", "NormalTransformer"], zones.Select(static zone => zone.Id));
            Assert.Equal(Block.map.Count - 1, zones[1].i);
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_rest_stops_the_ball(bool isCalledAway)
    {
        using var game = Rolling([""]);

        // Getting the focus back must not set the ball rolling: in both cases only GoOn does.
        if (isCalledAway)
        {
            game.Run.Take(new FocusEvent(false));
            game.Wait(0.1);
            game.Run.Take(new FocusEvent(true));
        }
        else
            game.Tap("PauseButton");
        game.Wait(0.1);
        var at = game.At;
        game.Wait(1);
        Assert.Equal((at, true), (game.At, game.Scene.PausePanel.IsActive));

        game.Tap("GoOn");
        game.Wait(0.5);
        // Half a second makes 3.9 columns. A jump ahead by the time spent resting would break the
        // upper bound.
        Assert.InRange(game.At.X, at.X + 3, at.X + 5);
    }

    /// <summary>Not every frame has a physics step.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Back_in_the_menu_the_ball_is_there_at_once(int frames)
    {
        using var game = Rolling([""], 144);
        game.Until(() => game.At.X > 20);
        game.Tap("PauseButton");
        // Moves the moment of leaving by single frames of 1/144 second, so that it falls
        // differently between the physics steps. The ball's shape must be at its place one frame
        // later in each case.
        game.Wait(0.3 + frames / 144.0);
        game.Run.Do(game.Scene.OnclickMainmenu);
        game.Wait(1 / 144.0);

        Assert.Equal(0, game.Run.Root.Find("BallShape")!.WorldPosition.X);
    }

    [Fact]
    public void Ten_coins_buy_a_ball_that_can_be_chosen()
    {
        using var game = new RunnerGame();
        // One coin too few: the wheel only answers with a message, and the nine coins stay.
        game.Run.Do(() => DataManager.SetCoin(9));
        game.Tap("SpinButton");
        game.Wait(0.2);
        game.Tap("Spin");
        game.Wait(0.2);
        Assert.Equal(("You need ten coins for a new ball.", 9), (game.Run.Get<Label>("ConfirmMessage").text, DataOf(game, DataManager.GetCoin)));
        game.Tap("ConfirmYes");

        // Chance decides what the wheel gives, so it turns until a new ball is stored. The bound
        // of 20 turns ends the test with a failure instead of letting it go on forever.
        for (var turns = 1; DataOf(game, DataManager.GetNewBall) == ""; turns++)
        {
            Assert.InRange(turns, 1, 20);
            game.Run.Do(() => DataManager.SetCoin(10));
            game.Wait(0.2);
            game.Tap("Spin");
            game.Wait(0.1);
            // The price is gone as soon as the wheel turns, and the way back is shut until then,
            // so nobody leaves between paying and winning.
            Assert.Equal((0, false), (DataOf(game, DataManager.GetCoin), game.Run.Get<Button>("SpinBack").isInteractive));
            game.Until(() => game.Run.Get<Button>("PrizeShade").isInteractive && game.Run.Root.Find("PrizeBox")!.IsActive);
            Assert.Equal(DataOf(game, DataManager.GetNewBall) != "", game.Run.Root.Find("PrizeNew")!.IsActive);
            game.Tap("PrizeShade");
            game.Wait(0.1);
        }

        // Kept now, because choosing the ball empties this entry.
        var won = DataOf(game, DataManager.GetNewBall);
        game.Tap("SpinBack");
        game.Wait(0.1);
        game.Tap("BallsButton"); // the new one is in the middle
        game.Wait(1);
        Choose();
        Assert.Equal("", DataOf(game, DataManager.GetNewBall));
        game.Until(() => !game.Run.Root.Find("InventoryPanel")!.IsActive);
        Assert.Equal(won, DataOf(game, DataManager.GetCurrentBall));
        Assert.Equal($"{won}_1", game.Ball.bgRender.art!.Group);

        game.Tap("BallsButton"); // the list opens again and again
        game.Wait(0.2);
        Assert.True(game.Run.Root.Find("InventoryPanel")!.IsActive);

        void Choose()
        {
            game.Run.Tap(640, 360);
            game.Wait(0.2);
        }
    }

    [Fact]
    public void A_ball_that_nobody_knows_is_the_first_one()
    {
        using var game = new RunnerGame();
        // The scene is opened again so that the ball is dressed from the stored name. An unknown
        // one must lead to ball8 and not to a ball without a picture.
        game.Run.Do(() => DataManager.SetCurrentBall("ball99"));
        game.Run.Open("main");
        game.Wait(0.1);
        Assert.Equal("ball8_1", game.Ball.bgRender.art!.Group);
    }

    [Fact]
    public void Other_games_are_seen_only_when_somebody_tells_of_them()
    {
        const string list = """{ "_embedded": { "apps": [ { "packageName": "kites", "name": "Kites", "zorder": "1", "gold": "30" } ] } }""";
        // A stored list alone must show nothing; the setting moreGames has to be there as well.
        // The second game has it and the same list, and then the first slot and the row of free
        // coins are filled from it.
        using (var usual = new RunnerGame())
        {
            usual.Run.Do(() => DataManager.SetCachedAds(list)); // it came with a friend's saved game
            usual.Run.Open("main");
            Assert.All(usual.Run.Root.FindAll<AppInfoItem>(), slot => Assert.False(slot.Object.IsActive));
        }

        using var game = new RunnerGame(files: ("settings.json", """{ "moreGames": "https://cloud.invalid/web/games" }"""));
        game.Run.Do(() => DataManager.SetCachedAds(list));
        game.Run.Open("main");
        Assert.Equal("Kites", game.Run.Get<AppInfoItem>("MoreGame1").Name.text);

        game.Tap("SpinButton");
        game.Wait(0.1);
        Assert.Equal("+30", game.Run.Get<GameElement>("FreeCoinsRow").Price.text);
    }

    [Fact]
    public void Ways_between_the_two_ball_games()
    {
        // The menu scene needs no more than its name here, and the empty block lets the ball pass
        // 30 columns without a tap.
        using var game = new RunnerGame(files: [("scenes/Main_Menu", """{ "name": "Main_Menu" }"""), ("Skipstone/Blocks/11.txt", RunnerGame.Written(""))]);
        game.Run.Open("Splash");
        game.Until(() => game.Run.Scenes.Current.Name == "Main_Menu", 4.2);
        game.Run.Open("Loading");
        game.Until(() => game.Run.Scenes.Current.Name == "main", 1);

        game.Tap("SpinButton");
        game.Wait(0.2);
        Escape();
        Assert.Equal(("main", false), (game.Run.Scenes.Current.Name, game.Run.Root.Find("SpinPanel")!.IsActive)); // only the wheel is gone

        game.Tap("WayOut");
        game.Wait(0.2);
        Escape();
        Assert.Equal(("main", false), (game.Run.Scenes.Current.Name, game.Run.Root.Find("ExitPanel")!.IsActive)); // he stays

        game.Begin();
        game.Until(() => game.At.X > 30);
        // With no panel open, the same key leaves the game.
        Escape();
        Assert.Equal("Main_Menu", game.Run.Scenes.Current.Name);

        game.Run.Open("main");
        game.Wait(0.5);
        // The road had moved along beyond 30 columns, so its pieces must be laid out anew when the
        // scene returns.
        Assert.Contains(game.Run.Root.Find("Road")!.Children, piece => piece.Position.X == 0); // there is ground below the ball again

        void Escape()
        {
            game.Run.Take(new KeyEvent(Keys.Escape, true));
            game.Run.Take(new KeyEvent(Keys.Escape, false));
            game.Wait(0.1);
        }
    }

    /// <summary>More than three flashes in a second can make a child ill.</summary>
    [Fact]
    public void A_finger_and_the_escape_key_in_turn_do_not_make_the_picture_flash()
    {
        using var game = new RunnerGame();
        var (wasShown, changes) = (false, 0);
        // Forty turns of 0.05 seconds make two seconds, with an attempt to open or close the panel
        // in each.
        for (var i = 0; i < 40; i++)
        {
            if (i % 2 == 0)
                game.Run.Call("SpinButton.Button.Click");
            else
                game.Run.Take(new KeyEvent(Keys.Escape, true));
            game.Wait(0.05);
            game.Run.Take(new KeyEvent(Keys.Escape, false));
            // The left side is read before the assignment on the right, so this compares the old
            // state with the new one and keeps the new one.
            if (wasShown != (wasShown = game.Run.Root.Find("SpinPanel")!.IsActive))
                changes++;
        }

        // Opening and closing make one flash, so 12 changes in two seconds are three flashes a
        // second. The lower bound shows that the panel still answers.
        Assert.InRange(changes, 4, 12);
    }

    [Fact]
    public void A_camera_goes_to_its_place_and_shakes_there()
    {
        using var run = TestRun.Scene("""
            { "name": "Room", "children": [ { "name": "Camera", "Camera": {}, "CameraBehavior": { "MinimumZoom": [0, 0, -10], "MaximumZoom": [9, 2, -10], "MaximumZoomOrthographic": 4, "CameraSpeed": 5, "BottomLeftBounds": [-10, -10], "TopRightBounds": [12, 10] } } ] }
            """);
        var camera = run.Root.Find("Camera")!;
        run.Advance(4);
        // The view is 4 high from its middle and so 4 * 16 / 9 = 7.11 wide from it. At x = 9 it
        // would reach 16.11, beyond the bound of 12, so the camera stops at 4.89. Upwards 2 + 4 =
        // 6 stays within 10, and y is kept.
        var place = new Vector3(12 - (4 * 16 / 9f), 2, -10);
        Assert.Equal(place, camera.Position, (one, other) => Vector3.Distance(one, other) < 0.02f);

        run.Do(() => run.Get<CameraBehavior>("Camera").Shake(new Vector3(1, 0.5f, 1)));
        run.Advance(0.1);
        // The lower bound proves that it shakes at all, the upper one that it stays near its
        // place.
        Assert.InRange(Vector3.Distance(place, camera.Position), 0.02f, 0.6f);
        run.Advance(2);
        Assert.Equal(place, camera.Position, (one, other) => Vector3.Distance(one, other) < 0.02f);
    }

    [Fact]
    public void What_a_line_touches_is_free_again()
    {
        using var run = TestRun.Scene("""
            {
              "name": "Room",
              "children": [
                { "name": "Box", "at": [2, 0], "BaseObstacle": {}, "BoxCollider": {} },
                { "name": "Line", "Body": { "movedBy": "Object" }, "BoxCollider": { "isTrigger": true, "size": [0.1, 9] }, "RecycleLine": {} }
              ]
            }
            """);
        // First with the line away from the box, so that its vanishing later can only come from
        // the touch.
        run.Advance(0.1);
        Assert.True(run.Root.Find("Box")!.Shown);

        run.Root.Find("Line")!.Position = new Vector3(2, 0, 0);
        run.Advance(0.1);

        Assert.False(run.Root.Find("Box")!.Shown);
    }

    // Rolls over these rows: the lowest one stands on the road.
    private static RunnerGame Rolling(string[] rows, double framesASecond = 60)
    {
        // Each row begins at the fifth column of the block, and a column stands one to the left of
        // its number: the cell with index 6 lies at x = 6 + 4 - 1 = 9. The caller has to dispose
        // of the game.
        var game = new RunnerGame(framesASecond, files: ("Skipstone/Blocks/11.txt", RunnerGame.Written(rows)));
        game.Begin();
        return game;
    }

    private static int GameControllerMetres(RunnerGame game) => DataOf(game, () => GameController.Metres);

    /// <summary>
    /// Asks from within the game's own run, as the data is reached through static members. It
    /// relies on Do having finished when it returns; otherwise the default value would come back.
    /// </summary>
    private static T DataOf<T>(RunnerGame game, Func<T> ask)
    {
        T answer = default!;
        game.Run.Do(() => answer = ask());
        return answer;
    }
}
