/*
 * Plays the ring game with keys, fingers and taps on buttons, and checks what comes of it: how the
 * ball moves, what rings, thorns, water and turned gravity do to it, which finger leads it, and
 * how the menus lead to the levels and back. Each test starts its own RingGame and lets game time
 * pass with Wait or Until between input and check, since ball and menus need frames to answer.
 * Changes from outside, such as another size or a star, go through Run.Do. Many of the numbers
 * rest on the shipped maps and on the layout of the buttons.
 */
using Lumenwise.Minigames.Bounce.Rings;
using Lumenwise.Minigames.Bounce.Rings.Items;
using Lumenwise.Minigames.Bounce.Rings.Menus;
using Lumenwise.Minigames.Bounce.Shell;

namespace Lumenwise.Tests.Minigames;

/// <summary>How the ball rolls, and what the rings, thorns and helpers do with it.</summary>
public sealed class RingTests
{
    /// <summary>
    /// Numbers of levels, chosen for what lies in them. Tests also put the ball at fixed places in
    /// these maps, so whoever changes a map should look here.
    /// </summary>
    private const int Plain = 1;
    private const int WithThorns = 2;
    private const int WithBlue = 13;
    private const int WithWater = 22;

    // In units.
    private const float SignsHigh = 1.2f;

    /// <summary>On every machine alike: this is what the levels are made for.</summary>
    [Theory]
    [InlineData(25)]
    [InlineData(60)]
    [InlineData(144)]
    public void The_ball_rolls_jumps_and_stops_as_the_levels_need_it(double framesASecond)
    {
        using var game = new RingGame(Plain, framesASecond);
        game.Steer(1);
        game.Wait(1);
        Assert.InRange(game.Speed.X, 2.9f, 3.2f);

        game.Steer(0);
        // At 25 frames a second this is just two frames, so the ball has to stop almost at once
        // even at the slowest rate.
        game.Wait(0.08);
        Assert.Equal(0, game.Speed.X, 0.02);

        Assert.InRange(HeightOfJump(game), 4.9f, 5.3f);
        game.Run.Do(() => game.Ball.setSize(PlayerSize.BIG));
        // The ball has to settle after it has grown, because HeightOfJump takes the height at
        // which it finds it for the ground.
        game.Wait(0.5);
        Assert.InRange(HeightOfJump(game), 7.1f, 7.6f);
    }

    [Fact]
    public void At_rest_it_looks_at_the_child()
    {
        using var game = new RingGame(Plain);
        game.Steer(1);
        game.Wait(1.2);
        game.Steer(0);
        Assert.True(Tilt() > 20);
        game.Wait(1.5);
        Assert.Equal(0, Tilt(), 1f);

        // The remainder brings any number of turns into -180 to 180, so that 350 degrees count as
        // a tilt of 10 and not as nearly a whole turn.
        float Tilt() => MathF.Abs(MathF.IEEERemainder(game.Run.Root.Find("Skin")!.Turn, 360));
    }

    [Theory]
    [InlineData(3)] // cells that it falls
    [InlineData(0.5f)]
    public void A_hard_fall_makes_it_bounce(float from)
    {
        using var game = new RingGame(Plain);
        var ground = game.Y;
        game.Put(3, ground + from);
        // Lets the ball leave its old ground first, so that the next line waits for the landing.
        game.Wait(0.1);
        game.Until(() => game.Ball.IsGrounded);
        game.Wait(0.04);
        // From 3 cells it lands with the root of 2 * 15 * 3 = 90, about 9.49; half is 4.74, so
        // 3.24 to 5.04 will do. The lower side is wider because gravity slows the ball during the
        // short wait. From half a cell no bounce is expected.
        var expected = from > 1 ? MathF.Sqrt(2 * 15 * from) / 2 : 0; // half the speed with which it came
        Assert.InRange(game.Speed.Y, expected - 1.5f, expected + 0.3f);
    }

