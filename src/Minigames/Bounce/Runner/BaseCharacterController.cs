namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>The ball. It rolls by itself, jumps at a tap, and goes on jumping while the finger stays down.</summary>
public sealed class BaseCharacterController : Component
{
    private const float GiantSize = 4;
    private const double GrowingTime = 0.5;
    private const double TurnTime = 0.5;
    private const double SquashTime = 0.25;

    // So many game seconds before it lands, and after it has rolled off a box, a tap still counts: small fingers are early or late.
    private const double Early = 0.18;
    private const double Late = 0.1;

    // How wide and how high it is for a moment.
    private static readonly Vector3 landed = new(1.14f, 0.85f, 1);
    private static readonly Vector3 jumping = new(0.9f, 1.12f, 1);

    private static readonly PerVisit<float> travelled = new();

    /// <summary>With which it rolls, in units a second.</summary>
    public float init_Velocity = 7.8f;

    /// <summary>In units.</summary>
    public float maxJumpHeight = 4;

    public float minJumpHeight = 1;

    /// <summary>In seconds.</summary>
    public float timeToJumpApex = 0.4f;

    public bool UseDefaultAnimator = true;

    /// <summary>What of it stays upright, and what turns.</summary>
    public required Picture bgRender;

    public required Picture centerRender;

    /// <summary>What is squashed.</summary>
    public required GameObject shape;

    /// <summary>Dust behind it while it rolls.</summary>
    public required Particles particleRun;

    public Clip? jumpSound;
    public Clip? landSound;

    /// <summary>It becomes a giant; it is small again; a giant lands.</summary>
    public Clip? growSound;

    public Clip? shrinkSound;
    public Clip? heavySound;

    private Animator? _animator;
    private CircleCollider _collider = null!;
    private Controller2D controller = null!;
    private GameController game = null!;
    private Vector3 initPosition;
    private float moveSpeed;
    private Vector2 velocity;
    private int isGround;
    private bool isSmallAgain;
    private double tapped = double.NegativeInfinity;
    private double stood = double.NegativeInfinity;

    /// <summary>How far the ball is in this run, in units.</summary>
    public static ref float distanceTraveled => ref travelled.Value;

    public float gravity => -2 * maxJumpHeight / (timeToJumpApex * timeToJumpApex);
    public float maxJumpVelocity => MathF.Abs(gravity) * timeToJumpApex;
    public float minJumpVelocity => MathF.Sqrt(2 * MathF.Abs(gravity) * minJumpHeight);

    /// <summary>It breaks what would end the run.</summary>
    public bool GiantState { get; private set; }

    /// <summary>It waits for the tap that a hint shows.</summary>
    public bool PauseGameTutorial { get; private set; }

    /// <summary>The next tap lets it jump.</summary>
    public bool IsOnGround => controller.collisions.below;

    /// <summary>A tap.</summary>
    public void MainActionStart()
    {
        if (!IsOnGround && Run.Clock.GameTime - stood > Late)
        {
            tapped = Run.Clock.GameTime;
            return;
        }

        isGround = 0;
        Jump();
        if (PauseGameTutorial)
            ResumeTime();
    }

    /// <summary>The finger is still down.</summary>
    public void MainActionOngoing()
    {
        if (IsOnGround && !PauseGameTutorial)
            Jump();
    }

    public void MainActionEnd() { }

    public void UpdateAnimator()
    {
        if (_animator is not null && UseDefaultAnimator)
            UpdateAllAnimators();
    }

    public void UpdateAllAnimators() { }

    public void ResumeTime()
    {
        moveSpeed = init_Velocity;
        game.HideJumpTutorial();
        PauseGameTutorial = false;
    }

    public void SlowTime()
    {
        moveSpeed = 0;
        PauseGameTutorial = true;
        particleRun.StopStream();
    }

    public void StartGame() => particleRun.Play();

    public void SetSprite(Art bg, Art center) => (bgRender.art, centerRender.art) = (bg, center);

    public void Disable() => Object.Shown = false;

    /// <summary>Back to where it began. It is hidden on its way: nobody sees it fly there.</summary>
    public void Reset()
    {
        Disable();
        Object.StopTweens();
        (Object.Scale, GiantState, isSmallAgain, PauseGameTutorial) = (Vector3.One, false, false, false);
        (velocity, isGround) = (Vector2.Zero, 0);
        tapped = stood = double.NegativeInfinity;
        moveSpeed = 0; // until it touches the start
        Object.Position = initPosition;
        Object.Shown = true;
        distanceTraveled = 0;
    }

