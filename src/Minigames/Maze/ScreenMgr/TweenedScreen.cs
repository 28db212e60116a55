/*
 * Lets the frames on the screen grow together from nothing to full size; it goes without an
 * animation.
 */
namespace ScreenMgr;

/// <summary>Everything on it grows from nothing.</summary>
public sealed class TweenedScreen : BaseScreen
{
    private const double GrowTime = 0.3;

    protected override void OnAnimationIn()
    {
        foreach (var group in Object.FindAll<Group>())
            group.opacity = 1;
        foreach (var frame in Object.FindAll<Frame>())
            if (frame.Object != Object)
            {
                frame.Object.Scale = Vector3.Zero;
                frame.Object.TweenScale(1, GrowTime);
            }

        // Only measures the time, so the end comes even without any frame to grow.
        this.TweenNumber(0, 1, GrowTime, _ => { }).Then(OnAnimationInEnd);
    }
}
