namespace Lumenwise.Game.WorldActivities.Carrying;

public enum InteractionType { Use, Examine, Inventory }

public enum ChangeType { Enable, Disable }

/// <summary>Switches one button of what the player holds.</summary>
[Title("Change Handable interaction")]
public sealed class ActionChangeHandableHotspotInteraction : AdventureAction
{
    /// <summary>Nothing is switched without one, though it is always that of the held thing that changes.</summary>
    [Parameter(nameof(parameterID), nameof(constantID))] public Hotspot? hotspot;
    public int parameterID = -1;
    [KnownNumber("object")] public int constantID;

    public InteractionType interactionType;
    public ChangeType changeType;

    /// <summary>The button's place among those of its type.</summary>
    public int number;

    protected override void Act()
    {
        if (!hotspot.Exists() || Player.Instance.CarriedItem?.Object.FindBelow<Hotspot>() is not { } held)
            return;

        var button = interactionType switch
        {
            InteractionType.Examine => held.examine,
            InteractionType.Use => held.use.ElementAtOrDefault(number),
            _ => held.inventory.ElementAtOrDefault(number),
        };
        if (button is not null)
            button.enabled = changeType == ChangeType.Enable;
        else if (interactionType != InteractionType.Examine)
            Run.Log.Write($"Cannot change Hotspot {held.Object.Name}'s {interactionType} button {number} because it doesn't exist!", LogType.Warning);
    }
}
