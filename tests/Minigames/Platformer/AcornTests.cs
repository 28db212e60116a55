/*
 * Checks the rules of the acorn runner by playing: jumps, walls, enemies, ways back, the map,
 * saved progress, sounds and panels. Most runs use a small map drawn as text, which Level puts in
 * place of the first two levels and Running opens and starts with one tap. The tests then let time
 * pass with Until, Wait or single frames and read the runner's speed, the settings or the files. A
 * tap is known only to the next frame, so a frame must pass between a tap and the check of what it
 * did. Files are written behind the game's back, so a test calls Disk.Finish before it looks at
 * them.
 */
using Lumenwise.Engine.Storage.Binary;
using Lumenwise.Game.MinigameKit;
using Lumenwise.Platformer.Map;
using Lumenwise.Platformer.Progress;
using Lumenwise.Platformer.Runner;
using Lumenwise.Platformer.Screens;
using Lumenwise.Platformer.Sounds;
using Lumenwise.Platformer.Things;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Minigames;

public sealed class AcornTests
{
    /// <summary>
    /// Units a second along the ground; the tests reckon distances with it, such as 2 units in half
    /// a second.
    /// </summary>
    private const float Speed = 4;
    /// <summary>
    /// Upward speed right after a first jump. The second one in the air gets nine tenths of it,
    /// 6.57.
    /// </summary>
    private const float Force = 7.3f;

    [Fact]
    public void It_jumps_twice_and_no_more_until_it_lands()
    {
        using var game = Running(Level("@.............F"));

        Assert.Equal([Force, Force * 0.9f, 0], Jumps(3));
        // At rest on the ground the upward speed is exactly 0, which tells that it has landed and
        // has both jumps again.
        game.Until(() => Up(game) == 0);
        Assert.Equal([Force, Force * 0.9f], Jumps(2));

        // How fast each tap sends it up; 0 for one that does nothing.
        IEnumerable<float> Jumps(int taps)
        {
            // The taps are made one by one while Assert.Equal reads the results, 0.2 seconds
            // apart, so that the second and third come in the air.
            for (var i = 0; i < taps; i++)
            {
                var before = Up(game);
                game.Tap();
                game.Run.Frame(0.001); // too short for gravity
                // A tap without effect leaves the speed as it was and is reported as 0, because
                // the speed itself is hardly ever 0 in the air.
                yield return Up(game) == before ? 0 : Up(game);
                game.Wait(0.2);
            }
        }
    }

    /// <summary>
    /// Both jumps are used up first, so the third tap can do nothing in the air. If it comes less
    /// than 0.08 seconds before the ground it is remembered and makes the runner jump on landing;
    /// at 0.3 seconds it is forgotten.
    /// </summary>
    [Theory]
    [InlineData(0.08, true)]
    [InlineData(0.3, false)]
    public void A_tap_just_before_it_lands_counts(double seconds, bool jumps)
    {
        using var game = Running(Level("@..................F"));
        game.Tap();
        game.Wait(0.1);
        game.Tap();
        game.Wait(0.1);
        // Height divided by falling speed is roughly the time left: 0.4 units at a speed of 8 are
        // 0.05 seconds.
        game.Until(() => Up(game) < 0 && HeightOver() / -Up(game) < seconds);
        game.Tap();
        game.Wait(0.05);
        // Still falling, so the tap was not taken as a third jump in the air.
        Assert.InRange(Up(game), -20, 0);
        game.Until(() => HeightOver() < 0.05f);
        game.Wait(0.1);

        Assert.Equal(jumps, Up(game) > 4);

        // A level of one row becomes three, with the ground in the lowest from -3 to -2. The
        // runner stands on it with his middle at -1.5.
        float HeightOver() => game.Player!.Object.Position.Y + 1.5f;
    }

    /// <summary>
    /// The tap that answers the bat must only send the runner on, and must not make him jump as
    /// well. That holds too when the game was paused and resumed while the bat was teaching.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_tap_is_enough_for_the_bat(bool afterAPause)
    {
        using var game = new AcornGame("level_0_1");
        game.Tap();
        game.Until(() => game.Run.Newest<TQBat>() is { learnStatus: TQBat.Learn.Learning });
        game.Wait(1);
        var at = game.Player!.Object.Position.X;
        if (afterAPause)
        {
            game.Tap("PauseButton");
            game.Wait(0.6);
            game.Tap("GoOn");
            game.Wait(0.6);
        }

        game.Tap();
        game.Wait(0.5);

        // Half a second at full speed is 2 units, and 1.6 to 2.4 are allowed. The place was noted
        // before the pause, so steps made during it would show up here.
        Assert.InRange(game.Player.Object.Position.X - at, 0.4f * Speed, 0.6f * Speed);
        Assert.InRange(Up(game), -0.1f, 0.1f);
    }

    [Fact]
    public void Off_an_edge_it_still_has_both_jumps()
    {
        // The second row contains ###, so Level adds no ground, and behind the fifth block there
        // is nothing to stand on.
        using var game = Running(Level("@....", "#####....", ".........", ".........", "........."));
        game.Until(() => Up(game) < -1);

        game.Tap();
        game.Run.Frame(0.001);

        // The full 7.3 shows that falling off used up no jump; a second jump would give only 6.57.
        Assert.Equal(Force, Up(game));
    }

