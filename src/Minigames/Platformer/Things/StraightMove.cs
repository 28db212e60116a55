namespace Lumenwise.Platformer.Things;

/// <summary>A straight way within its parent, a piece of it in each physics step.</summary>
internal struct StraightMove(GameObject thing, Vector3 target, float speed)
{
    private readonly Vector3 from = thing.Position;
    private readonly float piece = speed / Vector3.Distance(thing.Position, target) * (float)thing.Run.Clock.PhysicsStep;
    private float way;

    /// <summary>False when it is there.</summary>
    public bool GoOn()
    {
        way += piece;
        thing.Position = way < 1 ? Vector3.Lerp(from, target, way) : target;
        return way < 1;
    }

    /// <summary>A place around another one, no further from it than this.</summary>
    public static Vector3 RandomPosition(GameObject thing, Vector3 start, float range, float height = 1)
    {
        const float Nearest = 0.1f;
        var (sin, cos) = MathF.SinCos(MathHelper.ToRadians(thing.Run.Random.Next(1, 360)));
        var distance = Nearest + thing.Run.Random.NextSingle() * (range - Nearest);
        return start + new Vector3(cos, sin * height, 0) * distance;
    }
}
