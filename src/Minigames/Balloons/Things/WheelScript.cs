namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>Turns all the time, and takes aside whatever leans on it.</summary>
public sealed class WheelScript : Component
{
    /// <summary>In degrees a second, counter-clockwise: what comes from below goes to the right then.</summary>
    public float speed = 180;

    protected override void OnEnabled()
    {
        Object.Name = "Wheel";
        Object.Get<Body>()!.TurnSpeed = speed;
    }
}
