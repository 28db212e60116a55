/*
 * Shows objectToTurnOn if it exists, then enables the first use entry of its own object's Hotspot;
 * further entries stay as they are.
 */
namespace Lumenwise.Game.WorldState.Messages;

/// <summary>Shows something and lets its hotspot be used.</summary>
public sealed class enableInteraction : Component
{
    public GameObject? objectToTurnOn;

    [Callable]
    public void enableHSInteraction()
    {
        if (objectToTurnOn.Exists())
            objectToTurnOn.Shown = true;
        if (Object.Get<Hotspot>() is { use: [var first, ..] })
            first.enabled = true;
    }
}
