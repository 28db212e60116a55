/*
 * Writes goalIndex into the story as the current adventure, from which AdventuresManager picks the
 * one to show.
 */
namespace Lumenwise.Game.WorldState.Goals;

public enum AdventureState { Start, End }

/// <summary>Begins an adventure. Its end changes nothing.</summary>
[Title("Trigger Adventure")]
public sealed class ActionAdventureTrigger : AdventureAction
{
    public AdventureState messageToSend;

    [Parameter(nameof(goalParameterID)), GoalNumber] public int goalIndex;
    public int goalParameterID = -1;

    protected override void Act()
    {
        // The number is stored unchecked and clamped only when read: with 5 adventures, a 9 stays
        // 9 here and counts as index 4 there.
        if (messageToSend == AdventureState.Start)
            Run.Story.CurrentAdventure = goalIndex;
    }
}
