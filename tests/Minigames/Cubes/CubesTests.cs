/*
 * Checks the rules of the cubes game on small boards of its own, and its screens, sounds and level
 * loading on the shipped ones. Most board tests follow one pattern: build a board from text, send
 * strokes, wait until the slide is over, and compare the standing cubes as "number at column,
 * row". Where a board holds a lone cube behind walls, that cube keeps the level from being won and
 * shows up last in the comparison, because cells are sorted by row.
 */
using Lumenwise.Game.MinigameKit;
using Lumenwise.Minigames.Cubes.Levels;
using Lumenwise.Minigames.Cubes.Screens;
using Lumenwise.Minigames.Cubes.Sounds;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Minigames;

public sealed class CubesTests
{
    /// <summary>
    /// Columns count from 0 and the padding is wall. In "1112" with R the 2 already stands at the
    /// wall, the ones from columns 1 and 2 join at 2, and the first one moves up to 1. A second R
    /// joins the two twos into a 3 at column 3, and the 1 follows to 2.
    /// </summary>
    [Theory]
    [InlineData("1..1", "R", "2 at 3, 0")]
    [InlineData("1112", "R", "1 at 1, 0; 2 at 2, 0; 2 at 3, 0")] // the two that meet first
    [InlineData("1112", "RR", "1 at 2, 0; 3 at 3, 0")]
    [InlineData("12..", "R", "1 at 2, 0; 2 at 3, 0")] // a row slides as one
    [InlineData("12..", "L", "1 at 0, 0; 2 at 1, 0")]
    [InlineData("1.12..", "R", "2 at 4, 0; 2 at 5, 0")] // they join on their way
    [InlineData("1s..1", "R", "1 at 2, 0; s at 3, 0; 1 at 4, 0")]
    [InlineData("1.s12", "L", "1 at 0, 0; s at 1, 0; 1 at 2, 0; 2 at 3, 0")] // who waits is still on his way
    [InlineData("1s2s.", "R", "1 at 0, 0; s at 1, 0; 2 at 3, 0; s at 4, 0")] // a stopper waits for nobody
    [InlineData("1.#1", "R", "1 at 1, 0; 1 at 3, 0")]
    public void What_meets_joins_or_stops(string row, string ways, string expected)
    {
        // The third row becomes "1#####" below a row of walls, so its cube can't move and stays at
        // 0, 2 whatever is swiped.
        using var game = CubesGame.On(row, "######", "1"); // one more, so that nothing is won

        game.Swipe(ways);

        Assert.Equal($"{expected}; 1 at 0, 2", string.Join("; ", game.Standing));
    }

    /// <summary>
    /// The cube starts in the middle of an open field of three by three, so a swipe to the right
    /// ends at 2, 1 and one more upwards at 2, 0. A way of 20 is too short, while three steps of 8,
    /// together 24, are enough. A slant of 60 to 30 still counts as right; 60 to 60 has no clear
    /// direction.
    /// </summary>
    public static TheoryData<Vector2[], string> Strokes => new()
    {
        { [new(20, 0)], "1 at 1, 1" }, // too short
        { [new(8, 0), new(8, 0), new(8, 0)], "1 at 2, 1" }, // slow ways add up
        { [new(60, 60)], "1 at 1, 1" }, // slanted
        { [new(60, 30)], "1 at 2, 1" },
        { [new(40, 0), new(40, 0), new(40, 0)], "1 at 2, 1" },
        { [new(60, 0), new(0, -30)], "1 at 2, 1" }, // quick, and with a hook at its end
        { [new(60, 0), new(0, -30), new(0, -30), new(0, -30)], "1 at 2, 0" }, // round a corner in one stroke
    };

    [Theory]
    [MemberData(nameof(Strokes))]
    public void A_stroke_must_be_long_and_straight(Vector2[] stroke, string expected)
    {
        using var game = CubesGame.On("...###", ".1.###", "...###", "######", "2");

        game.Stroke(stroke);
        game.Wait(1);

        Assert.Equal($"{expected}; 2 at 0, 4", string.Join("; ", game.Standing));
    }

