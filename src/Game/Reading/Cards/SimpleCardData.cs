using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Cards;

/// <summary>The kinds of story cards. Stored and logged by these numbers and names.</summary>
public enum SimpleCardType { RureridCard, ChapterCard, StoryCard, StoryDotCard, TextCard, FungiFactCard, PrologueCard }

/// <summary>All story cards.</summary>
[Folder("cards")]
public sealed class StoryCards : Asset, IChecked
{
    public List<SimpleCardData> rureridCardData = [];
    public List<SimpleCardData> chapterCardData = [];
    public List<SimpleCardData> storyCardData = [];
    public List<SimpleCardData> storyDotCardData = [];
    public List<SimpleCardData> textCardData = [];
    public List<SimpleCardData> fungiFactCardData = [];
    public List<SimpleCardData> prologueCardData = [];

    /// <summary>Those of the hall of knowledge.</summary>
    public List<CardData> hallCardData = [];

    /// <summary>None if there is no such kind.</summary>
    public List<SimpleCardData>? Of(SimpleCardType kind) => kind switch
    {
        SimpleCardType.RureridCard => rureridCardData,
        SimpleCardType.ChapterCard => chapterCardData,
        SimpleCardType.StoryCard => storyCardData,
        SimpleCardType.StoryDotCard => storyDotCardData,
        SimpleCardType.TextCard => textCardData,
        SimpleCardType.FungiFactCard => fungiFactCardData,
        SimpleCardType.PrologueCard => prologueCardData,
        _ => null,
    };

    public IEnumerable<string> FindMistakes() =>
        from kind in Enum.GetValues<SimpleCardType>()
        from card in Of(kind)!
        where card.cardInformation.Count == 0
        select $"{card.cardName} has no page";
}

/// <summary>A card: its pages, and what follows when it was read.</summary>
public sealed class SimpleCardData : IChecked
{
    public string cardName = "";

    // Its own pictures, if it has any: content/media/assetBundlePath/assetBundleName.
    public string assetBundleName = "";
    public string assetBundlePath = "";

    public required ActionList turnOffCardUI;
    public List<SimpleCardInformation> cardInformation = [];

    public IEnumerable<string> FindMistakes() => MediaLoader.FindMissing(
        MediaLoader.Open(Run.Current.Content, $"media/{assetBundlePath}/{assetBundleName}"),
        cardInformation.SelectMany(page => page.imageData).Select(picture => picture.imageLoaderInfo));
}

/// <summary>A page of a card.</summary>
public sealed class SimpleCardInformation
{
    /// <summary>After it the child takes a map.</summary>
    public bool isMapBannerRewardSystem;

    // Where the text of a prologue stands. 0, 0 leaves it.
    public Vector2 position;
    public Vector2 size;

    public bool haveTextToSpeechButton;
    public bool hidePreviousButton;
    public string displayText = "";
    public string headerText = "";
    public bool isImagePresent;

    /// <summary>The map's banner, and what is pressed on it.</summary>
    public Art? interactiveImage;

    public Art? interactiveButtonImage;
    public List<SimpleCardImageData> imageData = [];
    public bool isAudioPresent;
    public Clip? rewardAudioClip;

    /// <summary>Heard until the map is taken.</summary>
    public Clip? rewardIntroAudioClip;

    public List<SimpleCardAudioData> audioData = [];

    /// <summary>The way on comes so many game seconds after the page.</summary>
    public bool isNextButtonTimerPresent;

    public float nextButtonTimer;
    public bool changeBGColor;
    public List<SimpleCardBGData> bgData = [];
}

public sealed class SimpleCardAudioData
{
    public Clip? soundEffect;
}

public sealed class SimpleCardBGData
{
    public Color backgroundColor;
}
