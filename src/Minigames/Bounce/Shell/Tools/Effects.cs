namespace Lumenwise.Minigames.Bounce.Shell.Tools;

public enum ParticleEvent { None, Attack, UI }

/// <summary>An effect, and the button that shows it.</summary>
public sealed record FXQ_ParticleType(GameObject m_Particles, Button m_Buttons);

/// <summary>Says for which effect an animation stands.</summary>
public sealed class FXQ_TargetAnimatorEvent : Component
{
    public Animator? m_TargetAnimator;
    public ParticleEvent m_ParticleEvent;
}

/// <summary>Holds what a maker wants to know of faults. The log has them all without it.</summary>
public sealed class ExceptionHandler : Component
{
    public bool logBug;
    public int _exceptionCount;

    public TextWriter? Writer { get; set; }
}
