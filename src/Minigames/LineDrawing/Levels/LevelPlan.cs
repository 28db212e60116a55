using om.driftwing.minigames.inkreachphysics.Obstacles;

namespace om.driftwing.minigames.inkreachphysics.Levels;

/// <summary>A level as it is written: in units, y up, 0, 0 near the middle of the sheet.</summary>
public sealed class LevelPlan
{
    /// <summary>Where the drop hangs.</summary>
    public Vector2 characterPosition;

    /// <summary>The middle of the pot's mouth.</summary>
    public Vector2 targetPosition;

    /// <summary>Auto: everybody sees the guides.</summary>
    public TutorialType tutorialType = TutorialType.Manual;

    public required List<ObstaclePlan> obstacles;

    /// <summary>Lines that win, one after the other.</summary>
    public required List<List<Vector2>> guides;

    internal IEnumerable<string> FindMistakes()
    {
        if (guides.Count == 0 || guides.Exists(static way => way.Count < 2))
            yield return "it needs a guide, with two points at least";
        foreach (var obstacle in obstacles)
            if (obstacle.Outline().Count < 3)
                yield return $"a {obstacle.shape} needs {(obstacle.shape == ObstacleShape.Polygon ? "three points" : "a size")}";
            else if (obstacle is { pin: not null, obstacleType: ObstacleType.Green })
                yield return "what stays where it is needs no pin";
    }
}

/// <summary>Something in the way, or of help.</summary>
public sealed class ObstaclePlan
{
    // Of a circle: as many as look round.
    private const int Corners = 40;

    public ObstacleShape shape;
    public ObstacleType obstacleType;
    public Vector2 at;
    public float turn;

    /// <summary>Of a square.</summary>
    public Vector2 size;

    /// <summary>Of a circle.</summary>
    public float radius;

    /// <summary>Of a polygon, around "at".</summary>
    public List<Vector2> points = [];

    /// <summary>Where a pin holds it, as seen from "at".</summary>
    public Vector2? pin;

    public List<Vector2> Outline() => shape switch
    {
        ObstacleShape.Square when size != Vector2.Zero => [-size / 2, new Vector2(size.X, -size.Y) / 2, size / 2, new Vector2(-size.X, size.Y) / 2],
        ObstacleShape.Circle when radius > 0 => [.. Enumerable.Range(0, Corners).Select(i => new Vector2(MathF.Cos(i * MathF.Tau / Corners), MathF.Sin(i * MathF.Tau / Corners)) * radius)],
        ObstacleShape.Polygon => points,
        _ => [],
    };
}
