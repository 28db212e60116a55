/*
 * Shows one entry of panelDetails at a time, and starts from the first whenever it is enabled.
 * Both buttons go through Turn, which keeps the index inside the list, to Show, which stores it
 * and locks the button that would lead past an end.
 */
namespace Lumenwise.Game.SpellLearning.Quiz;

/// <summary>A page of a panel.</summary>
public sealed class PanelDetails
{
    public string text = "";
    public Art? displayImage;
}

/// <summary>A few pages to turn, with a picture each.</summary>
public sealed class IntermittentPanels : Component
{
    public required Label displayText;
    public required Image illustrationImage;
    public required Button previousButton;
    public required Button nextButton;
    public List<PanelDetails> panelDetails = [];

    private int panelIndex;

    protected override void OnEnabled()
    {
        (nextButton.Clicked, previousButton.Clicked) = (() => Turn(1), () => Turn(-1));
        // Needs at least one page, since Show reads the entry at once.
        Show(0);
    }

    protected override void OnDisabled() => nextButton.Clicked = previousButton.Clicked = null;

    /// <summary>
    /// With three pages, a step on from index 2 gives 3 and is clamped back to 2.
    /// </summary>
    private void Turn(int pages) => Show(Math.Clamp(panelIndex + pages, 0, panelDetails.Count - 1));

    private void Show(int page)
    {
        panelIndex = page;
        (displayText.text, illustrationImage.art) = (panelDetails[page].text, panelDetails[page].displayImage);
        (previousButton.isInteractive, nextButton.isInteractive) = (page > 0, page < panelDetails.Count - 1);
    }
}
