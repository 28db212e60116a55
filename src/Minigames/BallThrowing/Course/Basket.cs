/*
 * Listens for the end of a ball: a hit squashes the basket and puts a copy of feast just above it,
 * while a lost ball changes nothing.
 */
namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>Squashes when it catches the ball.</summary>
public sealed class Basket : Component
{
    private const double Time = 0.12;

    private static readonly Vector3 squashed = new(1.1f, 0.86f, 1);

    public required GameObject feast;

    protected override void OnFirstFrame() => InGameUi.Instance.Ended += isIn =>
    {
        if (!isIn)
            return;

        Object.TweenScale(squashed, Time).Yoyo(4);
        feast.Copy(Run.Scenes.Current, Object.WorldPosition + Vector3.Up);
    };
}
