using MinigameLayer = Lumenwise.Game.MinigameHost.Layer;

namespace Lumenwise.Minigames.Bounce.Rings;

/// <summary>The ball. It rolls, jumps and swims, in two sizes. Whatever moves it happens in the physics step: so it feels alike on every machine.</summary>
public sealed class MainCharacterController : Component
{
    // Below this speed something stands still; from that one on a fall makes it bounce.
    private const float Still = 0.01f;
    private const float HardFall = 5;
    private const float Rebound = 0.5f;

    // How blue ground throws it: so much more for each unit a second beyond the least.
    private const float LeastThrow = 9;
    private const float MostThrow = 5;
    private const float ThrowShare = 2;

    private const float FloatForce = 10;
    private const float SwimSpeed = 7;

    /// <summary>How far beyond its rim it feels.</summary>
    private const float Touch = 0.1f;

    /// <summary>In degrees a second, while it is steered in the air.</summary>
    private const float Spin = 500;

    /// <summary>A push is told for a frame, of which there are so many to a physics step.</summary>
    private const float FramesToStep = 1.2f;

    /// <summary>So many seconds before it lands a tap still counts, and so many after it has left an edge: small fingers are early, and late.</summary>
    private const double Early = 0.12;
    private const double Late = 0.08;

    /// <summary>The soft rim of its pictures, in units.</summary>
    private const float Rim = 0.02f;

    /// <summary>Small rings: ground for a big ball, nothing for a small one.</summary>
    public LayerMask SmallRingLayer;

    public Art? BigSizeSprite;
    public Art? SmallSizeSprite;
    public Picture? mysr;
    public CircleCollider? myCol;
    public Body? myBody;

    /// <summary>The push while it is steered, and the speed that it doesn't go beyond then.</summary>
    public float MoveRightForceAdd = 5;
    public float MoveRightForce = 3;

    /// <summary>Speeds with which it leaves the ground.</summary>
    public float SmallJumpForce = 12.5f;
    public float BigJumpForce = 15;
    public float JumpOnWater = 5;
    public float JumpForce = 12.5f;

    /// <summary>Lifts it all the time while a spring works and the jump is held.</summary>
    public float PowerJumpForce = 10;

    /// <summary>How far above the ball the air has to begin.</summary>
    public float surfaceOffet = 0.05f;

    public Source? audioSource;
    public Clip? jumpAudioClip;
    public Clip? moveLeftAndRightAudioClip;
    public Clip? growAudioClip;
    public Clip? shrinkAudioClip;
    public Clip? waterAudioClip;

    public PlayerStatus playerStatus;
    public PlayerSize playerSize = PlayerSize.SMALL;

    private double asked = double.NegativeInfinity;
    private double stood = double.NegativeInfinity;
    private Vector2 size;
    private float speedBefore;

    /// <summary>Told when it jumps, and when it comes down, with the speed.</summary>
    public event Action? Jumped;
    public event Action<float>? Landed;

    /// <summary>Told after it was pumped up or let go.</summary>
    public event Action? Resized;

    public bool IsGrounded { get; private set; }
    public bool IsInWater { get; private set; }

    /// <summary>-1 left, 1 right, 0 not at all.</summary>
    public int Steering { get; private set; }

    public bool IsJumpHeld { get; private set; }

    /// <summary>Where up is for it: gravity may be turned.</summary>
    public int Up => Body.gravity < 0 ? -1 : 1;

    private static GamePlayManager Rules => GamePlayManager.Instance;
    private static bool IsHeard => MusicManager.Instance.MasterVolume > 0;

    private Body Body => myBody!;

    /// <summary>Begins to steer, unless it is steered already.</summary>
    [Callable]
    public void OnMoveDown(int value)
    {
        if (Steering == 0)
            Steering = value;
    }

    [Callable]
    public void OnMoveUp(int value)
    {
        if (value == 0 || value != Steering)
            return;

        Steering = 0;
        if (!IsGrounded)
            setV(new Vector2(0, Body.Velocity.Y));
        setAV(0);
    }

    [Callable]
    public void OnJumpDown() => (IsJumpHeld, asked) = (true, Run.Clock.GameTime);