    [Fact]
    public void Blue_ground_throws_it_higher_each_time()
    {
        using var game = new RingGame(WithBlue);
        var blue = game.Run.Root.FindTagged("Blue")[1].WorldPosition;
        game.Put(blue.X, blue.Y + 0.4f);
        game.Wait(0.3);

        List<float> jumps = [];
        // The speed is read at the moment of the leap, before gravity takes any of it.
        game.Ball.Jumped += () => jumps.Add(game.Speed.Y);
        // The key stays down for the whole test: that makes the ball leap again at each landing,
        // and three leaps are needed.
        game.Jump();
        game.Until(() => jumps.Count == 3, 20);

        // The comparison allows less than 1 of difference, so the first leap may have 11.6 or
        // 13.4, but each must be clearly faster than the one before.
        Assert.Equal([12.5f, 19.5f, 22.5f], jumps, (one, other) => MathF.Abs(one - other) < 1);
    }

    /// <summary>Blue ground throws it far above the map.</summary>
    [Fact]
    public void However_high_it_flies_it_is_seen()
    {
        using var game = new RingGame(WithBlue);
        var (blue, highest) = (game.Run.Root.FindTagged("Blue")[1].WorldPosition, 0f);
        game.Put(blue.X, blue.Y + 0.4f);
        game.Jump();
        // 120 steps of 0.05 seconds watch six seconds of leaping; the view is checked at each
        // step, since a camera that only catches up later would not do.
        for (var i = 0; i < 120; i++)
        {
            game.Wait(0.05);
            highest = MathF.Max(highest, game.Y);
            Assert.True(game.Run.Stage.MainCamera!.WorldBounds.Max.Y > game.Y + SignsHigh, $"It is out of sight at {game.Y}.");
        }

        // Maps reach downwards from 0, so above 2 the ball has left the map. Without such a flight
        // the checks in the loop would prove little.
        Assert.True(highest > 2);
    }

    [Fact]
    public void Water_carries_a_big_ball_and_not_a_small_one()
    {
        using var game = new RingGame(WithWater);
        game.Put(20, -8);
        game.Wait(3);
        Assert.True(game.Ball.IsInWater);
        // The small ball has sunk from -8 and lies deep in the water; the big one below is let go
        // at -9 and has to rise.
        Assert.InRange(game.Y, -11, -10.4f);

        List<float> jumps = [];
        game.Ball.Jumped += () => jumps.Add(game.Speed.Y);
        game.Jump();
        game.Wait(0.1);
        game.Jump(false);
        // A leap in water begins with 5, far less than the 12.5 or so of a first leap from the
        // ground.
        Assert.Equal(5, jumps[0], 0.1);

        game.Put(20, -9, PlayerSize.BIG);
        game.Wait(4);
        Assert.InRange(game.Y, -8.2f, -6.8f); // its middle is where the air begins
    }

    [Fact]
    public void A_tap_just_before_the_ball_lands_counts()
    {
        using var game = new RingGame(Plain);
        game.Wait(1);
        var ground = game.Y;
        var jumps = 0;
        game.Ball.Jumped += () => jumps++;
        game.Put(5, ground + 2);
        // Waits until the ball is close above the ground but still in the air; a tap made much
        // earlier would test something else.
        game.Until(() => game.Y < ground + 0.5f);
        game.Jump();
        game.Wait(0.02);
        game.Jump(false);
        // The key is down and up again before the landing. Nothing has happened yet; that the
        // count is 1 half a second later shows that the tap was kept until the ball could leap.
        Assert.Equal(0, jumps);
        game.Wait(0.5);
        Assert.Equal(1, jumps);
    }

