namespace Lumenwise.Minigames.Bounce.Rings;

/// <summary>How the ball looks. It is drawn a little beside its body, so that it goes on in every frame, and gives way when it jumps and lands.</summary>
public sealed class BallLook : Component
{
    // Its height for a moment. It is as much narrower as it is higher.
    private const float Stretched = 1.15f;
    private const float Squashed = 0.8f;
    private const float HardestFall = 14;
    private const double StretchTime = 0.4;
    private const double GrowTime = 0.35;
    private const float PuffFall = 4;

    /// <summary>So much of its tilt it loses in a second at rest: then its face is upright.</summary>
    private const float UprightShare = 5;

    public required MainCharacterController ball;

    /// <summary>All that there is to see of it. It is hidden while the ball is lost; this object isn't, or it would never know that the ball is back.</summary>
    public required GameObject whole;

    /// <summary>Turns as it rolls.</summary>
    public required Picture skin;

    /// <summary>Lies on it and never turns.</summary>
    public required Picture light;

    public required Art bigLight;
    public required Art smallLight;

    /// <summary>Lie on its eyes when it blinks.</summary>
    public required Picture lids;

    public required Art bigLids;
    public required Art smallLids;

    /// <summary>Flies up where it jumps and lands.</summary>
    public required GameObject puff;

    /// <summary>Is heard where it lands.</summary>
    public Clip? thud;

    private float growth = 1;
    private float height = 1;
    private float radius;
    private float twist; // from the body to what is seen
    private Vector3 before;

    protected override void OnCreated()
    {
        ball.Jumped += Leap;
        ball.Landed += Land;
        ball.Resized += Grow;
    }

    protected override void OnPhysicsStep() => before = ball.Object.WorldPosition;

    protected override void OnLateFrame()
    {
        var now = ball.Object.WorldPosition;
        if (Vector3.Distance(before, now) > 1)
            before = now; // it was put there
        whole.Shown = ball.Object.Shown;
        Object.WorldPosition = Vector3.Lerp(before, now, Run.Clock.PhysicsShare);

        // What turns can't be flattened from above: it is stretched along its own sides by as much as these lie that way.
        if (ball.IsGrounded && ball.Steering == 0 && ball.myBody!.Velocity == Vector2.Zero)
            twist -= MathF.IEEERemainder(ball.Object.Turn + twist, 360) * MathF.Min(1, UprightShare * (float)Run.Clock.FrameTime);
        var turn = ball.Object.Turn + twist;
        var upright = MathF.Pow(MathF.Cos(MathHelper.ToRadians(turn)), 2);
        var width = 2 - height;
        skin.Object.Turn = turn;
        skin.Object.Scale = growth * new Vector3(float.Lerp(height, width, upright), float.Lerp(width, height, upright), 1);
        light.Object.Scale = growth * new Vector3(width, height, 1);
    }

    private void Leap()
    {
        Stretch(Stretched);
        RaiseDust();
    }

    private void Land(float speed)
    {
        Stretch(float.Lerp(1, Squashed, MathF.Min(1, speed / HardestFall)));
        if (speed <= PuffFall)
            return;

        RaiseDust();
        MusicManager.Instance.PlayOneShot(thud);
    }

    private void RaiseDust()
    {
        if (!ball.IsInWater)
            puff.Copy(Run.Scenes.Current, ball.Object.WorldPosition - new Vector3(0, ball.Up * ball.myCol!.Bounds.Size.Y / 2, 0));
    }

    private void Grow()
    {
        (light.art, lids.art) = ball.playerSize == PlayerSize.BIG ? (bigLight, bigLids) : (smallLight, smallLids);
        lids.colour = GamePlayManager.Instance.BallColour;
        var now = ball.myCol!.radius;
        if (radius > 0 && now != radius)
            this.TweenNumber(radius / now, 1, GrowTime, share => growth = share).Eased(Ease.OutBack);
        radius = now;
    }

    private void Stretch(float to) => this.TweenNumber(to, 1, StretchTime, now => height = now).Eased(Ease.OutBack);
}
