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

    private static readonly LayerMask ground = new((int)Game.MinigameHost.Layer.Ground);

    /// <summary>One point of its way, and where all of them hang.</summary>
    public required GameObject dot;

    public required GameObject trajectoryDots;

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

    /// <summary>Where a lost ball vanishes.</summary>
    public required GameObject BallDistructionParticle;

    /// <summary>The same on dry land.</summary>
    public required GameObject puff;

    private readonly List<GameObject> dots = [];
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

    private Vector2 At => new(Object.WorldPosition.X, Object.WorldPosition.Y);

    /// <summary>Pulls it to there, or back.</summary>
    /// <param name="finger">A point of the world.</param>
    public void Pull(Vector2 finger)
    {
        if (ballstarted)
            return;

        var pull = At - finger;
        shotForce = pull * new Vector2(shootingPowerX, shootingPowerY);
        trajectoryDots.Shown = pull.Length() > ShortestPull;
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
            dots.Add(copy);
        }

        trajectoryDots.Shown = false;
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

    /// <summary>They end where something is in the way.</summary>
    private void PlaceDots()
    {
        var (from, gravity, step, isFree) = (At, Run.Physics3D.Gravity, (float)Run.Clock.PhysicsStep, true);
        for (var i = 0; i < dots.Count; i++)
        {
            var time = (dotSeparation * i + dotShift) * step;
            var at = At + shotForce * time + gravity * time * time / 2;
            isFree = isFree && Run.Physics3D.FirstHit(from, at, ground) is null;
            dots[i].Shown = isFree;
            dots[i].WorldPosition = new Vector3(at, 0);
            from = at;
        }
    }
}
