/*
 * Plays the painting maze through a test harness and checks what comes of it: where the hero
 * stops, which state the game is in, what is stored and which panels are open. The tests open a
 * MazeGame, apart from the one on ObjectPooler, which builds bare scenes with TestRun. Level turns
 * rows of text into a stage template that is handed in as a file, so its name has to be the one
 * given to MazeGame. Wait, Until and Frame let game time pass between an input and its check.
 */
using Lumenwise.Adventure.Speech;
using Lumenwise.Game.Media;
using Microsoft.Xna.Framework.Input;
using Mirewold;
using Mirewold.CryptPaint;
using Mirewold.CryptPaint.Players;
using Mirewold.CryptPaint.Tiles;
using Mirewold.CryptPaint.UI;

namespace Lumenwise.Tests.Minigames;

/// <summary>
/// In the maps # is a wall, @ the start, . a cell to paint and x a pit. Column c of row r, both
/// counted from 0, is the point (c, -1 - r), so an @ in the third column of the third row stands at
/// (2, -3). Several maps have a cell walled off from the hero: it can't be painted, so the stage
/// isn't won while something else is tested.
/// </summary>
public sealed class MazeTests
{
    /// <summary>A cell in every physics step, whatever the frames are like.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(50)]
    [InlineData(25)]
    [InlineData(7)]
    public void A_slide_paints_every_cell_on_its_way(double framesASecond)
    {
        using var maze = new MazeGame("level_2_0", framesASecond, files: Level("#########", "#@......#", "#######.#", "#...┘.#.#", "#.#####.#", "#.......#", "#########")).Begin();

        // R, D, L and U lead round the outer way to (1, -4). The next R ends at the corner piece
        // in column 4, and the last U meets a wall. The cell behind the piece, 5:-4, stays
        // unpainted, so the game goes on.
        maze.Slide("RDLURU");

        Assert.Equal(GameState.Playing, maze.Game.State);
        Assert.Equal(new Point(4, -4), maze.Hero);
        Assert.Equal(["5:-4"], maze.Unpainted);
    }

    /// <summary>Whoever draws a stage may see a wall in quarters. In the game the walls look as their neighbours tell them to.</summary>
    [Fact]
    public void The_quarters_of_a_wall_are_gone_when_the_stage_is_built()
    {
        // The wall and its child both start with art, and the tile points to the two of them, so
        // the check for null has something to find.
        const string wall = """{ "name": "Wall", "WallTile": { "m_TopLeftRenderer": "Quarter", "m_DownRightRenderer": "Wall" }, "Picture": { "art": "ui/signs#up" }, "children": [ { "name": "Quarter", "Picture": { "art": "ui/signs#up" } } ] }""";
        using var maze = new MazeGame("level_2_0", files: [("templates/wall.json", wall), Level("####", "#@.#", "####")]).Begin();

        var walls = maze.Run.Root.FindAll<WallTile>();
        // Four walls above, two at the sides and four below.
        Assert.Equal(10, walls.Count);
        Assert.All(walls.SelectMany(one => one.Object.FindAll<Picture>()), quarter => Assert.Null(quarter.art));
    }

    [Fact]
    public void A_slide_takes_a_physics_step_for_each_cell()
    {
        // At 50 frames a second a frame lasts 0.02 s, which is also the wait in the loop, so each
        // reading is one frame after the last.
        using var maze = new MazeGame("level_2_0", framesASecond: 50, files: Level("########", "#@.....#", "########", "#.######", "########")).Begin();
        maze.Swipe('R');
        maze.Until(() => maze.Hero.X > 1);

        List<int> way = [];
        // The wait follows the reading, so the first value is the cell where Until stopped. He
        // gains one cell each time up to 6, and the sixth reading shows that the wall holds him.
        for (var i = 0; i < 6; i++, maze.Wait(0.02))
            way.Add(maze.Hero.X);

        Assert.Equal([2, 3, 4, 5, 6, 6], way);
    }

