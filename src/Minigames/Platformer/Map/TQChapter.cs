/*
 * Takes its number from Object.Index, gives each level button its address, and decides by the
 * count of open chapters whether the buttons work and the padlock stays. On the first frame the
 * buttons get their data before SetLocked runs, because the guide is placed by what they then
 * know. OnUnlockChapter hands a target and a price to TQUnlockChapter, which, once paid, calls
 * SetShowLock and SetLocked on the pages concerned.
 */
namespace Lumenwise.Platformer.Map;

/// <summary>A page of the map: the levels of a chapter, and the padlock of the next one.</summary>
public sealed class TQChapter : Component
{
    private const int TreasureInLevel = 3;

    public required TQUnlockChapter unlockChapter;

    /// <summary>Stands on the level that comes next.</summary>
    public required GameObject guide;

    private GameObject? chapterLock;
    private bool isLocked;
    private GameObject levels = null!;
    private bool lockIsShown = true;
    private int number;
    private bool started;

    public bool locked { get => isLocked; set => SetLocked(value); }
    public bool showLock { get => lockIsShown; set => SetShowLock(value); }

    private IEnumerable<TQLevelButton> Buttons => levels.Children.Select(child => child.Get<TQLevelButton>()).OfType<TQLevelButton>();

    [Callable]
    public void OnUnlockChapter()
    {
        // Closed chapters that lie before the one behind this padlock; they are paid for too. With
        // 2 open and 10 levels here, page 1 gives 0 and costs 10 * 1 * 3 = 30, page 2 gives 1 and
        // costs 60.
        var ahead = number + 1 - TQGameSettings.instance.unlockedChaptersCount;
        unlockChapter.Unlock(number + 1, Buttons.Count() * (ahead + 1) * TreasureInLevel);
    }

    public void SetLocked(bool value)
    {
        isLocked = value;
        foreach (var button in Buttons)
            button.Button.isInteractive = !value;
        ShowGuide();
    }

    public void SetShowLock(bool value)
    {
        // A padlock can only go: true changes nothing here.
        if (value || chapterLock is not { IsActive: true })
            return;

        lockIsShown = false;
        var padlock = chapterLock.Get<TQLock>()!;
        // During the first frame's setup the padlock goes by the instant trigger; only a later
        // purchase gets the other one.
        if (started)
            padlock.Unlock();
        else
            padlock.UnlockInstant();
    }

    protected override void OnCreated()
    {
        (number, levels, chapterLock) = (Object.Index, Object.Find("Levels")!, Object.Find("Lock"));
        chapterLock?.Find("base/Number")?.Get<Label>()!.text = $"{number + 2}";
    }

    protected override void OnFirstFrame()
    {
        var unlocked = TQGameSettings.instance.unlockedChaptersCount;
        var buttons = Buttons.ToList();
        // Numbers run on from page to page as long as each has equally many levels: with 10, page
        // 2 begins at 21.
        for (var i = 0; i < buttons.Count; i++)
            buttons[i].SetData(i + number * buttons.Count + 1, new TQAddress(number, i));
        SetLocked(number >= unlocked);
        SetShowLock(number + 1 >= unlocked);
        started = true;
        if (lockIsShown && chapterLock is { IsActive: true })
            chapterLock.Get<TQLock>()!.Idle();
    }

    // The first level that isn't won is the way on; after the last one, the first that still hides golden leaves: the next chapter costs all of them.
    private void ShowGuide()
    {
        var buttons = Buttons.ToList();
        var next = isLocked ? null : buttons.Find(static button => !button.IsCompleted) ?? buttons.Find(static button => button.treasure < TreasureInLevel);
        foreach (var button in buttons)
            button.ShowProgress(button == next);
        guide.Shown = next is not null;
        if (next is not null)
            guide.WorldPosition = next.Object.WorldPosition;
    }
}
