namespace om.driftwing.minigames.inkreachphysics.Levels;

/// <summary>The paint drop. It hangs on a thread until the first line is drawn.</summary>
public sealed class Character : Component
{
    public const string Tag = "Character";

    // In units a second: from here on it looks as if it fell.
    private const float FallSpeed = 2;

    // In units, of the level and of the drop: where the thread is tied.
    private const float ThreadTop = 3.17f;
    private const float ThreadEnd = 0.34f;

    // In game seconds, and units.
    private const double HopTime = 0.22;
    private const float HopHeight = 0.35f;

    public required Line thread;
    public required Picture look;

    /// <summary>How it looks while it hangs, falls, and rolls along.</summary>
    public required Art hangs;
    public required Art falls;
    public required Art rolls;
    public required Art isGlad;

    private Body Body => Object.Get<Body>()!;

    /// <summary>The thread breaks.</summary>
    public void Fall()
    {
        thread.Object.Shown = false;
        Body.movedBy = MovedBy.Physics;
    }

    /// <summary>Into its pot, with a little hop.</summary>
    public void GoHome(Vector2 pot)
    {
        look.art = isGlad;
        Object.Get<CircleCollider>()!.Enabled = false;
        Body.movedBy = MovedBy.Object;
        Object.TweenTurnShortWay(0, HopTime);
        var from = Object.WorldPosition;
        this.TweenNumber(0, 1, HopTime, share =>
            Object.WorldPosition = Vector3.Lerp(from, new Vector3(pot, from.Z), share) + new Vector3(0, HopHeight * 4 * share * (1 - share), 0)).Eased(Ease.Linear)
            .Then(Object.Destroy);
    }

    protected override void OnFirstFrame()
    {
        var length = ThreadTop - Object.Position.Y;
        for (var share = 0f; share <= 1; share += 0.125f) // hanging a little askew
            thread.points.Add(new Vector2(-0.12f * share * (1 - share), MathHelper.Lerp(ThreadEnd, length, share)));
    }

    protected override void OnFrame()
    {
        if (look.art != isGlad)
            look.art = Body.movedBy != MovedBy.Physics ? hangs : Body.Velocity.Y < -FallSpeed ? falls : rolls;
    }
}
