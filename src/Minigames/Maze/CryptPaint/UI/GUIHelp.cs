using Mirewold.CryptPaint.Tiles;
using ScreenMgr;

namespace Mirewold.CryptPaint.UI;

/// <summary>Explains what there is in the maze, one page after the other.</summary>
public sealed class GUIHelp : BaseBehaviour
{
    public required ScreenManager m_Pages;
    public required List<HelpTopic> m_Topics;

    public void Explain()
    {
        foreach (var topic in m_Topics)
            if (topic.types.Exists(type => GameManager.Instance.levelLoader.GetWorldTileByType(type).Count > 0))
                m_Pages.AddPopup(topic.page, ScreenManager.PopupAction.NORMAL, keepDuplicate: false);
    }
}

public sealed class HelpTopic
{
    /// <summary>The name of a screen.</summary>
    public required string page;

    /// <summary>It is shown if the maze has any of these.</summary>
    public required List<WorldTileType> types;
}
