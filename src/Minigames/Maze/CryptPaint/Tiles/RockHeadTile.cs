/*
 * Runs an endless round of 2.1 seconds: one awake, 0.1 falling asleep, one asleep. PlayerMovement
 * reads isAttacking when the player touches it.
 */
namespace Mirewold.CryptPaint.Tiles;

/// <summary>A stone face. Asleep it is a wall; awake it must not be touched.</summary>
public sealed class RockHeadTile : BaseTileBehaviour
{
    private const double Phase = 1;
    private const double FallingAsleep = 0.1;

    public required Animator m_Animator;

    public bool isAttacking { get; private set; }

    public override void Configure()
    {
        isAttacking = false;
        m_Animator.Play("idle");
        Start(HandleAttackLogic());
    }

    private IEnumerator<Wait> HandleAttackLogic()
    {
        yield return Wait.Seconds(Phase);

        while (true)
        {
            isAttacking = true;
            m_Animator.Play("attack");
            SoundManager.Instance.PlayBigHeadAttack();
            // Off the wall layer, so that a slide can run into the face instead of stopping before
            // it.
            Object.Layer = Tags.DefaultLayer;
            yield return Wait.Seconds(Phase);

            isAttacking = false;
            m_Animator.Play("back_to_idle");
            SoundManager.Instance.PlayBigHeadOff();
            yield return Wait.Seconds(FallingAsleep);

            // Comes after the animation; in the 0.1 seconds before, it neither kills nor is on the
            // wall layer.
            Object.Layer = Tags.WallLayer;
            yield return Wait.Seconds(Phase);
        }
    }
}
