/*
 * When a contact begins, destroys its object or only hides it, as m_ActionType says.
 */
namespace Lumenwise.Minigames.Balloons.Things;

public enum ActionType { Destroy, Deactivate }

public enum InvokeType { OnCollisionEnter, OnTriggerEnter }

/// <summary>Goes when it hits something.</summary>
public sealed class PerformAction : Component
{
    public ActionType m_ActionType;

    /// <summary>What passes through something else does nothing yet.</summary>
    public InvokeType m_InvokeType;

    protected override void OnContactBegin(Contact contact)
    {
        // Both colliders must be solid: a trigger on either side is enough to leave the object as
        // it is.
        if (m_InvokeType != InvokeType.OnCollisionEnter || contact.Mine.isTrigger || contact.Other.isTrigger)
            return;

        if (m_ActionType == ActionType.Destroy)
            Object.Destroy();
        else
            Object.Shown = false;
    }
}
