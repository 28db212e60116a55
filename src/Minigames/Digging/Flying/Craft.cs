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

    // So near to where it is going it slows down, in units.
    private const float Arriving = 0.8f;

    // Whoever points at somebody wants to hit him, not to run into him: it comes so near, in units, and sparks do the rest.
    private const float Reach = 2.2f;

    // So far beside him a finger may come down.
    private const float Beside = 0.8f;

    public required GameObject body;
    public required Picture flame;
    public required AnimationGroup flames;
    public AudioProperties hurtSound = new();

    /// <summary>Seconds in which nothing can touch it after a hit.</summary>
    public float rest = 1.8f;

    private CollisionData? aim;
    private Vector3 before;
    private PlayerControls? follow;
    private Vector2 pointer;
    private double safeUntil;

    /// <summary>The child has found out how to fly, or has no need to any more.</summary>
    public bool IsKnown { get; private set; }

    private bool HasMadeIt => double.IsPositiveInfinity(safeUntil);

    private bool IsSafe => Run.Clock.GameTime < safeUntil;

    /// <summary>It has made it: nothing can touch it any more, and nobody steers it.</summary>
    public void FlyOff(double seconds)
    {
        (safeUntil, IsKnown) = (double.PositiveInfinity, true);
        foreach (var controls in Object.Components.OfType<PlayerControls>())
            controls.Enabled = false;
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

    protected override void OnCreated()
    {
        base.OnCreated();
        follow = Object.Components.OfType<PlayerControls>().FirstOrDefault(static controls => controls.mode == PlayerControls.Mode.Mouse);
        pointer = Run.Input.Pointer;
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
        {
            Stay();
            return;
        }

        if (!HasMadeIt)
            Follow();
        var speed = (now - before) / time;
        before = now;
        var lean = Math.Clamp(-speed.X * Lean, -MostLean, MostLean);
        body.Turn += (lean - body.Turn) * MathF.Min(1, 8 * time);
        flames.Loop(speed.Y > FastFrom ? "fast" : "calm", flame, 1);
        var isDim = !HasMadeIt && IsSafe && (safeUntil - Run.Clock.GameTime) % (2 * BlinkTime) > BlinkTime;
        spriteRenderer!.colour = Color.White.Fade(isDim ? 0.35f : 1);
    }

    /// <summary>To the pointer as soon as that one moves, and not any more once a key is pressed. A button it leaves alone.</summary>
    private void Follow()
    {
        if (follow is null)
            return;

        if (Run.Input.Direction != Vector2.Zero)
            (follow.Enabled, IsKnown) = (false, true);
        else if (Run.Input.Pointer != pointer)
        {
            follow.Enabled = Run.Pointing.Find(Run.Input.Pointer) is null;
            IsKnown |= follow.Enabled;
            aim = FindAim(new Vector3(CameraHelpers.GetMousePosition(), 0));
        }

        pointer = Run.Input.Pointer;
        var way = CameraHelpers.GetMousePosition() - Object.WorldPosition.Flat;
        follow.speed = IsNear(aim, Object.WorldPosition, Reach) ? 0 : MathF.Min(1, way.Length() / Arriving);
    }

    private static CollisionData? FindAim(Vector3 place)
    {
        foreach (var foe in Targetable.list)
            if (IsNear(foe, place, Beside))
                return foe;

        return null;
    }

    private static bool IsNear(CollisionData? foe, Vector3 place, float most) =>
        foe.Exists() && foe.Object.IsActive && Vector3.Distance(foe.Object.WorldPosition, place) < most;

    /// <summary>What a finger does in a pause isn't meant for the craft: it would fly to where the button was that ended it.</summary>
    private void Stay()
    {
        if (Run.Input.Pointer == pointer)
            return;

        pointer = Run.Input.Pointer;
        follow?.Enabled = false;
    }

    private void Rest()
    {
        safeUntil = Run.Clock.GameTime + rest;
        hurtSound.Play();
        Run.Stage.MainCamera?.Object.Shake(new Vector2(0.14f, 0.06f), FlashTime);
    }
}
