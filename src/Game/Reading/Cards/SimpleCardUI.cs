/*
 * Shows the pages of one card of the hall of knowledge and tells its listeners when the last one
 * was read. The page number stays in this component while it is disabled, which is how a card that
 * was left can go on later. OnEnabled compares child and card with the last ones to decide whether
 * that number still holds. The previous button works by itself, while the next button is brought
 * by OnFrame once the page's time has passed, with currentTimer and nextButtonVisible as the state
 * between them.
 */
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Cards;

/// <summary>A card of the hall of knowledge.</summary>
public sealed class CardData
{
    public string cardName = "";
    public required List<CardInput> cardInputs;
}

/// <summary>A page.</summary>
public sealed class CardInput
{
    public string cardText = "";
    public List<Vignette> pictures = [];

    /// <summary>Game seconds until the way on comes.</summary>
    public float nextButtonTimer;
}

/// <summary>Shows the card of the hall of knowledge whose number stands in the story. One that is left goes on at the same page for the same child.</summary>
public sealed class SimpleCardUI : Component
{
    /// <summary>
    /// Also the upper bound for the letters of SimpleCardPanel.
    /// </summary>
    internal const float LargestLetters = 50;

    private static readonly PerRun<Action<int>?> onHOKCardCompleted = new();

    /// <summary>The card itself.</summary>
    public required GameObject card;

    public required Label cardText;

    /// <summary>Holds the page's pictures.</summary>
    public required GameObject imagePanel;

    public required Button previousButton;
    public required Button nextButton;

    /// <summary>Closes it.</summary>
    public required ActionList disableCardUI;

    public Clip? nextSoundEffect;

    private readonly PageTurn turn = new();
    private float usualLetters;
    /// <summary>
    /// The child and the card that cardInputIndex belongs to. One place is kept, so opening another
    /// card in between forgets it.
    /// </summary>
    private int reader;
    private int cardIndex;
    private int cardInputIndex;
    private bool currentCardComplete;
    /// <summary>
    /// The game time at which the wait for the next button began.
    /// </summary>
    private double currentTimer;
    private bool nextButtonVisible;

    /// <summary>A card was read to its end: told with its number.</summary>
    public static ref Action<int>? OnHOKCardCompleted => ref onHOKCardCompleted.Value;

    // Read when the first card is opened.
    public List<CardData> CardData => Run.Content.Find<StoryCards>("story-cards")!.hallCardData;

    private List<CardInput> Pages => CardData[cardIndex].cardInputs;

    public void NextScreen()
    {
        nextButtonVisible = false;
        nextButton.Withdraw();
        // On the last page the press ends the card. The page number goes back to 0, so the same
        // child opening it again starts from the front.
        if (cardInputIndex == Pages.Count - 1)
        {
            // Stops OnFrame from offering the next button again while the card closes.
            currentCardComplete = true;
            cardInputIndex = 0;
            OnHOKCardCompleted?.Invoke(cardIndex);
            disableCardUI.Play();
            return;
        }

        // Begins the wait of the page that comes.
        currentTimer = Run.Clock.GameTime;
        Leaf(1);
    }

    public void PreviousScreen()
    {
        if (cardInputIndex == 0)
            return;

        Leaf(-1);
        // The page ahead was already reached, so there is no second wait. The flag keeps OnFrame
        // out of it.
        nextButtonVisible = true;
        nextButton.Offer();
    }

    protected override void OnCreated() => usualLetters = cardText.size;

    protected override void OnEnabled()
    {
        (previousButton.Clicked, nextButton.Clicked) = (turn.Then(PreviousScreen), turn.Then(NextScreen));
        turn.Begin();
        // Must come before the fields are overwritten below. If child 2 left card 5 at page 3, the
        // same pair opens at page 3 again; child 1, or card 6, starts at page 0.
        if ((reader, cardIndex) != (Profiles.Instance.Active, Run.Story.StoryCardId))
            cardInputIndex = 0;
        (reader, cardIndex) = (Profiles.Instance.Active, Run.Story.StoryCardId);
        (currentCardComplete, nextButtonVisible, currentTimer) = (false, false, Run.Clock.GameTime);
        nextButton.Withdraw();
        // Lets the card open at full size, with no tween from before still running on it.
        card.StopTweens();
        card.Scale = Vector3.One;
        Show();
    }

    protected override void OnDisabled()
    {
        TextToSpeechManager.Instance.Hush();
        (previousButton.Clicked, nextButton.Clicked) = (null, null);
    }

    protected override void OnFrame()
    {
        // With currentTimer 40 and a page timer of 2.5, the button comes in the first frame after
        // 42.5. The two flags are asked first, so that it is offered once for each wait.
        if (currentCardComplete || nextButtonVisible || Run.Clock.GameTime <= currentTimer + Pages[cardInputIndex].nextButtonTimer)
            return;

        nextButtonVisible = true;
        nextButton.Offer();
    }

    private void Leaf(int pages)
    {
        // Has no bounds of its own: NextScreen returns before it on the last page and
        // PreviousScreen on the first.
        cardInputIndex += pages;
        turn.Begin();
        Run.Sound.Play(nextSoundEffect);
        TextToSpeechManager.Instance.Hush();
        previousButton.isInteractive = cardInputIndex > 0;
        Start(card.TurnOver(Show), anew: true);
    }

    /// <summary>
    /// Called directly at opening and by the turn afterwards. It reads cardInputIndex when it runs,
    /// so that must be set beforehand.
    /// </summary>
    private void Show()
    {
        cardText.Write(Pages[cardInputIndex].cardText.OnLines(), usualLetters, LargestLetters);
        previousButton.isInteractive = cardInputIndex > 0;
        Vignette.ShowAll(Pages[cardInputIndex].pictures, imagePanel);
    }
}
