/*
 * Moves one thorn across the stage and decides what it meets. Shoot gives it its speed, OnFrame
 * spins its picture and removes it outside the stage, and OnContactBegin tells the shield from
 * Choko. A hit is reported to the manager, and Burst leaves a flash and ends the thorn. It also
 * listens to the state of the theatre, so that none flies on into a new level or past the end of
 * one.
 */
namespace Lumenwise.Game.Reading.Arcade;

/// <summary>A thorn on its way. The shield stops it.</summary>
public sealed class SpellArcadeProjectile : Component
{
    // Units from the middle of the stage: beyond, nobody sees it.
    private static readonly Vector2 stage = new(7.2f, 6);

    /// <summary>
    /// Decides which way the picture spins and which enemy gets the burst from the shield.
    /// </summary>
    public bool isFromEnemy1;

    /// <summary>Where the shield has stopped it, and where it has hit.</summary>
    public required Art targetHitSprite;

    public required Art shieldHitSprite;
    public required GameObject collisionEffectGameObject;

    /// <summary>Of its picture, in degrees a second.</summary>
    public float rotationRate;

    public float moveSpeed = 1;
    public required GameObject spriteTransform;
    public Clip? shieldHitSFX;

    private static SpellArcadeManager Manager => SpellArcadeManager.Instance;

    private Body Body => Object.Get<Body>()!;

    public void ActivateRb() => Body.movedBy = MovedBy.Physics;

    /// <summary>
    /// The direction's length counts too: (0.6, 0.8) with a moveSpeed of 5 gives a kick of (3, 4).
    /// </summary>
    public void Shoot(float x, float y) => Body.Kick(new Vector2(x, y) * moveSpeed);

    protected override void OnEnabled() => SpellArcadeManager.OnArcadeStateChanged += TakeState;
    protected override void OnDisabled() => SpellArcadeManager.OnArcadeStateChanged -= TakeState;

    protected override void OnFrame()
    {
        spriteTransform.Turn += rotationRate * (float)Run.Clock.FrameTime * (isFromEnemy1 ? -1 : 1);
        var place = Object.WorldPosition;
        if (Math.Abs(place.X) > stage.X || Math.Abs(place.Y) > stage.Y)
            Object.Destroy();
    }

    protected override void OnContactBegin(Contact contact)
    {
        // A thorn that has already burst may still touch something else; it must not count twice.
        if (Object.IsDestroyed || contact.Other.Object is not { } thing)
            return;

        if (thing == Manager.ShieldGameObject)
            Burst(isFromEnemy1 ? Manager.Target1AimPoint : Manager.Target2AimPoint, targetHitSprite);
        else if (thing == Manager.TargetObject && (isFromEnemy1 || !Manager.IsFull))
        {
            // The manager counts the hit here, while TargetCollider answers its own contact with
            // the flinch.
            Manager.TakeHit();
            Run.Sound.Play(shieldHitSFX);
            Burst(Manager.TargetObject, shieldHitSprite);
        }
    }

    private void Burst(GameObject parent, Art look)
    {
        var flash = collisionEffectGameObject.Copy(parent);
        // The flash hangs on the parent but starts where the thorn was, so the place is set after
        // the copy.
        flash.WorldPosition = Object.WorldPosition;
        flash.Get<Picture>()!.art = look;
        Object.Destroy();
    }

    private void TakeState(int state)
    {
        if ((SpellArcadeState)state is SpellArcadeState.Instruction or SpellArcadeState.Victory or SpellArcadeState.Death)
            Object.Destroy();
    }
}
