using Mirewold.CryptPaint.Tutorial;

namespace Mirewold.CryptPaint.Players;

/// <summary>Turns quick strokes of a finger into moves.</summary>
public sealed class PlayerInput : BaseBehaviour
{
    // View points from one measure of the finger's way to the next: a slow drag is no swipe.
    private const float MIN_ONE_SWIPE_DISTANCE = 8;

    // Seconds that a measure takes at most. In a single frame a small hand on a large screen doesn't get that far.
    private const double MeasureTime = 0.04;

    // With the finger kept down, one stroke is one move.
    private const double DELAY_BETWEEN_MOVING = 0.5;

    private readonly List<PlayerMovementType> m_Instructions = [];
    private bool m_IsOnButton;
    private double m_LastActionTime;
    private PlayerMovementType m_LastMovementType;
    private Vector2 m_LastTouchPosition;
    private double m_LastTouchTime;
    private Vector2 m_Screen;
    private Player m_Manager = null!;
    private Touch? m_Touch;

    /// <summary>Swipes count only then.</summary>
    public bool canPlay { get; set; }

    private static HandAnimation Hand => GameManager.Instance.handAnimation;

    public void Configure(Player player)
    {
        m_Manager = player;
        canPlay = false;
        m_LastActionTime = 0;
        m_Instructions.Clear();
    }

    public void ForceMovingFollowInstructions(List<PlayerMovementType> instructions)
    {
        m_Instructions.Clear();
        m_Instructions.AddRange(instructions);
        if (m_Instructions is [var first, ..])
            Hand.AnimateByDirection(first);
    }

    public void MoveDirection(PlayerMovementType direction)
    {
        if (m_Instructions is [var wanted, ..])
        {
            if (wanted != direction)
                return;

            m_Instructions.RemoveAt(0);
        }

        if (m_Instructions is [var next, ..])
            Hand.AnimateByDirection(next);
        else
            Hand.Hide();
        m_Manager.MoveDirection(direction);
    }

    protected override void OnFrame()
    {
        if (Run.Input.Leader is not { } touch)
            return;

        // The finger that leads counts. If another one does, it begins where it is.
        var isNew = touch != m_Touch;
        if (isNew)
            (m_Touch, m_IsOnButton) = (touch, Run.Pointing.IsTaken(touch.Finger));

        // In a window that has got another shape the finger is elsewhere, without having gone there.
        var hasSlipped = touch.Moved != Vector2.Zero && Run.Screen.Size != m_Screen;
        if (isNew || hasSlipped)
            m_Screen = Run.Screen.Size;
        if (isNew || hasSlipped || m_IsOnButton || !canPlay)
            (m_LastTouchPosition, m_LastTouchTime) = (touch.At, Run.Clock.GameTime);
        else if (touch.Moved != Vector2.Zero)
            HandleMove(touch.At); // also when the finger leaves in the middle of its stroke
        if (touch.Phase == TouchPhase.Ended)
            m_LastMovementType = PlayerMovementType.NONE;
    }

    private void HandleMove(Vector2 position)
    {
        var stroke = position - m_LastTouchPosition;
        var angle = MathHelper.ToDegrees(MathF.Atan2(-stroke.Y, stroke.X));
        var (direction, distance) = (angle < 0 ? angle + 360 : angle) switch
        {
            <= 30 or >= 300 => (PlayerMovementType.RIGHT, stroke.X),
            <= 150 => (PlayerMovementType.UP, stroke.Y),
            <= 210 => (PlayerMovementType.LEFT, stroke.X),
            _ => (PlayerMovementType.DOWN, stroke.Y),
        };
        var now = Run.Clock.GameTime;
        var isSwipe = MathF.Abs(distance) > MIN_ONE_SWIPE_DISTANCE;
        if (isSwipe || now - m_LastTouchTime >= MeasureTime)
            (m_LastTouchPosition, m_LastTouchTime) = (position, now);
        if (!isSwipe || direction == m_LastMovementType && now - m_LastActionTime < DELAY_BETWEEN_MOVING)
            return;

        MoveDirection(direction);
        (m_LastActionTime, m_LastMovementType) = (now, direction);
    }
}
