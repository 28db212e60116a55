using Corvane.Kindling.SpriteSystem;

namespace Corvane.Flying;

/// <summary>The child's own. Whatever it meets costs it one heart at most, and then nothing can touch it for a while.</summary>
public sealed class Craft : CollisionData
{
    private const float BlinkTime = 0.12f;
    private const float FastFrom = 1.5f;
    private const double FlashTime = 0.4;

    // For one unit a second to the side, in degrees.
    private const float Lean = 5;
    private const float MostLean = 24;

    // In a second, by the arrow keys.
    private const float Thrust = 42;

    public required GameObject body;
    public required Picture flame;
    public required AnimationGroup flames;
    public AudioProperties hurtSound = new();

    /// <summary>Seconds in which nothing can touch it after a hit.</summary>
    public float rest = 1.8f;

    private Vector3 before;
    private double safeUntil;

    private bool IsSafe => Run.Clock.GameTime < safeUntil;

    /// <summary>It has made it: nothing can touch it any more, and nobody steers it.</summary>
    public void FlyOff(double seconds)
    {
        safeUntil = double.PositiveInfinity;
        Object.Get<PlayerControls>()?.Enabled = false;
        Object.TweenPosition(Object.Position + new Vector3(0, CameraHelpers.OrthographicBounds().Size.Y * 1.2f, 0), seconds).Eased(Ease.InBack);
    }

    /// <summary>A beam is nobody. It costs a heart, too.</summary>
    public override void OnStructuralFailure(CollisionData? collisionData)
    {
        if (collisionData is null)
        {
            if (IsSafe)
                return;

            structuralIntegrity--;
            if (structuralIntegrity > 0)
            {
                Rest();
                return;
            }
        }

        base.OnStructuralFailure(collisionData);
    }

    protected internal override void OnCollision(SpriteColliderBase collider)
    {
        if (collider is not CollisionData { structuralIntegrity: > 0 } other)
        {
            base.OnCollision(collider); // something to pick up
            return;
        }

        if (IsSafe)
            return;

        other.structuralIntegrity = 1;
        base.OnCollision(other);
        if (structuralIntegrity > 0)
            Rest();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        before = Object.WorldPosition;
    }

    protected override void OnFrame()
    {
        var (now, time) = (Object.WorldPosition, (float)Run.Clock.FrameTime);
        if (time == 0)
            return;

        if (Object.Get<PlayerControls>() is { Enabled: true, swipeSettings: var push })
            push.velocity += new Vector3(Run.Input.Direction, 0) * (Thrust * time);
        var speed = (now - before) / time;
        before = now;
        var lean = Math.Clamp(-speed.X * Lean, -MostLean, MostLean);
        body.Turn += (lean - body.Turn) * MathF.Min(1, 8 * time);
        flames.Loop(speed.Y > FastFrom ? "fast" : "calm", flame, 1);
        var isDim = safeUntil < double.PositiveInfinity && IsSafe && (safeUntil - Run.Clock.GameTime) % (2 * BlinkTime) > BlinkTime;
        spriteRenderer!.colour = Color.White.Fade(isDim ? 0.35f : 1);
    }

    private void Rest()
    {
        safeUntil = Run.Clock.GameTime + rest;
        hurtSound.Play();
        Run.Stage.MainCamera?.Object.Shake(new Vector2(0.14f, 0.06f), FlashTime);
    }
}