    [Fact]
    public void A_small_ring_lets_only_the_small_ball_through()
    {
        using var game = new RingGame(Plain);
        game.Put(5, game.Y + 0.3f, PlayerSize.BIG);
        game.Steer(1);
        game.Wait(2);
        // The big ball is pushed to the right for two seconds, and the ring has to hold it back
        // before 7.2. The number of rings still to be passed stays at 3.
        Assert.InRange(game.X, 5, 7.2f);
        Assert.Equal(3, game.Rules.RingNumber);

        game.Put(7.5f, game.Y + 3, PlayerSize.BIG); // it can lie on the ring, and jump off
        game.Steer(0);
        game.Wait(2);
        Assert.True(game.Ball.IsGrounded);

        game.Put(6, game.Y - 1, PlayerSize.SMALL);
        game.Steer(1);
        game.Wait(1.5);
        // The small ball has gone through the same ring: one fewer is left to pass, and the score
        // is 500.
        Assert.Equal((2, 500), (game.Rules.RingNumber, game.Rules.Score));
    }

    /// <summary>Thorns stand side by side: whoever falls on two of them loses one life.</summary>
    [Fact]
    public void Whoever_is_hurt_comes_back_at_the_flower_with_a_life_and_a_star_less()
    {
        using var game = new RingGame(WithThorns);
        var flower = game.Run.Newest<ItemMapCheckPoint>()!.Object.WorldPosition;
        for (var visit = 0; visit < 3; visit++)
        {
            game.Put(flower.X, flower.Y);
            game.Wait(0.3);
            // Takes the ball away from the flower, so that the next round is a new visit and not a
            // longer stay.
            game.Put(3, flower.Y);
            game.Wait(0.3);
        }

        Assert.Equal(1500, game.Rules.Score);

        for (var lives = 2; lives >= 1; lives--)
        {
            game.Steer(1); // and doesn't let go
            Fall(game);
            // Lives and stars go down together, first to 2 and then to 1. Two thorns touched in
            // one fall must not take two lives, or the first round would already find 1.
            Assert.Equal((lives, Math.Max(1, lives)), (game.Rules.LifeNum, game.Rules.StarNum));
            game.Until(() => game.Ball.playerStatus == PlayerStatus.LIVE);
            game.Wait(0.5);
            // The right key is still held from before the fall, yet the ball has to lie at the
            // flower: a key from the last life doesn't steer it in the new one.
            Assert.Equal(flower.X, game.X, 0.1);
            Assert.Equal((true, 1), (game.Run.Root.Find("Skin")!.IsActive, game.Run.Root.Find("RightLook")!.Scale.X));
            game.Steer(0);
        }

        Fall(game);
        game.Until(() => game.Menu.failPanel.IsOpen);
        game.Wait(1);
        game.Tap("OneMore");
        game.Until(() => game.Ball.playerStatus == PlayerStatus.LIVE);
        // The third fall took the last life. The button gives one back, and the star that was left
        // is still there.
        Assert.Equal((1, 1), (game.Rules.LifeNum, game.Rules.StarNum));
    }

    [Fact]
    public void A_won_level_opens_the_next_one_and_never_closes_another()
    {
        using var game = new RingGame(Plain);
        // Set higher than what a win in level 1 would open, so that the check below sees whether
        // the win lowers it.
        game.Run.Do(() => GameData.Instance.CurrentUnlockLevel = 7);
        var gate = game.Run.Newest<ItemMapGate>()!.Object.WorldPosition;
        game.Put(gate.X - 1, gate.Y - 1.5f);
        game.Steer(1);
        game.Wait(1);
        Assert.False(game.HasWon); // it is still shut

        game.Run.Do(() =>
        {
            // Tells the game of three passed rings, as many as the level has, without rolling
            // through them. The right key is still held, so the ball rolls in once the gate opens.
            for (var ring = 0; ring < 3; ring++)
                GameUtils.RaiseMessage(GameEvent.OnPlayerPassRingEvent.Instance);
        });
        game.Until(() => game.Menu.winPanel.IsOpen);
        Assert.Equal((3, 7), (GameData.Instance.GetLevelStar(1), GameData.Instance.CurrentUnlockLevel));
        // The name in front is that of the profile which RingGame sets before the game begins, so
        // each profile keeps its own stars.
        Assert.Equal(3, game.Run.Preferences.GetInt("Ann_CurrentBubbleLevelStar_1"));

        game.Wait(1);
        game.Tap("Next");
        // While the scene changes the label may be missing; the question mark then gives null,
        // which is not the text, and the waiting goes on.
        game.Until(() => game.Run.Root.Find("LevelNameText")?.Get<Label>()!.text == "Level 2");
    }

