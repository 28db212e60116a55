/*
 * Sets a loader's Enabled from the chosen state when the action runs; a loader switched off gives
 * back its bundle.
 */
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Media;

/// <summary>Switches a media loader.</summary>
[Title("Toggle Behaviour")]
public sealed class ActionToggleBehaviour : AdventureAction
{
    [Parameter(nameof(objectToCheckParameterID), nameof(objectToCheckConstantID))] public MediaLoader? objectToCheck;
    public int objectToCheckParameterID = -1;
    [KnownNumber("object")] public int objectToCheckConstantID;

    public ObjectStates toggleMediaLoader;

    protected override void Act()
    {
        // Without a loader nothing happens, and any state but Enable switches it off.
        if (objectToCheck.Exists())
            objectToCheck.Enabled = toggleMediaLoader == ObjectStates.Enable;
    }
}
