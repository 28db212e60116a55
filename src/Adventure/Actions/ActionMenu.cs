/*
 * Looks a menu up by name from the running game's root, sets whether it is shown, and can hold the
 * list until that menu is inactive.
 */
namespace Lumenwise.Adventure.Actions;

/// <summary>Opens or closes a menu.</summary>
[Title("Menu", "Menu")]
public sealed class ActionMenu : AdventureAction
{
    [Parameter(nameof(menuParameterID)), ObjectName] public string menu = "";
    public int menuParameterID = -1;

    [Parameter(nameof(onParameterID))] public bool on = true;
    public int onParameterID = -1;

    /// <summary>Goes on when somebody has closed it.</summary>
    public bool waits;

    private GameObject? opened;

    protected internal override bool IsFinished => !waits || opened is not { IsActive: true };

    protected override void Act()
    {
        // A name that finds nothing throws, and the message names the object that carries the
        // list.
        opened = Run.Root.Find(menu) ?? throw new ContentException($"{List.Object.Name}: there is no menu \"{menu}\".");
        opened.Shown = on;
    }
}
