using Mirewold.CryptPaint.Tiles;
using ScreenMgr;

namespace Mirewold.CryptPaint.UI;

/// <summary>Explains what there is in the maze, one page after the other.</summary>
public sealed class GUIHelp : BaseBehaviour
{
    private static readonly PerVisit<HashSet<int>> known = new(static () => []);

    public required ScreenManager m_Pages;
    public required List<HelpTopic> m_Topics;

    /// <summary>Reads aloud what comes by itself: not every player can read.</summary>
    public required Source m_Voice;

    /// <summary>Levels whose news he has seen since he came into the game.</summary>
    public static ISet<int> Known => known.Value;

    /// <summary>A page is there, or on its way: whatever lies below can't be touched any more.</summary>
    public bool IsOpen
    {
        get => Object.Frame!.isSolid;
        private set => Object.Frame!.isSolid = value;
    }

    /// <summary>Shows what is new in this level, if anything is. The hero waits so long.</summary>
    public void Introduce(int level)
    {
        if (m_Topics.Find(topic => topic.newInLevel == level) is not { } news || !Known.Add(level))
            return;

        GameManager.Instance.EnablePlay(false);
        m_Pages.onScreenHide += GoOn;
        Add(news);
        if (SoundManager.Instance.IsSoundOn()
            && m_Pages.GetScreenByName(news.page) is GUIBasePopup page
            && Run.Content.FindLine(page.popupContent.Object.Get<Label>()?.text ?? "") is { } line)
            m_Voice.Play(line);
    }

    public void Explain()
    {
        foreach (var topic in m_Topics)
            if (topic.types.Exists(type => GameManager.Instance.levelLoader.GetWorldTileByType(type).Count > 0))
                Add(topic);
    }

    protected override void OnCreated() => m_Pages.onScreenHide += _ => IsOpen = m_Pages.ScreenQueueCount > 1;

    private void Add(HelpTopic topic)
    {
        IsOpen = true;
        m_Pages.AddPopup(topic.page, ScreenManager.PopupAction.NORMAL, keepDuplicate: false);
    }

    private void GoOn(BaseScreen page)
    {
        m_Pages.onScreenHide -= GoOn;
        m_Voice.Stop();
        GameManager.Instance.EnablePlay(true);
    }
}

public sealed class HelpTopic
{
    /// <summary>The name of a screen.</summary>
    public required string page;

    /// <summary>In this level it comes by itself; 0 for never.</summary>
    public int newInLevel;

    /// <summary>It is shown if the maze has any of these.</summary>
    public required List<WorldTileType> types;
}
