namespace Lumenwise.Minigames.BallThrowing.Throwing;

/// <summary>Never turns, whatever it lies on: that makes a ball round.</summary>
public sealed class Upright : Component
{
    protected override void OnLateFrame() => Object.Turn -= Object.WorldPlace.Turn;
}
