/*
 * Each physics step drives the bat on and looks half a unit ahead for a wall. When there is one,
 * the step shows the effect there, turns the direction round, stops the bat and starts a rest of
 * half a second. m_CanMove links the two: the rest clears it, and the steps do nothing until it is
 * set again.
 */
namespace Mirewold.CryptPaint.Tiles;

public enum SkullMovementDirection { UP, DOWN, LEFT, RIGHT }

/// <summary>Floor from which a bat sets out. It flies to and fro between two walls.</summary>
public sealed class SkullTile : FillableTile
{
    private const double Rest = 0.5;
    private const float Reach = 0.5f;

    public SkullMovementDirection m_OriginalMovementDirection;
    public required LayerMask m_WhatIsWallMask;

    /// <summary>The bat itself.</summary>
    public required Body m_SkullRigidbody;

    public required Animator m_SkullEffectAnimator;

    /// <summary>Units a second for each second that a physics step takes.</summary>
    public float m_Speed = 300;

    private bool m_CanMove;
    private Vector2 m_CurrentDirection;

    public override void Configure()
    {
        base.Configure();
        m_SkullEffectAnimator.Play("effect_idle");
        m_CurrentDirection = m_OriginalMovementDirection switch
        {
            SkullMovementDirection.UP => new(0, 1),
            SkullMovementDirection.DOWN => new(0, -1),
            SkullMovementDirection.LEFT => new(-1, 0),
            _ => new(1, 0),
        };
        m_CanMove = true;
    }

    protected override void OnPhysicsStep()
    {
        if (!m_CanMove)
            return;

        // With a step of 0.02 that is 300 * 0.02 = 6 units a second.
        m_SkullRigidbody.Velocity = m_CurrentDirection * (float)Run.Clock.PhysicsStep * m_Speed;
        var bat = m_SkullRigidbody.Object;
        var here = bat.WorldPosition.Flat;
        if (Run.Physics.FirstHit(here, here + m_CurrentDirection * Reach, m_WhatIsWallMask) is null)
            return;

        m_SkullEffectAnimator.Object.WorldPosition = bat.WorldPosition;
        // Uses the direction in which the bat met the wall, so it must come before the reversal
        // below.
        m_SkullEffectAnimator.Object.Turn = MathHelper.ToDegrees(MathF.Atan2(m_CurrentDirection.Y, m_CurrentDirection.X));
        m_SkullEffectAnimator.Play("effect_show", anew: true);
        m_CurrentDirection = -m_CurrentDirection;
        // The steps during the rest return before they touch the velocity, so the bat would drift
        // on if it weren't stopped here.
        m_SkullRigidbody.Velocity = Vector2.Zero;
        SoundManager.Instance.PlayBat();
        Start(WaitBeforeNextMovement());
    }

    private IEnumerator<Wait> WaitBeforeNextMovement()
    {
        m_CanMove = false;
        yield return Wait.Seconds(Rest);

        m_CanMove = true;
    }
}
