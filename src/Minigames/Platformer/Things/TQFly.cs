namespace Lumenwise.Platformer.Things;

/// <summary>Flits about the place where it began.</summary>
public sealed class TQFly : Component
{
    public float range = 1;

    /// <summary>In units a second.</summary>
    public float speed = 0.8f;

    /// <summary>Seconds for which it stays in one place.</summary>
    public double delay = 0.2;

    private Vector3 startPosition;

    protected override void OnFirstFrame()
    {
        startPosition = Object.Position;
        Start(Fly());
    }

    private IEnumerator<Wait> Fly()
    {
        while (true)
        {
            yield return Wait.Seconds(delay);
            var move = new StraightMove(Object, StraightMove.RandomPosition(Object, startPosition, range), speed);
            while (move.GoOn())
                yield return Wait.PhysicsStep;
        }
    }
}
