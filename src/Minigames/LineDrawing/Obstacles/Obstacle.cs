namespace om.driftwing.minigames.inkreachphysics.Obstacles;

/// <summary>Something on the sheet that a line can lean on, and can't cross.</summary>
public abstract class Obstacle : Component
{
    public required Surface physicsMaterial2D;
    public Color obstacleTypeColor;

    /// <summary>Gives it its form and its look.</summary>
    internal void Build(ObstaclePlan plan)
    {
        plan.Show(Object, obstacleTypeColor);
        Collider collider = plan.shape switch
        {
            ObstacleShape.Square => new BoxCollider { size = plan.size },
            ObstacleShape.Circle => new CircleCollider { radius = plan.radius },
            _ => new PolygonCollider { paths = [plan.Outline()] },
        };
        collider.surface = physicsMaterial2D;
        Object.Add(collider);
    }
}