    [Fact]
    public void Turned_gravity_holds_it_on_the_ceiling_for_a_while()
    {
        using var game = new RingGame(21);
        game.Put(27, game.Y);
        game.Run.Do(() => game.Rules.BuffPlayer(ItemMapPlaylerBuff.BuffType.GravityPower, 6, Color.White));
        game.Wait(2);
        Assert.True(game.Y > -6 && game.Ball.IsGrounded);

        game.Jump();
        game.Wait(0.1);
        game.Jump(false);
        // On the ceiling a leap goes downwards, so its speed is negative.
        Assert.True(game.Speed.Y < -5);
        // Long enough for the power to end, after which the ball has to fall back to the ground.
        game.Wait(7);
        Assert.True(game.Y < -8);
    }

    [Fact]
    public void Whoever_is_hurt_on_the_ceiling_comes_back_to_the_ground()
    {
        using var game = new RingGame(21);
        var ground = game.Y;
        game.Put(27, ground);
        game.Run.Do(() => game.Rules.BuffPlayer(ItemMapPlaylerBuff.BuffType.GravityPower, 6, Color.White));
        game.Wait(1);

        // The ball dies while gravity is still turned. If that outlasted its life, it would be
        // found at the ceiling at the end and not at its old height.
        game.Run.Do(game.Rules.KillPlayer);
        game.Until(() => game.Ball.playerStatus == PlayerStatus.LIVE);
        game.Wait(1);

        Assert.Equal(ground, game.Y, 0.1f);
    }

    /// <summary>The finger on the level leads the ball; on the buttons it steers, and a second thumb jumps.</summary>
    [Fact]
    public void One_finger_or_two_thumbs_are_enough()
    {
        using var game = new RingGame(Plain);
        game.Wait(1);
        // Finger 0 takes the right arrow, and finger 1 below the button to jump. These are places
        // in the view and go with the layout of the buttons.
        game.Run.Take(new PressEvent(0, new Vector2(231, 620)));
        game.Wait(1);
        Assert.True(game.Speed.X > 2);

        game.Run.Take(new PressEvent(1, new Vector2(1196, 620)));
        game.Wait(0.1);
        Assert.True(game.Speed.Y > 8);
        game.Run.Take(new ReleaseEvent(1, new Vector2(1196, 620)));

        game.Run.Take(new MoveEvent(0, new Vector2(90, 620))); // it slides to the other arrow
        game.Wait(0.5);
        Assert.True(game.Speed.X < -2);
        game.Run.Take(new ReleaseEvent(0, new Vector2(90, 620)));
        game.Until(() => game.IsAtRest && game.Ball.IsGrounded);

        var x = game.X + 2;
        var camera = game.Run.Stage.MainCamera!;
        // A finger on the level itself calls the ball to its place, so the point is reckoned from
        // the level into the view by the camera.
        game.Run.Take(new PressEvent(0, camera.ToView(new Vector2(x, game.Y))));
        game.Wait(1.5);
        Assert.Equal(x, game.X, 0.5);
        // The finger is not lifted: moved three units above the ball, it makes it leap.
        game.Run.Take(new MoveEvent(0, camera.ToView(new Vector2(x, game.Y + 3))));
        game.Wait(0.1);
        Assert.True(game.Speed.Y > 8);
    }

    /// <summary>However long the other one has lain there before.</summary>
    [Theory]
    [InlineData(90, 620)] // the left arrow
    [InlineData(20, 300)] // a thumb that holds the device
    public void The_side_that_was_pressed_last_counts(float x, float y)
    {
        using var game = new RingGame(Plain);
        game.Wait(1);
        game.Run.Take(new PressEvent(0, new Vector2(x, y)));
        game.Wait(0.6);
        // Finger 0 is still down and would draw the ball to the left, so a speed to the right
        // shows that the newer finger has won.
        game.Run.Take(new PressEvent(1, new Vector2(231, 620)));
        game.Wait(0.5);

        Assert.True(game.Speed.X > 2);
    }

