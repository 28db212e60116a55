/*
 * Switches between tabs, for the place's cheats and for the story's. On enabling, each button in
 * Tabs is tied to its position, and a tap shows the panel at that position and hides the others.
 * TogglePanel does the same from code, with the enum's value as the position.
 */
namespace Lumenwise.Game.Interface.Makers;

/// <summary>
/// The order is a rule: enum, Tabs and panels must agree. SpellsPanel is 1, so it opens panels[1].
/// </summary>
public enum MapCheatsPanel { ActivitiesPanel, SpellsPanel, WizardsPanel, EnableNPCPanel, CollidersPanel, TriggersPanel }

public enum GameCheatsPanel { AdventurePanel, GoalsPanel, MapsPanel, InventoryPanel, RequirementsPanel, CompleteSpellsPanel, DebugPanel }

/// <summary>Tabs with a panel for each, of which one is open.</summary>
public abstract class CheatTabs : Component
{
    /// <summary>In the order of the tabs.</summary>
    public List<GameObject> panels = [];

    protected abstract Button[] Tabs { get; }

    /// <summary>
    /// A number that fits no panel, such as -1, hides them all.
    /// </summary>
    protected void Toggle(int open)
    {
        foreach (var (i, panel) in panels.Index())
            panel.Shown = i == open;
    }

    protected override void OnEnabled()
    {
        // Each round has its own i, so each handler keeps its tab's number. The handler is
        // assigned, not added, so enabling again doesn't stack a second one.
        foreach (var (i, tab) in Tabs.Index())
            tab.Clicked = () => Toggle(i);
    }
}

/// <summary>What there is in the place on screen.</summary>
public sealed class CheatsPanel_Map : CheatTabs
{
    public required Button activitiesButton;
    public required Button spellsButton;
    public required Button wizardsTalesButton;
    public required Button enableNPCButton;
    public required Button collidersButton;
    public required Button triggersButton;

    protected override Button[] Tabs => [activitiesButton, spellsButton, wizardsTalesButton, enableNPCButton, collidersButton, triggersButton];

    public void TogglePanel(MapCheatsPanel type) => Toggle((int)type);
}

/// <summary>What belongs to the whole story.</summary>
public sealed class CheatsPanel_Game : CheatTabs
{
    public required Button adventureButton;
    public required Button goalsButton;
    public required Button mapsButton;
    public required Button inventoryButton;
    public required Button requirementsButton;
    public required Button completeSpellsButton;
    public required Button debugButton;

    /// <summary>
    /// In the order of GameCheatsPanel: debugButton is the last and opens panels[6].
    /// </summary>
    protected override Button[] Tabs => [adventureButton, goalsButton, mapsButton, inventoryButton, requirementsButton, completeSpellsButton, debugButton];

    public void TogglePanel(GameCheatsPanel type) => Toggle((int)type);
}
