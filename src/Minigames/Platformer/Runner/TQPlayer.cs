namespace Lumenwise.Platformer.Runner;

/// <summary>The acorn child. It runs by itself: a tap lets it jump, once more in the air, and off a wall.</summary>
public sealed class TQPlayer : TQCharacter
{
    private const float SecondJump = 0.9f;
    private const float StompBounce = 0.5f;
    private const float WallSpeed = 20;

    /// <summary>Units a second up or down from which it jumps or falls.</summary>
    private const float MinValue = 2;

    /// <summary>So far before it the camera looks, in units. The camera is late by more than half of that.</summary>
    private const float Ahead = 2;

    private const double SquashTime = 0.28;

    /// <summary>So many seconds before it lands, or comes to a wall, a tap still counts: small fingers are early.</summary>
    private const double Early = 0.12;

    // How wide and how high it is for a moment.
    private static readonly Vector3 landed = new(1.22f, 0.76f, 1);
    private static readonly Vector3 jumping = new(0.82f, 1.2f, 1);

    /// <summary>With which it goes up, in units a second.</summary>
    public float jumpForce = 5;

    /// <summary>With which it glides down a wall.</summary>
    public float slideForce = -5;

    /// <summary>Dust under its feet while it glides down a wall.</summary>
    public required GameObject slideEffect;

    public required GameObject landEffect;

    /// <summary>What the camera follows, and what is squashed.</summary>
    public required GameObject shape;

    /// <summary>Whether it may take the camera.</summary>
    public bool followEnabled = true;

    private List<TQCoinLabel> coinLabels = [];
    private List<TQTreasureLabel> treasureLabel = [];
    private Collider collider = null!;
    private bool isFollowed;
    private bool isLetGo;
    private int jumpCount;
    private bool onWall;
    private double refused = double.NegativeInfinity;
    private GameObject? slideParticle;
    private FollowCamera? virtualCamera;
    private bool wallJump;

    /// <summary>It runs.</summary>
    public bool Started { get; private set; }

    public bool follow
    {
        get => isFollowed;
        set
        {
            if (!followEnabled || value == isFollowed)
                return;

            isFollowed = value;
            virtualCamera?.Hero = value ? shape : null;
        }
    }

    /// <summary>Lets the words over the level come and go, or only go.</summary>
    public static void TapToStart(bool value, string message) =>
        Run.Current.Root.Find("UI/Tap to Start")?.Get<TQTapToStart>()?.SetFade(value ? TQTapToStart.Fade.FadeInOut : TQTapToStart.Fade.FadeOut, message);

    public void LevelCompleted() => follow = false;

    public void CoinPick(int reward)
    {
        var coins = TQGameSettings.instance.currCoins += reward;
        foreach (var label in coinLabels)
            label.SetCoin(coins);
    }

    public void TreasurePick()
    {
        TQGameSettings.instance.currTreasure++;
        foreach (var label in treasureLabel)
            label.treasure++;
    }

    /// <summary>It has landed on somebody who didn't like it. Until it touches something there is no further jump.</summary>
    public void EnemyHited()
    {
        jumpCount = 2;
        Rb.Velocity = Rb.Velocity with { Y = jumpForce * StompBounce };
        Squash(landed);
        TQHapticPlugin.instance.NotificationFeedback(TQHapticNotificationFeedbackType.Success);
    }

    public override void Die()
    {
        if (State == TQCharacterState.Die)
            return;

        base.Die();
        follow = false;
        EndSlide();
        Rb.Velocity = Vector2.Zero;
        Rb.movedBy = MovedBy.Nothing;
        collider.isTrigger = true;
        Started = false;
        TQSoundManager.instance.Play("shut_down_1");
        TQHapticPlugin.instance.NotificationFeedback(TQHapticNotificationFeedbackType.Error);
        Run.Newest<TQCameraShake>()?.Shake();
    }

    public override void CleanUp()
    {
        TQSoundManager.instance.Play("game_over");
        Run.Root.Find("GameOver")?.Get<TQGameOver>()?.OnGameOver();
        Object.Destroy();
    }

    /// <summary>Stands still, and hears no tap. In the middle of a jump it comes down first.</summary>
    public void Stop()
    {
        Started = false;
        Rb.Velocity = new Vector2(0, MathF.Min(Rb.Velocity.Y, 0));
        TQGameManager.instance.touchEnabled = false;
    }

