/*
 * Kills the player in two ways: at once if he touches the trap while the spikes are out, or at the
 * moment they come out if he is still in contact. The contact handlers set m_IsPlayerStaying, and
 * ActionSpike reads it. One cycle is 0.5 seconds of warning and 1 second with the spikes out.
 */
namespace Mirewold.CryptPaint.Tiles;

/// <summary>Spikes that come out a moment after somebody has stepped beside them.</summary>
public sealed class SpikeTrigger : BaseBehaviour
{
    private const double Warning = 0.5;
    private const double OutTime = 1;

    public required Animator m_Animator;

    private bool m_AreSpikesOn;
    private bool m_IsPlayerStaying;
    private bool m_IsSpikeAnimating;

    public void Configure()
    {
        m_Animator.Play("disappear");
        m_AreSpikesOn = m_IsPlayerStaying = m_IsSpikeAnimating = false;
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Object.Tag != Tags.Player)
            return;

        if (m_AreSpikesOn)
        {
            GameManager.Instance.KillPlayer();
            return;
        }

        m_IsPlayerStaying = true;
        // A cycle under way is not started a second time: the flag stays up until the spikes are
        // back in.
        if (!m_IsSpikeAnimating)
            Start(ActionSpike());
    }

    protected override void OnContactEnd(Contact contact)
    {
        if (contact.Other.Object.Tag == Tags.Player)
            m_IsPlayerStaying = false;
    }

    private IEnumerator<Wait> ActionSpike()
    {
        m_IsSpikeAnimating = true;
        m_Animator.Play("arming");
        yield return Wait.Seconds(Warning);

        m_AreSpikesOn = true;
        m_Animator.Play("action_spike");
        SoundManager.Instance.PlaySpikeOn();
        // Read only after the warning, so a player who has left by now lives.
        if (m_IsPlayerStaying)
            GameManager.Instance.KillPlayer();
        yield return Wait.Seconds(OutTime);

        m_AreSpikesOn = m_IsSpikeAnimating = false;
        m_Animator.Play("disappear");
        SoundManager.Instance.PlaySpikeOff();
    }
}