    // From the right side counter-clockwise, in degrees; the length is that of the whole stroke.
    [Theory]
    [InlineData(20, 60, 4, 3)]
    [InlineData(300, 60, 4, 3)]
    [InlineData(45, 60, 3, 2)]
    [InlineData(150, 60, 3, 2)]
    [InlineData(200, 60, 2, 3)]
    [InlineData(210, 60, 2, 3)]
    [InlineData(250, 60, 3, 4)]
    [InlineData(0, 8, 3, 3)]
    [InlineData(0, 9, 4, 3)]
    public void A_stroke_leads_where_it_points(double angle, double length, int x, int row)
    {
        // Each direction has one free cell, so his place afterwards tells how the stroke was read.
        // A length of 8 is too short and 9 is enough; 300 degrees still counts as right, and 150
        // as up.
        using var maze = new MazeGame("level_1_1", files: Level("level_1_1", "#######", "#######", "###.###", "##.@.##", "###.###", "####.##", "#######")).Begin();

        var (sin, cos) = Math.SinCos(angle * Math.PI / 180);
        // Screen y grows downwards, so the sine is negated: 45 degrees with length 60 gives about
        // (42, -42), up and to the right.
        maze.Stroke(new Vector2((float)(cos * length), (float)(-sin * length)));
        maze.Wait(0.3);

        Assert.Equal(new Point(x, -1 - row), maze.Hero);
    }

    /// <summary>
    /// Both cases drag about 120 to the right and differ in time alone. In 0.4 s that is 300 a
    /// second, and he goes to column 4; in 1.5 s it is 80 a second, and he stays in 3.
    /// </summary>
    [Theory]
    [InlineData(0.4, 4)]
    [InlineData(1.5, 3)]
    public void A_child_needs_not_be_quick_but_a_drag_is_no_swipe(double seconds, int x)
    {
        using var maze = new MazeGame("level_1_1", files: Level("level_1_1", "#######", "#######", "###.###", "##.@.##", "###.###", "####.##", "#######")).Begin();

        maze.Run.Take(new PressEvent(0, new Vector2(360, 900)));
        // The finger moves on frame by frame and isn't lifted, so the swipe has to be recognised
        // while it is under way.
        for (var passed = 0.0; passed < seconds; passed += 1 / 60.0)
        {
            maze.Run.Take(new MoveEvent(0, new Vector2(360 + (float)(passed / seconds * 120), 900)));
            maze.Run.Frame(1 / 60.0);
        }

        maze.Wait(0.3);
        Assert.Equal(x, maze.Hero.X);
    }

    /// <summary>Not what a finger does on a button, or did before the game began, or where another one was.</summary>
    [Fact]
    public void Only_a_swipe_is_a_swipe()
    {
        // All nine cells are open and he stands in the middle, so a swipe read by mistake would
        // move him, whatever its direction.
        using var maze = new MazeGame("level_2_0", files: Level("#####", "#...#", "#.@.#", "#...#", "#####"));
        var early = new Vector2(300, 900);
        maze.Run.Take(new PressEvent(0, early));
        maze.Begin();
        Drag(early + Vector2.One);

        var gear = maze.MiddleOf("Gear");
        // The drag from here is 12 long, more than a swipe needs, but it starts on a button.
        maze.Run.Take(new PressEvent(0, gear));
        Drag(gear - new Vector2(12, 0));
        maze.Run.Call("Settings.GUISettings.Close");
        maze.Wait(0.6);

        // Finger 1 comes and goes elsewhere. Finger 0 then moves by 1 each way, but measured from
        // the other's place that would be a stroke of some 360.
        maze.Run.Take(new PressEvent(1, new Vector2(500, 600)));
        maze.Run.Take(new PressEvent(0, early));
        maze.Wait(0.02);
        maze.Run.Take(new ReleaseEvent(1, new Vector2(500, 600)));
        Drag(early + Vector2.One);

        // Moves finger 0, checks that the hero is still in the middle, and lifts the finger last,
        // so that the next part can press it anew.
        void Drag(Vector2 to)
        {
            maze.Wait(0.02);
            maze.Run.Take(new MoveEvent(0, to));
            maze.Wait(0.2);
            Assert.Equal(new Point(2, -3), maze.Hero);
            maze.Run.Take(new ReleaseEvent(0, to));
            maze.Wait(0.02);
        }
    }

