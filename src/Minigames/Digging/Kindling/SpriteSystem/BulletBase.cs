namespace Corvane.Kindling.SpriteSystem;

/// <summary>Flies straight on.</summary>
public sealed class BulletBase : Component
{
    public Vector3 velocity;

    /// <summary>Sends a bullet to a target; without one, anywhere.</summary>
    /// <param name="position">Where it starts. 0 leaves it where it is.</param>
    public static void Aim(GameObject bullet, GameObject? target, float speed, Vector3 position)
    {
        if (position != Vector3.Zero)
            bullet.WorldPosition = position;
        bullet.Shown = true;
        (bullet.Get<BulletBase>() ?? bullet.Add(new BulletBase())).FlyOff(Math2DHelpers.GetAngle(target, bullet, otherwiseRandom: true), speed);
    }

    /// <param name="angle">In radians.</param>
    internal void FlyOff(float angle, float speed) => (Object.Turn, velocity) = (MathHelper.ToDegrees(angle), Math2DHelpers.Way(angle) * speed);

    protected override void OnFrame() => Object.WorldPosition += velocity * (float)Run.Clock.FrameTime;
}
