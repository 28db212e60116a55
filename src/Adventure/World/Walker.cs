namespace Lumenwise.Adventure.World;

/// <summary>A character who walks. He finds his way round walls and looks where he goes. His animator has the states "idle" and "walk".</summary>
public class Walker : Component
{
    private const float NearlyInFront = 0.3f; // units

    private static readonly (string State, float Pace) usual = ("walk", 1);

    /// <summary>Units a second.</summary>
    public float speed = 2;

    private readonly List<Vector2> way = [];
    private (Vector2 Place, bool IsExact) aim;
    private (string State, float Pace) gait = usual;
    private int knownWalls;

    /// <summary>Told when he looks another way.</summary>
    public event Action<Facing>? Turned;

    public bool IsWalking => way.Count > 0;
    public Facing Facing { get; private set; } = Facing.Right;

    /// <summary>Where he is going; none while he stands.</summary>
    public Vector2? Goal => way.Count > 0 ? way[^1] : null;

    /// <summary>The point of the ground that he stands on.</summary>
    internal Vector2 Foot => Object.WorldPosition.Flat;

    /// <summary>Goes there, or as near as he can.</summary>
    public void WalkTo(Vector3 place)
    {
        Stand();
        SetOut(place.Flat, isExact: false);
    }

    /// <summary>Goes to the marker, even if it lies beside the floor, but not through walls.</summary>
    /// <param name="state">How he walks: a state of his animator.</param>
    /// <param name="pace">Share of his speed.</param>
    public void WalkTo(Marker marker, string state = "walk", float pace = 1)
    {
        Stand();
        gait = (state, pace);
        Approach(marker);
    }

    /// <summary>Stays where he is.</summary>
    [Callable]
    public void Stand()
    {
        way.Clear();
        gait = usual;
        OnStopped();
        Show("idle");
    }

    public void Face(Facing facing)
    {
        if (Facing == facing)
            return;

        Facing = facing;
        if (facing is Facing.Left or Facing.Right && Object.Figure is { } figure)
            figure.LooksLeft = facing == Facing.Left;
        Turned?.Invoke(facing);
    }

    /// <summary>Turns left or right to what is there, unless he stands in front of it.</summary>
    protected void FaceAcross(float x)
    {
        if (MathF.Abs(x - Foot.X) > NearlyInFront)
            Face(x < Foot.X ? Facing.Left : Facing.Right);
    }

    protected void Approach(Marker marker) => SetOut(marker.Point, isExact: true);

    /// <summary>He has come to the end of his way.</summary>
    protected virtual void OnArrived() { }

    /// <summary>He goes on no further, wherever he wanted to go.</summary>
    protected virtual void OnStopped() { }

    /// <summary>As much of a step as he is free to take.</summary>
    protected virtual Vector2 Allow(Vector2 step) => step;

    protected override void OnCreated() => Facing = Object.Figure is { LooksLeft: true } ? Facing.Left : Facing.Right;

    protected override void OnFrame()
    {
        if (IsWalking && knownWalls != Wall.Changes)
        {
            way.Clear();
            SetOut(aim.Place, aim.IsExact);
        }

        var left = speed * gait.Pace * (float)Run.Clock.FrameTime;
        while (way.Count > 0 && left > 0)
        {
            var next = way[0];
            var step = Allow(next - Foot);
            var length = step.Length();
            if (length > 0)
                FaceAlong(step);
            if (length > left)
            {
                Object.WorldPosition += new Vector3(step * (left / length), 0);
                return;
            }

            left -= length;
            Object.WorldPosition = new Vector3(step == next - Foot ? next : Foot + step, Object.WorldPosition.Z);
            if (Foot != next)
            {
                Stand();
                return;
            }

            way.RemoveAt(0);
            if (way.Count == 0)
                Arrive();
        }
    }

    private void SetOut(Vector2 goal, bool isExact)
    {
        (aim, knownWalls) = ((goal, isExact), Wall.Changes);
        if (goal != Foot)
            FindWay(goal, isExact);
        if (way.Count == 0)
            Arrive();
        else
            Show(gait.State);
    }

    private void FindWay(Vector2 goal, bool isExact)
    {
        if (Run.Newest<Floor>() is not { Object.IsActive: true } floor)
        {
            way.Add(goal);
            return;
        }

        var walls = Run.Scenes.Current.FindAll<Wall>().Where(wall => wall.Enabled && wall.Object != Object).Select(wall => wall.Corners);
        var ground = new Ground(floor.Corners, [.. walls]);
        way.AddRange(ground.FindWay(Foot, goal));
        var end = way.Count > 0 ? way[^1] : Foot;
        if (isExact && end != goal && !ground.IsWalled(end, goal))
            way.Add(goal);
        way.RemoveAll(point => point == Foot);
    }

    private void Arrive()
    {
        Show("idle");
        OnArrived();
    }

    private void FaceAlong(Vector2 direction)
    {
        if (MathF.Abs(direction.X) >= MathF.Abs(direction.Y))
            Face(direction.X < 0 ? Facing.Left : Facing.Right);
        else
            Face(direction.Y < 0 ? Facing.Down : Facing.Up);
    }

    private void Show(string state) => (Object.Get<Animator>() ?? Object.FindAll<Animator>().FirstOrDefault())?.Play(state);
}
