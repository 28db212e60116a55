namespace Lumenwise.Minigames.BallThrowing.Throwing;

/// <summary>Follows the finger with cradle, bands and the look of the ball, and swings out after a throw. It lies on the ball's click area: a finger that comes there has the ball, also if it was down before.</summary>
public sealed class Sling : Component
{
    private const float LongestReach = 1; // the bands go no further, the finger may
    private const double SwingTime = 0.9;

    public required trajectoryScript ball;

    /// <summary>What is seen of the ball.</summary>
    public required GameObject look;

    public required GameObject cradle;

    /// <summary>From each prong to the cradle.</summary>
    public required Line frontBand;

    public required Line backBand;

    private Touch? finger;
    private Vector3 rest;

    private Lead Lead => field ??= new Lead(HasBall);

    protected override void OnFirstFrame()
    {
        rest = cradle.Position;
        Stretch(Vector2.Zero);
    }

    protected override void OnFrame()
    {
        if (!ball.Exists() || ball.ballstarted)
            return;

        if (!Run.Clock.IsHeld && Lead.Among(Run.Input.Touches) is { Phase: not TouchPhase.Ended } found && found != finger)
        {
            finger = found;
            Audiomanager.instance.Grab();
        }

        if (finger is not null && !Run.Clock.IsHeld)
            Pull(Run.Stage.MainCamera!.ToWorld(finger.At));
        if (finger is { Phase: TouchPhase.Ended })
            LetGo();
    }

    // It came to the ball, and keeps it.
    private bool HasBall(Touch touch) => touch == finger || !Run.Pointing.IsTaken(touch.Finger) && (IsOnBall(touch.StartedAt) || IsOnBall(touch.At));

    private bool IsOnBall(Vector2 view) => Run.Physics.At(Run.Stage.MainCamera!.ToWorld(view)).Exists(collider => collider.Object == Object);

    private void Pull(Vector2 to)
    {
        ball.Pull(to);
        var pull = to - ball.Object.WorldPosition.Flat;
        Stretch(pull.Length() > LongestReach ? Vector2.Normalize(pull) * LongestReach : pull);
    }

    private void LetGo()
    {
        finger = null;
        if (Run.Clock.IsHeld || Run.Clock.IsAway) // a pause has come between, or another window
            ball.Rest();
        else if (ball.TryThrow())
            Audiomanager.instance.Throw();
        look.TweenPosition(Vector3.Zero, 0.05);
        var pulled = cradle.Position - rest;
        this.TweenNumber(1, 0, SwingTime, share => StretchBands(pulled.Flat * share)).Eased(Ease.OutElastic);
    }

    private void Stretch(Vector2 pull)
    {
        look.StopTweens();
        this.StopTweens();
        look.Position = new Vector3(pull, 0);
        StretchBands(pull);
    }

    private void StretchBands(Vector2 pull)
    {
        cradle.Position = rest + new Vector3(pull, 0);
        var end = cradle.Position.Flat;
        frontBand.points[1] = backBand.points[1] = end;
    }
}
