/*
 * Each frame the panel asks the inventory for the count of one item, and redraws the meter and the
 * number only when that count has changed. The tutorial panel follows a story flag instead: the
 * close button clears the flag, and the next frame hides the panel.
 */
namespace Lumenwise.Game.Interface.Hud;

/// <summary>How many sun cells the knight carries; and what they are for, when the story wants that told.</summary>
public sealed class PurchaseItemPanel : Component
{
    [KnownNumber("item")] public int item;
    public int maximumCount;

    public required Slider meter;
    public required Label countText;
    public required GameObject tutorialPanel;
    public required Button tutorialPanelCloseButton;

    /// <summary>
    /// Null until the first frame, so that a count of 0 is drawn too.
    /// </summary>
    private int? shownCount;

    protected override void OnEnabled() => tutorialPanelCloseButton.Clicked += OnTutorialPanelCloseButtonClicked;

    protected override void OnDisabled() => tutorialPanelCloseButton.Clicked -= OnTutorialPanelCloseButtonClicked;

    protected override void OnFrame()
    {
        tutorialPanel.Shown = Run.Story.IsSolCellTutorialDue;
        var count = RuntimeInventory.Instance.Count(item);
        if (count == shownCount)
            return;

        shownCount = count;
        meter.Value = count;
        // With a minimum of 0 and a maximumCount of 5, a count of 7 reads 5.
        countText.text = $"{Math.Clamp(count, (int)meter.min, maximumCount)}";
    }

    private void OnTutorialPanelCloseButtonClicked() => Run.Story.IsSolCellTutorialDue = false;
}
