namespace Lumenwise.Platformer.Things;

/// <summary>An old plank: it holds whoever steps on it once, then it shakes and falls.</summary>
public sealed class TQWeakBlock : Component
{
    private const float ShakeHeight = 0.25f;

    /// <summary>How far it shakes, in units.</summary>
    public float range = 0.1f;

    /// <summary>How fast it shakes, in units a second.</summary>
    public float speed = 5;

    /// <summary>Seconds for which it holds.</summary>
    public double delay = 0.8;

    public int shakeCount = 10;

    /// <summary>Crumbs that fall from it.</summary>
    public required Particles particle;

    private Animator animator = null!;
    private Vector3 startPosition;

    /// <summary>Somebody has stepped on it.</summary>
    public bool IsBroken => animator.Get("break") != 0;

    /// <summary>It has fallen out of sight.</summary>
    [Callable]
    public void DestroyBlock() => Object.Destroy();

    protected override void OnCreated() => (animator, startPosition) = (Object.Get<Animator>()!, Object.Position);

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Object.Tag != "Player" || IsBroken)
            return;

        animator.Set("break", true);
        particle.Play();
        Start(Shake());
    }

    private IEnumerator<Wait> Shake()
    {
        yield return Wait.Seconds(delay);
        for (var i = 1; i <= shakeCount; i++)
        {
            var target = i == shakeCount ? startPosition : StraightMove.RandomPosition(Object, startPosition, range, ShakeHeight);
            var move = new StraightMove(Object, target, speed);
            while (move.GoOn())
                yield return Wait.PhysicsStep;
        }

        animator.Set("fall", true);
        Object.Get<Body>()!.movedBy = MovedBy.Physics;
    }
}