    [Fact]
    public void A_second_stroke_may_come_while_all_still_slides()
    {
        using var game = CubesGame.On("...###", ".1.###", "...###", "######", "2");
        game.Stroke(new Vector2(60, 0));
        game.Wait(0.05);
        // Without this check the test could pass with a cube that had already come to rest.
        Assert.True(game.Board.IsSliding);
        game.Stroke(new Vector2(0, -60));
        game.Wait(1);
        // A lost second stroke would leave the cube at 2, 1.
        Assert.Equal(["1 at 2, 0", "2 at 0, 4"], game.Standing);
    }

    /// <summary>A hand that lay on the screen, and has moved a little, is no swipe when the finger leaves.</summary>
    [Fact]
    public void Only_one_finger_swipes()
    {
        using var game = CubesGame.On("...###", ".1.###", "...###", "######", "2");
        game.Run.Take(new PressEvent(0, new Vector2(640, 360)));
        game.Run.Take(new PressEvent(1, new Vector2(300, 360)));
        game.Wait(0.1);
        // The second finger moves 100 points, far enough for a swipe. The first one leaves where
        // it was pressed, so a cube that moves would have been given the way of the wrong finger.
        game.Run.Take(new MoveEvent(1, new Vector2(400, 360)));
        game.Wait(0.1);
        game.Run.Take(new ReleaseEvent(0, new Vector2(640, 360)));
        game.Wait(1);
        Assert.Equal(["1 at 1, 1", "2 at 0, 4"], game.Standing);
    }

    [Fact]
    public void A_hand_may_rest_on_the_board()
    {
        using var game = CubesGame.On("...###", ".1.###", "...###", "######", "2");
        game.Run.Take(new PressEvent(1, new Vector2(700, 600)));
        game.Wait(1.1);
        // The empty first step lets 0.05 seconds pass between the press and the real movement. The
        // stroke comes from finger 0, while finger 1 still rests.
        game.Stroke(new(0, 0), new(100, 0));
        game.Wait(1);
        Assert.DoesNotContain("1 at 1, 1", game.Standing);
    }

    /// <summary>A tap, a slanted stroke, one into the wall: a child sees that it was felt.</summary>
    [Fact]
    public void What_moves_no_cube_lets_them_wobble()
    {
        using var game = new CubesGame();
        var cube = game.Board.Cubes.First();
        // Standing is worked out anew whenever it is read. The list keeps the state from before
        // the strokes; without it the last assertion would compare the board with itself.
        var standing = game.Standing.ToList();
        foreach (var stroke in new Vector2[] { new(0, 0), new(60, 60), new(0, 60) })
        {
            game.Stroke(stroke);
            game.Wait(0.1);
            Assert.InRange(cube.look.Scale.X, 1.05f, 1.2f);
            game.Wait(1);
            // The wobble must end at exactly 1, or repeated strokes could leave the cube a little
            // larger.
            Assert.Equal(1, cube.look.Scale.X);
        }

        Assert.Equal(standing, game.Standing);
    }

    [Fact]
    public void The_next_level_comes_once_and_after_the_last_one_any()
    {
        using var game = new CubesGame();
        game.Swipe("R");
        game.Until(() => game.Run.Get<DropPanel>("Won").IsOpen);
        game.Wait(0.6);
        game.Tap("Next");
        game.Wait(0.1);
        // A hasty second tap must not skip a level: Level 2 has to be the result, not Level 3.
        game.Tap("Next");
        game.Wait(1.2);
        Assert.Equal(("Level 2", "Level 2", "Level 2"), (game.Scene, game.Run.Preferences.GetText("CurrentBlockhopScene"), game.Run.Get<Label>("LevelNum").text));

        game.Tap("Again");
        game.Wait(1.2);
        Assert.Equal("Level 2", game.Scene);

        for (var i = 0; i < 40; i++)
        {
            // Each round pretends that Level 30 was just played. The level that follows may be any
            // from 1 to 29, so one round would prove little.
            game.Run.Do(() => BHSceneManager.Instance.SetCurrentSceneName("Level 30"));
            game.Run.Do(BHSceneManager.Instance.LoadNextScene);
            // The first six characters, "Level ", are cut off to get the number.
            Assert.InRange(int.Parse(game.Run.Newest<BHSceneManager>()!.currentSceneName[6..]), 1, 29);
            // The next round may not begin while the curtain still leads to a scene.
            game.Until(() => !game.Run.Newest<Curtain>()!.IsLeading);
        }
    }

