namespace om.driftwing.minigames.inkreachphysics.Levels;

/// <summary>The paint drop. It hangs on a thread until the first line is drawn.</summary>
public sealed class Character : Component
{
    public const string Tag = "Character";

    // In units a second: from here on it looks as if it fell.
    private const float FallSpeed = 2;

    // In units, and game seconds: whoever gets no further in that time won't come home by himself.
    private const float RestWay = 0.7f;
    private const double RestTime = 2;

    // In units, of the level and of the drop: where the thread is tied.
    private const float ThreadTop = 3.17f;
    private const float ThreadEnd = 0.34f;

    // In game seconds, and units above the middle of the pot.
    private const double SwingEnd = 0.15;
    private const double HopTime = 0.2;
    private const double SinkTime = 0.16;
    private const float HopHeight = 0.75f;

    // Behind the pot.
    private const int InPot = 27;

    public required Line thread;

    /// <summary>Sways while it hangs.</summary>
    public required GameObject swing;

    public required Picture look;

    /// <summary>How it looks while it hangs, falls, and rolls along.</summary>
    public required Art hangs;
    public required Art falls;
    public required Art rolls;
    public required Art isGlad;
    public required Art isSad;

    private Vector3 restPlace;
    private double restsSince;

    /// <summary>It lies somewhere, or rolls to and fro.</summary>
    public bool IsStuck { get; private set; }

    private Body Body => Object.Get<Body>()!;

    /// <summary>The thread breaks.</summary>
    public void Fall()
    {
        thread.Object.Shown = false;
        swing.StopTweens();
        swing.TweenTurnShortWay(0, SwingEnd);
        Body.movedBy = MovedBy.Physics;
        restsSince = Run.Clock.GameTime;
    }

    /// <summary>Hops into its pot.</summary>
    /// <param name="then">It is in there, and can't be seen any more.</param>
    public void GoHome(Vector3 pot, Action then)
    {
        look.art = isGlad;
        Object.Get<CircleCollider>()!.Enabled = false;
        Body.movedBy = MovedBy.Object;
        Object.TweenTurnShortWay(0, HopTime);
        Object.TweenPosition(pot + new Vector3(0, HopHeight, 0), HopTime).Then(() =>
        {
            look.order = InPot;
            Object.TweenPosition(pot, SinkTime).Eased(Ease.InQuad).Then(then);
        });
    }

    protected override void OnFirstFrame()
    {
        var length = ThreadTop - Object.Position.Y;
        for (var share = 0f; share <= 1; share += 0.125f) // hanging a little askew
            thread.points.Add(new Vector2(-0.12f * share * (1 - share), MathHelper.Lerp(ThreadEnd, length, share)));
    }

    protected override void OnFrame()
    {
        if (Vector3.Distance(Object.Position, restPlace) > RestWay)
            (restPlace, restsSince) = (Object.Position, Run.Clock.GameTime);
        var isFree = Body.movedBy == MovedBy.Physics;
        IsStuck = isFree && Run.Clock.GameTime > restsSince + RestTime;
        if (look.art != isGlad)
            look.art = !isFree ? hangs : IsStuck ? isSad : Body.Velocity.Y < -FallSpeed ? falls : rolls;
    }
}
