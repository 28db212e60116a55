namespace com.driftwing.minigames.pingpongball;

/// <summary>An effect whose animation ends is free for the next time.</summary>
public sealed class DestroyAnimation : Component
{
    [Callable]
    public void DestroyAni() => Object.Shown = false;
}