    /// <summary>From then on it holds the device, or rests, and the ball doesn't come back to it.</summary>
    [Theory]
    [InlineData(20, 231, 0)] // the right arrow
    [InlineData(20, 1196, -3)] // the button to jump
    [InlineData(200, 231, 0)]
    [InlineData(200, 1196, -3)]
    public void A_finger_that_lies_still_leads_it_until_another_one_does(float from, float x, float speed)
    {
        using var game = new RingGame(Plain);
        // Rolls away from the start first, so that the finger that comes next lies to the left of
        // the ball and calls it back.
        game.Steer(1);
        game.Wait(2);
        game.Steer(0);
        game.Run.Take(new PressEvent(0, new Vector2(from, 300)));
        // Close to the side a finger gets half a second to lie still, further in more than one
        // second, before the second finger comes.
        game.Wait(from < 120 ? 0.5 : 1.1);
        game.Run.Take(new PressEvent(1, new Vector2(x, 620)));
        game.Wait(0.1);
        game.Run.Take(new ReleaseEvent(1, new Vector2(x, 620)));
        game.Wait(0.2);

        // The right arrow takes the lead, and when it is let go nobody has it: 0. The button to
        // jump doesn't take it, so finger 0 goes on drawing the ball to the left: -3.
        Assert.Equal(speed, game.Speed.X, 0.5f);

        // Finger 0 has never been lifted. In the level begun anew it must not call the ball,
        // though it still lies there.
        game.Again();
        game.Wait(0.5);
        Assert.True(game.IsAtRest);
    }

    /// <summary>Near the side, too, where a thumb would hold the device.</summary>
    [Fact]
    public void A_finger_that_calls_the_ball_is_not_forgotten_when_another_one_lets_it_jump()
    {
        using var game = new RingGame(Plain);
        game.Run.Take(new PressEvent(0, new Vector2(1220, 400)));
        game.Wait(1);
        // Lies high above the ball and makes it leap. Finger 0 has to keep the lead meanwhile, so
        // the ball still rolls to the right at the end.
        game.Run.Take(new PressEvent(1, new Vector2(640, 100)));
        game.Wait(0.2);
        game.Run.Take(new ReleaseEvent(1, new Vector2(640, 100)));
        game.Wait(1);

        Assert.True(game.Speed.X > 2);
    }

    [Fact]
    public void Where_a_finger_has_led_it_it_stays_also_beside_a_hand_that_rests()
    {
        using var game = new RingGame(Plain);
        game.Wait(1);
        game.Run.Take(new PressEvent(0, new Vector2(400, 500)));
        game.Wait(1.1);
        game.Run.Take(new PressEvent(1, new Vector2(900, 400)));
        game.Wait(1.3);
        Assert.True(game.Speed.X > 2);

        // Finger 0 still lies at 400, to the left of the ball, but it has rested there before the
        // other one took over, so the ball has to stay instead of rolling back.
        game.Run.Take(new ReleaseEvent(1, new Vector2(900, 400)));
        game.Wait(0.5);
        Assert.Equal(0, game.Speed.X, 0.5f);
    }

    /// <summary>He leads the ball, and takes hold of the device with his other hand.</summary>
    [Fact]
    public void A_hand_that_comes_down_and_stays_gives_the_ball_back_to_the_finger_that_moves()
    {
        using var game = new RingGame(Plain);
        game.Wait(1);
        game.Run.Take(new PressEvent(0, new Vector2(900, 400)));
        game.Wait(1.3);
        game.Run.Take(new PressEvent(1, new Vector2(15, 350)));
        game.Wait(0.6);
        // Moving is what gives the lead back to finger 0; finger 1 stays down at the side, and
        // doesn't get it when finger 0 is lifted, either.
        game.Run.Take(new MoveEvent(0, new Vector2(1000, 400)));
        game.Wait(0.5);
        Assert.True(game.Speed.X > 2);

        game.Run.Take(new ReleaseEvent(0, new Vector2(1000, 400)));
        game.Wait(0.5);
        Assert.Equal(0, game.Speed.X, 0.5f);
    }

