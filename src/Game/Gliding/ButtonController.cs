namespace Lumenwise.Game.Gliding;

/// <summary>An arrow on the screen. It steers for as long as it is held.</summary>
public sealed class ButtonController : Component
{
    private static readonly PerRun<Action<Vector3>?> setdirection = new();
    private static readonly PerRun<Action<bool>?> setbuttonstate = new();

    public required Directions m_Direction;

    private bool isHeld;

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

    protected override void OnPress(Touch touch)
    {
        isHeld = true;
        Setbuttonstate?.Invoke(true);
        Setdirection?.Invoke(m_DirectionVector);
    }

    protected override void OnRelease(Touch touch) => LetGo();

    // An arrow that is hidden under a finger is never released.
    protected override void OnDisabled() => LetGo();

    private void LetGo()
    {
        if (isHeld)
            Setbuttonstate?.Invoke(false);
        isHeld = false;
    }
}