    [Fact]
    public void A_hand_may_rest_on_the_maze()
    {
        using var maze = new MazeGame("level_2_0", files: Level("#####", "#...#", "#.@.#", "#...#", "#####")).Begin();
        maze.Run.Take(new PressEvent(1, new Vector2(500, 1000)));
        maze.Wait(1.1);
        maze.Slide("U");
        var place = maze.Hero;
        // Without this check the last one would also pass for a hero who can't move at all while a
        // finger rests.
        Assert.NotEqual(new Point(2, -3), place);

        // From a finger just put down a stroke of 12 would be long enough, but this one has been
        // resting since before the slide.
        maze.Run.Take(new MoveEvent(1, new Vector2(512, 1000))); // it trembles
        maze.Wait(0.5);
        Assert.Equal(place, maze.Hero);
    }

    /// <summary>The finger that has swiped before stays down.</summary>
    [Fact]
    public void The_other_hand_swipes_on()
    {
        using var maze = new MazeGame("level_2_0", files: Level("#####", "#...#", "#.@.#", "#...#", "#####")).Begin();
        maze.Run.Take(new PressEvent(1, new Vector2(500, 1000)));
        maze.Wait(0.02);
        maze.Run.Take(new MoveEvent(1, new Vector2(500, 900)));
        maze.Wait(1.5);
        var place = maze.Hero;
        maze.Run.Take(new PressEvent(0, new Vector2(300, 700)));
        // Finger 0 goes down by 160 in four steps, opposite to the first swipe, so he has room to
        // move unless finger 1 still holds the control.
        for (var y = 740; y <= 860; y += 40)
        {
            maze.Wait(0.02);
            maze.Run.Take(new MoveEvent(0, new Vector2(300, y)));
        }

        maze.Wait(0.5);
        Assert.NotEqual(place, maze.Hero);
    }

    /// <summary>He thinks with the finger on the screen, and his other hand comes down there.</summary>
    [Fact]
    public void Whoever_has_swiped_swipes_on()
    {
        using var maze = new MazeGame("level_2_0", files: Level("#####", "#...#", "#.@.#", "#...#", "#####")).Begin();
        Do(new PressEvent(0, new Vector2(300, 900)), 0.02);
        Do(new MoveEvent(0, new Vector2(300, 840)), 2.5);
        var place = maze.Hero;
        Do(new PressEvent(1, new Vector2(500, 1000)), 0.3);
        // The second swipe goes 60 to the right in two moves, with no new press of finger 0.
        // Neither the long pause nor the arrival of finger 1 may take the control from it.
        Do(new MoveEvent(0, new Vector2(330, 840)), 0.02);
        Do(new MoveEvent(0, new Vector2(360, 840)), 0.5);
        Assert.NotEqual(place, maze.Hero);

        void Do(InputEvent happened, double seconds)
        {
            maze.Run.Take(happened);
            maze.Wait(seconds);
        }
    }

    [Fact]
    public void The_first_stage_takes_only_the_swipes_that_the_hand_shows()
    {
        // No map is drawn here, so the expected places depend on the stage that MazeGame opens by
        // itself.
        using var maze = new MazeGame().Begin();

        maze.Slide("URLR");
        Assert.Equal(new Point(7, -11), maze.Hero);
        var hand = maze.Run.Root.Find("Tutorial/Hand")!;
        Assert.Equal((90, -90), (hand.Turn, hand.Find("Finger")!.Turn)); // it moves upwards and stays upright

        maze.Slide("ULD");
        Assert.Equal(GameState.Win, maze.Game.State);
    }

    /// <summary>The slide that paints the last cell ends in a pit: won is won, and once.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(25)]
    public void Whoever_has_painted_everything_has_won(double framesASecond)
    {
        using var maze = new MazeGame("level_2_1", framesASecond, files: Level("level_2_1", "######", "#@..x#", "######")).Begin();

        // Columns 2 and 3 are painted before he reaches the pit in column 4, so the win comes
        // first and the pit must not undo it.
        maze.Slide("R");

        // The stored suffix goes from 1 to 2. A second win would move the stored progress on
        // again, and a loss would show in the state.
        Assert.Equal((GameState.Win, 2, 2, 4), (maze.Game.State, maze.Stored(Consts.PREFS_CURRENT_LEVEL), maze.Stored(Consts.PREFS_CURRENT_LEVEL_SUFFIX), maze.Stored(Consts.PREFS_CURRENT_COINS)));
    }

