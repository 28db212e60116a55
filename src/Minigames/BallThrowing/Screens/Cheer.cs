namespace Lumenwise.Minigames.BallThrowing.Screens;

/// <summary>Somebody watches the ball, and is glad or sorry.</summary>
public sealed class Cheer : Component
{
    protected override void OnFirstFrame() =>
        InGameUi.Instance.Ended += isIn => Object.Get<Animator>()!.Play(isIn ? "dance" : "surprised", anew: true);
}
