using Lumenwise.Game.MinigameHost;
using Lumenwise.Game.MinigameKit;

namespace Lumenwise.Game.Gliding;

/// <summary>
/// Steers what flies, within the screen: by tilting the device or by a stick, and by arrow buttons in either case.
/// Its object's first variable tells whether there is anything to steer with but the arrows.
/// </summary>
public sealed class GliderController : Component
{
    private const int IsSteerable = 0; // number of the variable
    private const double WakingTime = 0.8; // game seconds until the sensor is switched on
    private const float Arrived = 0.01f; // units
    private const float Shortest = 1e-5f; // direction of an arrow

    /// <summary>It is moved along its own axes.</summary>
    public required GameObject m_ObjectToMove;

    /// <summary>Units a second for an arrow, and for each radian a second that the device turns. So quickly it also comes back.</summary>
    public float m_Speed = 3;

    /// <summary>Units a second for a stick that is pulled as far as it goes.</summary>
    public float m_JoystickSensitivity = 3;

    // So far it stays from the edges of the view, in units.
    public float m_DirXBound;
    public float m_DirYBound;

    // Which way of turning the device steers. The last one that is set counts.
    public bool m_TiltnRoll;
    public bool m_Tilt;
    public bool m_Roll;

    public bool m_InverseHorizontalDir;
    public bool m_InverseVerticalDir;

    public required GameObject m_OnScreenJoytick;
    public required Stick m_playerInput;

    /// <summary>Share of the earth's pull to the side, up to which the device counts as held level.</summary>
    public float m_Threshold = 0.2f;

    private bool m_GyroMode;
    private bool m_JoyStickMode;
    private bool m_ButtonClicked;
    private Vector3 m_Input;
    private Vector3 movementdirection;
    private Vector3 initialPosition;
    private float m_ScreenWidth;
    private float m_ScreenHeight;
    private double? sensorWakesAt; // none while it is off

    private bool HasGyroscope => Run.Sensors.HasFlag(MotionSensors.Gyroscope);

    private bool IsSensorAwake => HasGyroscope && m_GyroMode && Run.Clock.GameTime >= sensorWakesAt;

    private bool IsHeldLevel => Math.Max(Math.Abs(Run.Input.Motion.Pull.X), Math.Abs(Run.Input.Motion.Pull.Y)) <= m_Threshold;

    protected override void OnCreated() => (m_GyroMode, m_JoyStickMode, initialPosition) = (HasGyroscope, !HasGyroscope, m_ObjectToMove.WorldPosition);

    protected override void OnEnabled()
    {
        ButtonController.Setdirection += SetInputDir;
        ButtonController.Setbuttonstate += ChangeButtonState;
        UIButtonControls.HandleToggleJoystick += ToggleJoystick;
        UIButtonControls.HandleToggleHorizontalDir += ToggleHorizontalDir;
        UIButtonControls.HandleToggleVerticalDir += TogglVerticalDir;
    }

    protected override void OnDisabled()
    {
        ButtonController.Setdirection -= SetInputDir;
        ButtonController.Setbuttonstate -= ChangeButtonState;
        UIButtonControls.HandleToggleJoystick -= ToggleJoystick;
        UIButtonControls.HandleToggleHorizontalDir -= ToggleHorizontalDir;
        UIButtonControls.HandleToggleVerticalDir -= TogglVerticalDir;
        m_ButtonClicked = false;
    }

    protected override void OnFirstFrame()
    {
        var seen = Run.Stage.MainCamera!.WorldBounds.Size / 2;
        (m_ScreenWidth, m_ScreenHeight) = (seen.X, seen.Y);
        SwitchInputModes();
    }

    protected override void OnFrame()
    {
        var seconds = (float)Run.Clock.FrameTime;
        if (IsSensorAwake)
            MovePlayer(Run.Input.Motion.Turning * MathHelper.ToRadians(1), seconds);
        if (m_ButtonClicked)
            Move(m_Input * m_Speed * seconds);
        if (m_JoyStickMode)
            Move(new Vector3(m_playerInput.Direction, 0) * m_JoystickSensitivity * seconds);
        SwitchInputModes();
    }

    private void MovePlayer(Vector3 turning, float seconds)
    {
        if (m_TiltnRoll)
            movementdirection = new Vector3(turning.Y, turning.X, 0);
        if (m_Tilt)
            movementdirection = new Vector3(turning.Y, 0, 0);
        if (m_Roll)
            movementdirection = new Vector3(0, turning.X, 0);
        Move(movementdirection * new Vector3(m_InverseHorizontalDir ? -1 : 1, m_InverseVerticalDir ? -1 : 1, 1) * m_Speed * seconds);

        var away = initialPosition - m_ObjectToMove.WorldPosition;
        if (IsHeldLevel && away.Length() > Arrived)
            m_ObjectToMove.WorldPosition += away * Math.Clamp(m_Speed * seconds, 0, 1);
    }

    private void Move(Vector3 step)
    {
        var place = m_ObjectToMove.WorldPlace;
        var to = place.Outward(step.Flat);
        var edge = new Vector2(m_ScreenWidth - m_DirXBound, m_ScreenHeight - m_DirYBound);
        m_ObjectToMove.WorldPosition = new Vector3(Vector2.Clamp(to, -edge, edge), place.Position.Z);
    }

    private void SwitchInputModes()
    {
        if (m_GyroMode)
            (m_JoyStickMode, sensorWakesAt) = (false, sensorWakesAt ?? Run.Clock.GameTime + WakingTime);
        else
            sensorWakesAt = null;
        m_OnScreenJoytick.Shown = m_JoyStickMode;
        Object.Get<Variables>()!.list.Set(IsSteerable, HasGyroscope || m_JoyStickMode);
    }

    private void SetInputDir(Vector3 direction) => m_Input = direction.Length() > Shortest ? Vector3.Normalize(direction) : Vector3.Zero;

    private void ChangeButtonState(bool isDown) => m_ButtonClicked = isDown;

    private void ToggleJoystick(bool isOn)
    {
        (m_JoyStickMode, m_GyroMode) = (isOn, !isOn);
        m_ObjectToMove.WorldPosition = initialPosition;
    }

    private void ToggleHorizontalDir(bool isInverse) => m_InverseHorizontalDir = isInverse;

    private void TogglVerticalDir(bool isInverse) => m_InverseVerticalDir = isInverse;
}
