namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Goes along with the ball, but neither up nor down.</summary>
public sealed class MovingObject : Component
{
    protected override void OnFrame() => Object.Position = new Vector3(BaseCharacterController.distanceTraveled, Object.Position.Y, 0);
}