    /// <summary>
    /// Touching a wall in the air stops the run sideways and holds the fall at about 2 units a
    /// second. The runner already looks away from the wall then, and a tap throws him off in that
    /// direction.
    /// </summary>
    [Fact]
    public void It_glides_down_a_wall_and_leaps_off_it()
    {
        using var game = Running(Level("......#", "......#", "......#", "......#", "......#", "@.....#"));
        game.Until(() => game.Player!.Object.Position.X > 4.6f);
        game.Tap();
        game.Until(() => game.Player!.Object.Get<Body>()!.Velocity.X == 0 && Up(game) < -1, 2);
        Assert.InRange(Up(game), -2.3f, -1.9f);
        Assert.Equal((0, TQDirection.Left), (game.Player!.Object.Get<Body>()!.Velocity.X, game.Player.Direction));

        game.Tap();
        game.Wait(0.05);
        Assert.Equal(-Speed, game.Player.Object.Get<Body>()!.Velocity.X);
        var up = Up(game);
        game.Tap(); // nothing, until it touches something
        game.Run.Frame(0.001);
        Assert.Equal(up, Up(game));
    }

    /// <summary>
    /// The second tap spends the last jump in the air, so the third can work only by being
    /// remembered until the wall is touched. Without that he would glide down with no speed
    /// sideways. The rates differ in how far he moves in a frame, from 0.16 units at 25 to 0.03 at
    /// 144.
    /// </summary>
    [Theory]
    [InlineData(25)]
    [InlineData(60)]
    [InlineData(144)]
    public void A_tap_just_before_a_wall_leaps_off_it(double framesASecond)
    {
        using var game = Running(Level("......#", "......#", "......#", "......#", "......#", "@.....#"), framesASecond);
        game.Until(() => game.Player!.Object.Position.X > 3);
        game.Tap();
        game.Wait(0.15);
        game.Tap();
        game.Until(() => game.Player!.Object.Position.X > 6.36f); // a tenth of a second before it
        game.Tap();
        game.Wait(0.3);

        Assert.Equal((-Speed, TQDirection.Left), (game.Player!.Object.Get<Body>()!.Velocity.X, game.Player.Direction));
    }

    /// <summary>
    /// Unlike in the air, he neither stops nor glides at the wall: he runs back at full speed and
    /// stays on the ground.
    /// </summary>
    [Fact]
    public void On_the_ground_a_wall_turns_it_round()
    {
        using var game = Running(Level("@...#"));

        game.Until(() => game.Player!.Direction == TQDirection.Left, 3);
        game.Wait(0.3);

        Assert.Equal((-Speed, true), (game.Player!.Object.Get<Body>()!.Velocity.X, MathF.Abs(Up(game)) < 0.1f));
    }

    /// <summary>
    /// An enemy vanishes only when it is landed on. Running into a beetle or thorns ends the run,
    /// while a slime does no harm from the side and stays.
    /// </summary>
    [Theory]
    [InlineData("b", true, false)] // it lands on it
    [InlineData("b", false, true)] // it runs into it
    [InlineData("s", true, false)]
    [InlineData("s", false, false)]
    [InlineData("^", false, true)]
    public void Who_stands_in_the_way(string letter, bool fromAbove, bool isTheEnd)
    {
        using var game = Running(Level($"@....{letter}...."));
        // Looked up before the meeting, since Find could no longer give an enemy that has
        // vanished.
        var enemy = game.Run.Root.Find(letter switch { "b" => "Beetle", "s" => "Slime", _ => "Thorns" })!;
        if (fromAbove)
        {
            game.Until(() => game.Player!.Object.Position.X > 2.2f);
            game.Tap();
        }

        // From 1.5 to the enemy at 6.5 it is 5 units, or 1.25 seconds of running, so both ways
        // have met it by then.
        game.Wait(1.6);

        // When the run has ended the runner may be gone or only stopped, and either counts.
        Assert.Equal((isTheEnd, fromAbove), (game.Player is null || !game.Player.Started, !enemy.Exists()));
    }

    [Fact]
    public void After_a_stomp_it_has_no_jump_until_it_lands()
    {
        using var game = Running(Level("@....b........."));
        game.Until(() => game.Player!.Object.Position.X > 2.2f);
        game.Tap();
        game.Until(() => game.Run.Root.Find("Beetle") is null, 2);
        // The stomp throws him up with at most half of a jump, 3.65.
        Assert.InRange(Up(game), 2, Force * 0.5f);

        var up = Up(game);
        game.Tap();
        game.Run.Frame(0.001);
        Assert.Equal(up, Up(game));
    }

