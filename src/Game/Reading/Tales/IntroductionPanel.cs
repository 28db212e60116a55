/*
 * Shows the tale's heading with a picture, reads the heading aloud, and lets the start button
 * switch the manager to the tale's pages.
 */
namespace Lumenwise.Game.Reading.Tales;

/// <summary>The first page of the book: what the tale is called.</summary>
public sealed class IntroductionPanel : Component
{
    private const string Title = "Wizard's Tale";

    public required Button startTaleButton;
    public required Label headerTitle;

    /// <summary>Shows what it is about.</summary>
    public required Image picture;

    private static WizardsTaleManager Tale => WizardsTaleManager.Instance;

    protected override void OnEnabled()
    {
        WizardsTaleManager.Count(Title);
        headerTitle.text = WizardsTaleManager.Count(Tale.Set.wizardsTaleHeading);
        startTaleButton.Clicked = Tale.Turn.Then(() => Tale.WizardsTalePanelType = WizardsTalePanelType.WizardsTalePanel);
        // Takes the first picture of the first page that is no tutorial; if there is no such page,
        // or it lists no pictures, nothing is loaded.
        if (Tale.Tale.panelInformation.Find(page => !page.isTutorialPanel)?.imageSpriteLoaderInfo is [var first, ..])
            Start(Tale.MediaLoader.LoadSprite(first, picture));
        WizardsTaleManager.ReadAloud(headerTitle.text);
    }

    protected override void OnDisabled() => startTaleButton.Clicked = null;
}
