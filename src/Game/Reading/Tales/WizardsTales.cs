using Lumenwise.Game.Media;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.Reading.Tales;

/// <summary>All wizard's tales. A crystal names its tale by two numbers.</summary>
[Folder("tales")]
public sealed class WizardsTales : Asset, IChecked
{
    public required List<WizardsTaleData> wizardsTaleData;

    /// <summary>What belongs together: asked at the end of some tales, in place of a quiz.</summary>
    public List<WizardsTaleVariationV2Info> wizardsTaleVariationV2Info = [];

    public IEnumerable<string> FindMistakes()
    {
        foreach (var tale in wizardsTaleData.SelectMany(set => set.wizardsTale))
        {
            if (tale.panelInformation.Count == 0)
                yield return $"{tale.crystalID} has no page";
            foreach (var page in tale.panelInformation.Where(page => page.panelInformation < 0 || page.panelInformation >= WizardsTalePanel.PanelPrefabs.Length))
                yield return $"{tale.crystalID}: no page is laid out like {page.panelInformation}";
            if (tale.panelInformation.Exists(page => page.panelInformation >= WizardsTalePanel.FirstWithTwo && page.imageSpriteLoaderInfo.Count < 2))
                yield return $"{tale.crystalID}: a page lacks its second picture";
            if (tale.onlyPanel && tale.actionListToRunAfterPanelComplete is null)
                yield return $"{tale.crystalID} has pages only, and nothing follows them";
            foreach (var question in tale.questionSet.Where(question => question.correctResponses.Count == 0 || question.inCorrectResponses.Distinct().Count() < WizardsQuizPanel.WrongOptions))
                yield return $"{tale.crystalID}: \"{question.correctResponseMessage}\" needs a right answer and {WizardsQuizPanel.WrongOptions} wrong ones";
        }

        foreach (var screen in wizardsTaleVariationV2Info)
            for (var i = 0; i < screen.questionsInfo.Count; i++)
                if (!screen.optionsInfo.Exists(option => option.isCorrectOption && option.questionIndex == i))
                    yield return $"{screen.name}: nothing belongs to \"{screen.questionsInfo[i].text}\"";
    }
}

/// <summary>The tales of one crystal, and the words that they are told with.</summary>
public sealed class WizardsTaleData
{
    public string crystalSetIdentifier = "";
    public string wizardsTaleHeading = "";
    public List<Spells> requiredSpells = [];
    public required List<WizardsTaleContents> wizardsTale;
}

public sealed class WizardsTaleContents : IChecked
{
    /// <summary>Its name in the journal.</summary>
    public string crystalID = "";

    /// <summary>Nothing is asked at its end: this list follows.</summary>
    public bool onlyPanel;

    public ActionList? actionListToRunAfterPanelComplete;
    public required List<PanelInformation> panelInformation;
    public List<WizardsTaleDataSet> questionSet = [];
    public string rewardText = "";
    public bool hasReward;

    /// <summary>The reward is a thing for the bag.</summary>
    public bool containItem;

    public SpriteLoaderInfo rewardImageSpriteLoaderInfo = new();
    [KnownNumber("item")] public int inventoryItemIdentifier;

    /// <summary>What another place hears when the tale was read.</summary>
    public bool broadcastMessage;

    [MessageText] public string messageToBroadcast = "";

    public IEnumerable<string> FindMistakes() => MediaLoader.FindMissing(
        Run.Current.Content,
        [.. panelInformation.SelectMany(page => page.imageSpriteLoaderInfo), .. questionSet.Select(question => question.correctResponseSpriteLoaderInfo), rewardImageSpriteLoaderInfo]);
}

/// <summary>A page, with its picture under the mist.</summary>
public sealed class PanelInformation
{
    public bool glossary;

    /// <summary>The mist was rubbed away in this reading.</summary>
    public bool panelRevealed;

    /// <summary>It shows how to rub. There is no way on before.</summary>
    public bool isTutorialPanel;

    public string tutorialCompleteText = "";

    /// <summary>How it is laid out: a place in <see cref="WizardsTalePanel.PanelPrefabs"/>.</summary>
    public int panelInformation;

    public string text = "";
    public List<GlossaryInfos> glossaryInfo = [];
    public List<SpriteLoaderInfo> imageSpriteLoaderInfo = [];
}

/// <summary>A new word, and what it means.</summary>
public sealed class GlossaryInfos
{
    public string name = "";
    public string meaning = "";
}

/// <summary>A question of the quiz.</summary>
public sealed class WizardsTaleDataSet
{
    public required List<string> correctResponses;
    public required List<string> inCorrectResponses;
    public string correctResponseMessage = "";
    public SpriteLoaderInfo correctResponseSpriteLoaderInfo = new();
    public Color backgroundColor = Color.White;
}

/// <summary>A screen on which halves of sentences are put together.</summary>
public sealed class WizardsTaleVariationV2Info
{
    public string name = "";
    public string testSiteId = "";
    public int screenNumber;

    /// <summary>It opens at once, with no book before it.</summary>
    public bool hidePanel;

    /// <summary>Only to try: it can't be wrong.</summary>
    public bool canBypass;

    public bool hasReward;
    public bool containsItem;
    public string rewardText = "";
    public SpriteLoaderInfo rewardImageSpriteLoaderInfo = new();
    public bool playAutoVoiceOver;
    public bool isLastPage;
    public int numberOfQuestionScreens;
    public required List<WizardsTaleVariationV2QuestionsInfo> questionsInfo;
    public required List<WizardsTaleVariationV2OptionsInfo> optionsInfo;
    public string sentenceButtonClickAudioClipName = "";
    public string okButtonClickAudioClipName = "";
    public string sentenceButtonAnimationAudioClipName = "";
    public string negativeAudioClipName = "";
    public string positiveAudioClipName = "";
    public string rewardScreenAudioClipName = "";

    /// <summary>The next screen, or the end of the tale.</summary>
    public required ActionList onActivityCompleteActionList;

    public Color backgroundColor = Colours.Of(0x69f8ffff);
}

public sealed class WizardsTaleVariationV2QuestionsInfo
{
    public Color defaultColor = Color.White;
    public Color selectedColor = Color.White;
    public string text = "";
}

public sealed class WizardsTaleVariationV2OptionsInfo
{
    public bool isCorrectOption;

    /// <summary>The question that it belongs to.</summary>
    public int questionIndex;

    public Color defaultColor = Color.White;
    public string text = "";
}
