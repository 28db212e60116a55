namespace om.driftwing.minigames.inkreachphysics.StartScene;

/// <summary>All chapters, and what waits behind the last one.</summary>
public sealed class ChapterManager : Component
{
    public required GameObject card;
    public required ScrollView list;

    /// <summary>Stands last in the list.</summary>
    public required GameObject end;

    public required Label totalStarText;
    public required Toast toast;
    public required UICanvasManager pages;

    private bool wasLeft;

    protected override void OnEnabled()
    {
        var stars = GameDataManager.StarsOfAll();
        totalStarText.text = $"{stars}";
        foreach (var old in list.Content.Children)
            if (old != end)
                old.Destroy();

        // Whoever comes back from the levels finds the chapter that he has looked at.
        var middle = wasLeft && !GameDataManager.isAllLevelFinish() ? GameDataManager.CurrentChapter : GameDataManager.getFirstUnpassChapter();
        GameObject? next = null;
        for (var i = 1; i <= GameDataManager.CHAPTER_COUNT; i++)
        {
            var chapter = i;
            var copy = card.Copy(list.Content);
            var isOpen = stars >= GameDataManager.getChapterNeededStar(chapter);
            copy.Get<EachChapter>()!.Show(chapter, isOpen, () =>
            {
                if (isOpen)
                    pages.EnterLevelPanel(chapter);
                else
                    toast.Show(chapter);
            });
            if (chapter == middle)
                next = copy;
        }

        end.Index = list.Content.Children.Length - 1;
        var comesFromLastLevel = GameDataManager.StartPage == StartPage.Chapters;
        Start(Centre(comesFromLastLevel ? end : next!));
    }

    protected override void OnDisabled()
    {
        wasLeft = true;
        toast.Object.Shown = false; // it would lie over the levels
    }

    // As soon as all cards have their places.
    private IEnumerator<Wait> Centre(GameObject chapter)
    {
        yield return Wait.FrameEnd;
        list.Centre(chapter);
    }
}
