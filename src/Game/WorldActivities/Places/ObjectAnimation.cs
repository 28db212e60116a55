namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Plays one animation when the story says so.</summary>
public sealed class ObjectAnimation : Component
{
    public required Animator objectAnimator;
    public required string animationClipName;

    [Callable]
    public void PlayAnimation() => objectAnimator.Play(animationClipName);
}
