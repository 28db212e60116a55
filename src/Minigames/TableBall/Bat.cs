namespace com.driftwing.minigames.pingpongball;

/// <summary>A bat that can only go to and fro, whatever hits it.</summary>
public abstract class Bat : Component
{
    // How far its ends come from the middle, in units: between it and the rim there is room for the ball, or it would be crushed.
    private const float Reach = 2.3f;

    public required Animator anim;

    private Vector3 startPos;

    private protected Body Body => Object.Get<Body>()!;

    /// <summary>Back to where it began, and at rest.</summary>
    public virtual void Cont()
    {
        Object.Position = startPos;
        Move(0);
    }

    protected override void OnCreated() => startPos = Object.Position;

    /// <summary>At this speed, to the right if it is above 0.</summary>
    private protected void Move(float speed)
    {
        if (Object.Position.Y != startPos.Y)
            Object.Position = Object.Position with { Y = startPos.Y };
        var way = Object.Position.X * MathF.Sign(speed) + Object.Get<Collider>()!.Bounds.Size.X / 2;
        Body.Velocity = new Vector2(way < Reach ? speed : 0, 0);
    }
}
