using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Cards;

/// <summary>Shows the story card that a thing in the world has written into the story. Each kind has a panel of its own.</summary>
public sealed class SimpleCardManager : Component
{
    private static readonly PerRun<Action<SimpleCardType>?> onCardChanged = new();
    private static readonly PerRun<Action<SimpleCardType, int>?> onCardStateChanged = new();

    /// <summary>The ear. It moves to the card that is shown.</summary>
    public required Button textToSpeechButton;

    public required GameObject rureridDotPanel;
    public required GameObject chapterCardPanel;
    public required GameObject storyCardPanel;
    public required GameObject storyDotCardPanel;
    public required GameObject textCardPanel;
    public required GameObject fungiFactCardPanel;
    public required GameObject prologueCardPanel;

    private SimpleCardType currentCardData;
    private ActionList? turnOffCardUI;

    /// <summary>Told before another card comes.</summary>
    public static ref Action<SimpleCardType>? OnCardChanged => ref onCardChanged.Value;

    /// <summary>Whoever tells it turns off the thing in the world that shows this card.</summary>
    public static ref Action<SimpleCardType, int>? OnCardStateChanged => ref onCardStateChanged.Value;

    /// <summary>Loads the pictures of cards and locks. There is no need for a card to have been open before.</summary>
    public static MediaLoader MediaLoader => SimpleCardManager.Instance.Object.Get<MediaLoader>()!;

    public Button TextToSpeechButton => textToSpeechButton;

    /// <summary>Its place among the cards of its kind.</summary>
    public int CurrentCardDataIndex { get; private set; }

    /// <summary>The page that is open.</summary>
    public int CurrentCardInformationIndex { get; set; }

    // Read when the first card is opened: the game shall not start later for it.
    public StoryCards Cards => Run.Content.Find<StoryCards>("story-cards")!;

    public SimpleCardType CurrentCardData
    {
        get => currentCardData;
        set
        {
            currentCardData = value;
            OnCardChanged?.Invoke(value);
            if (Cards.Of(value) is not { } cards)
                return;

            var card = cards[CurrentCardDataIndex];
            turnOffCardUI = card.turnOffCardUI;
            (MediaLoader.assetBundleName, MediaLoader.folderName) = (card.assetBundleName, card.assetBundlePath);
            SetCardPanel(value);
        }
    }

    private GameObject[] Panels => [rureridDotPanel, chapterCardPanel, storyCardPanel, storyDotCardPanel, textCardPanel, fungiFactCardPanel, prologueCardPanel];

    /// <summary>The card was read to its end.</summary>
    public void CompleteCardActivity() => turnOffCardUI?.Play();

    protected override void OnEnabled()
    {
        CurrentCardInformationIndex = 0;
        CurrentCardDataIndex = Run.Story.CardIndex;
        CurrentCardData = (SimpleCardType)Run.Story.CardKind;
    }

    // Or the last card would be seen for a moment when the next one is opened.
    protected override void OnDisabled()
    {
        TextToSpeechManager.Instance.Hush();
        foreach (var panel in Panels)
            panel.Shown = false;
    }

    private void SetCardPanel(SimpleCardType kind)
    {
        foreach (var (i, panel) in Panels.Index())
            panel.Shown = i == (int)kind;
    }
}