    [Fact]
    public void An_old_plank_holds_once_and_falls()
    {
        using var game = Running(Level("@..........", "###www#####", "...........", "..........."));
        // The list is fetched while the planks stand, so that each can still be asked later
        // whether it exists.
        var planks = game.Run.Root.FindAll<TQWeakBlock>();

        // The planks reach from 4 to 7. At 7.5 he has crossed all three, and they must not have
        // dropped under him.
        game.Until(() => game.Player!.Object.Position.X > 7.5f, 3);
        Assert.True(planks.TrueForAll(plank => plank.Exists()));
        game.Wait(3);
        Assert.DoesNotContain(planks, plank => plank.Exists());
    }

    /// <summary>Leaves or an edge would tell that there is nothing behind.</summary>
    [Fact]
    public void The_ground_goes_on_beyond_a_level()
    {
        using var game = new AcornGame("level_0_0");
        var (ground, map) = (game.Run.Root.FindAll<TileMap>()[0], game.Run.Content.Find<LevelMaps>("platformer")!.levels.Find(level => level.name == game.Scene)!.map);
        // Columns count from 0 to the right, rows from -1 at the top downwards, so a map of 10
        // rows has its lowest at -10.
        var (last, lowest) = (map[0].Length - 1, -map.Count);
        // The column outside on either side repeats the outermost one.
        for (var y = lowest; y < 0; y++)
            Assert.Equal((ground[0, y], ground[last, y]), (ground[-1, y], ground[last + 1, y]));
        // In the same way the row below repeats the lowest, and row 0 repeats the top one.
        for (var x = 0; x <= last; x++)
            Assert.Equal((ground[x, lowest], ground[x, -1]), (ground[x, lowest - 1], ground[x, 0]));
        // Without this the comparisons would also hold for a map with no ground at all.
        Assert.NotNull(ground[last + 1, lowest]);
    }

    /// <summary>
    /// Revive must mend the planks at once, before the run goes on, or he would fall through where
    /// he crossed before. The second round shows that mended planks break and are mended again.
    /// </summary>
    [Fact]
    public void Whoever_comes_back_finds_the_planks_whole()
    {
        using var game = Running(Level("@......^^.", "###www#####", "...........", "..........."));
        foreach (var _ in "12")
        {
            game.Until(() => game.IsOpen("GameOver"));
            // Assert inside Do also checks that Revive agreed to bring him back.
            game.Run.Do(() => Assert.True(game.Rules.Revive()));
            Assert.Equal([false, false, false], game.Run.Root.FindAll<TQWeakBlock>().Select(plank => plank.IsBroken));

            // Calls what the panel does to go on, without paying; the tap after it starts the
            // runner.
            game.Run.Call("GameOver.TQGameOver.OnResume");
            game.Wait(0.5);
            game.Tap();
            game.Until(() => game.Player!.Object.Position.X > 7); // they bear him once more
        }
    }

    /// <summary>
    /// The price rises by 25 with each way back in the same run. From 80 coins 25 and then 50 are
    /// paid, which leaves 5; the third, at 75, is too dear and takes nothing.
    /// </summary>
    [Fact]
    public void A_way_back_costs_more_each_time_and_leads_to_the_last_flower()
    {
        using var game = Running(Level("@...c...^^."));
        game.Run.Do(() => game.Settings.coins = 80);

        foreach (var (price, left) in new[] { (25, 55), (50, 5), (75, 5) })
        {
            game.Until(() => game.IsOpen("GameOver"));
            game.Wait(0.6);
            game.Tap("OverContinue");
            game.Wait(0.6);
            Assert.Equal(price, game.Run.Get<TQContinue>("Continue").curPrice);
            game.Tap("Pay");
            // Were the second tap to pay as well, the first round would not end with 55 coins.
            game.Tap("Pay"); // a hand in a hurry
            game.Wait(0.6);
            Assert.Equal(left, game.Settings.coins);
            if (price == 75)
                break;

            // The flower is the fifth letter and the wall on the left shifts it by one, so its
            // middle is at 5.5.
            Assert.Equal((5.5f, false), (MathF.Round(game.Player!.Object.Position.X, 1), game.Rules.pause));
            game.Tap();
        }

        // It reaches for nothing more: a tap beside the card leads back to the other ways, but not a hand that has rested there.
        game.Run.Take(new PressEvent(1, new Vector2(60, 600)));
        // The second finger stays down all this time. Neither this hold nor its release may close
        // the card, though a short tap at the side does so below.
        game.Wait(4.1);
        game.Tap("Pay");
        game.Run.Take(new ReleaseEvent(1, new Vector2(60, 600)));
        game.Wait(0.7);
        Assert.True(game.IsOpen("Continue") && game.Rules.pause);
        game.Tap();
        game.Wait(0.7);
        Assert.True(game.IsOpen("GameOver") && game.Rules.pause);

        game.Tap("OverAgain");
        // Right after the tap the old scene still counts as ready. Waiting first until it is not
        // makes sure that the next line waits for the new one.
        game.Until(() => !game.IsReady);
        game.Until(() => game.IsReady);
        game.Tap();
        game.Until(() => game.IsOpen("GameOver"));
        game.Wait(0.6);
        game.Tap("OverContinue");
        game.Wait(0.6);
        Assert.Equal(25, game.Run.Get<TQContinue>("Continue").curPrice); // in a new run it is the first one again
    }

