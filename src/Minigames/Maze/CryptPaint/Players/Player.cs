namespace Mirewold.CryptPaint.Players;

/// <summary>The hero of the maze, as the game sees him.</summary>
public sealed class Player : BaseBehaviour
{
    private static readonly Vector3 outOfView = new(1000, 1000, 0);

    public required PlayerDisplay m_Display;
    public required PlayerInput m_Input;
    public required PlayerMovement m_Movement;

    private GameManager m_GameManager = null!;

    public bool hasJustRevived => m_Movement.hasJustRevived;

    public void Configure(GameManager manager)
    {
        m_GameManager = manager;
        m_Display.Configure();
        m_Movement.Configure(this);
        m_Input.Configure(this);
        CanPlay(false);
    }

    /// <summary>Whether he listens to swipes, and meets what is in his way.</summary>
    public void CanPlay(bool canPlay)
    {
        m_Input.canPlay = canPlay;
        m_Movement.EnableCollide(canPlay && !hasJustRevived);
    }

    public void SetPosition(Vector2 position) => m_Movement.SetPosition(position);

    public void MoveDirection(PlayerMovementType direction) => m_Movement.MoveDirection(direction, forceFirst: false);

    /// <summary>Until they are made, he takes only these swipes, in this order.</summary>
    public void ForceMovingFollowInstructions(List<PlayerMovementType> instructions) => m_Input.ForceMovingFollowInstructions(instructions);

    public void UpdateTheme() => m_Display.UpdateTheme();

    /// <summary>Whoever has painted everything has won, whatever happens then.</summary>
    public void Die()
    {
        if (m_GameManager.IsOver)
            return;

        if (m_GameManager.levelLoader.hasFillAllTiles)
        {
            m_GameManager.Win();
            return;
        }

        m_Movement.Reset();
        m_Display.AnimateDie();
        m_Input.canPlay = false;
        SoundManager.Instance.PlayDeath();
        m_GameManager.Lose();
    }

    public void Win()
    {
        m_Movement.Reset();
        m_Display.AnimateWin();
        m_Input.canPlay = false;
    }

    /// <summary>He stands where he last was. Nothing harms him until he moves.</summary>
    public void Resume()
    {
        m_Movement.Resume();
        m_Display.AnimateIdle(force: false);
        m_Display.AnimateRevive();
        SoundManager.Instance.PlayRevive();
        m_Input.canPlay = true;
    }

    protected override void OnFirstFrame()
    {
        if (m_GameManager is null)
            Object.Position = outOfView;
    }
}
