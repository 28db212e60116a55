namespace Delvework;

/// <summary>Stands below a digger or a mole, with the picture on it: it glides along, however many frames there are, and leans when the row changes.</summary>
public sealed class Ride : Component
{
    // Farther than this nobody rolls in a step.
    private const float Leap = 1;

    /// <summary>In degrees.</summary>
    public float lean = 12;

    /// <summary>How many rows it changes in a second.</summary>
    public float rowSpeed = 9;

    private float before;
    private float now;
    private float row;

    private Vector3 Real => Object.Parent!.WorldPosition;

    protected override void OnEnabled() => (before, now, row) = (Real.X, Real.X, Real.Y);

    protected override void OnPhysicsStep()
    {
        (before, now) = (now, Real.X);
        if (MathF.Abs(now - before) > Leap)
            before = now;
    }

    protected override void OnLateFrame()
    {
        var (real, step) = (Real, rowSpeed * (float)Run.Clock.FrameTime);
        row += Math.Clamp(real.Y - row, -step, step);
        var way = real.Y - row;
        var place = new Vector3(float.Lerp(before, now, Run.Clock.PhysicsShare) - real.X, -way, 0);
        if (Object.Position != place)
            Object.Position = place;
        var turn = lean * Math.Clamp(way, -1, 1);
        if (Object.Turn != turn)
            Object.Turn = turn;
    }
}