    /// <summary>
    /// He turns at the wall on the right and passes the flower on his way left to the thorns.
    /// Revived, he must look left again, as he did when he passed it, and not as at the start.
    /// </summary>
    [Fact]
    public void Who_comes_back_looks_where_the_way_leads_on()
    {
        using var game = Running(Level("^^...C..@..#"));
        foreach (var _ in "12")
        {
            game.Until(() => game.IsOpen("GameOver"));
            game.Run.Do(() => Assert.True(game.Rules.Revive()));

            Assert.Equal(TQDirection.Left, game.Player!.Direction);
            game.Run.Call("GameOver.TQGameOver.OnResume");
            game.Wait(0.5);
            game.Tap();
        }
    }

    /// <summary>
    /// A new child begins with 25 coins and each run here brings 10, hence 35 and then 45. The
    /// treasure stays at 1 in the second run, while the number of wins goes up.
    /// </summary>
    [Fact]
    public void What_was_found_counts_when_the_flag_is_up()
    {
        using var game = Running(Level("@..oTo...F......"));
        game.Until(() => game.IsOpen("GameCompleted"));
        game.Wait(0.6);
        Assert.Equal((35, 1, 1), (game.Settings.coins, game.Settings.treasure, game.Settings.totalLevelCompletedTimes));

        // The same treasure counts once, coins each time.
        game.Tap("WonAgain");
        game.Until(() => !game.IsReady);
        game.Until(() => game.IsReady);
        game.Tap();
        game.Until(() => game.IsOpen("GameCompleted"));
        game.Wait(0.6);
        Assert.Equal((45, 1, 2), (game.Settings.coins, game.Settings.treasure, game.Settings.totalLevelCompletedTimes));

        game.Tap("WonNext");
        game.Tap("WonNext"); // it skips no level
        game.Until(() => game.Scene == "level_0_1");
    }

    /// <summary>
    /// There is no treasure in this level, so a win must be kept on its own and cannot be told from
    /// a treasure count above 0. Load replaces what is in memory by what was saved.
    /// </summary>
    [Fact]
    public void A_level_that_was_won_with_empty_hands_stays_won()
    {
        using var game = Running(Level("@..F......"));
        game.Until(() => game.IsOpen("GameCompleted"));
        game.Run.Do(game.Settings.Load); // as after the next start

        Assert.True(game.Settings.IsCompleted(new TQAddress(0, 0)));
    }

    [Fact]
    public void Nobody_leaves_between_the_flag_and_its_card()
    {
        using var game = Running(Level("@..F......"));
        // While the flag rises the level is already won but no card is shown yet; a pause begun
        // now must not get in between.
        game.Until(() => game.Run.Get<Animator>("Flag").State == "rises");
        game.Tap("PauseButton");
        game.Wait(1.5);

        Assert.Equal((false, true), (game.IsOpen("Pause"), game.IsOpen("GameCompleted")));
    }

    /// <summary>
    /// Two buttons of the same card ask for different scenes. Whichever comes, the selected level
    /// must be the one on the screen, or the win would be booked for another.
    /// </summary>
    [Fact]
    public void Who_taps_again_right_after_next_wins_the_level_that_he_plays()
    {
        using var game = Running(Level("@..F......"));
        game.Until(() => game.IsOpen("GameCompleted"));
        game.Wait(0.6);
        game.Tap("WonNext");
        game.Tap("WonAgain");
        game.Until(() => !game.IsReady);
        game.Until(() => game.IsReady);

        Assert.Equal(game.Scene, game.Settings.selectedLevel);
    }

    /// <summary>
    /// A new wish replaces an earlier one at two moments: while the old scene is still leaving, and
    /// when the new one is there but the change has not ended.
    /// </summary>
    [Fact]
    public void The_last_scene_that_is_asked_for_comes()
    {
        using var game = new AcornGame();
        var scenes = game.Run.Newest<TQSceneManager>()!;

        game.Run.Do(() => scenes.LoadScene("GameLevel"));
        game.Wait(0.1);
        game.Run.Do(() => scenes.LoadScene("level_0_0"));
        game.Until(() => game.Scene == "level_0_0");
        game.Until(() => scenes.transiting); // the leaves are still going
        game.Run.Do(() => scenes.LoadScene("Title"));

        game.Until(() => game.Scene == "Title");
    }

