/*
 * One bullet serves its cannon for all shots. Configure stores the muzzle and parks it, Fire puts
 * it back there and lets it go, each physics step renews its speed, and a touch of a wall shows
 * the burst and parks it again. m_CanMove, the collider and the renderer change together, so a
 * parked bullet is neither seen nor touched.
 */
namespace Mirewold.CryptPaint.Tiles;

/// <summary>Flies from the muzzle to the next wall, and waits there for the next shot.</summary>
public sealed class CannonBullet : BaseBehaviour
{
    private const float Sight = 20;

    public required LayerMask m_WhatIsWallMask;

    /// <summary>It bursts beside the bullet, where the wall is.</summary>
    public required Animator m_ExplosionAnimator;

    public required Body m_Rigidbody;
    public required Drawn m_Renderer;
    public required BoxCollider m_Collider;

    /// <summary>Units a second for each second that a physics step takes.</summary>
    public float m_Speed = 1000;

    private bool m_CanMove;
    private Vector2 m_FiredDirection;
    private Vector3 m_OriginalPosition;

    public void Configure(Vector3 originalPosition)
    {
        m_OriginalPosition = originalPosition;
        Reset();
        StopMoving();
    }

    public void Fire(Vector2 direction)
    {
        // A bullet still on its way is taken back to the muzzle too.
        Reset();
        m_CanMove = m_Collider.Enabled = m_Renderer.Enabled = true;
        m_FiredDirection = direction;
    }

    public void Reset()
    {
        Object.Position = m_OriginalPosition;
        m_ExplosionAnimator.Object.Position = Vector3.Zero;
        m_ExplosionAnimator.Play("bullet_waiting_for_explode");
    }

    public void StopMoving()
    {
        m_CanMove = m_Collider.Enabled = m_Renderer.Enabled = false;
        m_Rigidbody.Velocity = Vector2.Zero;
    }

    protected override void OnPhysicsStep()
    {
        // With a step of 0.02 that is 1000 * 0.02 = 20 units a second.
        if (m_CanMove)
            m_Rigidbody.Velocity = m_FiredDirection * (float)Run.Clock.PhysicsStep * m_Speed;
    }

    protected override void OnContactBegin(Contact contact)
    {
        // Cannons are let through even if they are on the wall layer.
        if (!m_CanMove || contact.Other.Object.Layer != Tags.WallLayer || contact.Other.Object.Tag == Tags.Cannon)
            return;

        var cannon = Object.Parent!.WorldPosition;
        // The burst's place is measured along the lane, not taken from the bullet. A cannon at
        // (3.5, 2.5) that fires right looks from (4.5, 2.5), one unit ahead of its own middle, to
        // (24.5, 2.5).
        var from = cannon.Flat + m_FiredDirection;
        if (Run.Physics.FirstHit(from, from + m_FiredDirection * Sight, m_WhatIsWallMask) is { } hit)
        {
            m_ExplosionAnimator.Object.WorldPosition = new Vector3(hit.Point, 0);
            m_ExplosionAnimator.Play("bullet_explode", anew: true);
        }

        StopMoving();
    }
}
