/*
 * Shows a tale page by page and leads on from the last one. NextScreen and PreviousScreen move
 * TaleIndex and call Leaf, which has SetPanelData build the new page and then animates the turn.
 * Rubbing reports to OnEraseProgress, which uncovers the page and offers the buttons. Whether a
 * page is uncovered is kept in its data, so it is still clear when the child turns back to it.
 */
using System.Collections.Immutable;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Tales;

/// <summary>The pages of a tale. Their pictures lie under mist.</summary>
public sealed partial class WizardsTalePanel : Component
{
    /// <summary>
    /// Counted from 0, so this is the sixth page.
    /// </summary>
    private const int PageOfHonour = 5; // whoever comes so far is noted in the journal

    /// <summary>The first layout with a second picture.</summary>
    internal const int FirstWithTwo = 3;

    /// <summary>How a page can be laid out.</summary>
    internal static readonly ImmutableArray<string> PanelPrefabs = ["tale/page", "tale/page-long", "tale/page-text", "tale/page-two", "tale/page-two-long"];

    /// <summary>The page that shows how to rub.</summary>
    public string tutorialPanelPrefab = "tale/page-first";

    /// <summary>From 0 to 1: when so much of the mist is gone, the wind takes the rest.</summary>
    public float revealedAmount = 0.55f;

    /// <summary>Holds the open page.</summary>
    public required GameObject talePanel;

    public required Button previousButton;
    public required Button nextButton;
    public required Button startQuizButton;

    /// <summary>In its place where nothing is asked.</summary>
    public required Button endButton;

    public required Button glossaryButton;
    public required Label pageNumber;
    public Clip? nextButtonSFX;
    public Clip? startQuizButtonSFX;

    /// <summary>Heard when the mist is gone.</summary>
    public Clip? revealing;

    /// <summary>
    /// Null while no page is built; Leaf and OnEraseProgress rely on SetPanelData having run.
    /// </summary>
    private PanelData? objectData;

    /// <summary>The open page.</summary>
    public int TaleIndex { get; private set; }

    private static WizardsTaleManager Tale => WizardsTaleManager.Instance;

    private List<PanelInformation> Pages => Tale.Tale.panelInformation;
    private PanelInformation Page => Pages[TaleIndex];
    private Button LastButton => Tale.Tale.onlyPanel ? endButton : startQuizButton;
    private bool IsLast => TaleIndex == Pages.Count - 1;

    public void NextScreen()
    {
        if (IsLast)
            return;

        // The index moves first, because Leaf builds whatever page it points to.
        TaleIndex++;
        if (TaleIndex == PageOfHonour)
            Tale.Tell("Wizards Tale", "Completed");
        Leaf(isBack: false);
    }

    public void PreviousScreen()
    {
        if (TaleIndex == 0)
            return;

        TaleIndex--;
        Leaf(isBack: true);
    }

    /// <summary>Builds the open page anew.</summary>
    public void SetPanelData(bool revealed)
    {
        var page = Page;
        // The old page must be let go while objectData still points to it, or its progress events
        // could go on reaching this panel.
        Forget();
        MediaLoader.DestroyChild(talePanel);
        glossaryButton.Object.Shown = page.glossary;
        pageNumber.text = $"{TaleIndex + 1}";
        Run.Story.TextToRead = page.text;
        // Except for the tutorial, the page's number picks the layout and must lie from 0 to 4: 3
        // gives tale/page-two.
        objectData = Run.Content.Template(page.isTutorialPanel ? tutorialPanelPrefab : PanelPrefabs[page.panelInformation])!.Copy(talePanel).FindBelow<PanelData>()!;
        objectData.Show(page, revealed);
        objectData.Progress?.OnProgress += OnEraseProgress;
        WizardsTaleManager.Count(page.text);
        // Zip stops at the shorter list, so a page with one picture fills taleImage alone. The
        // null check passes over an image the layout does not have.
        foreach (var (picture, image) in page.imageSpriteLoaderInfo.Zip([objectData.taleImage, objectData.revealedImage]))
            if (image is not null)
                Start(Tale.MediaLoader.LoadSprite(picture, image));

        // On a tutorial page under mist the ways on and back stay hidden, so the child has to rub;
        // OnEraseProgress offers them afterwards. Other pages can be turned without rubbing.
        var mustRub = page.isTutorialPanel && !revealed;
        (nextButton.Object.Shown, nextButton.isInteractive) = (!IsLast && !mustRub, !IsLast);
        (previousButton.Object.Shown, previousButton.isInteractive) = (TaleIndex > 0 && !mustRub, TaleIndex > 0);
        startQuizButton.Object.Shown = endButton.Object.Shown = false;
        if (IsLast && !mustRub)
            LastButton.Offer();
    }

    protected override void OnEnabled()
    {
        (previousButton.Clicked, nextButton.Clicked, glossaryButton.Clicked) = (Tale.Turn.Then(PreviousScreen), Tale.Turn.Then(NextScreen), OpenGlossary);
        startQuizButton.Clicked = endButton.Clicked = Tale.Turn.Then(StartQuiz);
        TaleIndex = 0;
        Page.panelRevealed = false; // the first one is under mist again, also for whoever reads once more
        SetPanelData(false);
    }

    protected override void OnDisabled()
    {
        (previousButton.Clicked, nextButton.Clicked, startQuizButton.Clicked, endButton.Clicked, glossaryButton.Clicked) = (null, null, null, null, null);
        Forget();
        MediaLoader.DestroyChild(talePanel);
        // The panel may be closed in the middle of a turn, before the turn itself has hidden the
        // rising side.
        leafLeft.Shown = leafRight.Shown = false;
    }

    private void OnEraseProgress(float progress)
    {
        // With the limit at 0.55, a progress of 0.54 does nothing and 0.55 uncovers the page.
        if (progress < revealedAmount || Page.panelRevealed)
            return;

        // Set at once, so later progress stops at the check above, and sound, wind and buttons
        // come once.
        Page.panelRevealed = true;
        Run.Sound.Play(revealing);
        objectData!.BlowAway();
        Tale.SetGnomePanelFeedback(GnomeExpressionTones.Sucess);
        (IsLast ? LastButton : nextButton).Offer();
        if (TaleIndex > 0)
            previousButton.Offer();
    }

    private void OpenGlossary() => Tale.glossaryPanel.Shown = true;

    private void StartQuiz()
    {
        Run.Sound.Play(startQuizButtonSFX);
        // Looked at before the variation: a tale without questions leaves by its own action list,
        // which must be set.
        if (Tale.Tale.onlyPanel)
            Tale.Tale.actionListToRunAfterPanelComplete!.Play();
        else if (Tale.WizardsTaleVariation == 2)
            Tale.WizardsTalePanelType = WizardsTalePanelType.WizardTaleVaraition_V2Panel;
        else
            Tale.WizardsTalePanelType = WizardsTalePanelType.WizardsQuizPanel;
    }

    /// <summary>
    /// Does nothing when no page is open, so SetPanelData can call it before the first page as
    /// well.
    /// </summary>
    private void Forget()
    {
        objectData?.Progress?.OnProgress -= OnEraseProgress;
        objectData = null;
    }
}
