namespace Lumenwise.Game.Gliding;

/// <summary>Is only there on a device that feels how it is turned.</summary>
public sealed class ForTilting : Component
{
    protected override void OnCreated() => Object.Shown = Run.Sensors.HasFlag(MotionSensors.Gyroscope);
}
