/*
 * Sets the target's Shown from one flag, so the same action serves for both showing and hiding; a
 * target that does not exist is passed over silently.
 */
namespace Lumenwise.Adventure.Actions;

/// <summary>Shows or hides an object, with all below.</summary>
[Title("Show or hide", "Object")]
public sealed class ActionShow : AdventureAction
{
    [Parameter(nameof(targetParameterID), nameof(targetConstantID))] public GameObject? target;
    public int targetParameterID = -1;
    [KnownNumber("object")] public int targetConstantID;

    [Parameter(nameof(onParameterID))] public bool on = true;
    public int onParameterID = -1;

    protected override void Act()
    {
        if (target.Exists())
            target.Shown = on;
    }
}
