namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>What it touches of the course is free again.</summary>
public sealed class RecycleLine : Component
{
    protected override void OnContactBegin(Contact contact) => contact.Other.Object.Get<BaseObstacle>()?.Pool();
}
