using com.driftwing.minigames.pingpongball;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Minigames;

public sealed class TableTests
{
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(10_000, 2)]
    public void Whatever_a_damaged_file_says_there_is_a_table(int stored, int level)
    {
        using var game = new TableGame(prepare: () => Run.Current.Preferences.Set(Ball.LevelKey, stored));
        game.Play();
        Assert.Equal(level, game.Ball.level);
    }

    [Fact]
    public void Two_goals_win_and_the_next_match_begins_with_none()
    {
        using var game = Playing();
        game.Score(isForChild: true);
        Assert.Equal(("1", true, GameStage.PLAY), (game.Run.Root.Find("Char1ScoreText")!.Get<Label>()!.text, game.Run.Root.Find("Notice")!.IsActive, game.Stage));

        game.Wait(2.1);
        Assert.False(game.Run.Root.Find("Notice")!.IsActive);
        game.Score(isForChild: true);
        Assert.Equal((GameStage.GAMEOVER, true), (game.Stage, game.Game.isWin));

        game.Go(GameStage.RESTART);
        game.Score(isForChild: false);
        Assert.Equal((0, 1, GameStage.RESTART), (game.Game.char1Score, game.Game.char2Score, game.Stage));
    }

    [Fact]
    public void The_ball_is_served_away_from_who_scored()
    {
        using var game = Playing();
        Assert.True(game.Ball.Velocity.Y < 0);

        game.Score(isForChild: false);
        game.Wait(1.9);
        Assert.True(game.Ball.Velocity.Y > 0);
        Assert.Equal(7, game.Ball.Velocity.Length(), 0.01f);
    }

    /// <summary>It may hit the post while it goes in. Then it came out again, and could count twice.</summary>
    [Fact]
    public void What_is_in_a_goal_stays_there()
    {
        using var game = Playing();
        game.Game.targetScore = int.MaxValue;
        var goals = 0;
        for (var height = -4.9f; height < -4.5f; height += 0.01f)
        {
            game.Run.Do(() =>
            {
                game.Ball.Cont();
                game.Ball.Play();
                game.Ball.Object.Position = new Vector3(-0.2f, height, 0);
                game.Ball.Object.Get<Body>()!.Velocity = new Vector2(-6.8f, -1.7f);
            });
            game.Wait(0.2);
            if (game.Game.char2Score == goals)
                continue;

            game.Wait(0.8);
            Assert.Equal((++goals, Vector2.Zero), (game.Game.char2Score, game.Ball.Velocity));
            game.Wait(1.1); // the next one is served
        }

        Assert.InRange(goals, 5, 35); // some of these shots go past the post, and some don't
    }

    [Theory]
    [InlineData(1, 0, true)]
    [InlineData(1, 1, false)] // who is level has not won
    [InlineData(0, 1, false)]
    public void A_match_by_the_clock_is_over_after_ninety_seconds(int own, int other, bool isWon)
    {
        using var game = new TableGame();
        game.Wait(0.2);
        game.Run.Do(() => game.Run.Newest<InputManager>()!.ButtonOption(7));
        game.Go(GameStage.PLAY);
        game.Wait(2.1);
        Assert.Equal(90, game.Game.matchTime); // the first ball waits for the child, and so does the clock
        game.Hold(Keys.Right, true);
        game.Wait(3);
        game.Hold(Keys.Right, false);
        game.Go(GameStage.PAUSE); // neither a pause nor a new match lets the clock run faster
        game.Wait(5);
        Assert.Equal(87, game.Game.matchTime);
        game.Go(GameStage.MENU);
        game.Wait(3);
        game.Go(GameStage.PLAY);
        game.Wait(10.1);
        Assert.Equal(80, game.Game.matchTime);

        game.Until(() => game.Game.matchTime == 1, 90);
        (game.Game.char1Score, game.Game.char2Score) = (own, other);
        game.Until(() => game.Stage == GameStage.GAMEOVER, 1.1);
        Assert.Equal(isWon, game.Game.isWin);

        game.Wait(1);
        game.Tap("OverAgain"); // it is played by the clock, too
        game.Wait(3.1);
        Assert.Equal(87, game.Game.matchTime);
    }

    /// <summary>The last second doesn't stop the ball.</summary>
    [Fact]
    public void After_the_end_no_goal_counts()
    {
        using var game = Playing();
        game.Score(isForChild: true);
        game.Wait(2.1);
        game.Go(GameStage.GAMEOVER);
        game.Score(isForChild: false); // the other bat would stand in the child's way
        Assert.Equal(("1", "0"), (game.Run.Root.Find("Char1ScoreText")!.Get<Label>()!.text, game.Run.Root.Find("Char2ScoreText")!.Get<Label>()!.text));
    }

    [Fact]
    public void A_pause_holds_the_ball_and_leads_to_the_menu()
    {
        using var game = new TableGame();
        game.Wait(0.2);
        game.Go(GameStage.PAUSE);
        Assert.Equal(GameStage.MENU, game.Stage); // nothing is played yet

        game.Play();
        game.Wait(0.2);
        var (place, way) = (game.Ball.Object.Position, game.Ball.Velocity);
        game.Go(GameStage.MENU); // first it asks
        game.Wait(1);
        Assert.Equal((GameStage.PAUSE, place, true), (game.Stage, game.Ball.Object.Position, game.Run.Root.Find("Rest")!.IsActive));

        game.Go(GameStage.RESUME);
        Assert.Equal(way, game.Ball.Velocity);
        game.Go(GameStage.MENU);
        Assert.Equal((GameStage.MENU, Vector2.Zero), (game.Stage, game.Ball.Velocity));
    }

    /// <summary>When he comes back he has a moment to take his bat again.</summary>
    [Fact]
    public void Whoever_is_called_away_finds_the_ball_where_it_was()
    {
        using var game = new TableGame();
        game.Wait(0.2);
        game.Play();
        game.Run.Take(new FocusEvent(false));
        game.Wait(0.1);
        var place = game.Ball.Object.Position;
        game.Wait(60);
        game.Run.Take(new FocusEvent(true));
        game.Wait(5);
        Assert.Equal((GameStage.PAUSE, place), (game.Stage, game.Ball.Object.Position));

        game.Tap("GoOn");
        game.Wait(0.2);
        Assert.NotEqual(place, game.Ball.Object.Position);
    }

    /// <summary>The bats go back to their places. One that pushed the ball there had it fly about behind the menu, and score.</summary>
    [Fact]
    public void Nothing_moves_the_ball_while_nobody_plays()
    {
        using var game = Playing();
        var place = game.Game.character.Object.Position;
        game.Run.Do(() => (game.Game.character.Object.Position, game.Ball.Object.Position) = (place with { X = 1.5f }, place + new Vector3(0.2f, 0.1f, 0)));
        game.Go(GameStage.PAUSE);
        game.Go(GameStage.MENU);
        game.Wait(2);
        Assert.Equal(place + new Vector3(0.2f, 0.1f, 0), game.Ball.Object.Position);

        game.Go(GameStage.PLAY);
        Assert.Equal(7, game.Ball.Velocity.Length(), 0.01f);
    }

    /// <summary>A child who doesn't know what to do has time to look at the hand, and the hen waits with it.</summary>
    [Fact]
    public void The_first_ball_waits_for_a_bat()
    {
        using var game = new TableGame();
        game.Wait(0.2);
        game.Go(GameStage.PLAY);
        game.Until(() => game.Run.Root.Find("Hand")!.IsActive, 2);
        game.Wait(2);
        Assert.Equal((Vector3.Zero, 0), (game.Ball.Object.Position, game.Game.ai.Object.Position.X));

        game.Hold(Keys.Right, true);
        game.Wait(0.1);
        Assert.Equal(7, game.Ball.Velocity.Length(), 0.01f);

        game.Go(GameStage.MENU);
        game.Go(GameStage.MENU);
        game.Go(GameStage.PLAY);
        Assert.Equal(7, game.Ball.Velocity.Length(), 0.01f); // it is known now
    }

    [Fact]
    public void The_first_ball_does_not_wait_for_ever()
    {
        using var game = new TableGame();
        game.Wait(0.2);
        game.Go(GameStage.PLAY);
        game.Until(() => game.Ball.Velocity != Vector2.Zero, 7);
    }

    [Fact]
    public void Who_rests_after_a_goal_misses_nothing()
    {
        using var game = Playing();
        game.Score(isForChild: false);
        game.Go(GameStage.PAUSE);
        game.Wait(5);
        Assert.Equal((Vector3.Zero, 1), (game.Ball.Object.Position, game.Game.char2Score));

        game.Go(GameStage.RESUME);
        game.Wait(0.1);
        Assert.True(game.Ball.Velocity.Y > 0);
    }

    /// <summary>The cup is for whoever has won, and his bat lies below it. Who plays alone sees himself with it, or the ball asleep when the hen has won.</summary>
    [Theory]
    [InlineData("PlayTogether", false, "win", "racket-right")]
    [InlineData("PlayTogether", true, "win", "racket-left")]
    [InlineData("PlayAlone", true, "win", "portrait")]
    [InlineData("PlayAlone", false, "lose", "")]
    public void The_last_goal_is_a_feast_for_who_has_won(string button, bool isForChild, string result, string bat)
    {
        using var game = new TableGame();
        game.Wait(0.2);
        game.Tap(button);
        game.Play();
        for (var i = 0; i < 2; i++)
        {
            game.Score(isForChild);
            game.Wait(2.1);
        }

        var winner = game.Run.Root.Find("WinnerBat")!;
        Assert.EndsWith(result, game.Run.Root.Find("Result")!.Get<Image>()!.art!.ToString());
        Assert.EndsWith(bat, winner.IsActive ? winner.Get<Image>()!.art!.ToString() : "");
        Assert.Equal((result == "win", bat != ""), (game.Run.Root.Find("Feast")!.IsActive, winner.IsActive));
    }

    /// <summary>The rival stands beside the table and dances for his goals. Where the window would cut somebody, nobody is there.</summary>
    [Fact]
    public void Who_plays_is_seen_beside_the_table()
    {
        using var game = new TableGame();
        game.Run.Do(() => game.Run.Screen.Window = new Point(1280, 720));
        game.Wait(0.2);
        game.Tap("PlayTogether");
        game.Play();
        game.Score(isForChild: false);
        Assert.Equal("OwnFan idle, FriendFan dance", Fans());

        game.Go(GameStage.PAUSE);
        game.Go(GameStage.MENU);
        game.Wait(0.2);
        game.Tap("PlayAlone");
        game.Play();
        game.Score(isForChild: false);
        Assert.EndsWith("HenFan dance", Fans());

        game.Run.Do(() => game.Run.Screen.Window = new Point(768, 1024));
        game.Wait(0.1);
        Assert.Equal("", Fans());

        string Fans() => string.Join(", ", game.Run.Root.Find("Fans")!.Children.Where(fan => fan.IsActive).Select(fan => $"{fan.Name} {fan.Get<Animator>()!.State}"));
    }

    /// <summary>Each has a half of the screen, and two keys.</summary>
    [Fact]
    public void Two_children_play_at_one_screen()
    {
        using var game = new TableGame();
        game.Wait(0.2);
        game.Tap("PlayTogether");
        var hand = game.Run.Root.Find("Hand")!;
        foreach (var isBelow in (bool[])[true, false]) // it shows both where to touch
        {
            game.Until(() => hand.IsActive, 3);
            Assert.Equal(isBelow, hand.Position.Y < 0);
            game.Until(() => !hand.IsActive, 3);
        }

        var (lower, upper) = (game.Game.character.Object, game.Game.character2.Object);

        game.Run.Take(new PressEvent(0, new Vector2(600, 1000)));
        game.Run.Take(new PressEvent(1, new Vector2(100, 300)));
        game.Wait(0.15);
        Assert.True(lower.Position.X > 0.4f && upper.Position.X < -0.4f, $"{lower.Position} {upper.Position}");

        game.Run.Take(new ReleaseEvent(1, new Vector2(100, 300))); // the other finger stays
        game.Wait(0.05);
        var place = upper.Position;
        game.Wait(0.05);
        Assert.Equal(place, upper.Position);
        game.Run.Take(new ReleaseEvent(0, new Vector2(600, 1000)));

        game.Hold(Keys.Left, true);
        game.Hold(Keys.D, true);
        game.Wait(0.3);
        Assert.True(lower.Position.X < 0.1f && upper.Position.X > 0.1f, $"{lower.Position} {upper.Position}");
    }

    [Fact]
    public void A_hand_that_rests_on_the_table_leaves_the_bat_to_the_finger()
    {
        using var game = new TableGame();
        game.Wait(0.2);
        game.Tap("PlayAlone");
        game.Run.Take(new PressEvent(0, new Vector2(600, 1100)));
        game.Wait(1.1);
        game.Run.Take(new PressEvent(1, new Vector2(100, 1000)));
        game.Wait(0.5);

        Assert.True(game.Game.character.Object.Position.X < -0.4f);
    }

    /// <summary>The right thumb comes down before the left one is lifted. On a slow computer both come at once.</summary>
    [Theory]
    [InlineData(0.25)]
    [InlineData(0)]
    public void Two_thumbs_lead_the_bat_in_turn(double later)
    {
        using var game = new TableGame();
        game.Wait(0.2);
        game.Tap("PlayAlone");
        game.Run.Take(new PressEvent(0, new Vector2(100, 1000)));
        game.Wait(later);
        game.Run.Take(new PressEvent(1, new Vector2(620, 1000)));
        game.Wait(0.1);
        game.Run.Take(new ReleaseEvent(0, new Vector2(100, 1000)));
        game.Wait(0.6);

        Assert.True(game.Game.character.Object.Position.X > 0.4f);
    }

    /// <summary>The ball learns its speed when the table is set up. Whoever leaves the settings gets a new table, with the clock as he has set it.</summary>
    [Fact]
    public void Another_speed_sets_up_a_new_table()
    {
        using var game = new TableGame();
        game.Wait(0.2);
        game.Tap("Gear");
        game.Tap("Quicker");
        game.Tap("TimeOff");
        Assert.Equal((0, "Quick", 1), (game.Ball.level, game.Run.Root.Find("LevelText")!.Get<Label>()!.text, GameManager.mode));

        game.Tap("SettingsDone");
        game.Wait(0.3);
        Assert.Equal((1, GameStage.MENU, 1), (game.Ball.level, game.Stage, GameManager.mode));
        game.Run.Open("Scene");
        Assert.Equal(0, GameManager.mode);
    }

    /// <summary>Two fingers all over the screen, for some minutes: whatever they have done, a match can be played.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_taps_everywhere_breaks_nothing(int seed)
    {
        using var game = new TableGame(20);
        var chance = new Random(seed);
        for (var i = 0; i < 500; i++)
        {
            var at = new Vector2(chance.Next(720), chance.Next(1280));
            if (game.Run.Pointing.Find(at) is { Name: "GoHome" })
                continue;

            game.Run.Take(new PressEvent(i % 2, at));
            game.Wait(chance.NextDouble() * 0.5);
            game.Run.Take(new ReleaseEvent(i % 2, at));
            game.Wait(chance.NextDouble() * 0.3);
        }

        game.Run.Open("Scene");
        game.Play();
        game.Score(isForChild: true);
        Assert.Equal(1, game.Game.char1Score);
    }

    /// <summary>But for what the physics library itself needs for things that move.</summary>
    [Fact]
    public void A_ball_on_its_way_leaves_no_garbage()
    {
        const int ofLibrary = 3 * 32; // bytes: for the ball and both bats

        using var game = Playing();
        game.Game.targetScore = int.MaxValue;
        game.Wait(20);
        Assert.InRange(game.Run.Garbage(ofLibrary), 0, ofLibrary);
    }

    [Fact]
    public void A_table_can_fill_the_screen()
    {
        using var game = new TableGame();
        var table = game.Run.Root.Find("Table")!.Get<Picture>()!;
        table.Object.Add(new FillThePitchToMobileScreen { spr = table, fitScreen = true });
        game.Wait(0.1);
        Assert.Equal(game.Run.Stage.MainCamera!.WorldBounds, table.WorldBounds);
    }

    private static TableGame Playing()
    {
        var game = new TableGame();
        game.Wait(0.2);
        game.Play();
        return game;
    }
}
