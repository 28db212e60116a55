/*
 * Ties the maze's screens together behind one object. Configure prepares them and has to run
 * before they are shown. Settings and shop both go through Open, which turns play off; their own
 * closing turns it on again. A finished stage is counted in m_LevelDisplayController, and the win
 * screen gets its number of ticks from there.
 */
namespace Mirewold.CryptPaint.UI;

/// <summary>All screens of the maze.</summary>
public sealed class GameDisplay : BaseBehaviour
{
    /// <summary>
    /// Negative, so the shake goes against the direction given: (1, 0) becomes (-0.03, 0).
    /// </summary>
    private const float ShakeStrength = -0.03f;
    private const double ShakeTime = 0.3;
    private const int ShakeSwings = 30;

    public required GameObject m_CameraTransform;
    public required GUITransition m_Transition;
    public required GUIShop m_Shop;
    public required GUILevelController m_LevelDisplayController;
    public required GUIWin m_WinController;
    public required GUILose m_LoseController;
    public required GUIComingSoon m_ComingSoonController;
    public required GameObject m_InstructionText;
    public required GUISettings m_Settings;

    public void Configure()
    {
        m_Transition.Configure();
        m_LevelDisplayController.Configure();
        m_Shop.Configure();
        m_WinController.Configure();
        m_LoseController.Configure();
        m_ComingSoonController.Configure();
        m_Settings.Configure();
        m_InstructionText.Shown = GlobalData.CurrentGameAction != GameAction.NEXT;
    }

    public void ShowInstruction() => m_InstructionText.Shown = true;

    public void HideInstruction() => m_InstructionText.Shown = false;

    public void ShowTransition(Action onComplete) => m_Transition.Show(onComplete);

    public void HideTransition(Action onComplete) => m_Transition.Hide(onComplete);

    public void ShowWin()
    {
        // Counts first, so that DoneStages includes the stage just won: with 1 done before, the
        // win screen gets 2.
        m_LevelDisplayController.HandleWin();
        m_WinController.Show(m_LevelDisplayController.DoneStages);
    }

    public void ShowLose() => m_LoseController.Show();

    public void ShowComingSoon()
    {
        // The stage is ticked off here too, though the win screen is not shown.
        m_LevelDisplayController.HandleWin();
        m_ComingSoonController.Show();
    }

    [Callable]
    public void ShowSetting() => Open(m_Settings);

    [Callable]
    public void ShowShop() => Open(m_Shop);

    /// <summary>The hero has met a wall on this side.</summary>
    public void ShakeCamera(Vector2 direction) =>
        m_CameraTransform.Shake(direction * ShakeStrength, ShakeTime, ShakeSwings, randomness: 0);

    private static void Open(GUIPopup popup)
    {
        // No popup may open once the game is over or while a help page is up. Where there is no
        // GUIHelp at all, the pattern doesn't match and the popup may open.
        if (GameManager.Instance.IsOver || popup.Run.Newest<GUIHelp>() is { IsOpen: true })
            return; // the finger came down before, and is lifted now

        SoundManager.Instance.PlayClick();
        GameManager.Instance.EnablePlay(false);
        popup.Show();
    }
}
