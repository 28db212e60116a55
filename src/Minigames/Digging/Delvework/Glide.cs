namespace Delvework;

/// <summary>Shows a thing between its last two steps of physics, so that it glides however many frames there are.</summary>
internal sealed class Glide
{
    private Vector3 before;
    private Vector3 now;

    /// <summary>It is shown a little behind where it is.</summary>
    public bool IsOnTheWay { get; private set; }

    /// <summary>Nothing of a former way counts.</summary>
    public void Begin(GameObject thing) => (before, now, IsOnTheWay) = (thing.Position, thing.Position, false);

    /// <summary>From where it is shown to where it really is.</summary>
    public Vector3 Lag(GameObject thing) => IsOnTheWay ? now - thing.Position : Vector3.Zero;

    /// <summary>Before it is moved: it is again where it really is.</summary>
    public void Step(GameObject thing)
    {
        if (IsOnTheWay)
            thing.Position = now;
        (before, IsOnTheWay) = (thing.Position, false);
    }

    /// <summary>When all steps of the frame are done.</summary>
    public void Show(GameObject thing)
    {
        if (!IsOnTheWay)
            now = thing.Position;
        thing.Position = Vector3.Lerp(before, now, thing.Run.Clock.PhysicsShare);
        IsOnTheWay = before != now;
    }
}
