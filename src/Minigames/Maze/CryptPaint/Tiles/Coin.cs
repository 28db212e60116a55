namespace Mirewold.CryptPaint.Tiles;

public sealed class Coin : BaseBehaviour
{
    public required Animator m_Animator;
    public required Collider m_Collider;

    /// <summary>It is gone for everybody, and sparkles for a moment.</summary>
    public void AnimateCollected()
    {
        m_Collider.Enabled = false;
        m_Animator.Play("collected");
    }
}