    /// <summary>Whatever they touch, a run can be begun and won afterwards.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(4)]
    public void Two_hands_all_over_the_screen_break_nothing(int seed)
    {
        using var game = new AcornGame();
        // A fixed seed gives the same taps each time, so a failure can be repeated. The arrays
        // hold for each finger whether it is down and where.
        var (chance, down, places) = (new Random(seed), new bool[2], new Vector2[2]);
        HashSet<string> seen = [];
        for (var i = 0; i < 12000; i++)
        {
            var finger = chance.Next(2);
            // A press gets a new place each time, a release only once in four. So three of four
            // are taps on one spot, and the rest are drags.
            if (!down[finger] || chance.Next(4) == 0)
                places[finger] = new Vector2(chance.Next(1280), chance.Next(720));
            // The question about leaving is answered with Stay before the next touch, so that the
            // random taps go on in the game.
            if (game.Run.Root.Find("ExitPanel") is { IsActive: true })
                game.Run.Call("Stay.Button.Click");
            game.Run.Take(down[finger] ? new ReleaseEvent(finger, places[finger]) : new PressEvent(finger, places[finger]));
            down[finger] ^= true;
            // Frames last 0.05 seconds on average, so the 12000 make about ten minutes of play.
            game.Run.Frame(chance.NextDouble() * 0.1);
            seen.Add(game.Scene);
        }

        // Guards the test itself: taps that never got beyond a few scenes would prove little.
        Assert.True(seen.Count > 5, string.Join(' ', seen));
        Assert.DoesNotContain(game.Run.Log.Lines, line => line.Contains("Exception"));
        game.Run.Do(() => game.Run.Newest<TQSceneManager>()!.LoadScene("Title"));
        game.Until(() => game.Scene == "Title" && game.IsReady);
        game.Open("level_0_0");
        game.Wait(1);
        // The loop may have ended with a finger still down, and it has to be lifted before Tap
        // presses finger 0 again.
        for (var finger = 0; finger < 2; finger++)
            game.Run.Take(new ReleaseEvent(finger, new Vector2(60, 260)));
        game.Tap();
        game.Wait(0.2);
        Assert.True(game.Player!.Started);
    }

    /// <summary>
    /// Meeting the bat in a jump stops the run. The tap that goes on may come while he is still in
    /// the air or after he is down, and both times he must run again.
    /// </summary>
    [Theory]
    [InlineData(0.1)] // before it is down
    [InlineData(1)]
    public void Whoever_jumps_into_the_bat_comes_down_again_and_runs_on(double patience)
    {
        using var game = Running(Level("@.....B............F"));
        game.Until(() => game.Player!.Object.Position.X > 5);
        game.Tap();
        game.Until(() => !game.Player!.Started);
        game.Wait(patience);
        var at = game.Player!.Object.Position;
        // He stands at -1.5, so below -1.4 he is down: not after 0.1 seconds, but after 1.
        Assert.Equal(patience == 1, at.Y < -1.4f);

        game.Tap();
        game.Wait(1);

        Assert.True(game.Player.Started);
        // One second allows 4 units; from 2 to 4.4 are accepted.
        Assert.InRange(game.Player.Object.Position.X - at.X, 0.5f * Speed, 1.1f * Speed);
    }

    [Fact]
    public void A_key_is_as_good_as_a_finger()
    {
        using var game = Running(Level("@.............F"));
        game.Run.Take(new KeyEvent(Keys.Space, IsDown: true));
        game.Wait(0.1);
        // After 0.1 seconds gravity has taken a part of the 7.3, but he is still clearly rising.
        Assert.InRange(Up(game), 4, Force);
    }

    [Theory]
    [InlineData(Keys.Space, false)] // he is asked whether he goes home
    [InlineData(Keys.Up, false)]
    [InlineData(Keys.Space, true)] // it presses the button that was chosen with Tab
    public void A_key_for_something_else_is_no_tap(Keys key, bool onButton)
    {
        using var game = new AcornGame();
        if (onButton)
            game.Run.Take(new KeyEvent(Keys.Tab, IsDown: true));
        else
            game.Tap("WayOut");
        game.Wait(0.5);
        game.Run.Take(new KeyEvent(key, IsDown: true));
        game.Wait(1);

        // The name alone would not do: the scene is still Title while the leaves of a change come
        // in, and only IsReady rules that out.
        Assert.Equal(("Title", true), (game.Scene, game.IsReady));
    }

    [Fact]
    public void Golden_leaves_open_the_next_chapters()
    {
        using var game = new AcornGame();
        // Two chapters cost 48, which is twice 8 levels with 3 leaves each, so 50 leaves 2 over.
        game.Run.Do(() => game.Settings.treasure = 50);
        game.Run.Do(() => game.Run.Newest<TQSceneManager>()!.LoadScene("GameLevel"));
        game.Until(() => game.Scene == "GameLevel" && game.IsReady);
        Assert.False(game.Run.Get<Button>("Level9").CanBeUsed);

        // Asking for the third chapter offers the second along with it, at the price of both.
        game.Run.Call("Chapter2.TQChapter.OnUnlockChapter"); // two at once
        Assert.Equal(48, game.Run.Get<TQUnlockChapter>("Unlock").treasureToUnlock);
        game.Wait(0.6);
        game.Tap("UnlockPay");
        // The second tap must not pay again, as the 2 leaves left show.
        game.Tap("UnlockPay");
        game.Wait(2);

        Assert.Equal((2, 3, true), (game.Settings.treasure, game.Settings.unlockedChaptersCount, game.Run.Get<Button>("Level24").CanBeUsed));
        Assert.False(game.Run.Root.Find("Chapter1")!.Find("Lock")!.IsActive);
        Assert.Null(game.Run.Root.Find("Chapter3")!.Find("Lock")); // there is no fourth one to sell

        // Paid and opened in one go, should the power fail: the file before has neither.
        game.Run.Disk.Finish();
        // This is the state before the last saving. If paying and opening were saved one after the
        // other, it would hold one without the other.
        var before = BinaryRecords.Read<TQGameData>(File.ReadAllBytes(Path.Combine(game.Run.DataFolder, "Ann_settings.before")))!;
        Assert.Equal((50, 1), (before.treasure, before.levelData.chapters.Count));
    }