    [Callable]
    public void OnJumpUp()
    {
        IsJumpHeld = false;
        setAV(0);
        if (Rules.onJumpPower)
            setConstanForce(Vector2.Zero);
    }

    public void Kill()
    {
        setV(Vector2.Zero);
        (Steering, IsJumpHeld, asked) = (0, false, double.NegativeInfinity);
    }

    public void Move(Vector2 force) => Body.Push(force);

    public void jumpSound() => audioSource?.Play();

    public void setStatus(PlayerStatus status) => playerStatus = status;
    public void setV(Vector2 velocity) => (Body.Velocity, speedBefore) = (velocity, velocity.Y);
    public void setAV(float angularVelocity) => Body.TurnSpeed = angularVelocity;
    public void setConstanForce(Vector2 force) => Body.steadyForce = force;
    public void setGravityScale(float scale) => Body.gravity = scale;

    public void setSize(PlayerSize newSize)
    {
        if (playerSize == newSize)
            return;

        playerSize = newSize;
        var radius = myCol!.radius;
        LoadSize();

        // It grows upwards from where it lies, not into the ground.
        if (IsGrounded)
            Object.Position += new Vector3(0, (myCol.radius - radius) * Object.Scale.Y * Up, 0);
    }

    /// <summary>Whether it can't roll that way: -1 left, 1 right.</summary>
    public bool IsAtWall(int way) => First(Middle, new Vector2(way * (size.X / 2 + Touch), 0), Rules.ground_layers) is not null;

    /// <summary>Takes the look, the form and the strength of its size.</summary>
    public void LoadSize()
    {
        var isSmall = playerSize == PlayerSize.SMALL;
        var art = isSmall ? SmallSizeSprite : BigSizeSprite;
        mysr!.art = art;
        myCol!.radius = art is null ? myCol.radius : art.Size.X / Art.PixelsPerUnit / 2 - Rim;
        myCol.Renew();
        JumpForce = isSmall ? SmallJumpForce : BigJumpForce;
        size = myCol.Bounds.Size;
        if (isSmall)
            setConstanForce(Vector2.Zero);
        Object.Layer = (int)(isSmall ? MinigameLayer.SmallPlayer : MinigameLayer.BigPlayer);
        Play(isSmall ? shrinkAudioClip : growAudioClip);
        Resized?.Invoke();
    }

    protected override void OnCreated()
    {
        myCol ??= Object.Get<CircleCollider>();
        myBody ??= Object.Get<Body>();
        audioSource ??= Object.Get<Source>();
        TakeMedia();
    }

    protected override void OnFirstFrame()
    {
        setGravityScale(1);
        playerStatus = PlayerStatus.LIVE;
        LoadSize();
    }

    protected override void OnPhysicsStep()
    {
        if (playerStatus != PlayerStatus.LIVE)
            return;

        var wasGrounded = IsGrounded;
        var tag = Feel();
        var now = Run.Clock.GameTime;
        if (IsGrounded)
            stood = now;

        // What falls fast is stopped between two steps, before it has felt the ground.
        var fall = MathF.Min(Body.Velocity.Y * Up, speedBefore * Up);
        if (IsGrounded && !wasGrounded && fall < -1)
            Landed?.Invoke(-fall);

        if (playerSize == PlayerSize.BIG)
            Swim();
        if (Steering != 0)
            Steer();
        if (IsJumpHeld || now - asked < Early)
            OnJump(tag, fall);
        else if (IsGrounded && !IsInWater && fall < -HardFall && Up > 0)
            Body.Velocity = new Vector2(Body.Velocity.X, -fall * Rebound);
        else if (Steering == 0 && IsGrounded && MathF.Abs(Body.Velocity.Y) < Still && Body.Velocity.X != 0)
            Body.Velocity = Vector2.Zero;

        speedBefore = Body.Velocity.Y;
    }

    /// <summary>Finds out on what it lies, and whether it is in water.</summary>
    private string? Feel()
    {
        var (middle, aside) = (Middle, new Vector2(size.X / 3, 0));
        var hit = Below(middle) ?? Below(middle - aside) ?? Below(middle + aside);
        IsGrounded = hit is not null;

        var above = new Vector2(0, size.Y / 2 + Touch);
        IsInWater = First(middle, above, Rules.ground_layers) is null && First(middle, above, Rules.water_layers) is not null;
        return hit?.Collider.Object.Tag;
    }

