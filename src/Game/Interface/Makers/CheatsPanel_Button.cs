/*
 * Runs one cheat when its button is tapped. CheatsPanel_Panel makes the buttons and fills in the
 * manager, the index and the kind of panel. EnableShortcut then picks the place's cheats or the
 * story's, and the panel type decides what Index stands for: a position in one of the manager's
 * lists, a goal's number or an item's id.
 */
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Interface.Makers;

/// <summary>One thing that the makers can do.</summary>
public class CheatsPanel_Button : Component
{
    public required Label buttonText;
    public required Button cheatbutton;

    private bool showsLists;

    public CheatCodeManager? CheatCodeManagerReference { get; set; }
    public int Index { get; set; }
    public Label ButtonText => buttonText;
    public Button Cheatbutton => cheatbutton;
    public bool IsMapPanel { get; set; }
    public bool IsGamePanel { get; set; }
    public MapCheatsPanel MapCheatsPanelType { get; set; }
    public GameCheatsPanel GameCheatsPanelType { get; set; }
    public Spells SpellName { get; set; }

    public void EnableShortcut()
    {
        // Until a manager has been set, a tap does nothing.
        if (CheatCodeManagerReference is not { } all)
            return;

        // If both flags are set, the place's cheats win.
        if (IsMapPanel)
            ChangePlace(all);
        else if (IsGamePanel)
            ChangeStory(all);
    }

    protected override void OnEnabled() => cheatbutton.Clicked = EnableShortcut;

    /// <summary>
    /// The message goes to the object that carries the component. An index outside the list finds
    /// null, and nothing is called. The names are plain strings, so the compiler can't check them
    /// against the methods that should answer.
    /// </summary>
    private static void Tell(IEnumerable<Component> things, int index, string message) => things.ElementAtOrDefault(index)?.Object.TryCall(message);

    private void ChangePlace(CheatCodeManager all)
    {
        switch (MapCheatsPanelType)
        {
            case MapCheatsPanel.ActivitiesPanel:
                Tell(all.CurrentSceneHotspots, Index, "EnableCheatsForActivity");
                break;
            case MapCheatsPanel.SpellsPanel:
                Run.Log.Write("Completing Spell Cheat");
                Tell(all.CurrentSceneSpells, Index, "CompleteSpellCheat");
                break;
            case MapCheatsPanel.WizardsPanel:
                Tell(all.CurrentSceneWizardsTales, Index, "CompleteWizardsTale");
                break;
            case MapCheatsPanel.EnableNPCPanel:
                Tell(all.Npc, Index, "EnableCheatsForNPC");
                break;
            case MapCheatsPanel.CollidersPanel:
                // Nothing is set if the index finds no wall. Note the direction: walls are
                // switched off here, triggers below are switched on.
                all.CurrentSceneColliders.ElementAtOrDefault(Index)?.Enabled = false;
                break;
            case MapCheatsPanel.TriggersPanel:
                all.CurrentSceneTriggers.ElementAtOrDefault(Index)?.Enabled = true;
                break;
        }
    }

    private void ChangeStory(CheatCodeManager all)
    {
        switch (GameCheatsPanelType)
        {
            case GameCheatsPanel.GoalsPanel:
                CheatCodeManager.AnnounceGoal(Index);
                break;
            // The label serves as the scene's name, so its text can't be changed freely. For the
            // scene already on screen the guard fails, no other case fits, and the tap does
            // nothing.
            case GameCheatsPanel.MapsPanel when Run.Scenes.Current.Name != ButtonText.text:
                all.SwitchSceneActionList.Play([ButtonText.text!]);
                break;
            case GameCheatsPanel.InventoryPanel:
                // Index is the item's id here, not its place in the list of buttons.
                RuntimeInventory.Instance.Add(Index, 1);
                break;
            case GameCheatsPanel.RequirementsPanel:
                all.RequirmentsCheatTriggered(Index);
                break;
            case GameCheatsPanel.CompleteSpellsPanel:
                ActivityManager.AddSpellToList(SpellName);
                break;
            case GameCheatsPanel.DebugPanel:
                // The flag is this button's own and starts as false, so its first tap shows the
                // lists and the second hides them.
                showsLists = !showsLists;
                ActionRunner.Instance.showsLists = showsLists;
                break;
        }
    }
}

/// <summary>A button of the place's panel that knows its tab.</summary>
public sealed class CheatsPanel_MapButton : CheatsPanel_Button
{
    public MapCheatsPanel mapCheatsPanel;
}
