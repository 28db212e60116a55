namespace om.driftwing.minigames.inkreachphysics.StartScene;

/// <summary>The title, all chapters, and the levels of one: a page for each.</summary>
public sealed class UICanvasManager : Component
{
    public required GameObject startPageGO;

    /// <summary>What lies behind the first page.</summary>
    public required GameObject title;

    public required GameObject chapterPageGO;
    public required GameObject levelPageGO;

    [Callable]
    public void ShowStartPage() => Show(StartPage.Title);

    [Callable]
    public void EnterChapterPanel() => Show(StartPage.Chapters);

    public void EnterLevelPanel(int chapter)
    {
        GameDataManager.CurrentChapter = chapter;
        Show(StartPage.Levels);
    }

    public void EnterGameScene(int level)
    {
        GameDataManager.setLevelForGameScene(level);
        Run.Scenes.Open("game");
    }

    // The next visit to the game begins with the title again.
    protected override void OnFirstFrame()
    {
        Sound.Background.PlayMusic();
        Show(GameDataManager.StartPage);
        GameDataManager.StartPage = StartPage.Title;
    }

    private void Show(StartPage page)
    {
        startPageGO.Shown = title.Shown = page == StartPage.Title;
        chapterPageGO.Shown = page == StartPage.Chapters;
        levelPageGO.Shown = page == StartPage.Levels;
    }
}
