namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Flies to the left until it meets something.</summary>
public sealed class LaserShot : Component
{
    private const float Speed = -8; // units a second

    protected override void OnPhysicsStep()
    {
        var body = Object.Get<Body>()!;
        body.Velocity = body.Velocity with { X = Speed };
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (!contact.Mine.isTrigger && !contact.Other.isTrigger)
            Object.Destroy();
    }
}
