/*
 * Switches one component of its own object by number, with behaviourType choosing between Trigger
 * and Collider.
 */
namespace Lumenwise.Game.WorldActivities.Places;

public enum BehaviourType { Collider, Trigger }

/// <summary>Switches the object's collider or trigger: 1 is on, 0 is off.</summary>
public sealed class ToggleBehaviour : Component
{
    public BehaviourType behaviourType;

    [Callable]
    public void ToggleBehaviourState(int state)
    {
        // Any other number changes nothing; an object without the chosen component is passed over.
        if (state is not (0 or 1))
            return;

        if (behaviourType == BehaviourType.Trigger)
            Object.Get<Trigger>()?.Enabled = state == 1;
        else
            Object.Get<Collider>()?.Enabled = state == 1;
    }
}
