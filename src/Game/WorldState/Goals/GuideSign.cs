namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Something that can lead the story on, and knows when. The <see cref="Guide"/> decides which of them is shown.</summary>
public abstract class GuideSign : Component
{
    /// <summary>It leads on now, and can be tapped.</summary>
    public abstract bool IsLit { get; }

    /// <summary>What is to be tapped.</summary>
    public virtual GameObject Thing => Object;

    /// <summary>It is shown only if nothing else leads on here.</summary>
    public virtual bool GivesWay => false;

    /// <summary>It moves and sounds, so that it is noticed.</summary>
    public virtual void Call() { }
}