    [Fact]
    public void A_coin_is_there_once()
    {
        using var maze = new MazeGame("level_2_0", files: Level("#####", "#@.##", "#####", "#..##", "#####")).Begin();

        maze.Slide("RLRLR");

        // Three cells are open besides the start, two of them out of reach. The swipes enter the
        // third one three times, but its coin may count once: 2 are left, and 3 - 2 = 1 is
        // collected.
        var left = maze.Run.Root.FindTagged("Coin").Count(coin => coin.Get<Collider>()!.Enabled);
        Assert.Equal(3 - left, maze.Game.CollectedCoins);
    }

    [Fact]
    public void A_stage_with_nothing_to_paint_but_the_start_can_be_built()
    {
        // The start gets no coin, so building the stage has to cope with an empty set of cells for
        // them.
        using var maze = new MazeGame("level_2_0", files: Level("###", "#@#", "###")).Begin();

        Assert.Empty(maze.Run.Root.FindTagged("Coin"));
    }

    // Where he goes, and how long he may stay there.
    [Theory]
    [InlineData("#..@...◄#", "", 3)]
    [InlineData("#@..v...#", "", 3)]
    [InlineData("#@...x..#", "R", 1)]
    public void Hazards_end_the_run(string row, string swipes, double seconds)
    {
        // A v in the data becomes < in the map. The first two rows need no swipe, as waiting is
        // enough to lose. The walled row below keeps cells unpainted, so he can't win before the
        // hazard has done its work.
        using var maze = new MazeGame("level_2_0", files: Level("#########", row.Replace('v', '<'), "#########", "#.......#", "#########")).Begin();

        maze.Slide(swipes);
        maze.Wait(seconds);

        Assert.Equal(GameState.Lose, maze.Game.State);
    }

    [Theory]
    [InlineData("", GameState.Lose)]
    [InlineData("L", GameState.Playing)]
    public void Spikes_get_whoever_stays_beside_them(string swipes, GameState state)
    {
        using var maze = new MazeGame("level_2_0", files: Level("#########", "#@...*..#", "#########")).Begin();
        maze.Swipe('R');
        maze.Wait(0.3);

        // Both cases have gone to the cell beside the spikes. The empty string leaves him there
        // for the next second, L takes him away in time.
        maze.Slide(swipes);
        maze.Wait(1);

        Assert.Equal(state, maze.Game.State);
    }

    [Fact]
    public void A_revived_hero_has_paid_once_and_is_safe_until_he_moves()
    {
        using var maze = new MazeGame("level_2_0", files: Level("#########", "#@.....◄#", "#.#######", "#########")).Begin();
        maze.Store(Consts.PREFS_CURRENT_COINS, 12);
        maze.Until(() => maze.Game.State == GameState.Lose);
        maze.Wait(0.6);

        // Going on costs 5 coins: of 12, 7 are left if he pays once, and 2 would be left if the
        // second call charged him again.
        maze.Run.Call("Lose.GUILose.BuyToContinue");
        maze.Run.Call("Lose.GUILose.BuyToContinue");
        maze.Run.Call("Lose.GUILose.Close");
        maze.Tap("WayOut"); // he comes back while he is asked whether he goes home
        maze.Wait(1);
        // The question is still open, so this swipe must not count as his move. If it did, he
        // would lose his protection and the 4 seconds below would end the run.
        maze.Slide("L");
        maze.Tap("Stay");
        maze.Wait(4);

        Assert.Equal((GameState.Playing, 7), (maze.Game.State, maze.Stored(Consts.PREFS_CURRENT_COINS)));

        // Opening a panel doesn't make him vulnerable, moving does.
        maze.Run.Call("Display.GameDisplay.ShowSetting");
        maze.Run.Call("Settings.GUISettings.Close");
        maze.Wait(3);
        Assert.Equal(GameState.Playing, maze.Game.State);

        // The same swipe with nothing open ends his safety, and the hazard gets him.
        maze.Slide("L");
        maze.Wait(2);
        Assert.Equal(GameState.Lose, maze.Game.State);
    }

