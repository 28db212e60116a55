namespace Lumenwise.Minigames.BallThrowing.Throwing;

/// <summary>The ball. Pulled back it shows its way with dots; let go it flies there.</summary>
public sealed class trajectoryScript : Component
{
    private const int DotCount = 25;
    private const float ShortestPull = 0.4f;

    /// <summary>A ball that lies still is lost, too.</summary>
    private const float RestSpeed = 0.15f;

    // In game seconds.
    private const double RestTime = 0.8;
    private const double LongestFlight = 12;

    /// <summary>One point of its way, and where all of them hang.</summary>
    public required GameObject dot;

    public required GameObject trajectoryDots;

    /// <summary>Another look for all of them.</summary>
    public Art? dotSprite;

    /// <summary>It can change while they are seen.</summary>
    public bool changeSpriteAfterStart;

    /// <summary>Of the first dot. Each is a little smaller than the last.</summary>
    public float initialDotSize = 1;

    /// <summary>At most 25.</summary>
    public int numberOfDots = DotCount;

    /// <summary>From dot to dot, in physics steps.</summary>
    public float dotSeparation = 3.2f;

    /// <summary>From the ball to the first dot.</summary>
    public float dotShift = 3;

    // Units a second for each unit that it is pulled.
    public float shootingPowerX = 3.5f;
    public float shootingPowerY = 3.5f;

    /// <summary>Whoever does nothing is shown how to pull it.</summary>
    public bool usingHelpGesture = true;

    /// <summary>It is aimed wherever the pointer goes, held or not, until that is let go.</summary>
    public bool grabWhileMoving;

    /// <summary>Where a lost ball vanishes.</summary>
    public required GameObject BallDistructionParticle;

    /// <summary>The same on dry land.</summary>
    public required GameObject puff;

    private readonly List<MaskScriptChildren> dots = [];
    private Body body = null!;
    private bool isWet;
    private double movedAt;
    private Vector2 shotForce;
    private double thrownAt;

    /// <summary>It has been thrown.</summary>
    public bool ballstarted { get; private set; }

    public bool IsInHole { get; private set; }

    /// <summary>Pulled far enough to fly.</summary>
    public bool IsAiming => trajectoryDots.Shown;

    private Vector2 ballPos => Object.WorldPosition.Flat;

    /// <summary>Pulls it to there, or back.</summary>
    /// <param name="fingerPos">A point of the world.</param>
    public void Pull(Vector2 fingerPos)
    {
        if (ballstarted)
            return;

        var ballFingerDiff = ballPos - fingerPos;
        shotForce = ballFingerDiff * new Vector2(shootingPowerX, shootingPowerY);
        trajectoryDots.Shown = ballFingerDiff.Length() > ShortestPull;
        if (IsAiming)
            PlaceDots();
    }

    /// <summary>Nobody pulls it any more.</summary>
    public void Rest() => trajectoryDots.Shown = false;

    /// <summary>False if it wasn't pulled far enough: then it can be pulled again.</summary>
    public bool TryThrow()
    {
        if (!IsAiming)
            return false;

        trajectoryDots.Shown = false;
        ballstarted = true;
        thrownAt = movedAt = Run.Clock.GameTime;
        body.movedBy = MovedBy.Physics;

        // Physics pulls first, then moves: with half a step less it meets the dots exactly.
        body.Velocity = shotForce - Run.Physics3D.Gravity * (float)(Run.Clock.PhysicsStep / 2);
        return true;
    }

    /// <summary>Something is in the way to this dot: the way ends before it.</summary>
    public void collided(MaskScriptChildren dot)
    {
        for (var i = dots.IndexOf(dot); i < dots.Count; i++)
            dots[i].Object.Shown = false;
    }

    /// <summary>Nothing is in the way to this dot any more: it goes on, if it leads so far at all.</summary>
    public void uncollided(MaskScriptChildren dot)
    {
        var from = dots.IndexOf(dot);
        if (from > 0 && !dots[from - 1].Object.Shown)
            return;

        for (var i = from; i < dots.Count; i++)
            dots[i].Object.Shown = true;
    }

    /// <summary>It vanishes.</summary>
    public void Break()
    {
        (isWet ? BallDistructionParticle : puff).Copy(Run.Scenes.Current, Object.WorldPosition);
        Object.Destroy();
    }

    protected override void OnFirstFrame()
    {
        body = Object.Get<Body>()!;
        for (var i = 0; i < Math.Min(numberOfDots, DotCount); i++)
        {
            var copy = dot.Copy(trajectoryDots);
            (copy.Name, copy.Scale) = ($"Dot ({i})", new Vector3(initialDotSize * (1 - i * 0.02f)));
            dots.Add(copy.Get<MaskScriptChildren>()!);
        }

        DressDots();
        trajectoryDots.Shown = false;
    }

    protected override void OnFrame()
    {
        if (changeSpriteAfterStart)
            DressDots();
        if (!grabWhileMoving || ballstarted)
            return;

        (body.movedBy, body.Velocity) = (MovedBy.Object, Vector2.Zero);
        if (!Run.Input.IsReleased)
            Pull(Run.Stage.MainCamera!.ToWorld(Run.Input.Pointer));
        else
            TryThrow();
    }

    protected override void OnPhysicsStep()
    {
        if (!ballstarted || IsInHole)
            return;

        var now = Run.Clock.GameTime;
        if (body.Velocity.Length() > RestSpeed)
            movedAt = now;
        if (now > movedAt + RestTime || now > thrownAt + LongestFlight)
            InGameUi.Instance.BallsCounting();
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (ballstarted && !contact.Other.isTrigger)
            Audiomanager.instance.Bounce(body.Velocity.Length());
    }

    protected override void OnContactStay(Contact contact)
    {
        switch (contact.Other.Object.Tag)
        {
            case "BottomBorder":
                isWet = true;
                InGameUi.Instance.BallsCounting();
                break;
            case "Hole" when ballstarted:
                IsInHole = true;
                InGameUi.Instance.Levelcomplete();
                break;
        }
    }

    protected override void OnContactEnd(Contact contact)
    {
        if (contact.Other.Object.Tag == "Hole")
            IsInHole = false;
    }

    private void DressDots()
    {
        if (dotSprite is null)
            return;

        foreach (var one in dots)
            one.Object.Get<Picture>()!.art = dotSprite;
    }

    private void PlaceDots()
    {
        var (from, gravity, step) = (ballPos, Run.Physics3D.Gravity, (float)Run.Clock.PhysicsStep);
        for (var i = 0; i < dots.Count; i++)
        {
            var time = (dotSeparation * i + dotShift) * step;
            var at = ballPos + shotForce * time + gravity * time * time / 2;
            dots[i].Object.WorldPosition = new Vector3(at, 0);
            dots[i].LookBack(from);
            from = at;
        }
    }
}
