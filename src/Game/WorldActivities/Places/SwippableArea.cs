namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Notes that a finger was swiped up, wherever that was.</summary>
public sealed class SwippableArea : Component
{
    private const float Steep = 0.5f;

    protected override void OnFrame()
    {
        if (Run.Input.Leader is not { Phase: TouchPhase.Ended } touch)
            return;

        var swipe = touch.At - touch.StartedAt; // y down
        if (swipe.Y < 0 && Math.Abs(swipe.X / swipe.Length()) < Steep)
            Run.Log.Write("up swipe");
    }
}
