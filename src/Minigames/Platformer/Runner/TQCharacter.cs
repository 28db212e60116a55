namespace Lumenwise.Platformer.Runner;

public enum TQCharacterState { Idle, Run, Jump, Fall, Slide, Hit, Die }

/// <summary>The number is its sign along the x axis.</summary>
public enum TQDirection { Right = 1, Left = -1 }

/// <summary>Walks by itself, and turns round at walls.</summary>
public abstract class TQCharacter : Component
{
    /// <summary>In units a second.</summary>
    public float speed = 5;

    /// <summary>What is mirrored when it turns round.</summary>
    public required GameObject look;

    private TQDirection direction = TQDirection.Right;

    public TQDirection Direction
    {
        get => direction;
        set
        {
            look.Scale = look.Scale with { X = MathF.Abs(look.Scale.X) * (int)value };
            direction = value;
        }
    }

    protected TQCharacterState State { get; private set; }
    protected Animator Animator { get; private set; } = null!;
    protected TQCollsionSide CollSide { get; private set; } = null!;
    protected Body Rb { get; private set; } = null!;

    protected virtual void Load() => SetState(TQCharacterState.Idle);

    protected virtual void Tick(bool left, bool right, bool down, bool move)
    {
        if (left || right)
            Direction = left ? TQDirection.Right : TQDirection.Left;
        if (MathF.Abs(Rb.Velocity.X) > float.Epsilon)
            SetState(TQCharacterState.Run);
        if (move)
            Move();
    }

    protected virtual void SetState(TQCharacterState newState)
    {
        if (newState == State)
            return;

        State = newState;
        Animator.Set("state", (int)newState);
    }

    protected virtual void Move() => Rb.Velocity = Rb.Velocity with { X = speed * (int)Direction };

    public virtual void Die() => SetState(TQCharacterState.Die);

    /// <summary>It is over: the last moment of its animation.</summary>
    [Callable]
    public virtual void CleanUp() => Object.Destroy();

    protected override void OnCreated()
    {
        (Animator, CollSide, Rb) = (Object.Get<Animator>()!, Object.Get<TQCollsionSide>()!, Object.Get<Body>()!);
        Load();
    }

    protected override void OnPhysicsStep()
    {
        Tick(CollSide.Left, CollSide.Right, CollSide.Down, move: true);
        CollSide.CollSiteNone();
    }
}

/// <summary>Walks up and down between two walls.</summary>
public sealed class TQGuard : TQCharacter;