    [Fact]
    public void A_hand_that_comes_down_beside_the_arrows_does_not_call_the_ball()
    {
        using var game = new RingGame(Plain);
        game.Wait(1);
        game.Run.Take(new PressEvent(0, new Vector2(231, 620)));
        game.Wait(0.5);
        game.Run.Take(new PressEvent(1, new Vector2(200, 400)));
        game.Wait(0.5);
        Assert.True(game.Speed.X > 2);

        // Only the hand at 200 is left now. It came while the arrow was held, so even alone it
        // must not draw the ball.
        game.Run.Take(new ReleaseEvent(0, new Vector2(231, 620)));
        game.Wait(0.5);
        Assert.Equal(0, game.Speed.X, 0.5f);
    }

    [Fact]
    public void Pages_of_levels_are_turned_and_found_again()
    {
        using var game = new RingGame();
        game.Run.Do(() => GameData.Instance.SetLevelStar(1, 2));
        game.Wait(0.5);
        game.Tap("PlayButton");
        // The pages slide in for about a second and take no taps meanwhile, so each change of page
        // in these tests is followed by such a wait.
        game.Wait(1.2);
        var home = game.Run.Newest<UIHome>()!;
        Assert.Equal((false, true), (home.UI_buttonBackGP.isInteractive, home.UI_buttonNextGP.isInteractive));

        game.Tap("Level2"); // nobody has opened it
        game.Wait(0.3);
        Assert.Equal("Main_Menu", game.Scene);

        game.Tap("NextPage");
        game.Wait(1.1);
        game.Tap("NextPage");
        game.Wait(1.1);
        // Pages count from 0, so 2 is the third and last one: from here it only goes back.
        Assert.Equal((2, true, false), (home.currentGameLevelPanelIndex, home.UI_buttonBackGP.isInteractive, home.UI_buttonNextGP.isInteractive));
        // Back to the first page, because Level1 has to be in sight to be tapped.
        game.Run.Do(() => home.LoadCurrentLevelPanel(0, -1));
        game.Wait(1.1);
        game.Tap("Level1");
        game.Until(() => game.Scene == "Play" && game.Rules.RingNumber > 0);
        game.Wait(1);
        game.Tap("PauseButton");
        game.Wait(1);
        game.Tap("Levels");
        game.Until(() => game.Scene == "Main_Menu");
        game.Wait(0.1);
        // The main panel stands aside only 0.1 seconds after the menu has opened: whoever comes
        // from a level finds the pages of levels at once, without the slide.
        Assert.Equal(-1306, game.Run.Root.Find("PanelMain")!.Frame!.At.X);
    }

    /// <summary>They pass under his finger.</summary>
    [Fact]
    public void Whoever_taps_while_the_levels_are_on_their_way_begins_none()
    {
        using var game = new RingGame();
        game.Wait(0.5);
        game.Tap("PlayButton");
        // The slide has begun but isn't over. With the 0.8 seconds below it has had 1.2, and the
        // same tap then begins the level.
        game.Wait(0.4);
        game.Tap("Level1");
        game.Wait(0.8);
        Assert.Equal("Main_Menu", game.Scene);
        game.Tap("Level1");
        game.Until(() => game.Scene == "Play");
    }

