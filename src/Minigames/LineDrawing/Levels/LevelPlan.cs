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
                yield return $"a {obstacle.shape} needs {obstacle.shape switch { ObstacleShape.Polygon => "three points", ObstacleShape.Custom => "a picture with an outline", _ => "a size" }}";
            else if (obstacle is { pin: not null, obstacleType: ObstacleType.Green })
                yield return "what stays where it is needs no pin";
    }
}

/// <summary>Something in the way, or of help.</summary>
public sealed class ObstaclePlan
{
    // Of a circle: as many as look round.
    private const int Corners = 40;

    // As all pictures on the sheet.
    private const float PictureScale = 0.64f;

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

    /// <summary>Of a custom one: solid as far as it is painted.</summary>
    public Art? customObstacleImg;

    /// <summary>Where a pin holds it, as seen from "at".</summary>
    public Vector2? pin;

    public List<Vector2> Outline() => shape switch
    {
        ObstacleShape.Square when size != Vector2.Zero => [-size / 2, new Vector2(size.X, -size.Y) / 2, size / 2, new Vector2(-size.X, size.Y) / 2],
        ObstacleShape.Circle when radius > 0 => [.. Enumerable.Range(0, Corners).Select(i => new Vector2(MathF.Cos(i * MathF.Tau / Corners), MathF.Sin(i * MathF.Tau / Corners)) * radius)],
        ObstacleShape.Polygon => points,
        ObstacleShape.Custom when customObstacleImg is { Outlines: [var outline, ..] } => outline.ConvertAll(static point => point * PictureScale),
        _ => [],
    };

    /// <summary>Gives this its look.</summary>
    internal void Show(GameObject thing, Color colour)
    {
        if (shape == ObstacleShape.Custom)
            new GameObject("Face", thing) { Scale = new Vector3(PictureScale) }.Add(new Picture { art = customObstacleImg, colour = colour, order = ColliderToMesh.Order });
        else
            thing.Add(new ColliderToMesh { outline = Outline(), color = colour });
    }
}
