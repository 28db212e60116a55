using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Walks and jumps by the keys A, D and W. It is drawn looking to the right.</summary>
public sealed class SimpleMovement : Component
{
    private const int Own = 8; // layer

    private static readonly Vector2 pull = new(0, -9.81f);

    // Units a second.
    public float playerSpeed = 4;
    public float jumpForce = 7;

    /// <summary>The main camera goes along.</summary>
    public bool followPlayer;

    protected override void OnFirstFrame() => Object.Get<Body>()!.gravity = 0; // it has its own pull

    protected override void OnPhysicsStep()
    {
        var (body, animator) = (Object.Get<Body>()!, Object.Get<Animator>()!);
        if (this.Feels(-Vector2.UnitY, Own))
        {
            var jumps = Run.Input.IsKeyHeld(Keys.W);
            animator.Set("Jump", jumps);
            if (jumps)
                body.Velocity = body.Velocity with { Y = jumpForce };
        }

        foreach (var (key, side) in ((Keys, int)[])[(Keys.A, -1), (Keys.D, 1)])
            if (Run.Input.IsKeyHeld(key))
            {
                body.Velocity = body.Velocity with { X = side * playerSpeed };
                animator.Set("IsWalking", true);
            }

        if (body.Velocity.X == 0)
        {
            animator.Set("IsWalking", false);
            animator.Fire("Stand");
        }
        else
            this.TurnTo(mirrored: body.Velocity.X < 0);

        body.Push(pull);
        if (followPlayer && Run.Stage.MainCamera?.Object is { } camera)
            camera.WorldPosition = camera.WorldPosition with { X = Object.WorldPosition.X };
    }
}