    [Fact]
    public void Without_coins_the_level_begins_anew_when_the_last_petal_has_fallen()
    {
        using var maze = new MazeGame("level_2_1", files: Level("level_2_1", "######", "#@x..#", "######")).Begin();
        // One coin less than it costs to go on.
        maze.Store(Consts.PREFS_CURRENT_COINS, 4);
        maze.Slide("R");

        Assert.False(maze.Run.Get<Button>("GoOn").CanBeUsed);
        // Called past the disabled button, the method has to refuse by itself: the 4 coins stay,
        // and the log gets its line.
        maze.Run.Call("Lose.GUILose.BuyToContinue");
        maze.Wait(0.9);
        Assert.Equal("7s", maze.Run.Get<Label>("Seconds").text); // the question is still read aloud
        maze.Until(() => !TextToSpeechManager.Instance.IsReading);
        // The same 0.9 s that changed nothing before now take the label from 7 to 6, because the
        // countdown waits for the voice to end.
        maze.Wait(0.9);
        Assert.Equal("6s", maze.Run.Get<Label>("Seconds").text);
        maze.Until(() => maze.Game.State == GameState.StartUp);

        // The level starts from its first stage again, so the suffix falls from 1 to 0, while the
        // coins are untouched.
        Assert.Equal((2, 0, 4), (maze.Stored(Consts.PREFS_CURRENT_LEVEL), maze.Stored(Consts.PREFS_CURRENT_LEVEL_SUFFIX), maze.Stored(Consts.PREFS_CURRENT_COINS)));
        Assert.Contains("User has not enough money!", maze.Run.Log.Lines);
    }

    [Fact]
    public void After_the_last_level_there_is_more_to_come()
    {
        using var maze = new MazeGame("level_12_2", files: Level("level_12_2", "#####", "#@.##", "#####")).Begin();

        maze.Slide("R");
        maze.Wait(1);
        // No stage follows level_12_2, so the level stays 12 and the suffix returns to 0. Playing
        // from the start must then lead to level 1 and not to this stored one.
        Assert.Equal((12, 0), (maze.Stored(Consts.PREFS_CURRENT_LEVEL), maze.Stored(Consts.PREFS_CURRENT_LEVEL_SUFFIX)));
        Assert.True(maze.Run.Root.Find("Done3")!.IsActive);

        maze.Run.Call("ComingSoon.GUIComingSoon.PlayFromStart");
        maze.Until(() => maze.Game.State == GameState.Playing);
        Assert.Equal("Level 1", maze.Run.Get<Label>("LevelText").text);
    }

    [Fact]
    public void A_tap_leads_to_the_next_stage_one_more_swipe_does_not()
    {
        using var maze = new MazeGame("level_2_0", files: Level("#####", "#@.##", "#####")).Begin();
        // The first R paints the last free cell and wins. The second falls on a finished stage and
        // must change nothing.
        maze.Slide("RR");
        maze.Wait(0.6);
        Assert.Equal(GameState.Win, maze.Game.State);
        // Read before the tap: music started anew for the next stage would count from 0 again and
        // fall behind this value.
        var tune = maze.Run.Get<Source>("Music").Time;

        maze.Run.Tap(360, 900);
        maze.Until(() => maze.Game.State == GameState.Playing);

        Assert.Equal(1, maze.Stored(Consts.PREFS_CURRENT_LEVEL_SUFFIX));
        Assert.False(maze.Run.Root.Find("Instruction")!.Shown);
        Assert.True(maze.Run.Get<Source>("Music").Time > tune); // it goes on
    }

