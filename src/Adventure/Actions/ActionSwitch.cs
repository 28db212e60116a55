/*
 * Finds a component on the target by class name and sets its Enabled; a missing target is passed
 * over, but a missing component throws.
 */
namespace Lumenwise.Adventure.Actions;

/// <summary>Switches one component of an object on or off, by the name of its class.</summary>
[Title("Switch component", "Object")]
public sealed class ActionSwitch : AdventureAction
{
    [Parameter(nameof(targetParameterID), nameof(targetConstantID))] public GameObject? target;
    public int targetParameterID = -1;
    [KnownNumber("object")] public int targetConstantID;

    [ComponentName(nameof(target))] public required string component;

    [Parameter(nameof(onParameterID))] public bool on;
    public int onParameterID = -1;

    protected override void Act()
    {
        if (!target.Exists())
            return;

        // Compares the exact class name without its namespace, so a base class's name does not
        // match; of several matches only the first is switched.
        var found = target.Components.FirstOrDefault(known => known.GetType().Name == component)
            ?? throw new ContentException($"{List.Object.Name}: {target.Name} has no {component}.");
        found.Enabled = on;
    }
}
