namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>Shoots a pin now and then, always the same way.</summary>
public sealed class CactusShooter : Component
{
    // In game seconds.
    private const double PinTime = 2;
    private const double BreathTime = 0.25;

    // In units: pins come out of its mouth.
    private const float Mouth = 0.8f;

    public Vector2 m_ShootDirection = new(1, 0);

    /// <summary>Turns all the time.</summary>
    public required GameObject m_CacutusGraphics;

    /// <summary>In degrees a second.</summary>
    public float m_RotateSpeed = 40;

    /// <summary>Game seconds from pin to pin.</summary>
    public double m_SpawnDelay = 1;

    /// <summary>In units a second.</summary>
    public float m_ShootForce = 6;

    /// <summary>Of its last pin, in game seconds since the level began.</summary>
    public double m_LastTime;

    /// <summary>With it, it draws in its breath before each pin.</summary>
    public required TweenAnimation breath;

    private double time;
    private bool hasBreathed;

    protected override void OnFrame() => m_CacutusGraphics.Turn += m_RotateSpeed * (float)Run.Clock.FrameTime;

    // In steps that are alike on every device: a pin must meet the same balloon.
    protected override void OnPhysicsStep()
    {
        time += Run.Clock.PhysicsStep;
        if (!hasBreathed && time - m_LastTime > m_SpawnDelay - BreathTime)
        {
            hasBreathed = true;
            breath.Restart();
        }

        if (time - m_LastTime > m_SpawnDelay)
            Shoot();
    }

    private void Shoot()
    {
        (m_LastTime, hasBreathed) = (time, false);
        var holder = GameObjectsHolder.Instance;
        var pin = holder.Put(holder.Pin, Object.WorldPosition + new Vector3(m_ShootDirection * Mouth, 0), PinTime);
        pin.Turn = MathHelper.ToDegrees(MathF.Atan2(m_ShootDirection.Y, m_ShootDirection.X));
        pin.Get<Body>()!.Velocity = m_ShootDirection * m_ShootForce;
    }
}