    /// <summary>The next chapter costs all leaves: whoever has won everything goes back for those that he has missed.</summary>
    [Theory]
    [InlineData(5, 0, "Level6")]
    [InlineData(8, 2, "Level3")]
    [InlineData(8, 8, null)]
    public void The_map_shows_where_it_goes_on(int won, int withAllLeaves, string? next)
    {
        using var game = new AcornGame();
        game.Run.Do(() =>
        {
            // The first levels get all 3 leaves and the rest of the won ones get 1. With 8 and 2,
            // the first that lacks some has index 2, which is Level3.
            for (var level = 0; level < won; level++)
                game.Settings.data.levelData.LevelCompleted(new TQAddress(0, level), level < withAllLeaves ? 3 : 1);
            game.Run.Newest<TQSceneManager>()!.LoadScene("GameLevel");
        });
        game.Until(() => game.Scene == "GameLevel" && game.IsReady);

        var guide = game.Run.Root.Find("Guide1")!;
        // The guide is matched to a level by its place. Single fails if no level or more than one
        // is there, so a guide standing beside the levels is noticed.
        Assert.Equal(next, guide.IsActive ? game.Run.Root.Find("Chapter1/Levels")!.Children.Single(level => level.WorldPosition == guide.WorldPosition).Name : null);
    }

    [Fact]
    public void Each_child_has_a_file_of_its_own()
    {
        using var game = new AcornGame();
        game.Run.Do(() => game.Settings.coins = 7);
        game.Run.Do(() => game.Run.Story.ProfileName = "../Tom");
        Assert.Equal(25, Ask(() => game.Settings.coins));
        // A change is needed for the second child, so that there is a file of his to be found
        // below.
        game.Run.Do(() => game.Settings.coins++);
        game.Run.Do(() => game.Run.Story.ProfileName = "Ann");

        Assert.Equal(7, Ask(() => game.Settings.coins));
        game.Run.Disk.Finish();
        // The slash in the name is written as %2f, so the file stays in the folder of the game.
        // GetFiles promises no order, hence the sorting.
        Assert.Equal(["..%2fTom_settings.dat", "Ann_settings.dat"], Directory.GetFiles(game.Run.DataFolder, "*.dat").Select(Path.GetFileName).Order(StringComparer.Ordinal));

        // Reads a value inside Do, as the game itself would, and hands it out through a local.
        T Ask<T>(Func<T> question)
        {
            var answer = default(T)!;
            game.Run.Do(() => answer = question());
            return answer;
        }
    }

    /// <summary>
    /// A failed saving must not lose the coins: it is tried again after a while, or by the next
    /// settings object if the first is destroyed before.
    /// </summary>
    [Fact]
    public void What_finds_no_room_on_the_disk_is_written_later()
    {
        using var game = new AcornGame();
        game.Run.Disk.Finish();
        FillDisk();
        game.Run.Do(() => game.Settings.coins = 77);
        game.Run.Advance(1.2);
        Assert.Equal(77, Written());
        // Shows that the first attempt really failed; otherwise 77 in the file would prove
        // nothing.
        Assert.Contains(game.Run.Log.Lines, static line => line.Contains("could not be written"));

        // Also by the next visit, if the child has left before.
        FillDisk();
        game.Run.Do(() =>
        {
            // Changed and destroyed in one go, so no time is left for another attempt, and the
            // file still has 77.
            game.Settings.coins = 88;
            game.Settings.Object.Destroy();
        });
        Assert.Equal(77, Written());
        game.Run.Do(() => game.Run.Root.Add(new TQGameSettings()));
        Assert.Equal((88, 88), (game.Settings.coins, Written()));

        // Writing to /dev/full fails as on a full disk. The link cannot be created where a file of
        // that name exists, so the second call also needs the first one gone.
        void FillDisk() => File.CreateSymbolicLink(Path.Combine(game.Run.DataFolder, "Ann_settings.new"), "/dev/full");

        int Written()
        {
            game.Run.Disk.Finish();
            return BinaryRecords.Read<TQGameData>(File.ReadAllBytes(Path.Combine(game.Run.DataFolder, "Ann_settings.dat")))!.coins;
        }
    }

    /// <summary>Somebody may have tidied it away.</summary>
    [Fact]
    public void The_folder_for_a_new_child_need_not_be_there()
    {
        using var game = new AcornGame();
        // Finishes pending writing first, which could otherwise bring back the folder or the file
        // of the first child.
        game.Run.Disk.Finish();
        Directory.Delete(game.Run.DataFolder, recursive: true);
        // The name is assigned before the coins, so the 7 belongs to Tom and has to be saved in a
        // folder that is no longer there.
        game.Run.Do(() => (game.Run.Story.ProfileName, game.Settings.coins) = ("Tom", 7));
        game.Run.Disk.Finish();
        Assert.Equal(["Tom_settings.dat"], Directory.GetFiles(game.Run.DataFolder, "*.dat").Select(Path.GetFileName));
    }