    private RayHit? Below(Vector2 from)
    {
        var reach = new Vector2(0, -Up * (size.Y / 2 + Touch));
        return First(from, reach, Rules.ground_layers) ?? (playerSize == PlayerSize.BIG ? First(from, reach, SmallRingLayer) : null);
    }

    /// <summary>Water lifts a big ball, and holds it where the air begins.</summary>
    private void Swim()
    {
        if (!IsInWater)
        {
            setConstanForce(Vector2.Zero);
            return;
        }

        var speed = Body.Velocity.Y;
        if (First(Middle + new Vector2(0, size.Y / 2 + surfaceOffet), new Vector2(0, size.Y), Rules.water_layers) is not null)
        {
            setConstanForce(new Vector2(0, Rules.waterForce));
            PlayOn(waterAudioClip);
        }
        else if (!IsJumpHeld && speed > 0)
        {
            speed = 0;
            setConstanForce(new Vector2(0, FloatForce));
        }

        Body.Velocity = new Vector2(Body.Velocity.X, MathF.Min(speed, SwimSpeed));
    }

    private void Steer()
    {
        if (IsGrounded)
            PlayOn(moveLeftAndRightAudioClip);
        if (IsAtWall(Steering))
            return;

        var speed = Body.Velocity;
        if (speed.X * Steering < 0 && IsGrounded)
            speed.X = 0; // it turns round as quickly as if it had been let go
        Body.Velocity = speed with { X = Math.Clamp(speed.X, -MoveRightForce, MoveRightForce) };
        Body.Push(new Vector2(Steering * MoveRightForceAdd * FramesToStep, 0));
        if (!IsGrounded)
            setAV(-Steering * Spin);
    }

    private void OnJump(string? ground, float fall)
    {
        if (playerSize == PlayerSize.SMALL)
            JumpForce = IsInWater ? JumpOnWater : SmallJumpForce;
        if (Rules.onJumpPower && IsJumpHeld)
            setConstanForce(new Vector2(0, PowerJumpForce));
        if (Run.Clock.GameTime - stood > Late)
            return;

        var thrown = ground == "Blue" && -fall > LeastThrow ? MathF.Min(-fall - LeastThrow, MostThrow) : 0;
        Body.Velocity = new Vector2(Body.Velocity.X, (JumpForce + ThrowShare * thrown) * Up);
        (stood, asked) = (double.NegativeInfinity, double.NegativeInfinity);
        Play(jumpAudioClip);
        Jumped?.Invoke();
    }

    private Vector2 Middle => Object.WorldPosition.Flat;

    private RayHit? First(Vector2 from, Vector2 way, LayerMask layers) => Run.Physics.FirstHit(from, from + way, layers);

    // Each version of the game has a ball of its own, and may have sounds.
    private void TakeMedia()
    {
        jumpAudioClip = VersionClips.Of(Object, 1, jumpAudioClip);
        moveLeftAndRightAudioClip = VersionClips.Of(Object, 2, moveLeftAndRightAudioClip);
        growAudioClip = VersionClips.Of(Object, 3, growAudioClip);
        shrinkAudioClip = VersionClips.Of(Object, 4, shrinkAudioClip);
        waterAudioClip = VersionClips.Of(Object, 5, waterAudioClip);

        if (Object.Get<MinigamesMediaManager>() is not { mediaInfo: { MediaType: MediaType.Sprite, sprites: var sprites } } media)
            return;

        var version = (int)MinigamesManager.MinigameVersion;
        (BigSizeSprite, SmallSizeSprite) = (sprites[2 * version], sprites[2 * version + 1]);
        media.Enabled = false;
    }

    private void Play(Clip? clip)
    {
        if (clip is not null && IsHeard)
            audioSource?.PlayOneShot(clip);
    }

    // What lasts begins anew only when it has ended.
    private void PlayOn(Clip? clip)
    {
        if (clip is not null && IsHeard && audioSource is { IsPlaying: false })
            audioSource.Play(clip);
    }
}