    [Fact]
    public void The_arrow_to_the_next_level_moves()
    {
        using var game = new RingGame();
        // Level 12 is on the second of three pages. So the arrow onwards moves on the first page,
        // neither on the second, and the one back on the third.
        game.Run.Do(() => GameData.Instance.CurrentUnlockLevel = 12);
        game.Tap("PlayButton");
        game.Wait(1.5);
        Assert.Equal((false, true), (Moves("PageBefore"), Moves("NextPage")));

        game.Tap("NextPage");
        game.Wait(1.2);
        Assert.Equal((false, false), (Moves("PageBefore"), Moves("NextPage")));

        game.Tap("NextPage");
        game.Wait(1.2);
        Assert.Equal((true, false), (Moves("PageBefore"), Moves("NextPage")));

        // Looks at the size of the arrow twice, 0.1 seconds apart; any difference counts as
        // moving.
        bool Moves(string arrow)
        {
            var before = game.Run.Root.Find(arrow)!.Scale;
            game.Wait(0.1);
            return game.Run.Root.Find(arrow)!.Scale != before;
        }
    }

    /// <summary>A bad answer of the net harms nothing.</summary>
    [Theory]
    [InlineData("{\"video\": false, \"facebook\": true}", false, true)]
    [InlineData("{\"video\": false}", true, true)]
    [InlineData("[1]", true, true)]
    [InlineData("<html>", true, true)]
    public void The_ways_to_one_more_life_can_be_switched(string answer, bool video, bool facebook)
    {
        using var game = new RingGame();
        game.Run.Do(() => UIHome.ApplySwitches(System.Text.Encoding.UTF8.GetBytes(answer)));
        // A switch that the answer doesn't name stays on, and an answer that is a list or no JSON
        // at all leaves both on.
        Assert.Equal((video, facebook), (Context.isEnableOnline, Context.isFacebook));
        game.Run.Open("Play");
        game.Wait(0.5);
        // Of the cases above only the first hides the button for the video: there video is off
        // while facebook is on.
        Assert.Equal(video || !facebook, game.Menu.buttonVideo!.Shown);
    }

    /// <summary>Whoever sets the address may mistype it.</summary>
    [Theory]
    [InlineData("no address")]
    [InlineData("http://cloud.invalid/web/switches")]
    public void An_address_that_nobody_can_be_asked_at_harms_nothing(string link)
    {
        var menu = File.ReadAllText(Path.Combine(TestRun.ContentFolder(), "bundles/bounce/scenes/Main_Menu.json"));
        // Puts the address in as the first field of UIHome in the shipped menu; the doubled brace
        // stands for a single one in this text.
        using var game = new RingGame(files: ("scenes/Main_Menu.json", menu.Replace("\"UIHome\": {", $"\"UIHome\": {{ \"link\": \"{link}\",")));
        // The failure is told in the log once the attempt is over; checked earlier, the switches
        // would be on anyway and show nothing.
        game.Until(() => game.Run.Log.Lines.Any(line => line.Contains("No switches")));
        Assert.Equal((true, true), (Context.isEnableOnline, Context.isFacebook));
    }

    /// <summary>
    /// Needs a ball at rest on the ground, whose height it takes as 0, and leaves it at rest again,
    /// so that it can be called twice in a row.
    /// </summary>
    private static float HeightOfJump(RingGame game)
    {
        var (ground, top) = (game.Y, game.Y);
        game.Jump();
        game.Wait(0.05);
        game.Jump(false);
        // Notes the highest place frame by frame and ends once the ball is half a unit below it,
        // which is surely after the top.
        game.Until(() => (top = MathF.Max(top, game.Y)) > game.Y + 0.5f);
        game.Until(() => game.IsAtRest && game.Ball.IsGrounded);
        return top - ground;
    }

    private static void Fall(RingGame game)
    {
        var thorn = game.Run.Newest<ItemMapThorn>()!.Object.WorldPosition;
        // Half a unit beside the middle of one thorn the ball touches its neighbour as well.
        game.Put(thorn.X - 0.5f, thorn.Y + 0.5f); // between two of them
        game.Until(() => game.Ball.playerStatus == PlayerStatus.DEAD);
        game.Wait(0.1);
        Assert.False(game.Run.Root.Find("Skin")!.IsActive);
    }
}
