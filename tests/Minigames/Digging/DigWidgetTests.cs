/*
 * Tries small parts that are wired up in the scene alone: screen halves, a key for a button, a web
 * link and a countdown. All stand in one level whose JSON connects them to Maker, so a tap or key
 * shows up as score, a lost life or a new level. The test framework makes a new object of this
 * class for each test, so the constructor starts a new game each time and Dispose ends it. The
 * tests then act on that game and read the score, lives, labels or scene.
 */
using Corvane.Kindling.Framework;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Minigames;

/// <summary>Small parts of a level that no level needs yet, side by side in one that has them all.</summary>
public sealed class DigWidgetTests : IDisposable
{
    private readonly DigGame game = new(files: ("scenes/Dig1", """
        { "name": "Dig1", "children": [
          { "name": "Camera", "Camera": {} },
          { "name": "Maker", "Simulator": {} },
          { "name": "Halves", "LeftOrRightTouch": { "onLeft": [ { "on": "Maker", "call": "Score" } ], "onRight": [ { "on": "Maker", "call": "LifeLoss" } ] } },
          { "name": "Signs", "Canvas": {}, "children": [
            { "name": "Enter", "Frame": {}, "Button": { "run": [ { "on": "Maker", "call": "Score" } ] }, "KeyEnter": { "keyCode": "Enter" } },
            { "name": "Web", "Frame": {}, "Button": {}, "Link": { "link": "https://example.org/cave" } },
            { "name": "Time", "Frame": {}, "Label": {}, "TimerUI": { "time": 4, "format": 2, "suffix": " s", "onTime": [ { "on": "Maker", "call": "LevelUp" } ] } } ] } ] }
        """));

    public DigWidgetTests() => game.Play();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_half_of_the_screen_is_a_button_but_not_the_pause_button()
    {
        // Two points to the left of the middle score 10, two to the right cost one of three lives.
        // So close to the middle, a border in the wrong place would be noticed.
        game.Run.Tap(game.Run.Screen.Size.X / 2 - 2, 300);
        Assert.Equal((10, 3), (game.Score, LivesLeft()));
        game.Run.Tap(game.Run.Screen.Size.X / 2 + 2, 300);
        Assert.Equal((10, 2), (game.Score, LivesLeft()));

        game.Tap("PauseButton");
        // In the right half, but during the pause. Neither this tap nor the one on the pause
        // button may cost a life.
        game.Run.Tap(1000, 30);
        Assert.Equal((10, 2), (game.Score, LivesLeft()));
        game.Tap("GoOn");
        game.Wait(0.5);

        // Two lives are left, so two taps bring them to 0 and the game over screen must be there.
        game.Run.Tap(1000, 300);
        game.Run.Tap(1000, 300);
        Assert.True(game.IsShown("GameOverScreen")); // no life is left
    }

    [Fact]
    public void A_key_presses_a_button_once_the_level_can_be_seen()
    {
        game.Run.Do(game.Shell.Reload);
        // A tenth of a second after the reload the level is still loading, so the key must do
        // nothing. The same key gives 10 as soon as loading is over.
        game.Wait(0.1);
        PressEnter();
        Assert.Equal(0, game.Score);
        game.Until(() => !game.Shell.isLoading);
        PressEnter();
        Assert.Equal(10, game.Score);

        void PressEnter()
        {
            game.Run.Take(new KeyEvent(Keys.Enter, true));
            game.Wait(0.1);
            game.Run.Take(new KeyEvent(Keys.Enter, false));
            game.Wait(0.1);
        }
    }

    [Theory]
    [InlineData("https://example.org/cave", 1)]
    [InlineData("http://example.org/cave", 1)]
    [InlineData("the cave", 0)]
    [InlineData("file:///cave", 0)]
    public void A_link_opens_its_page_if_it_is_one(string link, int count)
    {
        List<Uri> pages = [];
        game.Run.PageAsked += pages.Add;
        // Takes the place of the address in the scene, so one button serves all cases. Only http
        // and https open a page; plain words and a file address are passed over without an error.
        game.Run.Get<Corvane.SimpleGameUI.Link>("Web").link = link;
        game.Run.Do(game.Run.Get<Button>("Web").Click);
        Assert.Equal(Enumerable.Repeat(link, count), pages.Select(page => $"{page}"));
    }

    [Fact]
    public void Time_runs_down_while_the_level_is_played_and_then_something_happens_once()
    {
        var sign = game.Run.Get<Label>("Time");
        game.Wait(0.5);
        // 3.5 of 4 seconds are left: the sign rounds down and fills up to two digits.
        Assert.Equal("03 s", sign.text);
        game.Tap("PauseButton");
        // Longer than the time that is left. If the countdown ran on in the pause, it would be
        // over by now.
        game.Wait(5);
        Assert.Equal("03 s", sign.text);
        game.Tap("GoOn");
        game.Until(() => sign.text == "00 s", patience: 4);
        game.Until(() => game.Scene == "Dig2" && !game.Shell.isLoading);
        // Level 2 and not 3: the end of the time calls LevelUp once, though the sign stays at 0.
        Assert.Equal(2, game.Shell.GetCurrentLevel());
    }

    /// <summary>
    /// Reads the lives of player 0 inside Run.Do and hands them out through a local. The player
    /// must exist already, which he does once the level is being played.
    /// </summary>
    private int LivesLeft()
    {
        var lives = 0;
        game.Run.Do(() => lives = PlayerData.Get(0)!.lives);
        return lives;
    }
}
