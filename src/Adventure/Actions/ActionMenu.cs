namespace Lumenwise.Adventure.Actions;

/// <summary>Shows or hides a menu by its name.</summary>
[Title("Menu", "Menu")]
public sealed class ActionMenu : AdventureAction
{
    [Parameter(nameof(menuParameterID))] public string menu = "";
    public int menuParameterID = -1;

    [Parameter(nameof(onParameterID))] public bool on = true;
    public int onParameterID = -1;

    protected override void Act() => (Run.Root.Find(menu) ?? throw new ContentException($"{List.Object.Name}: there is no menu \"{menu}\".")).Shown = on;
}
