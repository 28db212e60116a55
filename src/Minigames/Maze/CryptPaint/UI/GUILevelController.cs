/*
 * Reads the level number and the count of finished stages from the saved preferences and shows
 * them as text and ticks; HandleWin raises the count in memory only, so a later Configure goes by
 * what has been saved.
 */
namespace Mirewold.CryptPaint.UI;

/// <summary>Tells the level, and ticks off its stages.</summary>
public sealed class GUILevelController : BaseBehaviour
{
    public required Label m_LevelText;

    /// <summary>A tick for each stage, in order.</summary>
    public List<GameObject> m_CheckBoxImages = [];

    private int m_LevelIndex;
    private int m_LevelSuffix;

    public int DoneStages => m_LevelSuffix;

    public void Configure()
    {
        m_LevelIndex = PrefsUtils.GetInt(Consts.PREFS_CURRENT_LEVEL, 1);
        m_LevelSuffix = PrefsUtils.GetInt(Consts.PREFS_CURRENT_LEVEL_SUFFIX, 0);
        Refresh();
    }

    public void HandleWin()
    {
        m_LevelSuffix++;
        Refresh();
    }

    private void Refresh()
    {
        m_LevelText.text = $"Level {m_LevelIndex}";
        // With 2 stages done, ticks 0 and 1 show and the rest are hidden.
        for (var i = 0; i < m_CheckBoxImages.Count; i++)
            m_CheckBoxImages[i].Shown = i < m_LevelSuffix;
    }
}