    /// <summary>He is asked over whatever there is. If he stays, all is as it was.</summary>
    [Theory]
    [InlineData("#@.##", "", 0, GameState.StartUp)]
    [InlineData("#@.##", "R", 1, GameState.Win)]
    [InlineData("#@x.#", "R", 1, GameState.Lose)]
    public void There_is_always_a_way_home(string row, string swipes, double seconds, GameState state)
    {
        using var maze = new MazeGame("level_2_0", files: Level("#####", row, "#####"));
        // The first case asks before Begin is called, the other two when the stage has been won or
        // lost.
        if (state == GameState.StartUp)
            maze.Wait(0.3); // in the middle of the black
        else
            maze.Begin().Slide(swipes);
        maze.Wait(seconds);

        maze.Tap("WayOut");
        Assert.True(maze.Run.Root.Find("ExitPanel")!.Shown);
        maze.Tap("Stay");
        maze.Wait(0.1);

        Assert.Equal((state, false), (maze.Game.State, maze.Run.Root.Find("ExitPanel")!.Shown));
        // After a win he may stay where he is. From the start and after a loss the game has to
        // reach Playing with no further touch, which shows that the question hasn't brought it to
        // a halt.
        maze.Until(() => maze.Game.State == GameState.Playing || state == GameState.Win, 20);
    }

    [Fact]
    public void Behind_an_open_panel_nobody_plays()
    {
        using var maze = new MazeGame("level_3_0", files: Level("level_3_0", "#######", "#@...##", "#.#####", "#######"));
        maze.Run.Do(() => GUIHelp.Known.Clear()); // something is new here
        maze.Wait(0.3);
        maze.Tap("Gear"); // while the stage still fades in
        maze.Begin().Wait(0.5); // until it has come down
        maze.Slide("R");
        Assert.Equal(1, maze.Hero.X);

        maze.Tap("WayOut");
        maze.Tap("Stay");
        // Closing the question must not free the game, as the settings beneath it are still open.
        maze.Slide("R");
        Assert.Equal(1, maze.Hero.X);

        maze.Tap("SettingsClose");
        maze.Wait(0.6);
        // With the last panel gone the same swipe runs from column 1 to the wall behind column 4.
        maze.Slide("R");
        Assert.Equal(4, maze.Hero.X);
    }

    /// <summary>Not even while it still comes down.</summary>
    [Fact]
    public void Under_a_page_of_help_nothing_can_be_touched()
    {
        using var maze = new MazeGame(files: Level("level_1_0", "#####", "#@..#", "#####"));
        maze.Run.Take(new KeyEvent(Keys.Escape, IsDown: true)); // before the game is set up
        maze.Wait(0.1);
        maze.Tap("Stay");
        maze.Begin();
        maze.Tap("Gear");
        maze.Wait(0.6);

        maze.Tap("HelpButton");
        // The page of help is still on its way down, but this tap must not reach the button
        // beneath it. The settings are therefore still there a second later.
        maze.Tap("SettingsClose");
        maze.Wait(1);
        Assert.True(maze.Run.Root.Find("SettingsClose")!.IsActive);

        maze.Tap("PaintNext");
        maze.Wait(0.5);
        // PaintNext has ended the help, so the same tap now closes the settings and the swipe can
        // reach column 3.
        maze.Tap("SettingsClose");
        maze.Wait(0.6);
        maze.Slide("R");
        Assert.Equal(3, maze.Hero.X);
    }

    /// <summary>However the child before him has left the game.</summary>
    [Fact]
    public void Each_child_is_told_what_is_new_to_him()
    {
        using var first = new MazeGame("level_1_0");
        // CurrentGameAction is static and outlives a game. NEXT is what an earlier child could
        // have left there, and the instruction has to appear all the same.
        first.Run.Do(() => GlobalData.CurrentGameAction = GameAction.NEXT);
        first.Begin();
        Assert.True(first.Run.Root.Find("Instruction")!.Shown);

        using var third = new MazeGame("level_3_0");
        // The tuple with its discard lets a single expression set the action and also take 3 out
        // of the static Known, so that the help for this level is due again.
        third.Run.Do(() => (GlobalData.CurrentGameAction, _) = (GameAction.RESTART, GUIHelp.Known.Remove(3)));
        third.Begin();
        third.Until(() => third.Run.Root.Find("Corner")!.IsActive);

        // Once is enough.
        third.Run.Do(third.Game.RestartLevel);
        // Waiting for StartUp first makes sure that Begin meets the restarted level and not the
        // one still running.
        third.Until(() => third.Game.State == GameState.StartUp);
        third.Begin().Wait(1);
        Assert.False(third.Run.Root.Find("Corner")!.IsActive);
    }

