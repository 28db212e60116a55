namespace Lumenwise.Game.Gliding;

/// <summary>An arrow on the screen. It steers for as long as it is held; of several the last one counts. A thumb may slide on to the next.</summary>
public sealed class ButtonController : Component
{
    private static readonly PerRun<Action<Vector3>?> setdirection = new();
    private static readonly PerRun<Action<bool>?> setbuttonstate = new();

    public required Directions m_Direction;

    private Vector3? held; // where it steers to under this finger

    public static ref Action<Vector3>? Setdirection => ref setdirection.Value;

    /// <summary>Told true when an arrow goes down, before its direction, and false when it comes up.</summary>
    public static ref Action<bool>? Setbuttonstate => ref setbuttonstate.Value;

    public Vector3 m_DirectionVector { get; private set; }

    protected override void OnCreated() => m_DirectionVector = m_Direction switch
    {
        Directions.left => Vector3.UnitX,
        Directions.right => -Vector3.UnitX,
        Directions.up => Vector3.UnitY,
        Directions.down => -Vector3.UnitY,
        _ => Vector3.Zero,
    };

    protected override void OnPress(Touch touch) => Hold(m_DirectionVector);

    protected override void OnDrag(Touch touch)
    {
        if (held is not null && Run.Pointing.Find(touch.At)?.Get<ButtonController>() is { } under && under.m_DirectionVector != held)
            Hold(under.m_DirectionVector);
    }

    protected override void OnRelease(Touch touch) => LetGo();

    // An arrow that is hidden under a finger is never released.
    protected override void OnDisabled() => LetGo();

    private void Hold(Vector3 direction)
    {
        held = direction;
        Tell();
    }

    private void Tell()
    {
        Setbuttonstate?.Invoke(true);
        Setdirection?.Invoke(held!.Value);
    }

    private void LetGo()
    {
        if (held is null)
            return;

        held = null;
        Setbuttonstate?.Invoke(false);
        Object.Parent!.FindAll<ButtonController>().FirstOrDefault(other => other.held is not null)?.Tell();
    }
}
