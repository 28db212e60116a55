/*
 * Starts at a random picture if asked to, then steps in each frame and wraps past either end, so
 * it also runs backwards.
 */
namespace Corvane.Kindling.SpriteSystem;

/// <summary>Round and round.</summary>
public sealed class AnimateLoop : SpriteAnimation
{
    public bool startRandom = true;

    protected override void OnCreated()
    {
        if (startRandom && sprites.Count > 0)
            frame = Run.Random.Next(sprites.Count);
        base.OnCreated();
    }

    protected override void OnFrame()
    {
        Step();
        frame = frame < 0 ? Math.Max(0, Last) : frame > Last ? 0 : frame;
    }
}