    /// <summary>
    /// Coins of 90 mean that the file was read, 25 that the game began anew. Only in the second
    /// case must the found bytes be kept unchanged in the .damaged file.
    /// </summary>
    [Theory]
    [InlineData("torn", 25)]
    [InlineData("tail", 90)] // older versions left the rest of a longer file behind
    [InlineData("other", 25)]
    [InlineData("empty", 25)]
    public void A_file_that_cannot_be_read_is_kept_aside(string kind, int coins)
    {
        using var game = new AcornGame();
        var path = game.Settings.FilePath();
        byte[] whole = BinaryRecords.Write(new TQGameData(90));
        // In turn: the last 40 bytes missing, the last 90 repeated behind the end, a record of
        // another type, and one of game data made without a number of coins.
        byte[] found = kind switch { "torn" => whole[..^40], "tail" => [.. whole, .. whole[^90..]], "other" => BinaryRecords.Write(new TQLevel()), _ => BinaryRecords.Write(new TQGameData()) };
        game.Run.Disk.Finish();
        // No earlier copy may supply the coins, so that the result depends on the prepared file
        // alone.
        File.Delete(Path.ChangeExtension(path, ".before"));
        File.WriteAllBytes(path, found);

        game.Run.Do(game.Settings.Load);
        game.Run.Disk.Finish();

        Assert.Equal(coins, game.Settings.coins);
        Assert.Equal(coins == 25, File.Exists(Path.ChangeExtension(path, ".damaged")) && File.ReadAllBytes(Path.ChangeExtension(path, ".damaged")).AsSpan().SequenceEqual(found));
    }

    [Fact]
    public void Progress_comes_back_as_it_was()
    {
        var data = new TQGameData(5) { treasure = 4, music = false, selectedLevel = new TQAddress(1, 3) };
        data.levelData.UnlockChapter(1);
        data.levelData.LevelCompleted(new TQAddress(0, 2), 2);
        // Only what is new counts: 3 after 2 adds 1, and 1 after 3 adds nothing and does not lower
        // the best.
        Assert.Equal(1, data.levelData.LevelCompleted(new TQAddress(0, 2), 3));
        Assert.Equal(0, data.levelData.LevelCompleted(new TQAddress(0, 2), 1));
        Assert.Equal((2, 0), (data.levelData.LevelCompleted(2), data.levelData.LevelCompleted(2))); // the first level

        var read = BinaryRecords.Read<TQGameData>(BinaryRecords.Write(data))!;

        Assert.Equal((5, 4, false, true, "level_1_3"), (read.coins, read.treasure, read.music, read.sound, (string)read.selectedLevel));
        // Five leaves are the 3 of this level and the 2 of the first. They are counted apart from
        // the treasure of 4 above, which is what can be spent.
        Assert.Equal((2, 5, 3), (read.levelData.chapters.Count, read.levelData.allCollectedTreasureCount, read.levelData.DataForAddress(new TQAddress(0, 2))!.treasure));
        // Only chapters 0 and 1 are open, so an address in chapter 2 has no data; asking for it
        // gives null and no exception.
        Assert.Null(read.levelData.DataForAddress(new TQAddress(2, 0)));
    }

