namespace com.driftwing.minigames.pingpongball;

/// <summary>A bat by itself: it goes where it sees the ball go, and doesn't think further.</summary>
public sealed class AI : Bat
{
    // In units a second.
    private const float Speed = 3.5f;

    // In game seconds, from a turn of the ball to the other side until that is seen. Whoever always saw it at once would never lose.
    private const float SoonestLook = 0.3f;
    private const float LatestLook = 0.95f;

    public required Ball target;

    /// <summary>It is awake.</summary>
    public bool checkFollow;

    private Vector2 tempVelocity;
    private bool fliesRight;
    private bool isSeenRight;
    private double nextLook;

    /// <summary>It sees at once where the ball is served to.</summary>
    public void Play()
    {
        checkFollow = true;
        isSeenRight = fliesRight = target.Velocity.X > 0;
    }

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

    protected override void OnPhysicsStep()
    {
        if (!checkFollow)
            return;

        var now = Run.Clock.GameTime;
        if (target.Velocity.X > 0 != fliesRight)
            (fliesRight, nextLook) = (!fliesRight, now + MathHelper.Lerp(SoonestLook, LatestLook, Run.Random.NextSingle()));
        if (now >= nextLook)
            isSeenRight = fliesRight;
        Move(isSeenRight ? Speed : -Speed);
    }
}
