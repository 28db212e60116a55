/*
 * Sets Shown on the chosen object: Enable gives true, Disable false. Exists is asked first, so a
 * missing or destroyed object makes the action do nothing.
 */
namespace Lumenwise.Game.WorldState.Counts;

public enum ObjectStates { Enable, Disable }

/// <summary>Shows or hides an object.</summary>
[Title("State Handler", "Object")]
public sealed class ActionStateHandler : AdventureAction
{
    [Parameter(nameof(parameterID), nameof(constantID))] public GameObject? obToAffect;
    public int parameterID = -1;
    [KnownNumber("object")] public int constantID;

    public ObjectStates objectState;

    protected override void Act()
    {
        if (obToAffect.Exists())
            obToAffect.Shown = objectState == ObjectStates.Enable;
    }
}
