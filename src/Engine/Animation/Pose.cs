namespace Lumenwise.Engine.Animation;

/// <summary>What an animation adds to an object's place, so that the two who move it, animation and game, never notice each other.</summary>
internal sealed class Pose
{
    public Vector2 Position { get; private set; }
    public float Turn { get; private set; }
    public Vector2 Scale { get; private set; } = Vector2.One;

    /// <summary>Tells whether this is another pose.</summary>
    public bool Take(Vector2 position, float turn, Vector2 scale)
    {
        if (position == Position && turn == Turn && scale == Scale)
            return false;

        (Position, Turn, Scale) = (position, turn, scale);
        return true;
    }

    public Place On(Place place) => new(
        place.Position + new Vector3(Position, 0),
        place.Turn + Turn,
        place.Scale * new Vector3(Scale, 1));

    /// <summary>The place that it must have to be seen here. What is flat in its pose has no size of its own: 1 is as good as any.</summary>
    public Place Under(Place seen) => new(
        seen.Position - new Vector3(Position, 0),
        seen.Turn - Turn,
        new Vector3(Scale.X == 0 ? 1 : seen.Scale.X / Scale.X, Scale.Y == 0 ? 1 : seen.Scale.Y / Scale.Y, seen.Scale.Z));
}
