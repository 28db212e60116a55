/*
 * Leads the child through the pages of one kind of story card. The card's number and the open page
 * are kept by SimpleCardManager, not here, and it must have set them before it shows this panel,
 * since OnEnabled reads them at once. Leaf moves the page number and has the card turn over, with
 * SetCardTypeData filling in the new page during the turn. The next button serves until the last
 * page, where the complete button takes its place, and either may be held back by a wait that Leaf
 * cancels.
 */
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Cards;

/// <summary>A story card of one kind. It turns over with each page.</summary>
public sealed partial class SimpleCardPanel : Component
{
    private const string Activity = "ActivityCard";

    // In game seconds.
    private const double TimeToChapterButton = 3;
    private const double TimeToAnimation = 1.9;

    public required SimpleCardType cardType;

    /// <summary>The card itself.</summary>
    public required Image cardPanel;

    /// <summary>Its colours.</summary>
    public Art? face;

    public required Label displayText;
    public required Label headerText;

    /// <summary>Holds the page's pictures.</summary>
    public required GameObject imagePanel;

    /// <summary>Where the ear is.</summary>
    public required GameObject earPlace;

    public required Button previousButton;
    public required Button nextButton;
    public required Button completeButton;

    /// <summary>A template with one picture.</summary>
    public string imagePrefab = "card/picture";

    /// <summary>Moves when a text card is opened, and goes on so.</summary>
    public Animator? objectAnimator;

    /// <summary>
    /// Played first; onAnimation takes over after TimeToAnimation.
    /// </summary>
    public string enableAnimation = "";
    public string onAnimation = "";

    /// <summary>Pages of a prologue move it.</summary>
    public Frame? prologAlignmentPanel;

    /// <summary>A younger child listens to it: each page is read by itself.</summary>
    public bool readsItself;

    public Clip? nextSoundEffect;

    private readonly PageTurn turn = new();
    /// <summary>
    /// The size of the letters before any page was written, handed to each Write as the usual size.
    /// </summary>
    private float usualLetters;

    private static SimpleCardManager Manager => SimpleCardManager.Instance;

    private List<SimpleCardData> Cards => Manager.Cards.Of(cardType)!;
    /// <summary>
    /// Looked up anew on each use, so it follows the manager's numbers without being told. A card
    /// number outside the list throws.
    /// </summary>
    private List<SimpleCardInformation> Pages => Cards[Manager.CurrentCardDataIndex].cardInformation;
    private SimpleCardInformation Page => Pages[Index];
    private int Index => Manager.CurrentCardInformationIndex;
    /// <summary>
    /// With three pages this is true at Index 2. A card without pages has no Page to read;
    /// StoryCards.FindMistakes reports such cards.
    /// </summary>
    private bool IsLast => Index == Pages.Count - 1;
    private bool HasHeader => cardType is not (SimpleCardType.RureridCard or SimpleCardType.StoryDotCard);
    private Source AudioSource => Object.Get<Source>()!;

    /// <summary>The next page, if there is one.</summary>
    public void NextScreen()
    {
        // Keeps Leaf within the pages, as Leaf itself has no upper bound.
        if (IsLast)
            return;

        Leaf(1);
        // Leaf has already moved Index, so this asks about the new page. From Index 1 of three
        // pages it is now 2: the next button goes and the complete button comes, after the page's
        // timer if it has one.
        if (IsLast)
        {
            nextButton.Withdraw();
            SetCompleteButton(Page.isNextButtonTimerPresent ? Page.nextButtonTimer : 0);
        }
        else if (Page.isAudioPresent)
            EnableNextButton(Page.nextButtonTimer);
        else
            nextButton.Offer();
    }

    public void PreviousScreen()
    {
        Leaf(-1);
        // The child may come back from the last page, where this button was offered or waited for.
        completeButton.Withdraw();
        if (Page.isNextButtonTimerPresent)
            EnableNextButton(Page.nextButtonTimer);
        else
            nextButton.Offer();
    }

    /// <summary>The card was read.</summary>
    public void CompleteCard()
    {
        // Comes before the manager closes the card, because it still reads the open page and stops
        // this panel's source.
        TakeMap();
        Chronicle.Tell(Activity, $"{cardType}", "SlideEnded");
        completeButton.Withdraw();
        Manager.CompleteCardActivity();
    }

    protected override void OnCreated() => (cardPanel.art, usualLetters) = (face ?? cardPanel.art, displayText.size);

    protected override void OnEnabled()
    {
        SimpleCardManager.OnCardChanged += Leave;
        // The map's looping clip is left on the source when TakeMap stops it, so it is taken off
        // before the card is used again.
        AudioSource.clip = null;
        (previousButton.Clicked, nextButton.Clicked, completeButton.Clicked) = (turn.Then(PreviousScreen), turn.Then(NextScreen), turn.Then(OnCompleteButtonClicked));
        turn.Begin();
        // Settles the buttons for the opening page; the call after it fills in that page directly,
        // without a turn.
        SetCardType();
        SetCardTypeData();
        if (Run.Story.IsGameInProgress)
            Chronicle.Tell(Activity, $"{cardType}", "SlideStarted");

        interactivePanel?.Shown = false;
        cardPanel.Object.TurnUp();
    }

    protected override void OnDisabled()
    {
        // The event belongs to the manager and outlives this panel's showing, so each subscription
        // in OnEnabled needs this one removal.
        SimpleCardManager.OnCardChanged -= Leave;
        (previousButton.Clicked, nextButton.Clicked, completeButton.Clicked) = (null, null, null);
        LeaveMap();
    }

