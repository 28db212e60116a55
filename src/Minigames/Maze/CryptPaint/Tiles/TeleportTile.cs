namespace Mirewold.CryptPaint.Tiles;

/// <summary>One of two doors: who comes in here goes on there.</summary>
public sealed class TeleportTile : FillableTile
{
    private const double LongestWait = 0.5;

    public required Animator m_Animator;

    public override void Configure()
    {
        base.Configure();
        Start(Breathe());
    }

    public void EnterTeleport()
    {
        m_Animator.Play("enter", anew: true);
        SoundManager.Instance.PlayPortal();
    }

    // Each begins when it likes, or they would all breathe as one.
    private IEnumerator<Wait> Breathe()
    {
        yield return Wait.Seconds(Run.Random.NextDouble() * LongestWait);

        m_Animator.Play("idle");
    }
}
