namespace Corvane.Kindling.SpriteSystem;

/// <summary>To its end. Then its object goes, or stays with the last picture.</summary>
public sealed class AnimateOnce : SpriteAnimation
{
    public bool destroy = true;

    private bool isDone;

    protected override void OnFrame()
    {
        if (isDone)
            return;

        Step();
        isDone = frame < 0 || frame > Last;
        frame = Math.Clamp(frame, 0, Math.Max(0, Last));
        if (isDone && destroy)
            Object.Destroy();
        else if (isDone)
            Show(); // a slow frame passes over some of them, but not over the last one
    }
}
