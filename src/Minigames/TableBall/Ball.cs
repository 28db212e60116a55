namespace com.driftwing.minigames.pingpongball;

/// <summary>Where it meets a bat says where it goes next.</summary>
public sealed class Ball : Component
{
    /// <summary>0 to 2, the quickest.</summary>
    public const string LevelKey = "level";

    /// <summary>The level at which this device plays, from 0.</summary>
    internal static int Chosen => Math.Clamp(Run.Current.Preferences.GetInt(LevelKey), 0, InputManager.Levels - 1);

    private const int Effects = 20;

    // Of its speed one way, there is at least this much the other way.
    private const float LeastShare = 0.25f;

    private const float Stray = 0.06f; // radians

    private const float Tolerance = 0.1f; // units a second

    // Physics steps that a bat may lean on it.
    private const int LongestTouch = 4;

    /// <summary>In units a second, for each level.</summary>
    public List<float> speed = [7, 8.5f, 10];

    public required Animator anim;

    /// <summary>What is seen for a moment wherever it touches something.</summary>
    public required GameObject ballHit;

    public required Pool effects;

    /// <summary>How quick it is: what is set later counts when the game is opened anew.</summary>
    public int level;

    private Vector2 tempVelocity;
    private bool check;
    private bool isIn; // a goal: the net keeps it until it is served again
    private int touched;

    public Vector2 Velocity => Body.Velocity;

    private Body Body => Object.Get<Body>()!;

    /// <summary>To the middle of the table, at rest. Where it was going before a pause doesn't count any more.</summary>
    public void Cont()
    {
        Stop();
        check = isIn = false;
        Object.WorldPosition = Vector3.Zero;
    }

    /// <summary>It is served.</summary>
    public void Play() => Go(new Vector2(2, GameManager.instance.charScored ? 3 : -3));

    /// <summary>It rests, and nothing can push it: a bat that goes back to its place would.</summary>
    public void Stop() => Body.Enabled = anim.Enabled = false;

    public void Pause()
    {
        if (!check)
            (tempVelocity, check) = (Body.Velocity, true);
        Stop();
    }

    public void Resume()
    {
        Body.Enabled = anim.Enabled = true;
        if (check)
            (Body.Velocity, tempVelocity, check) = (tempVelocity, Vector2.Zero, false);
    }

    protected override void OnCreated()
    {
        level = Chosen;
        var ready = Enumerable.Range(0, Effects).Select(_ => effects.Take(ballHit, default)).ToList();
        foreach (var effect in ready)
            effect.Shown = false;
    }

    // What leans on it must not slow it down. And off a post it must not come out of a goal, or one shot could count twice.
    protected override void OnPhysicsStep()
    {
        if (isIn && Body.Velocity.Y * Object.Position.Y < 0)
            Body.Velocity = Vector2.Zero;
        if (Body.Velocity is var way && way != Vector2.Zero && MathF.Abs(way.Length() - speed[level]) > Tolerance)
            Go(way);
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.isTrigger)
        {
            if (contact.Other.Object.Get<Goal>() is { } goal)
                Enter(goal);
            return;
        }

        Leave(contact.Other);
        effects.Take(ballHit, Object.WorldPosition);
        Sound.PlayClip(Sound.HitClip);
    }

    // A quick bat can run over it from the side. Then it comes out in front.
    protected override void OnContactStay(Contact contact)
    {
        var bat = contact.Other;
        if (bat.Object.Get<Bat>() is null || ++touched < LongestTouch)
            return;

        var radius = contact.Mine.Bounds.Size.Y / 2;
        Object.Position = Object.Position with { Y = bat.Object.Position.Y < 0 ? bat.Bounds.Max.Y + radius : bat.Bounds.Min.Y - radius };
        Leave(bat);
    }

    protected override void OnContactEnd(Contact contact) => touched = 0;

    private void Go(Vector2 way)
    {
        Body.Enabled = anim.Enabled = true;
        Body.Velocity = Vector2.Normalize(way) * speed[level];
        anim.speed = speed[level] / speed[0];
    }

    // From behind a bat it only bounces off: always sent to the same side, it would never come out of the corner.
    private void Leave(Collider other)
    {
        var share = (Object.WorldPosition.Y - other.Object.WorldPosition.Y) / other.Bounds.Size.Y;
        switch (other.Object.Name)
        {
            case var name when isIn || name == "Net":
                Body.Velocity = Vector2.Zero;
                break;
            case "RacketLeft" when share > 0:
                Go(new Vector2(1, share));
                other.Object.Get<Character>()!.anim.Play("rb", anew: true);
                break;
            case "RacketRight" when share < 0:
                Go(new Vector2(-1, share));
                other.Object.Get<AI>()!.anim.Play("tb", anew: true);
                break;
            default:
                GoOn();
                break;
        }
    }

    /// <summary>As quick as ever, a little astray, and never quite flat or upright: or it would go the same way for ever.</summary>
    private void GoOn()
    {
        var way = Vector2.Transform(Body.Velocity, Matrix.CreateRotationZ((Run.Random.NextSingle() * 2 - 1) * Stray));
        var (across, along) = (MathF.Abs(way.X), MathF.Abs(way.Y));
        if (across < LeastShare * along)
            way.X = -MathF.Sign(Object.Position.X) * LeastShare * along;
        else if (along < LeastShare * across)
            way.Y = (way.Y < 0 ? -1 : 1) * LeastShare * across;
        if (way != Vector2.Zero)
            Go(way);
    }

    private void Enter(Goal goal)
    {
        var game = GameManager.instance;
        if (isIn || goal.Object.Tag is not ("goal1" or "goal2") || game.gameStage == GameStage.GAMEOVER) // a ball that flies on after the last second
            return;

        isIn = true;
        game.charScored = goal.Object.Tag == "goal2";
        game.UpdateScore(game.charScored ? 1 : 0);
        game.uiMan.Notice(game.isWin);
        game.Cont();
        Sound.PlayClip(Sound.GoalClip);
        goal.LightUp();
        if (Run.Preferences.GetInt(InputManager.VibrateKey) == 0)
            Buzz.Shake("once");
    }
}
