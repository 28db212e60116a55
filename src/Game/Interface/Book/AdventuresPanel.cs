using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Book;

/// <summary>The story so far: all adventures that are over, the present one, and one that is to come.</summary>
public sealed class AdventuresPanel : Component
{
    private const double ScrollDelay = 0.5;

    public required GameObject contentPanel;

    /// <summary>A toggle with its label, and a sign for how far it is.</summary>
    public required GameObject adventureRow;

    public required ScrollView scrollRect;
    public required AdventureDetailsPanel card;

    /// <summary>How a row and its sign look: over, now, to come.</summary>
    public required List<Art> rows;
    public required List<Art> signs;

    /// <summary>Closes the book: the child plays on.</summary>
    public static void CloseAdventurePanel()
    {
        Chronicle.Tell($"{Chronicle.Prefix}TableOfAdventures", "DashboardClosed", "ContinueAdventure");
        InGameUI.Instance.book.panel.Close();
    }

    /// <summary>The book was opened, or an adventure in it.</summary>
    public static void TellOfAdventure()
    {
        if (Run.Current.Story.IsGameInProgress)
            Chronicle.Tell($"{Chronicle.Prefix}TableOfAdventures", "DashboardOpened", "AdventureButton");
    }

    protected override void OnCreated() => card.Continued = GoOn;

    protected override void OnEnabled()
    {
        var (adventures, current) = (AdventuresManager.Instance.adventureData, AdventuresManager.Instance.CurrentIndex);
        contentPanel.Fill(adventureRow, adventures.Take(current + 2).Index(), (row, adventure) =>
        {
            var (toggle, stage) = (row.Get<Toggle>()!, 1 + adventure.Index.CompareTo(current));
            row.Get<Label>()!.text = adventure.Item.adventureTitleText;
            row.Get<Label>()!.isBold = stage == 1;
            row.Find("Stage")!.Get<Image>()!.art = signs[stage];
            toggle.art = rows[stage];
            toggle.isInteractive = stage > 0;
            toggle.IsOn = stage == 1;
            toggle.Changed = isChosen =>
            {
                if (!isChosen)
                    return;

                TellOfAdventure();
                card.Show(adventure.Item, isCurrent: stage == 1);
            };
        });

        card.Show(AdventuresManager.Instance.Current, isCurrent: true);
        Start(ScrollDown());
    }

    protected override void OnDisabled() => contentPanel.Clear();

    private void GoOn()
    {
        var adventure = AdventuresManager.Instance.Current.adventureDetails;
        Run.Log.Write("Calling In On Continue Button Click");
        Chronicle.Tell("AdventureData", "AdventureData", $"{adventure.adventureActivityID}", type: EventTypes.ParentReport);
        adventure.actionListToRunOnContinue?.Play();
        Run.Newest<PlayOn>()!.Leave();
    }

    private IEnumerator<Wait> ScrollDown()
    {
        yield return Wait.RealSeconds(ScrollDelay);
        scrollRect.GoTo(scrollRect.PageCount - 1);
    }
}
