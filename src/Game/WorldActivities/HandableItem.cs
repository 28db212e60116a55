namespace Lumenwise.Game.WorldActivities;

/// <summary>Something that can be carried.</summary>
public sealed class HandableItem : Component
{
    public HandableType handableType;

    /// <summary>The player holds it.</summary>
    public bool isChildOfPlayer;
}
