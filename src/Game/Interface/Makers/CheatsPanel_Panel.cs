/*
 * Fills a tab with buttons each time it is enabled. Cheats turns the panel type into pairs of
 * label and index, taken from the manager, the goals, the inventory or the spells. OnEnabled then
 * hands each button its pair and the panel type, with which CheatsPanel_Button acts on a tap. Both
 * classes must agree on what the index means for each type.
 */
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Makers;

/// <summary>An open tab: a button for each thing that it can do.</summary>
public sealed class CheatsPanel_Panel : Component
{
    /// <summary>
    /// Spells with a higher value get no button.
    /// </summary>
    private const Spells LastSpell = Spells.Quotations;
    private const int ThingsToCarry = 1; // a kind of items

    public bool isMapPanel;
    public bool isGamePanel;
    public MapCheatsPanel mapCheatPanelType;
    public GameCheatsPanel gameCheatPanelType;

    public required GameObject cheatCodeButton;
    public required GameObject contentPanel;

    /// <summary>On the button that shows which lists run.</summary>
    public string toggleDebugWindow = "Running lists: show or hide";

    private CheatCodeManager? cheatCodeManagerReference;

    /// <summary>
    /// Worked out anew at each read, and empty without a manager or when neither flag is set. Items
    /// carry their id and spells their enum value, while the other lists carry positions from 0.
    /// </summary>
    private List<(string Label, int Index)> Cheats => cheatCodeManagerReference is not { } all ? []
        : isMapPanel ? mapCheatPanelType switch
        {
            MapCheatsPanel.ActivitiesPanel => Names(all.CurrentSceneHotspots),
            MapCheatsPanel.SpellsPanel => Names(all.CurrentSceneSpells),
            MapCheatsPanel.WizardsPanel => Names(all.CurrentSceneWizardsTales),
            MapCheatsPanel.EnableNPCPanel => Names(all.Npc),
            MapCheatsPanel.CollidersPanel => Names(all.CurrentSceneColliders),
            _ => Names(all.CurrentSceneTriggers),
        }
        : !isGamePanel ? []
        : gameCheatPanelType switch
        {
            GameCheatsPanel.GoalsPanel => Number(AnnouncementManager.Goals.Select(goal => goal.goal)),
            GameCheatsPanel.MapsPanel => Number(all.SceneCheats),
            GameCheatsPanel.InventoryPanel => [.. from item in RuntimeInventory.Instance.items.items where item.category == ThingsToCarry select (item.label, item.id)],
            GameCheatsPanel.RequirementsPanel => Number(all.RequirementsList.Select(requirement => requirement.mapName)),
            GameCheatsPanel.CompleteSpellsPanel => [.. from spell in Enum.GetValues<Spells>() where spell <= LastSpell select ($"{spell}", (int)spell)],
            GameCheatsPanel.DebugPanel => [(toggleDebugWindow, 0)],
            _ => [],
        };

    protected override void OnEnabled()
    {
        // Must come before Cheats is read, which is empty without it. Once found, the manager is
        // kept.
        cheatCodeManagerReference ??= Object.Above<CheatCodeManager>();
        contentPanel.Fill(cheatCodeButton, Cheats, (made, cheat) =>
        {
            // SpellName is filled on all tabs, but a button reads it only for CompleteSpellsPanel,
            // where the index is a spell's value.
            var button = made.Get<CheatsPanel_Button>()!;
            (button.CheatCodeManagerReference, button.Index, button.SpellName) = (cheatCodeManagerReference, cheat.Index, (Spells)cheat.Index);
            (button.IsMapPanel, button.IsGamePanel, button.MapCheatsPanelType, button.GameCheatsPanelType) = (isMapPanel, isGamePanel, mapCheatPanelType, gameCheatPanelType);
            button.ButtonText.text = cheat.Label;
        });
    }

    /// <summary>
    /// The positions fit the manager's lists as they are now. If PopulateTheCheats runs again,
    /// buttons made earlier keep their old numbers.
    /// </summary>
    private static List<(string, int)> Names<T>(List<T> things) where T : Component => Number(things.Select(thing => thing.Object.Name));
    /// <summary>
    /// Two labels "a" and "b" become ("a", 0) and ("b", 1).
    /// </summary>
    private static List<(string, int)> Number(IEnumerable<string> labels) => [.. labels.Select((label, i) => (label, i))];
}
