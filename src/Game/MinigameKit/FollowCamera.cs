namespace Lumenwise.Game.MinigameKit;

/// <summary>Follows somebody, and never looks beyond the edges of the level.</summary>
public sealed class FollowCamera : Component
{
    /// <summary>Game seconds that it is behind.</summary>
    public float time = 0.15f;

    /// <summary>So far ahead of him, in units.</summary>
    public Vector2 ahead;

    private Vector3 speed;

    public GameObject? Hero { get; set; }

    /// <summary>What there is to be seen; without it there are no edges.</summary>
    public Box? Level { get; set; }

    /// <summary>So much is always seen above him, in units, also beyond the level's upper edge.</summary>
    public float? Above { get; set; }

    /// <summary>There at once.</summary>
    public void Jump() => (Object.WorldPosition, speed) = (Goal, Vector3.Zero);

    protected override void OnLateFrame()
    {
        if (!Hero.Exists())
            return;

        var at = Damping.Follow(Object.WorldPosition, Goal, ref speed, time, Run.Clock.FrameTime);
        if (Above is { } room)
            at.Y = MathF.Max(at.Y, Hero.WorldPosition.Y + room - Half.Y);
        Object.WorldPosition = at;
    }

    private Vector2 Half => Object.Get<Camera>()!.WorldBounds.Size / 2;

    private Vector3 Goal
    {
        get
        {
            var (at, half) = (new Vector2(Hero!.WorldPosition.X, Hero.WorldPosition.Y) + ahead, Half);
            if (Level is { } level)
                at = new(Within(at.X, level.Min.X + half.X, level.Max.X - half.X), Within(at.Y, level.Min.Y + half.Y, level.Max.Y - half.Y));
            return new Vector3(at, Object.WorldPosition.Z);
        }
    }

    // A level that is smaller than the view lies in its middle.
    private static float Within(float value, float least, float most) => least > most ? (least + most) / 2 : Math.Clamp(value, least, most);
}
