namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>Drifts to the right, and comes again from the left.</summary>
public sealed class Clouds : Component
{
    // In units, and units a second.
    private const float Edge = 20;
    private const float Speed = 1 / 3f;

    protected override void OnFrame()
    {
        Object.Position += new Vector3(Speed * (float)Run.Clock.FrameTime, 0, 0);
        if (Object.Position.X > Edge)
            Object.Position = new Vector3(-Edge, 0, 0);
    }
}
