/*
 * Plays the shipped balloon game by taps and waits in game time, and checks its score, wins,
 * losses, help, menu and saved numbers. BalloonGame stores the wanted level less one under the
 * level key and opens the scene, so the tests start at a level without playing those before it.
 * What the game has saved is read back from the preferences of the run. The last two tests build
 * small scenes of their own instead, to look at single components.
 */
using Lumenwise.Minigames.Balloons.Levels;
using Lumenwise.Minigames.Balloons.Screens;
using Lumenwise.Minigames.Balloons.Sounds;

namespace Lumenwise.Tests.Minigames;

public sealed class BalloonTests
{
    /// <summary>
    /// The tests below tap this one cell and then wait for the win, so it must stay the whole
    /// solution of the first level.
    /// </summary>
    private static readonly Vector2 lid = new(5, 3); // of the first level

    [Fact]
    public void The_score_falls_until_the_level_is_won()
    {
        using var game = new BalloonGame(1);
        game.Wait(3);
        Assert.InRange(GameController_Baloon.Instance.p_Score, 468, 471);

        game.Tap(lid);
        game.Until(() => game.IsWon);
        // Read as soon as the card is up. Three seconds later both the score and the words on the
        // card must still show this number.
        var score = GameController_Baloon.Instance.p_Score;
        game.Wait(3);
        Assert.Equal((score, $"Score: \n{score}"), (GameController_Baloon.Instance.p_Score, game.Run.Root.Find("WinScoreText")!.Get<Label>()!.text));
    }

    [Fact]
    public void The_score_never_falls_below_nothing()
    {
        using var game = new BalloonGame(1);
        // After three seconds about 470 are left, and this is long enough for the rest to run out.
        // A score that went on falling would show a minus sign.
        game.Wait(52);
        Assert.Equal("0", game.Run.Root.Find("ScoreText")!.Get<Label>()!.text);
    }

    /// <summary>However many tell of themselves when all is done.</summary>
    [Fact]
    public void A_level_is_won_once()
    {
        using var game = new BalloonGame(1);
        game.Tap(lid);
        game.Watch();
        // A second report after the win, as if one more thing had told of itself. The saved number
        // went from 0 to 1 with the win; counted twice it would be 2.
        game.Run.Do(() => Level.Report(game.Run.Root));
        game.Wait(5);
        Assert.Equal(1, game.Won);

        game.Tap("Pause"); // lies behind the card
        game.Wait(1);
        Assert.False(game.Run.Clock.IsHeld);
        game.Run.Do(InGameUiBaloon.Instance.Button_Restart); // leads on now
        game.Until(() => game.Run.Root.Find("LevelText")!.Get<Label>()!.text == "2");
    }

    /// <summary>The story's gift comes with it.</summary>
    [Theory]
    [InlineData("Back")]
    [InlineData("Again")]
    [InlineData("Pause")]
    public void Nobody_leaves_between_a_win_and_its_card(string button)
    {
        using var game = new BalloonGame(1);
        game.Tap(lid);
        // The saved number rises before the card is shown. The tap falls into this gap, and the
        // card must come all the same.
        game.Until(() => game.Won == 1);
        game.Wait(0.3);
        game.Tap(button);
        game.Wait(2);
        Assert.True(game.IsWon);
    }

    [Fact]
    public void Whatever_a_damaged_file_says_there_is_a_first_level()
    {
        // Stores -5 under the level key. The game must fall back to the first level, where the tap
        // on the lid wins and saves 1.
        using var game = new BalloonGame(-4);
        game.Tap(lid);
        game.Until(() => game.IsWon);
        Assert.Equal(1, game.Won);
    }

    [Theory]
    [InlineData(6, 7, 4, 3, 3, true)] // in the sixth the cross one meets a cactus, and the good one is free
    [InlineData(8, 6, 2, 6, 2, false)] // in the eighth the cross one gets away
    public void Who_is_cross_must_not_get_away(int level, int x, int y, int otherX, int otherY, bool isWon)
    {
        using var game = new BalloonGame(level);
        game.Tap(new Vector2(x, y));
        game.Tap(new Vector2(otherX, otherY));
        Assert.Equal(isWon, game.Watch());
        // IsStuck looks for a button scaled above 1.02, so the button gets time to grow.
        game.Wait(1.2);
        Assert.Equal(!isWon, game.IsStuck);
    }

    /// <summary>The hand knows one way. Whoever went another one and doesn't know how it goes on sees the button for a new try.</summary>
    [Theory]
    [InlineData(7, 1, false)]
    [InlineData(3, 3, true)]
    [InlineData(7, 3, true)]
    public void Nobody_is_left_without_help(int x, int y, bool isAstray)
    {
        using var game = new BalloonGame(4);
        game.Tap(new Vector2(x, y));
        if (isAstray)
        {
            // Fifteen seconds in steps of 0.1, since a single look at the end would miss a hand
            // that came and went.
            for (var i = 0; i < 150; i++, game.Wait(0.1))
                Assert.False(game.Run.Root.Find("Hand")!.IsActive); // it would lead nowhere
        }

        game.Until(() => isAstray ? game.IsStuck : game.Run.Root.Find("Hand")!.IsActive, 25);
        Assert.Equal((isAstray, !isAstray), (game.IsStuck, game.Run.Root.Find("Hand")!.IsActive));
    }

