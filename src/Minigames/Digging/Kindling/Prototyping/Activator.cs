/*
 * Hides obj on creation, counts timer down by the frame time, and at 0 shows obj once and switches
 * itself off.
 */
namespace Corvane.Kindling.Prototyping;

/// <summary>Lets a thing come later.</summary>
public sealed class Activator : Component
{
    public required GameObject obj;

    /// <summary>In seconds.</summary>
    public float timer;

    protected override void OnCreated() => obj.Shown = false;

    protected override void OnFrame()
    {
        timer = MathF.Max(0, timer - (float)Run.Clock.FrameTime);
        if (timer > 0)
            return;

        obj.Shown = true;
        Enabled = false;
    }
}
