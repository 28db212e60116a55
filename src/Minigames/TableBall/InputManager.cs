/*
 * Turns the number of a tapped button into a changed setting and then redraws the panel from what
 * is stored. Sound, vibration and level are kept in the preferences; the kind of match is only in
 * GameManager.mode. Leave goes back to the menu or, after a change of level, opens the scene anew,
 * and OnCreated then restores the kind of match.
 */
namespace com.driftwing.minigames.pingpongball;

/// <summary>The settings. Each button shows how things are; a tap changes them.</summary>
public sealed class InputManager : Component
{
    public const string VibrateKey = "vibrate";

    private const string Scene = "Scene";
    /// <summary>
    /// Ball.Chosen is clamped to it, so gameLevel, levelSigns and the ball's speeds each need an
    /// entry for every level.
    /// </summary>
    internal const int Levels = 3;

    // What the buttons call.
    private const int ByScore = 6;
    private const int ByTime = 7;

    /// <summary>
    /// Carries a timed match over the reopening of the scene, as OnCreated begins with the score.
    /// </summary>
    private static readonly PerVisit<bool> wasTimed = new();

    public required GameObject btnSoundOn;
    public required GameObject btnSoundOff;
    public required GameObject btnVibrateOn;
    public required GameObject btnVibrateOff;
    public required GameObject btnScoreOn;
    public required GameObject btnScoreOff;
    public required GameObject btnTimeOn;
    public required GameObject btnTimeOff;

    /// <summary>What each level is called, and how it looks.</summary>
    public required List<string> gameLevel;

    public required List<Art> levelSigns;
    public required Label diffLevelText;
    public required Image levelSign;

    [Callable]
    public void ButtonOption(int index)
    {
        var level = Ball.Chosen;
        switch (index)
        {
            // Stores 1 for off: button 0 gives 1 and silence, button 1 gives 0 and sound.
            case 0 or 1:
                Run.Preferences.Set(Sound.Key, 1 - index);
                break;
            // The same way round: 2 stores 1, 3 stores 0, and Ball buzzes only at 0.
            case 2 or 3:
                Run.Preferences.Set(VibrateKey, 3 - index);
                break;
            // Stops at the ends: at level 0 a tap for less stays at 0.
            case 4:
                Run.Preferences.Set(Ball.LevelKey, Math.Max(0, level - 1));
                break;
            case 5:
                Run.Preferences.Set(Ball.LevelKey, Math.Min(Levels - 1, level + 1));
                break;
            case ByScore or 9:
                SetTimed(false);
                break;
            case ByTime or 8:
                SetTimed(true);
                break;
        }

        Run.Log.Write($"{GameManager.mode}");
        CheckOption();
    }

    /// <summary>Back to the menu. The ball learns its speed when the table is set up: if that was changed, a new one is.</summary>
    [Callable]
    public void Leave()
    {
        if (Ball.Chosen == GameManager.instance.ball.level)
        {
            GameManager.curGameStage = GameStage.MENU;
            return;
        }

        // Read before the scene opens, since the new panel sets the mode itself.
        wasTimed.Value = GameManager.mode == 1;
        Run.Scenes.Open(Scene);
    }

    protected override void OnCreated()
    {
        CheckOption();
        ButtonOption(ByScore);
        if (wasTimed.Value)
            ButtonOption(ByTime);
        // Used up, so that it counts for one reopening only.
        wasTimed.Value = false;
    }

    private void SetTimed(bool isTimed)
    {
        GameManager.mode = isTimed ? 1 : 0;
        (btnScoreOn.Shown, btnTimeOff.Shown) = (!isTimed, !isTimed);
        (btnScoreOff.Shown, btnTimeOn.Shown) = (isTimed, isTimed);
    }

    private void CheckOption()
    {
        var (isSilent, isStill, level) = (Run.Preferences.GetInt(Sound.Key) != 0, Run.Preferences.GetInt(VibrateKey) != 0, Ball.Chosen);
        (btnSoundOff.Shown, btnSoundOn.Shown) = (isSilent, !isSilent);
        (btnVibrateOff.Shown, btnVibrateOn.Shown) = (isStill, !isStill);
        diffLevelText.text = gameLevel[level];
        levelSign.art = levelSigns[level];
        // Makes a tap on the sound button heard at once, in the music and the buttons.
        Sound.Refresh();
    }
}
