using Lumenwise.Game.Media;
using Lumenwise.Game.SpellLearning.Fracture;
using Lumenwise.Game.SpellLearning.Quiz;
using Lumenwise.Game.SpellLearning.Reveal;
using Lumenwise.Game.WorldState.Goals;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.SpellLearning;

/// <summary>All lessons. The place of a word is its number in <see cref="Spells"/>.</summary>
[Folder("lessons")]
public sealed class SpellTable : Asset, IChecked
{
    public required List<SpellContents> listOfSpells;

    public IEnumerable<string> FindMistakes() =>
        from entry in listOfSpells.Index()
        let spell = entry.Item
        from mistake in FindMistakes(spell, (Spells)entry.Index)
        select $"{spell.spell}: {mistake}";

    private static IEnumerable<string> FindMistakes(SpellContents spell, Spells place)
    {
        if (spell.spell != place)
            yield return $"it stands in the place of {place}";
        if (spell.explanationDetails.Count < 2 || spell.exampleData.Count < 2)
            yield return "it needs two explanations and two examples";
        if (spell.spellContents.Count != 3)
            yield return "the wizard has three doors";
        if (spell.spellContents.Exists(door => door.correctResponses.Count == 0 || door.correctResponses.Count != door.correctResponsesData.Count))
            yield return "each right answer needs its picture";
        if (!spell.randomIntroVO && spell.wizardsTaleIntroductionDataIndex >= Run.Current.Content.Template("lesson/quiz")!.Get<QuizPanel>()!.wizardsIntroductionData.Count)
            yield return $"the wizard has no line {spell.wizardsTaleIntroductionDataIndex} for it: add one to wizardsIntroductionData in templates/lesson/quiz.json";
    }
}

/// <summary>The lesson of one word.</summary>
public sealed class SpellContents : IChecked
{
    /// <summary>As it is written; a mark stands below its name: "Period&lt;br&gt;."</summary>
    public required string spellName;

    public required Spells spell;

    // Its pictures and sounds: content/media/assetBundlePath/assetBundleName.
    public string assetBundleName = "";
    public string assetBundlePath = "";

    /// <summary>Game seconds from the end of the lesson to the save.</summary>
    public float saveDelay = 1;

    // How the word is uncovered. With none of them it is seen at once.
    public bool forceScratch;
    public bool forceShake;
    public bool forceGyro;
    public bool forceThrow;

    /// <summary>By several movements, one after the other.</summary>
    public bool comboOn;

    public List<ComboTactileParameter> ComboParameter = [];
    public TactileParameters TactileDetails = new();

    /// <summary>The wizard greets as he likes, and not always in the same way.</summary>
    public bool randomIntroVO = true;

    public int wizardsTaleIntroductionDataIndex;
    public string introduction = "";
    public string introductionAudioClip = "";
    public string dozuTheSealAnimationName = "Dozu_Seal of Approval";
    public List<PostRevealPanelContents> explanationDetails = [];
    public List<PostRevealPanelContents> exampleData = [];

    /// <summary>Read by the storyteller before the doors.</summary>
    public string wizardsChamberInstruction = "";

    /// <summary>What hides the word.</summary>
    public Art? unrevealedSprite;

    /// <summary>What others in the village hear of it.</summary>
    public bool broadcastMessage;

    [MessageText] public List<string> messageToBroadcast = [];
    public bool checkForWizardsTales;
    [MessageText] public string messageToWizardsTaleCrystal = "";

    // How the story goes on: 1 and the goal's number, or 0.
    public int announceGoal;
    [GoalNumber] public int goalIndexToAnnounce;
    public int denounceGoal;
    [GoalNumber] public int goalIndexToDenounce;
    public int spellCount;

    /// <summary>What the wizard's three doors ask.</summary>
    public List<SpellLearningContents> spellContents = [];

    public FractureGameDetails FractureDetails = new();

    // What it names is looked for when it is played. One that is missing would only not be seen, or not heard.
    public IEnumerable<string> FindMistakes()
    {
        var path = $"media/{assetBundlePath}/{assetBundleName}";
        var (files, pages) = (MediaLoader.Open(Run.Current.Content, path), explanationDetails.Concat(exampleData).ToList());
        var pictures = spellContents.SelectMany(door => door.correctResponsesData.Select(answer => answer.correctResponseSpriteLoaderInfo.ArtName).Prepend(door.buttonSprite));
        var voices = pages.Select(page => page.panelAudioClip).Concat(spellContents.Select(door => door.SentanceReadOutVo)).Prepend(introductionAudioClip);

        string[] missing =
        [
            .. pages.Where(page => page.isAnimated).Select(page => page.animatedPanelName).Where(name => files.Read($"templates/{name}.json") is null),
            .. pictures.Where(name => name.Length > 0 && files.Find<Art>(name) is null),
            .. voices.Where(name => name.Length > 0 && files.Find<Clip>(name) is null),
        ];
        return missing.Select(name => $"there is no \"{name}\" in {path}");
    }

    /// <summary>As it stands on a card.</summary>
    internal string Word => WordWithName(30);

    /// <summary>Where there is less room: a mark without its name.</summary>
    internal string ShortWord => Word.Split("<br>")[^1];

    /// <summary>The word I stays tall, and a mark is larger than its name.</summary>
    /// <param name="size">Of a mark's name, in percent of the mark.</param>
    internal string WordWithName(int size) => spellName.Split("<br>") switch
    {
        [var name, var mark] => $"<size={size}%>{name.ToLowerInvariant()}</size><br>{mark}",
        ["I"] => spellName,
        _ => spellName.ToLowerInvariant(),
    };
}

/// <summary>A page that explains or shows the word.</summary>
public sealed class PostRevealPanelContents
{
    public bool isAnimated;
    public string displayText = "";
    public Art? displaySprite;
    public string animatedPanelName = "";
    public string panelAudioClip = "";

    /// <summary>The word jumps out of the page, so many game seconds after the page has come.</summary>
    public bool spellCallOut;

    public float spellCallOutTimer;
}

/// <summary>A door in the wizard's chamber, and what it asks.</summary>
public sealed class SpellLearningContents
{
    /// <summary>The first energy of all: it is shown what to do with it.</summary>
    public bool energyTutorial;

    /// <summary>The question, and the name of the test in the journal.</summary>
    public string elementName = "";

    public string buttonSprite = "";
    public int energyGainAmount;
    public List<CorrectPanelData> correctResponsesData = [];
    public List<string> correctResponses = [];
    public List<string> inCorrectResponses = [];

    // The sentence as a puzzle: what stands there already, and what can fall over.
    public bool AstricSeprator;
    public string PreformTexts = "";
    public string FractureChunk = "";
    public string SentanceReadOutVo = "";
}

public sealed class CorrectPanelData
{
    public string correctResponse = "";
    public SpriteLoaderInfo correctResponseSpriteLoaderInfo = new();
}