    /// <summary>
    /// The manager tells the new kind before it shows that kind's panel, so a panel of another kind
    /// puts itself away first.
    /// </summary>
    private void Leave(SimpleCardType kind)
    {
        if (kind != cardType)
            Object.Shown = false;
    }

    // What can be pressed on the page that the card opens with.
    private void SetCardType()
    {
        headerText.Object.Shown = HasHeader;
        previousButton.Object.Shown = Pages.Count > 1;
        previousButton.isInteractive = false;
        nextButton.Withdraw();
        completeButton.Withdraw();
        // True here for a card of a single page. A chapter card then waits 3 seconds for its
        // button, other kinds get it at once; a last page reached by NextScreen goes by its own
        // timer instead.
        if (IsLast)
            SetCompleteButton(cardType == SimpleCardType.ChapterCard ? TimeToChapterButton : 0);
        else
            EnableNextButton(Page.isNextButtonTimerPresent ? Page.nextButtonTimer : 0);
        if (cardType == SimpleCardType.TextCard && objectAnimator is not null)
            Start(PlayAnimation());
    }

    private void Leaf(int pages)
    {
        turn.Begin();
        Run.Sound.Play(nextSoundEffect);
        // A wait begun on the page being left would otherwise bring its button up on the new one.
        // Callers start their own wait after Leaf, so it is not stopped here.
        Stop(nameof(Offer));
        // Moved before the turn, since the lines below and the callers read the new Page straight
        // away. Going back from 0 gives max(0, -1), so it stays on page 0.
        Manager.CurrentCardInformationIndex = Math.Max(0, Index + pages);
        previousButton.isInteractive = Index > 0;
        previousButton.Object.Shown = !Page.hidePreviousButton;
        TextToSpeechManager.Instance.Hush();
        // SetCardTypeData is handed over, not called: it reads Page when the turn runs it, so it
        // shows the page that is open then.
        Start(cardPanel.Object.TurnOver(SetCardTypeData), anew: true);
    }

    private void SetCardTypeData()
    {
        // There is one ear for all panels, so each page fetches it and tells it which labels to
        // read.
        var ear = Manager.TextToSpeechButton.Object;
        ear.MoveTo(earPlace, staysPut: false);
        ear.Get<TextToSpeechButton>()!.labels = [headerText, displayText]; // each has its recording
        ear.Shown = Page.haveTextToSpeechButton;
        // Must come before the header is added below: SetData writes the body alone into
        // TextToRead, and would wipe out the header if it ran later. A StoryDotCard keeps the body
        // alone.
        SetData();
        if (cardType != SimpleCardType.StoryDotCard)
        {
            headerText.text = Page.headerText;
            // Counts the header each time a page is filled in, so turning back to a page adds its
            // words again.
            Metrics.NumberOfWordsExposedTo.wordsExposedCount += Util.GetWordCount(Page.headerText);
            Run.Story.TextToRead = $"{Page.headerText} {Page.displayText}";
        }

        if (readsItself)
            TextToSpeechManager.Instance.ReadAloud(Page.displayText);
    }

    private void SetData()
    {
        // Pictures of the page before would otherwise stay and pile up under the new ones.
        MediaLoader.DestroyChild(imagePanel);
        displayText.Write(Page.displayText.OnLines(), usualLetters, SimpleCardUI.LargestLetters);
        Run.Story.TextToRead = Page.displayText;
        if (Page.isImagePresent)
            foreach (var picture in Page.imageData)
            {
                var image = Run.Content.Template(imagePrefab)!.Copy(imagePanel, new Vector3(picture.position, 0));
                image.Frame!.Size = picture.size;
                // Each picture loads in its own routine, so the page is readable before its
                // pictures are there. The loader already has this card's folder, set by the
                // manager before it showed the panel.
                Start(SimpleCardManager.MediaLoader.LoadSprite(picture.imageLoaderInfo, image.Get<Image>()));
            }

        // The last entry decides: of three sounds the third is played. An empty list, or a last
        // entry without a clip, plays nothing.
        if (Page.isAudioPresent && Page.audioData is [.., { soundEffect: { } sound }])
            AudioSource.Play(sound);
        // Again the last entry counts. The colour is not put back, so later pages keep it until
        // one changes it.
        if (Page.changeBGColor && Page.bgData is [.., var background])
            cardPanel.colour = background.backgroundColor;
        if (prologAlignmentPanel is null)
            return;

        // A page with 0, 0 stands where an earlier page moved the text, not at a place of its own.
        if (Page.position != Vector2.Zero)
            prologAlignmentPanel.At = Page.position;
        if (Page.size != Vector2.Zero)
            prologAlignmentPanel.Size = Page.size;
    }

    private void EnableNextButton(double buttonTimer) => Show(nextButton, buttonTimer);

    private void SetCompleteButton(double delay) => Show(completeButton, delay);

    /// <summary>
    /// Zero or less offers the button at once. With 2.5 it is withdrawn first, so it can't be
    /// pressed during the wait, and offered 2.5 game seconds later unless Leaf stops the wait.
    /// </summary>
    private void Show(Button button, double delay)
    {
        if (delay <= 0)
        {
            button.Offer();
            return;
        }

        button.Withdraw();
        Start(Offer(button, delay));
    }

    private static IEnumerator<Wait> Offer(Button button, double delay)
    {
        yield return Wait.Seconds(delay);
        button.Offer();
    }

    private IEnumerator<Wait> PlayAnimation()
    {
        objectAnimator!.Play(enableAnimation);
        yield return Wait.Seconds(TimeToAnimation);
        objectAnimator.Play(onAnimation);
    }
}