    [Fact]
    public void After_the_last_level_all_begins_anew()
    {
        using var game = new BalloonGame(50);
        game.Run.Preferences.Set("Somebody else's", 7);
        // A key of the balloons' own, to be wiped later, beside a foreign one that must outlast
        // it.
        game.Run.Preferences.Set(SoundController.SoundKey, 1);
        // Stores 50, one more than for the level before, which leads to the thanks instead of a
        // level.
        game.Begin(51);

        Assert.Equal((true, false), (game.Run.Root.Find("Thanks")!.IsActive, game.Run.Root.Find("ScoreText")!.IsActive));
        // The level is back at 0 and the sound key is gone, but the foreign 7 stays: only the
        // game's own keys may be wiped, not the whole store.
        Assert.Equal((0, false, 7), (GameController_Baloon.Instance.GetCurrentLevel, game.Run.Preferences.Has(SoundController.SoundKey), game.Run.Preferences.GetInt("Somebody else's")));

        game.Wait(1.2);
        game.Tap("ThanksNext");
        game.Wait(1.5);
        Assert.False(game.Run.Root.Find("Thanks")!.IsActive);
    }

    [Fact]
    public void The_menu_switches_all_sound()
    {
        using var game = new BalloonGame(1);
        game.Run.Open("Menu");
        game.Wait(3);
        Assert.Equal((1, true), (game.Run.Sound.ListenerVolume, game.Run.Root.Find("Consent")!.IsActive));

        game.Tap("ConsentNo");
        game.Tap("SoundToggle");
        game.Wait(0.1);
        // A stored 1 means silence, so the key and the volume run opposite ways.
        Assert.Equal((0, 1, false), (game.Run.Sound.ListenerVolume, game.Run.Preferences.GetInt(SoundController.SoundKey), game.Run.Root.Find("Consent")!.IsActive));

        game.Run.Open("Menu");
        game.Wait(0.1);
        // The toggle of a newly opened menu must take its state from the saved key; on stands for
        // silent.
        Assert.True(game.Run.Newest<MainMenu>()!.m_Toggle.IsOn);
        // A no closes the question but leaves no key behind.
        Assert.False(game.Run.Preferences.Has(MainMenu.ConsentKey));
    }

    [Fact]
    public void The_first_picture_leads_on_at_a_tap_and_is_silent_where_all_was_switched_off()
    {
        using var game = new BalloonGame(1);
        game.Run.Do(() =>
        {
            // Stored before the old controller goes, so that the first picture finds the wish for
            // silence already there.
            game.Run.Preferences.Set(SoundController.SoundKey, 1);
            SoundController.Instacne.Object.Parent!.Destroy(); // as if the game had just been opened
        });
        game.Run.Open("Splash");
        game.Wait(0.1);
        Assert.Equal(0, game.Run.Sound.ListenerVolume);

        game.Run.Tap(640, 300);
        game.Wait(1.5);
        Assert.Equal("Menu", game.Run.Scenes.Current.Name);
    }

    [Fact]
    public void A_level_that_rests_leaves_no_garbage()
    {
        using var game = new BalloonGame(33);
        // In the first level the score has reached zero by then. Before that its label changes,
        // and new text would count as garbage.
        game.Wait(52);
        Assert.Equal(0, game.Run.Garbage());
    }

    [Fact]
    public void A_level_without_its_lists_is_told_to_its_maker()
    {
        using var run = TestRun.Scene("""{ "name": "Test", "Level": {} }""");
        Assert.Contains(run.Log.Lines, line => line.Contains("Level Not Set"));
    }

    [Fact]
    public void Things_move_as_they_are_told()
    {
        // After one second the swing is at 1 + 2 · sin(1.5708) = 3 and the passer at 1 + 2 ·
        // tan(0.7854) = 3. The cloud starts just short of 20 and must reappear near -20. Both
        // bodies fall on the floor, but "Stays" waits for a trigger, which the floor is not.
        using var run = TestRun.Scene("""
            {
              "name": "Test",
              "children": [
                { "name": "Cloud", "at": [19.9, 3], "Clouds": {} },
                { "name": "Swing", "at": [1, 2], "TrigonometricMovement": { "Distance": [2, 0, 0], "MovementFrequency": [1.5708, 0, 0] } },
                { "name": "Passer", "at": [1, 2], "TrignometricMovementTan": { "Distance": [2, 0, 0], "MovementFrequency": [0.7854, 0, 0] } },
                { "name": "Floor", "at": [0, -2], "BoxCollider": { "size": [9, 1] } },
                { "name": "Gone", "at": [-2, 0], "Body": {}, "BoxCollider": {}, "PerformAction": { "m_ActionType": "Deactivate" } },
                { "name": "Stays", "at": [2, 0], "Body": {}, "BoxCollider": {}, "PerformAction": { "m_InvokeType": "OnTriggerEnter" } }
              ]
            }
            """);
        run.Advance(1);

        Assert.Equal(-20, run.Root.Find("Cloud")!.Position.X, 0.4f);
        Assert.Equal(3, run.Root.Find("Swing")!.Position.X, 0.05f);
        Assert.Equal(3, run.Root.Find("Passer")!.Position.X, 0.1f);
        Assert.Equal((false, true), (run.Root.Find("Gone")!.IsActive, run.Root.Find("Stays")!.IsActive));
    }
}
