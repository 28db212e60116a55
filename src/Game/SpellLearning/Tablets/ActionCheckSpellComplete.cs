/*
 * Answers whether a stone's word is learned by reading its own isSpellComplete flag, not the
 * journal's list of completed spells.
 */
namespace Lumenwise.Game.SpellLearning.Tablets;

/// <summary>Has the tablet taught its word?</summary>
[Title("Check Spell Completion")]
public sealed class ActionCheckSpellComplete : AdventureCheck
{
    [Parameter(nameof(objectToCheckParameterID), nameof(objectToCheckConstantID))] public SpellLearningTemplate? objectToCheck;
    public int objectToCheckParameterID = -1;
    [KnownNumber("object")] public int objectToCheckConstantID;

    protected override bool Check()
    {
        // A missing or destroyed stone fails the pattern and counts as not complete.
        var isComplete = objectToCheck is { IsDestroyed: false, isSpellComplete: true };
        Run.Log.Write($"{objectToCheck?.Object.Name} {(isComplete ? "Spell is Complete" : "Spell is InComplete")}");
        return isComplete;
    }
}