    [Fact]
    public void A_pause_in_the_moment_of_winning_never_lies_below_the_card()
    {
        // The pause key comes 42 to 49 frames after the win, about 0.70 to 0.82 seconds. This span
        // has to hold both outcomes, which the first two assertions make sure of; otherwise the
        // third could pass without having met the critical moment.
        var open = Enumerable.Range(42, 8).Select(frames =>
        {
            using var game = new CubesGame();
            game.Stroke(new Vector2(60, 0));
            game.Until(() => game.Board.IsWon);
            game.Wait(frames / 60.0);
            game.Run.Take(new KeyEvent(Keys.Escape, true));
            game.Wait(0.1);
            return (game.Run.Get<DropPanel>("Pause").IsOpen, game.Run.Get<DropPanel>("Won").IsOpen);
        }).ToList();

        Assert.Contains((true, false), open);
        Assert.Contains((false, true), open); // too late for a pause
        Assert.DoesNotContain((true, true), open);
    }

    /// <summary>The cube in the corner never gets out again.</summary>
    [Fact]
    public void Where_no_way_leads_on_the_hand_shows_how_to_begin_anew()
    {
        using var game = CubesGame.On("1####1");
        var again = game.Run.Root.Find("Again")!;

        // First the button swells, and later the hand comes to it; the failure panel has to stay
        // closed all the while.
        game.Until(() => again.Scale.X > 1.1f, 2);
        game.Until(() => game.Run.Root.Find("Hand")!.Shown, 12);

        Assert.Equal(game.Run.Root.Find("AgainPlace")!.WorldPosition, game.Run.Root.Find("Hand")!.WorldPosition);
        Assert.False(game.Run.Newest<UI>()!.levelfailed.IsOpen);
    }

    [Fact]
    public void An_unknown_sound_is_noted_and_the_switch_silences_the_others()
    {
        using var game = new CubesGame();
        var (sounds, pop) = (game.Run.Newest<AudioManagerCube>()!, game.Run.Content.Find<Clip>("pop"));

        game.Run.Do(() => sounds.Play("Moo"));
        Assert.Contains(game.Run.Log.Lines, line => line.Contains("Sound: Moo not found!"));

        game.Run.Do(() => sounds.Play("Merge"));
        Assert.Contains(game.Run.Sound.Voices.ToArray(), voice => voice.Clip == pop);
        // The first pop must have died away, or the last assertion would find its voice and blame
        // the switch.
        game.Wait(2);
        game.Run.Do(GameSounds.Instance.SwitchSound);
        game.Run.Do(() => sounds.Play("Merge"));
        Assert.DoesNotContain(game.Run.Sound.Voices.ToArray(), voice => voice.Clip == pop);
    }

    /// <summary>
    /// The noted level is an index into the scenes: 2 gives C. With none noted it counts as 1,
    /// hence B. An index beyond the list, such as 3 or 9, gives way to THISLEVEL: 0 leads to A, 1
    /// to B.
    /// </summary>
    [Theory]
    [InlineData(null, 0, "B")]
    [InlineData(2, 0, "C")]
    [InlineData(3, 0, "A")]
    [InlineData(9, 1, "B")]
    public void The_loader_leads_to_the_level_that_was_noted(int? level, int otherwise, string expected)
    {
        using var run = TestRun.Scene("""{ "name": "Start" }""", ("scenes/A", """{ "name": "A" }"""), ("scenes/B", """{ "name": "B" }"""), ("scenes/C", """{ "name": "C" }"""));
        if (level is { } number)
            run.Preferences.Set("level", number);
        run.Preferences.Set("THISLEVEL", otherwise);

        run.Do(() => run.Scenes.Current.Add(new levelloder { scenes = ["A", "B", "C"] }));
        run.Advance(0.1);

        Assert.Equal(expected, run.Scenes.Current.Name);
    }

    [Fact]
    public void A_board_that_rests_leaves_no_garbage()
    {
        using var game = new CubesGame("Level 30");
        // Nine seconds without a stroke keep the work of loading out of what is measured.
        game.Wait(9);

        Assert.Equal(0, game.Run.Garbage());
    }
}