    [Fact]
    public void Coins_are_the_same_everywhere()
    {
        using var maze = new MazeGame("level_2_0", files: Level("#########", "#@.....◄#", "#.#######", "#########")).Begin();
        maze.Store(Consts.PREFS_CURRENT_COINS, 9);
        maze.Until(() => maze.Game.State == GameState.Lose);
        maze.Wait(0.6);

        maze.Tap("GoOn");
        maze.Until(() => maze.Game.State == GameState.Playing);
        maze.Tap("Coins");
        maze.Wait(0.6);

        // 9 coins less the 5 for going on leave 4. The display and the shop must agree on that,
        // and the card at index 1 must be marked as too dear.
        Assert.Equal(("4", "4"), (maze.Run.Get<Label>("CoinText").text, maze.Run.Get<Label>("ShopCoins").text));
        Assert.True(maze.Run.Root.FindAll<GUIShop_CharacterItem>()[1].m_TooDear.IsActive);
    }

    [Fact]
    public void Friends_cost_coins_and_stay()
    {
        using var maze = new MazeGame("level_2_0").Begin();
        maze.Store(Consts.PREFS_CURRENT_COINS, 12);
        maze.Run.Call("Display.GameDisplay.ShowShop");
        maze.Wait(1);
        var cards = maze.Run.Root.FindAll<GUIShop_CharacterItem>();

        // This card costs 8 of the 12 coins. The 4 left don't pay for the next one, which must
        // show neither among the bought ids nor as the selected one.
        maze.Run.Do(cards[2].Buy);
        maze.Run.Do(cards[3].Buy); // he costs more than is left

        Assert.Equal((6, 4, "0,2", 2), (cards.Count, maze.Stored(Consts.PREFS_CURRENT_COINS), maze.Run.Preferences.GetText(Consts.PREFS_BOUGHT_PLAYER_IDS), maze.Run.Preferences.GetInt(Consts.PREFS_SELECTED_PLAYER_ID)));
        Assert.StartsWith("minigames/maze/heroes#lance", $"{maze.Run.Get<PlayerDisplay>("Hero").m_Renderer.art}");
    }

    [Fact]
    public void Friends_are_called_as_in_the_village()
    {
        using var maze = new MazeGame().Begin();
        // Knight is added by hand, the other names are the labels in the talk templates. Each of
        // those files needs a Speaker, or reading its label fails.
        HashSet<string> known = ["Knight"];
        maze.Run.Do(() => known.UnionWith(
            Directory.GetFiles(Path.Combine(TestRun.ContentFolder(), "templates", "talk"))
                .Select(file => maze.Run.Content.Template($"talk/{Path.GetFileNameWithoutExtension(file)}")!.Get<Speaker>()!.label)));

        // Except leaves the heroes whose name is unknown in the village, and there may be none.
        Assert.Empty(maze.Game.playerThemeConfigures.minigamesVariationInfo.SelectMany(version => version.playerThemeData).Select(hero => hero.name).Except(known));
    }

    [Fact]
    public void Switches_are_kept_and_heard()
    {
        using var maze = new MazeGame("level_2_0").Begin();
        var music = maze.Run.Get<Source>("Music");
        // Without this check the silence at the end would prove nothing.
        Assert.True(music.IsPlaying);

        maze.Run.Call("Settings.GUISettings.SwitchMusic");
        maze.Run.Call("Settings.GUISettings.SwitchSound");
        maze.Wait(1);
        // The slide comes after the switches, to give the sounds an occasion to be heard.
        maze.Slide("R");

        Assert.False(music.IsPlaying || maze.Run.Get<Source>("Sounds").IsPlaying);
        Assert.Equal((0, 0), (maze.Stored(Consts.PREFS_MUSIC_SWITCH), maze.Stored(Consts.PREFS_SOUND_SWITCH)));
    }

