/*
 * Unlock stores the target chapter and its price and opens the panel; OnUnlockTreasure then checks
 * both against the settings and either pays or refuses. Paying changes the saved progress first
 * and the pages of the map after it, from the first closed chapter up to the target.
 */
namespace Lumenwise.Platformer.Map;

/// <summary>Opens the next chapters for golden leaves.</summary>
public sealed class TQUnlockChapter : TQGameOver
{
    public required Button unlockTreasure;
    public required GameObject scrollViewContent;

    private int chapter;
    private int price;

    public int treasureToUnlock
    {
        get => price;
        // Setting the text also stores the price, which OnUnlockTreasure later compares and
        // UnlockChapter takes off.
        set => unlockTreasure.Object.Find("Buttom")!.Branch().Select(thing => thing.Get<Label>()).First(label => label is not null)!.text = $"<sprite name=treasure> {price = value}";
    }

    /// <summary>
    /// True means that the button can be pressed; false also fades it to half.
    /// </summary>
    public bool utDisable
    {
        get => unlockTreasure.isInteractive;
        set => InteractableChanged(unlockTreasure, value);
    }

    private List<TQChapter> Chapters => [.. scrollViewContent.Children.Select(page => page.Get<TQChapter>()).OfType<TQChapter>()];

    /// <param name="number">The last chapter to be opened, from 0.</param>
    /// <param name="count">What it costs.</param>
    public void Unlock(int number, int count)
    {
        chapter = number;
        UpdateTreasureLabel();
        treasureToUnlock = count;
        utDisable = true;
        Panel.Appear(null);
    }

    [Callable]
    public void OnUnlockTreasure()
    {
        // Once paid, the chapter counts as open, so a second press costs nothing. A target without
        // a page is turned down as well: with 4 pages, number 4.
        if (chapter < TQGameSettings.instance.unlockedChaptersCount || chapter >= Chapters.Count)
            return;

        if (TQGameSettings.instance.treasure >= treasureToUnlock)
        {
            UnlockChapter();
            return;
        }

        TQSoundManager.instance.Play("refused");
        Panel.Disappear(null);
    }

    public void UpdateTreasureLabel()
    {
        foreach (var label in Run.Root.FindAll<TQTreasureLabel>())
            label.SetTreasure(TQGameSettings.instance.treasure);
    }

    public void SetScrollViewPage(int page) => scrollViewContent.Parent!.Get<ScrollView>()!.GoTo(page);

    private static void InteractableChanged(Button button, bool value)
    {
        if (value == button.isInteractive)
            return;

        button.isInteractive = value;
        button.Object.Get<Group>()?.opacity = value ? 1 : 0.5f;
    }

    private void UnlockChapter()
    {
        var settings = TQGameSettings.instance;
        // Read before the save, which raises this count; both loops need the old one.
        var first = settings.unlockedChaptersCount;
        // The setter and UnlockChapter would each write the file; held together, leaves and
        // chapters go into one write.
        settings.Save(() =>
        {
            settings.treasure -= treasureToUnlock;
            for (var i = first; i <= chapter; i++)
                settings.UnlockChapter(i);
        });
        UpdateTreasureLabel();
        utDisable = false; // it is paid
        TQSoundManager.instance.Play("unlocked");
        var chapters = Chapters;
        // With 2 open and target 3, the padlocks of pages 1 and 2 go, pages 2 and 3 open, and the
        // view is last sent to page 3. Progress has at least one open chapter, so i - 1 is never
        // below 0.
        for (var i = first; i <= chapter; i++)
        {
            chapters[i - 1].SetShowLock(false);
            chapters[i].SetLocked(false);
            SetScrollViewPage(i);
        }
    }
}
