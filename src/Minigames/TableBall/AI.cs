namespace com.driftwing.minigames.pingpongball;

/// <summary>A bat by itself: it goes where the ball goes, and doesn't think further.</summary>
public sealed class AI : Bat
{
    // In units a second.
    private const float Speed = 3.5f;

    public required Ball target;

    /// <summary>Of the bat at each level, as long as it plays by itself: a child must be able to win, the more so with a slow ball.</summary>
    public List<float> sizes = [1, 1, 1];

    /// <summary>It is awake.</summary>
    public bool checkFollow;

    private Vector3 fullSize;
    private Vector2 tempVelocity;

    public void Play() => checkFollow = true;

    public void Pause()
    {
        tempVelocity = Body.Velocity;
        GameOver();
    }

    public void Resume()
    {
        (Body.Velocity, tempVelocity) = (tempVelocity, Vector2.Zero);
        checkFollow = true;
    }

    public override void Cont()
    {
        checkFollow = false;
        base.Cont();
    }

    public void GameOver()
    {
        checkFollow = false;
        Move(0);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        fullSize = Object.Scale;
    }

    protected override void OnEnabled() => Object.Scale = fullSize * sizes[Ball.Chosen];
    protected override void OnDisabled() => Object.Scale = fullSize;

    protected override void OnPhysicsStep()
    {
        if (checkFollow)
            Move(target.Velocity.X > 0 ? Speed : -Speed);
    }
}