    [Theory]
    [InlineData(MinigamesVersion.Version1, "cellar")]
    [InlineData(MinigamesVersion.Version2, "garden")]
    [InlineData(MinigamesVersion.Version3, "lake")]
    [InlineData(MinigamesVersion.Version4, "workshop")]
    [InlineData(MinigamesVersion.Version5, "roofs")]
    public void Each_version_has_its_own_look_and_heroes(MinigamesVersion version, string name)
    {
        using var maze = new MazeGame("level_12_1", version: version);
        maze.Run.Drawing += () => { }; // so that everything is drawn
        maze.Store(Consts.PREFS_CURRENT_COINS, 100);
        maze.Begin().Slide("U");

        // The look must have the right name, and its background must also have reached the camera.
        Assert.Equal((name, maze.Level.Look.background), (maze.Level.Look.name, maze.Run.Stage.MainCamera!.background));
        Assert.Equal(6, maze.Run.Root.Branch().Count(thing => thing.Get<GUIShop_CharacterItem>() is not null));
    }

    [Fact]
    public void There_is_one_manager_whoever_asks_first()
    {
        using var run = TestRun.Scene("""{ "name": "Bare" }""", ("scenes/Full", """{ "name": "Full", "children": [ { "name": "First", "ObjectPooler": {} }, { "name": "Second", "ObjectPooler": {} } ] }"""));

        // The bare scene has no pooler, so asking for Instance makes one under the singleton name,
        // and asking again has to give the same.
        run.Do(() => Assert.Same(ObjectPooler.Instance, ObjectPooler.Instance));
        Assert.NotNull(run.Root.Find("(singleton) Mirewold.ObjectPooler"));

        // Full brings two poolers. The first stays, the second goes, and the one made before must
        // not live on beside it.
        run.Open("Full");
        Assert.Equal("First", Assert.Single(run.Root.FindAll<ObjectPooler>()).Object.Name);
    }

    [Fact]
    public void The_pages_for_parents_are_there_once_they_have_an_address()
    {
        using var maze = new MazeGame("level_2_0").Begin();
        Uri? page = null;
        maze.Run.PageAsked += asked => page = asked;
        var settings = maze.Run.Get<GUISettings>("Settings");
        Assert.False(settings.m_PolicyButton.Shown);

        settings.m_PolicyAddress = "https://lumenwise.invalid/terms";
        // Configure runs again so that the button follows the new address.
        maze.Run.Do(settings.Configure);
        maze.Run.Do(settings.OpenPolicy);

        Assert.True(settings.m_PolicyButton.Shown);
        Assert.Equal(settings.m_PolicyAddress, page?.AbsoluteUri);
    }

    [Fact]
    public void Nothing_of_it_is_left_when_it_is_over()
    {
        using var maze = new MazeGame("level_9_0").Begin();
        maze.Slide("DULR");

        maze.Run.Visit.End();
        maze.Run.Open("Outside");
        maze.Run.Advance(1);

        // What hangs under Story is left out. The rest must be exactly these four names in this
        // order.
        Assert.Equal(["Run", "Scene", "Outside", "Visit"], maze.Run.Root.Branch().Except(maze.Run.Root.Find("Story")!.Branch()).Select(left => left.Name));
        Assert.Equal((0, false), (maze.Run.Sound.Voices.Length, maze.Run.Screen.IsPortrait));
    }

    /// <summary>
    /// The first string may name the stage, otherwise it is level_2_0. The rows of the maps here
    /// begin with a wall, so they aren't taken for a name.
    /// </summary>
    private static (string, string) Level(params string[] rows) => rows[0].StartsWith("level") ? LevelCalled(rows[0], rows[1..]) : LevelCalled("level_2_0", rows);

    /// <summary>
    /// Gives the path and the text of a template. The rows #### and #@.# become "####", "#@.#" in
    /// its list. They go in unescaped, so a row must hold no quote and no backslash.
    /// </summary>
    private static (string, string) LevelCalled(string name, string[] rows) =>
        ($"templates/{name}.json", $$"""{ "template": "level", "name": "{{name}}", "TileMap": { "rows": ["{{string.Join("\", \"", rows)}}"] } }""");
}
