namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

public enum PlayerState { Prepare, Living, Die }

/// <summary>The plane. It always flies on, and turns to where the joystick points.</summary>
public sealed class PlayerController : Component
{
    private const float LeastInput = 1e-10f;

    /// <summary>How much narrower it looks at its fastest turn.</summary>
    private const float Lean = 0.16f;

    /// <summary>How far its nose is ahead of the turn, in degrees.</summary>
    private const float NoseAhead = 10;

    /// <summary>How quickly it leans over, and back.</summary>
    private const float LeanSpeed = 9;

    /// <summary>How long it rolls over for joy, in seconds.</summary>
    private const double RollTime = 0.7;

    /// <summary>The shield warns before it goes.</summary>
    private const double WarningTime = 1;

    private const double Blink = 0.125;

    private static readonly PerVisit<Action<PlayerState>?> playerStateChanged = new();

    /// <summary>In units a second, with that of the chosen planes on top.</summary>
    public float flyingSpeed = 20;

    public required VirtualJoystick virtualJoystick;
    public required GameObject playerExplosionPrefab;

    /// <summary>To be seen while the shield holds.</summary>
    public required GameObject protector;

    public required GameObject trail;
    public required Picture spRender;
    public required Picture shadow;

    private PlayerState playerState = PlayerState.Die;
    private Body rigid = null!;
    private PolygonCollider playerCollider = null!;
    private float speed;
    private float turningSpeed;
    private float lean;
    private double rollsSince = double.NegativeInfinity;

    /// <summary>Told of each new state.</summary>
    public static ref Action<PlayerState>? PlayerStateChanged => ref playerStateChanged.Value;

    public PlayerState PlayerState
    {
        get => playerState;
        private set
        {
            if (playerState == value)
                return;

            playerState = value;
            PlayerStateChanged?.Invoke(value);
        }
    }

    /// <summary>Where it wants to fly.</summary>
    public Vector2 FlyingDirection { get; private set; }

    public bool isProtectorOn { get; private set; }

    public void PlayerPrepare()
    {
        PlayerState = PlayerState.Prepare;
        (rigid, playerCollider) = (Object.Get<Body>()!, Object.Get<PolygonCollider>()!);
        var chosen = ServicesManager.Instance.CharacterManager.Selected;
        playerCollider.paths = chosen.outline.paths;
        (spRender.art, shadow.art) = (chosen.look.art, chosen.shadow);
        FlyingDirection = new Vector2(0, 1);
        protector.Shown = spRender.Object.Shown = false;
    }

    public void PlayerLiving()
    {
        PlayerState = PlayerState.Living;
        turningSpeed = DataController.GetTurningSpeed();
        spRender.Object.Shown = playerCollider.Enabled = trail.Shown = true;
        Object.Turn = 0;
    }

    public void PlayerDie()
    {
        PlayerState = PlayerState.Die;
        (rigid.TurnSpeed, rigid.Velocity) = (0, Vector2.Zero);
        spRender.Object.Shown = playerCollider.Enabled = protector.Shown = trail.Shown = false;
    }

    /// <summary>Its missiles are fooled: it rolls over once, and flies on as before.</summary>
    public void Rejoice()
    {
        rollsSince = Run.Clock.GameTime;
        var sounds = ServicesManager.Instance.SoundManager;
        sounds.PlaySound(sounds.gameStart);
    }

    protected override void OnEnabled()
    {
        speed = flyingSpeed + ServicesManager.Instance.CharacterManager.FlyingSpeed;
        ZaviFliesGameManager.GameStateChanged += Follow;
    }

    protected override void OnDisabled() => ZaviFliesGameManager.GameStateChanged -= Follow;

    protected override void OnFrame()
    {
        if (ZaviFliesGameManager.Instance.GameState != GameState.Playing)
            return;
        if (virtualJoystick.InputDirection is var wanted && wanted.LengthSquared() >= LeastInput)
            FlyingDirection = wanted;
        if (FlyingDirection == Vector2.Zero)
            return;

        var up = Heading.Of(Object);
        var turn = Heading.Turn(up, FlyingDirection);
        if (Vector2.Dot(up, FlyingDirection) < 0) // straight behind it would find no side, and near there it would hardly turn
            turn = MathF.CopySign(FlyingDirection.Length(), turn);
        rigid.TurnSpeed = turningSpeed * turn;
        rigid.Velocity = up * speed;

        lean += (Math.Clamp(turn, -1, 1) - lean) * MathF.Min(1, LeanSpeed * (float)Run.Clock.FrameTime);
        spRender.Object.Turn = NoseAhead * lean;
        spRender.Object.Scale = new Vector3((1 - Lean * MathF.Abs(lean)) * Roll(), 1, 1);
    }

    // Seen from above, it grows narrow, shows its other side, and is back.
    private float Roll()
    {
        var share = (Run.Clock.GameTime - rollsSince) / RollTime;
        return share < 1 ? MathF.Cos((float)share * MathHelper.TwoPi) : 1;
    }

    protected override void OnContactBegin(Contact contact)
    {
        var other = contact.Other.Object;
        if (PlayerState != PlayerState.Living)
            return;

        if (other.Tag == Tags.Missile && !isProtectorOn)
        {
            var sounds = ServicesManager.Instance.SoundManager;
            sounds.PlaySound(sounds.gameOver);
            Start(Die());
        }
        else if (other.Tag == Tags.Item && other.Get<ItemController>() is { itemType: ItemType.Shield } && !isProtectorOn)
            Start(Protect());
    }

    private void Follow(GameState state)
    {
        if (state == GameState.Prepare)
            PlayerPrepare();
        else if (state == GameState.Playing)
            PlayerLiving();
    }

    private IEnumerator<Wait> Die()
    {
        yield return Wait.Frame;
        if (PlayerState != PlayerState.Living) // two missiles have hit it at once
            yield break;

        PlayerDie();
        var game = ZaviFliesGameManager.Instance;
        game.pool.Take(playerExplosionPrefab, Object.Position).Get<ParticleController>()!.StartExposion();
        if (game.IsRevived || !ServicesManager.Instance.AdManager.IsRewardedVideoAdReady())
            game.GameOver();
        else
            game.Revive();
    }

    private IEnumerator<Wait> Protect()
    {
        isProtectorOn = protector.Shown = true;
        var time = DataController.GetShieldTime();
        yield return Wait.Seconds(time - WarningTime);
        for (var left = WarningTime; left > 0; left -= Blink)
        {
            protector.Shown = !protector.Shown && PlayerState == PlayerState.Living;
            yield return Wait.Seconds(Blink);
        }

        isProtectorOn = protector.Shown = false;
    }
}
