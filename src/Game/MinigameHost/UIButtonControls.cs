namespace Lumenwise.Game.MinigameHost;

/// <summary>How a game is steered: buttons beside it switch the stick on the screen on and off. Whoever plays listens to the events.</summary>
public sealed class UIButtonControls : Component
{
    private static readonly PerVisit<Action<bool>?> handleInverse = new();
    private static readonly PerVisit<Action<bool>?> handleTiltNRoll = new();
    private static readonly PerVisit<Action<bool>?> handleTilt = new();
    private static readonly PerVisit<Action<bool>?> handleRoll = new();
    private static readonly PerVisit<Action<bool>?> handleToggleJoystick = new();
    private static readonly PerVisit<Action<bool>?> handleToggleHorizontalDir = new();
    private static readonly PerVisit<Action<bool>?> handleToggleVerticalDir = new();

    /// <summary>Shown while the stick is on.</summary>
    public required GameObject m_EnableJoystick;

    /// <summary>Shown while it is off.</summary>
    public required GameObject m_DisableJoystick;

    public static ref Action<bool>? HandleInverse => ref handleInverse.Value;
    public static ref Action<bool>? HandleTiltNRoll => ref handleTiltNRoll.Value;
    public static ref Action<bool>? HandleTilt => ref handleTilt.Value;
    public static ref Action<bool>? HandleRoll => ref handleRoll.Value;
    public static ref Action<bool>? HandleToggleJoystick => ref handleToggleJoystick.Value;
    public static ref Action<bool>? HandleToggleHorizontalDir => ref handleToggleHorizontalDir.Value;
    public static ref Action<bool>? HandleToggleVerticalDir => ref handleToggleVerticalDir.Value;

    [Callable]
    public void ToggleJoystick(bool state)
    {
        HandleToggleJoystick?.Invoke(state);
        m_EnableJoystick.Shown = state;
        m_DisableJoystick.Shown = !state;
    }

    // Whoever can't tilt the device needs the stick.
    protected override void OnFirstFrame()
    {
        if (!Run.Sensors.HasFlag(MotionSensors.Gyroscope))
            ToggleJoystick(true);
    }
}
