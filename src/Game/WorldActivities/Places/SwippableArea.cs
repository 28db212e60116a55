namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Notes that a finger was swiped up over it.</summary>
public sealed class SwippableArea : Component
{
    private const float Steep = 0.5f;

    protected override void OnRelease(Touch touch)
    {
        var swipe = touch.At - touch.StartedAt; // y down
        if (swipe.LengthSquared() > 0 && -swipe.Y > 0 && Math.Abs(swipe.X / swipe.Length()) < Steep)
            Run.Log.Write("up swipe");
    }
}
