/*
 * Answers an action list's question by comparing the SpritesIndex of the bar found below
 * objectToCheck with customValue.
 */
namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>Has the thing's bar room for more?</summary>
[Title("Check Loading Bar complete status")]
public sealed class ActionCheckLoadingBarProgress : AdventureCheck
{
    [Parameter(nameof(objectToCheckParameterID), nameof(objectToCheckConstantID))] public GameObject? objectToCheck;
    public int objectToCheckParameterID = -1;
    [KnownNumber("object")] public int objectToCheckConstantID;

    [Parameter(nameof(customValueParameterID))] public int customValue;
    public int customValueParameterID = -1;

    protected override bool Check()
    {
        // No object or no bar gives false, just as a full bar does. With customValue 5, index 4
        // passes and 5 fails.
        var hasRoom = objectToCheck?.FindBelow<LoadingBarProgress>() is { } bar && bar.SpritesIndex < customValue;
        Run.Log.Write(hasRoom ? "Loading Bar is not full" : "Loading Bar is full");
        return hasRoom;
    }
}
