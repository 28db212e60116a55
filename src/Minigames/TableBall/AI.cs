namespace com.driftwing.minigames.pingpongball;

/// <summary>A bat by itself: it goes where it sees the ball go, and doesn't think further.</summary>
public sealed class AI : Bat
{
    // In units a second.
    private const float Speed = 3.5f;

    // In game seconds, from a turn of the ball to the other side until it looks again. Whoever always saw that at once would never lose.
    private const float SoonestLook = 0.3f;
    private const float LatestLook = 0.95f;

    public required Ball target;

    /// <summary>It is awake, and looks at the ball.</summary>
    public bool checkFollow;

    private Vector2 tempVelocity;
    private bool goesRight;
    private double? nextLook;

    /// <summary>It sees at once where the ball is served to.</summary>
    public void Play() => (checkFollow, goesRight) = (true, target.Velocity.X > 0);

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
        Sleep();
        base.Cont();
    }

    public void GameOver()
    {
        Sleep();
        Move(0);
    }

    protected override void OnPhysicsStep()
    {
        var now = Run.Clock.GameTime;
        if (now >= nextLook)
            (checkFollow, nextLook, goesRight) = (true, null, target.Velocity.X > 0);
        else if (checkFollow && target.Velocity.X > 0 != goesRight)
            (checkFollow, nextLook) = (false, now + MathHelper.Lerp(SoonestLook, LatestLook, Run.Random.NextSingle()));
        if (checkFollow || nextLook is not null)
            Move(goesRight ? Speed : -Speed);
    }

    private void Sleep() => (checkFollow, nextLook) = (false, null);
}
