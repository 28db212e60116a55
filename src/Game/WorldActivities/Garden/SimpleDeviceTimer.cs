namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>Something that comes back after a time on the device's clock.</summary>
public sealed class SimpleDeviceTimer : Component
{
    public DateTime resetDateTime;
}