    /// <summary>
    /// The switch for all sounds has to stop the music as well as its own switch does, and each
    /// must bring it back without a new start of the level.
    /// </summary>
    [Fact]
    public void Both_switches_silence_the_music_at_once()
    {
        using var game = Running(Level("@...#"));
        Assert.True(Plays());
        foreach (var name in new[] { "MusicToggle", "SoundToggle" })
        {
            game.Tap("PauseButton");
            game.Wait(0.5);
            game.Tap(name);
            game.Wait(0.1);
            Assert.False(Plays());
            game.Wait(0.5); // a double click is one
            game.Tap(name);
            game.Wait(0.1);
            Assert.True(Plays());
            game.Tap("GoOn");
            game.Wait(0.5);
        }

        bool Plays() => game.Run.Newest<TQSoundManager>()!.sounds.Exists(sound => sound is { name: "acorn", isPlaying: true });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Buttons_go_by_the_switch_for_sounds_too(bool isOn)
    {
        using var game = Running(Level("@...#"));
        game.Run.Do(() => game.Settings.sound = isOn);
        game.Wait(1);
        game.Tap("PauseButton");

        // Loudness is checked too, because a voice that plays silently is not heard and must not
        // count as a sound.
        Assert.Equal(isOn, game.Run.Sound.Voices.ToArray().Any(voice => voice.Clip == game.Run.Content.Find<Clip>("tap") && voice.Loudness > 0));
    }

    /// <summary>
    /// Coming back must not set him running by itself: the pause panel is open, and he is exactly
    /// where he was when the game had lost the focus for half a second.
    /// </summary>
    [Fact]
    public void Who_looks_elsewhere_finds_the_runner_at_rest()
    {
        using var game = Running(Level("@..................."));
        game.Run.Take(new FocusEvent(false));
        game.Wait(0.5);
        var place = game.Player!.Object.Position;
        game.Run.Take(new FocusEvent(true));
        game.Wait(0.5);

        Assert.True(game.IsOpen("Pause") && game.Player.Object.Position == place);
    }

    /// <summary>The run had ended before the finger was lifted.</summary>
    [Fact]
    public void Whoever_wants_a_rest_while_he_falls_gets_one_panel()
    {
        using var game = Running(Level("@....^....."));
        game.Until(() => !game.Player!.Started);
        // The middle is asked for once, so press and release hit the same spot and would make a
        // full click on the button.
        var pause = game.MiddleOf("PauseButton");
        game.Run.Take(new PressEvent(0, pause));
        game.Until(() => game.IsOpen("GameOver"));
        game.Run.Take(new ReleaseEvent(0, pause));
        game.Wait(0.5);

        Assert.Equal((true, false), (game.IsOpen("GameOver"), game.IsOpen("Pause")));
    }

    [Fact]
    public void Grown_ups_can_write_and_rate_where_there_is_an_address()
    {
        using var game = new AcornGame();
        List<string> pages = [];
        // The pages are collected in a list, so the test sees which were asked for and in which
        // order.
        game.Run.PageAsked += page => pages.Add(page.AbsoluteUri);
        game.Tap("Gear");
        game.Wait(0.5);
        // With no address set both buttons are hidden, and they are looked at again only after the
        // panel was closed and opened anew.
        Assert.Equal((false, false), (game.Run.Root.Find("Contact")!.IsActive, game.Run.Root.Find("Rate")!.IsActive));
        game.Tap("SettingsClose");
        game.Wait(0.5);

        (game.Settings.supportEmail, game.Rules.storePage) = ("hello@example.com", "https://example.com/game");
        game.Tap("Gear");
        game.Wait(0.5);
        game.Tap("Contact");
        game.Tap("Rate");

        Assert.Equal(["mailto:hello@example.com?subject=Hi%20Vantor%20Lumenwise&body=", "https://example.com/game"], pages);
    }

    /// <summary>With coins that turn, a midge and a burr. The physics library leaves some wherever a body touches an edge.</summary>
    [Fact]
    public void A_frame_of_a_run_leaves_next_to_no_garbage()
    {
        using var game = Running(Level("....#g....#....ooo....m..", "....#######..............", ".........................", "@........................", "#########################"));
        // Lets the costs of the start pass before measuring. Crossing the 25 columns takes about 6
        // seconds, so a turn at the wall is behind him too.
        game.Wait(8);
        Assert.True(game.Player is { Started: true });

        Assert.InRange(game.Run.Garbage(300), 0, 300);
    }

    /// <summary>
    /// Speed upwards, negative while he falls. It needs a runner, so it cannot be asked once he is
    /// gone.
    /// </summary>
    private static float Up(AcornGame game) => game.Player!.Object.Get<Body>()!.Velocity.Y;

    /// <summary>In place of the first two levels: what stands on the ground, or more rows than one with all their ground.</summary>
    private static (string, string) Level(params string[] rows)
    {
        // Keeps the shipped text up to its list of levels and writes a list of two in its place,
        // so the other settings stay as they are shipped.
        var shipped = File.ReadAllText(Path.Combine(TestRun.ContentFolder(), "bundles/platformer/levels/platformer.json"));
        var wide = rows.Max(row => row.Length);
        // Three blocks in a row count as ground drawn by the caller. Otherwise a full row is added
        // below, so a wall drawn in single blocks still gets its ground.
        string[] ground = rows.Any(row => row.Contains("###")) ? [] : [new('#', wide)];
        // An empty row goes on top, short rows are filled with dots, and a block closes each side:
        // "@.F" becomes "#...#", "#@.F#" and "#####". So a letter's column is its index plus one.
        var map = string.Join("\", \"", ((string[])["", .. rows, .. ground]).Select(row => $"#{row.PadRight(wide, '.')}#"));
        // Both levels get the same map, so whoever goes on to the next one finds a known level
        // there too.
        var levels = new[] { "level_0_0", "level_0_1" }.Select(name => $"{{ \"name\": \"{name}\", \"map\": [ \"{map}\" ] }}");
        return ("levels/platformer", $"{shipped[..shipped.IndexOf("\"levels\"")]}\"levels\": [ {string.Join(", ", levels)} ] }}");
    }

    /// <summary>It has just started.</summary>
    private static AcornGame Running((string, string) level, double framesASecond = 60)
    {
        var game = new AcornGame("level_0_0", framesASecond, level);
        game.Tap();
        // A tap is known only to the next frame, so the start can be checked only after a short
        // wait. The caller owns the game and has to dispose it.
        game.Wait(0.05);
        Assert.True(game.Player!.Started);
        return game;
    }
}