    public void GiantTransformer()
    {
        (GiantState, isSmallAgain) = (true, false);
        velocity.Y = maxJumpVelocity;
        Run.Log.Write("Giant");
        MusicManager.Instance.PlayOneShot(growSound);
        Grow(GiantSize).Then(() => Run.Log.Write("Scale complete"));
    }

    /// <summary>Nothing ends its run until it is small again and has landed: it may be in the middle of a jump.</summary>
    public void UnGiantTransformer()
    {
        if (GiantState)
            MusicManager.Instance.PlayOneShot(shrinkSound);
        Grow(1).Then(() => isSmallAgain = true);
    }

    /// <summary>The run is over. It ends once, whatever else the ball touches.</summary>
    public void Die()
    {
        if (!game.gameStarted)
            return;

        var scene = GameSceneController.Instance;
        Disable();
        scene.DestroyParticle(Object.WorldPosition, ResoucesManager.Instance.ColourOf(DataManager.GetCurrentBall()));
        game.gameStarted = false;
        scene.PlaySoundEndGame();
        scene.PrepareEndGame();
        game.ShowResult(GameController.Metres > DataManager.GetHightScore());
        DataManager.SetHightScore(Math.Max(DataManager.GetHightScore(), GameController.Metres));
    }

    protected override void OnCreated()
    {
        (_animator, _collider, controller, game) = (Object.Get<Animator>(), Object.Get<CircleCollider>()!, Object.Get<Controller2D>()!, GameController.Instance);
        initPosition = Object.Position;
        distanceTraveled = 0; // another run may have ended in this visit
        centerRender.Object.TweenTurn(-360, TurnTime).Relative().Eased(Ease.Linear).Repeat();
    }

    protected override void OnEnabled() => _animator?.Enabled = false;

    // In steps that are always equal: so it jumps as high on a slow device as on a quick one.
    protected override void OnPhysicsStep()
    {
        if (!game.canControl || !game.gameStarted)
            return;

        var (seconds, wasOnGround) = ((float)Run.Clock.PhysicsStep, IsOnGround);
        velocity.X = moveSpeed;
        controller.Move(velocity * seconds + new Vector2(0, gravity * seconds * seconds / 2), false);
        velocity.Y = controller.collisions is { above: false, below: false } ? velocity.Y + gravity * seconds : 0;
        distanceTraveled = Object.Position.X;
        if (controller.Met is PolygonCollider && !GiantState)
            Die();
        else if (IsOnGround)
            Roll(wasOnGround);
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Mine != _collider || !game.gameStarted)
            return;

        var thing = contact.Other.Object;
        if (thing.Tag == TagConstans.CHECKPOINT)
            Reach(thing.Name);
        else if (thing.Tag == TagConstans.OBSTACLE && !GiantState)
            Die();
    }

    private void Reach(string checkpoint)
    {
        switch (checkpoint)
        {
            case "StartGame":
                moveSpeed = init_Velocity;
                break;

            case "GiantTransformer":
                GiantTransformer();
                break;

            case "NormalTransformer":
                Run.Log.Write("normal");
                UnGiantTransformer();
                break;

            case "FirstJump" when !DataManager.isKey(checkpoint):
                SlowTime();
                game.ShowJumpTutorial("Tap to jump");
                DataManager.setKey(checkpoint, true);
                break;

            case "HoldJump" when !DataManager.isKey(checkpoint):
                SlowTime();
                game.ShowHoldJumpTutorial("Hold to jump on and on");
                DataManager.setKey(checkpoint, true);
                break;
        }
    }

    private void Roll(bool wasOnGround)
    {
        stood = Run.Clock.GameTime;
        GiantState &= !isSmallAgain;
        if (!particleRun.IsStreaming && moveSpeed > 0)
            particleRun.Play();
        if (isGround++ == 0)
            GameSceneController.Instance.JumpParticle(new Vector3(controller.BottomRight, 0));
        if (wasOnGround)
            return;

        Squash(landed);
        if (GiantState)
            GameSceneController.Instance.cameraFollow.Jolt();
        if (Run.Clock.GameTime - tapped < Early)
            MainActionStart();
        else
            MusicManager.Instance.PlayOneShot(GiantState ? heavySound : landSound);
    }

    private void Jump()
    {
        velocity.Y = maxJumpVelocity;
        controller.collisions.below = false;
        particleRun.StopStream();
        tapped = stood = double.NegativeInfinity;
        Squash(jumping);
        MusicManager.Instance.PlayOneShot(jumpSound);
    }

    private Tween Grow(float to)
    {
        Object.StopTweens();
        return Object.TweenScale(to, GrowingTime);
    }

    private void Squash(Vector3 to)
    {
        shape.StopTweens();
        shape.Scale = to;
        shape.TweenScale(1, SquashTime).Eased(Ease.OutBack);
    }
}
