using Lumenwise.Game.Reading.Tales;
using Lumenwise.Game.SpellLearning.Tablets;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Makers;

/// <summary>For the game's makers: what can be switched in the place on screen, and in the whole story.</summary>
public sealed class CheatCodeManager : Component
{
    /// <summary>Goes to a place: its first parameter.</summary>
    public required ActionList switchSceneActionList;

    public required Button mapButton;
    public required Button gameButton;

    /// <summary>For the place on screen.</summary>
    public required GameObject mapPanel;

    /// <summary>For the whole story.</summary>
    public required GameObject gamePanel;

    /// <summary>Where one can jump to. Places that don't exist yet are passed over.</summary>
    public List<string> sceneCheats = [];

    public List<RequirementData> requirementsList = [];

    public ActionList SwitchSceneActionList => switchSceneActionList;
    public List<string> SceneCheats => sceneCheats.FindAll(Run.Content.HasScene);
    public List<RequirementData> RequirementsList => requirementsList;

    // As they were when the panel was opened.
    public List<Hotspot> CurrentSceneHotspots { get; private set; } = [];
    public List<Hotspot> Npc { get; private set; } = [];
    public List<SpellLearningTemplate> CurrentSceneSpells { get; private set; } = [];
    public List<Crystal> CurrentSceneWizardsTales { get; private set; } = [];
    public List<Wall> CurrentSceneColliders { get; private set; } = [];
    public List<Trigger> CurrentSceneTriggers { get; private set; } = [];

    public void PopulateTheCheats()
    {
        var scene = Run.Scenes.Current;
        var isPlace = scene.Name is not ("QEV_Introduction" or "QEV_LoadingScreen");
        CurrentSceneHotspots = FindBelow<Hotspot>("_Hotspots");
        Npc = FindBelow<Hotspot>("_NPCs");
        CurrentSceneSpells = isPlace ? scene.FindAll<SpellLearningTemplate>() : [];
        CurrentSceneWizardsTales = isPlace ? scene.FindAll<Crystal>() : [];
        CurrentSceneColliders = isPlace ? scene.FindAll<Wall>() : [];
        CurrentSceneTriggers = FindBelow<Trigger>("_Triggers");

        List<T> FindBelow<T>(string group) where T : Component => isPlace ? scene.Find(group)?.FindAll<T>() ?? [] : [];
    }

    /// <summary>All is as when the story comes to a place for the first time. Each works once, until the panel is made anew.</summary>
    public void RequirmentsCheatTriggered(int index)
    {
        if (requirementsList.ElementAtOrDefault(index) is not { requirementCompleted: false } wanted)
            return;

        if (wanted.setCurrentGoalIndex)
            AnnounceGoal(wanted.currentGoalIndex);
        if (wanted.setCurrentAdventure)
            Run.Story.CurrentAdventure = wanted.adventureIndex;
        if (wanted.addInventoryItems)
            foreach (var item in wanted.inventoryItemToBeAdded)
                RuntimeInventory.Instance.Add(item.inventoryItemID, item.inventoryItemCount);
        if (wanted.completeSpells)
            wanted.spellsToBeCompleted.ForEach(ActivityManager.AddSpellToList);
        if (ActivityManager.SceneData.ElementAtOrDefault(wanted.sceneDataIndex) is { } scene)
        {
            if (wanted.completeWizardsTales)
                scene.wizardsTale = wanted.wizardsTaleCount;
            scene.totalActivityCount = wanted.totalActivityCount;
        }

        wanted.requirementCompleted = true;
        SaveSystem.SaveAutoSave();
    }

    /// <summary>Nothing happens if there is no such goal.</summary>
    internal static void AnnounceGoal(int index)
    {
        if (index < 0 || index >= AnnouncementManager.Goals.Count)
            return;

        Run.Current.Story.CurrentGoal = index;
        AnnouncementManager.AnnounceGoalAvailable(true, index);
    }

    protected override void OnEnabled()
    {
        PopulateTheCheats();
        Show(null);
        mapButton.Clicked = () => Show(mapPanel);
        gameButton.Clicked = () => Show(gamePanel);
    }

    private void Show(GameObject? group) => (mapPanel.Shown, gamePanel.Shown) = (group == mapPanel, group == gamePanel);
}

/// <summary>What makes the story stand at the beginning of a place.</summary>
public sealed class RequirementData
{
    public string mapName = "";

    /// <summary>In the list of places that are counted.</summary>
    public int sceneDataIndex;

    /// <summary>It was applied since the panel was made.</summary>
    public bool requirementCompleted;

    public bool setCurrentGoalIndex;
    public int currentGoalIndex;
    public bool setCurrentAdventure;
    public int adventureIndex;
    public bool addInventoryItems;
    public List<InventoryItemData> inventoryItemToBeAdded = [];
    public bool completeSpells;
    public List<Spells> spellsToBeCompleted = [];
    public bool completeWizardsTales;
    public int wizardsTaleCount;
    public int totalActivityCount;
}

public sealed class InventoryItemData
{
    [KnownNumber("item")] public int inventoryItemID;
    public int inventoryItemCount = 1;
}