    /// <summary>Hears taps again. The one that has let it go counts: it runs on.</summary>
    public void Action()
    {
        isLetGo = !Started; // after a pause it has heard that tap itself
        TQGameManager.instance.touchEnabled = true;
    }

    protected override void Load()
    {
        base.Load();
        collider = Object.Get<Collider>()!;
        TQGameManager.instance.checkpoint = new TQCheckpointData(Direction, Object.WorldPosition);
        virtualCamera = Run.Newest<FollowCamera>();
        (coinLabels, treasureLabel) = (Run.Root.FindAll<TQCoinLabel>(), Run.Root.FindAll<TQTreasureLabel>());
        follow = true;
    }

    protected override void Tick(bool left, bool right, bool down, bool move)
    {
        var before = State;
        if (before == TQCharacterState.Die)
            return;

        if (!Started)
        {
            if (down)
                SetState(TQCharacterState.Idle);
            return;
        }

        base.Tick(left, right, down, move: false);
        Animator.Set("air", !down);
        virtualCamera?.ahead.X = (int)Direction * Ahead;
        onWall = (left || right) && !down;
        if (Rb.Velocity.Y > MinValue)
            SetState(TQCharacterState.Jump);
        else if (!onWall && Rb.Velocity.Y < -MinValue)
            SetState(TQCharacterState.Fall);
        if (before == TQCharacterState.Fall && State == TQCharacterState.Run && down)
            Land();
        if (move)
            Move();
    }

    protected override void Move()
    {
        if (wallJump || !onWall)
        {
            EndSlide();
            base.Move();
            return;
        }

        slideParticle ??= slideEffect.Copy(Object, new Vector3(collider.Bounds.Size / 2 * new Vector2((int)Direction * -0.7f, -0.4f), 0));
        SetState(TQCharacterState.Slide);
        Slide();
    }

    protected override void OnFrame()
    {
        var hasWaited = Started && jumpCount == 0 && !wallJump && Run.Clock.GameTime - refused < Early;
        if (!TQGameManager.instance.IsTap && !hasWaited && !isLetGo)
            return;

        refused = double.NegativeInfinity;
        if (Started && onWall)
            WallJump();
        else if (Started && CollSide.OnWall)
            refused = Run.Clock.GameTime; // it has just come to a wall, and has to turn round before it leaps
        else if (Started)
            Jump();
        else if (CollSide.Down)
        {
            (Started, isLetGo) = (true, false);
            TapToStart(false, "Tap to start!");
            TQSoundManager.instance.Tap();
        }
    }

    protected override void OnContactBegin(Contact contact) => Touch(contact);
    protected override void OnContactStay(Contact contact) => Touch(contact);

    // From a floor to a wall of the same ground no new contact begins: what counts is on which side it lies.
    private void Touch(Contact contact)
    {
        var side = CollSide.SideOf(contact);
        if (side != TQSide.None)
            wallJump = false;
        if (side is not (TQSide.None or TQSide.Up))
            jumpCount = 0;
    }

    private void Jump()
    {
        if (wallJump || jumpCount > 1)
        {
            refused = Run.Clock.GameTime;
            return;
        }

        Leap(Rb.Velocity.X, jumpCount == 0 ? jumpForce : jumpForce * SecondJump);
        Animator.Set("jumps", ++jumpCount);
    }

    private void WallJump()
    {
        if (wallJump)
            return;

        wallJump = true;
        Leap((int)Direction * WallSpeed, jumpForce);
        Animator.Set("jumps", 1);
    }

    private void Leap(float along, float up)
    {
        Rb.Velocity = new Vector2(along, up);
        CollSide.CollSiteNone(); // it has left whatever it stood on
        Squash(jumping);
        TQSoundManager.instance.Play("jump_6");
    }

    private void Slide()
    {
        if (!wallJump)
            Rb.Velocity = new Vector2(0, slideForce);
    }

    private void EndSlide()
    {
        slideParticle?.Destroy();
        slideParticle = null;
    }

    private void Land()
    {
        landEffect.Copy(Run.Scenes.Current, Object.WorldPosition - new Vector3(0, collider.Bounds.Size.Y / 2, 0));
        Squash(landed);
        TQSoundManager.instance.Play("land");
    }

    private void Squash(Vector3 to)
    {
        shape.StopTweens();
        shape.Scale = to;
        shape.TweenScale(1, SquashTime).Eased(Ease.OutBack);
    }
}
