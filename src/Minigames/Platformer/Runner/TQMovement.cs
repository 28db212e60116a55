namespace Lumenwise.Platformer.Runner;

/// <summary>Walks and jumps for whoever tells it to.</summary>
public sealed class TQMovement : Component
{
    public float speed = 5;
    public float jumpForce = 5;

    /// <summary>So often it can jump before it has to touch something.</summary>
    public int jumpCount = 1;

    private int jumped;

    public Vector2 velocity => Rb.Velocity;

    private Body Rb => Object.Get<Body>()!;

    /// <param name="dir">1 or -1.</param>
    [Callable]
    public void Move(int dir)
    {
        Object.Get<Picture>()?.isFlipped = dir == -1;
        Rb.Velocity = Rb.Velocity with { X = speed * dir };
    }

    public bool Jump()
    {
        if (!CanJump())
            return false;

        Rb.Velocity = Rb.Velocity with { Y = jumpForce };
        return true;
    }

    /// <summary>Counts as a jump.</summary>
    public bool CanJump()
    {
        if (jumped >= jumpCount)
            return false;

        jumped++;
        return true;
    }

    public void Slide() { }

    protected override void OnContactBegin(Contact contact) => jumped = 0;
}
