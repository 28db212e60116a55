using System.Xml;

namespace Lumenwise.Minigames.WordWheel.Progress;

/// <summary>Kitchens, their dishes, and the levels of each dish: what they hold, which one is played, and how far the child is.</summary>
public sealed partial class LevelsParser : Component
{
    private static readonly PerVisit<int> pack = new();
    private static readonly PerVisit<int> world = new();
    private static readonly PerVisit<int> level = new();

    /// <summary>The newest level that is open: all before it are solved.</summary>
    public int lastUnlockedPack;

    public int lastUnlockedWorld;
    public int lastUnlockedLevel;

    public static LevelsParser levelParser => LevelsParser.Instance;

    // The level that is played, or looked for in the lists.
    public static ref int selectedPack => ref pack.Value;
    public static ref int selectedWorld => ref world.Value;
    public static ref int selectedLevel => ref level.Value;

    public XmlDocument xmlDocument { get; } = new();
    public List<XmlElement> packs { get; private set; } = [];

    public static (int, int, int) Selected
    {
        get => (selectedPack, selectedWorld, selectedLevel);
        set => (selectedPack, selectedWorld, selectedLevel) = value;
    }

    public (int, int, int) Frontier => (lastUnlockedPack, lastUnlockedWorld, lastUnlockedLevel);

    public string WorldTitle => TextAt(packs[selectedPack].ChildNodes[selectedWorld]!, "title");

    /// <summary>Tells the board what there is to find in the selected level.</summary>
    public void SetLevelParameters()
    {
        var (game, node) = (GameplayManager.gameplayManager, packs[selectedPack].ChildNodes[selectedWorld]!.ChildNodes[selectedLevel]!);
        if (TextAt(node, "bonus") == "yes")
            GameplayManager.isBonus = true;
        game.offeredLetters = ListIn(node, "letters");
        if (GameplayManager.isBonus)
            game.offeredBonusLetters = ListIn(node, "additional_letters");
        game.targetWords = ListIn(node, "words");
        game.targetWords.Reverse();
        game.additionalWords = ListIn(node, "additional_words");
        game.solvedWords = ListIn(node, "solved_words");
    }

    /// <summary>A level is solved. If it was the newest one, the next is open, and its words are stars. They are the child's own also if others have solved it before.</summary>
    public void CheckIfLastLevelWasFinished()
    {
        var won = GameplayManager.gameplayManager.targetWords.Count;
        Own.Count("Stars", NameOf(Selected), won);
        if (Selected != Frontier)
            return;

        var (from, store) = (Frontier, Run.Preferences);
        (lastUnlockedPack, lastUnlockedWorld, lastUnlockedLevel) = After(from);
        if (Frontier != from)
            Run.Log.Write(lastUnlockedPack > from.Item1 ? "Pack povecan" : lastUnlockedWorld > from.Item2 ? "World povecan" : "Level povecan");
        GlobalVariables.stars += won;
        store.Set("LastUnlockedPack", lastUnlockedPack);
        store.Set("LastUnlockedWorld", lastUnlockedWorld);
        store.Set("LastUnlockedLevel", lastUnlockedLevel);
        store.Set("Stars", GlobalVariables.stars);
        store.Save();
    }

    /// <summary>On to the next level, open or not.</summary>
    public void IncrementLastSelectedLevel() => Selected = After(Selected);

    public void WorldSelected() => LevelSelectManager.levelSelectManager.WorldSelected();
    public void LevelSelected() => LevelSelectManager.levelSelectManager.LevelSelected();

    protected override void OnCreated()
    {
        const string Name = "levels/WordSearch.xml";
        using var file = new MemoryStream(Run.Content.Read(Name) ?? throw new ContentException($"{Name}: it is missing."));
        using var reader = XmlReader.Create(file, new XmlReaderSettings { IgnoreComments = true, IgnoreProcessingInstructions = true, XmlResolver = null });
        xmlDocument.Load(reader);
        packs = [.. xmlDocument.SelectNodes("/xml/category")!.Cast<XmlElement>()];

        var stored = (GlobalVariables.Read("LastUnlockedPack", 0), GlobalVariables.Read("LastUnlockedWorld", 0), GlobalVariables.Read("LastUnlockedLevel", 0));
        if (GlobalVariables.stars != 0 && Has(stored))
            (lastUnlockedPack, lastUnlockedWorld, lastUnlockedLevel) = stored;
        Own.Begin("Stars", "word wheel stars", GlobalVariables.stars, Solved().Select(NameOf));
    }

    internal static string TextAt(XmlNode node, string attribute) =>
        node.Attributes?[attribute]?.Value ?? throw new ContentException($"levels/WordSearch.xml: a \"{node.Name}\" has no \"{attribute}\".");

    internal static List<string> ListIn(XmlNode level, string name) =>
        [.. (level[name] ?? throw new ContentException($"levels/WordSearch.xml: a level has no \"{name}\".")).InnerText.Split(',')];

    private static string NameOf((int Pack, int World, int Level) place) => $"{place.Pack}-{place.World}-{place.Level}";

    private IEnumerable<(int, int, int)> Solved()
    {
        for (var place = (0, 0, 0); place != Frontier; place = After(place))
            yield return place;
    }

    private bool Has((int Pack, int World, int Level) place) =>
        place is { Pack: >= 0, World: >= 0, Level: >= 0 } && packs.ElementAtOrDefault(place.Pack)?.ChildNodes[place.World]?.ChildNodes[place.Level] is not null;

    /// <summary>The next level of the dish, or the first one of the next dish or kitchen. The last level of all stays.</summary>
    private (int, int, int) After((int Pack, int World, int Level) place)
    {
        var (pack, world, level) = place;
        return Has((pack, world, level + 1)) ? (pack, world, level + 1)
            : Has((pack, world + 1, 0)) ? (pack, world + 1, 0)
            : Has((pack + 1, 0, 0)) ? (pack + 1, 0, 0)
            : place;
    }
}
