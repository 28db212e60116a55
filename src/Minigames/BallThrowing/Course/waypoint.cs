namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>Moves from one place to the next, and from the last one to the first.</summary>
public sealed class waypoint : Component
{
    public List<GameObject> waypoints = [];

    /// <summary>Units a second.</summary>
    public float speed = 1;

    /// <summary>So near is there.</summary>
    public float WPradius = 1;

    private int current;

    protected override void OnFrame()
    {
        if (waypoints.Count == 0)
            return;

        if (Vector3.Distance(Object.WorldPosition, waypoints[current].WorldPosition) < WPradius)
            current = (current + 1) % waypoints.Count;
        var way = waypoints[current].WorldPosition - Object.WorldPosition;
        var step = speed * (float)Run.Clock.FrameTime;
        Object.WorldPosition += way.Length() <= step ? way : Vector3.Normalize(way) * step;
    }
}
