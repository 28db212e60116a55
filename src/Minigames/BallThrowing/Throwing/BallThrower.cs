namespace Lumenwise.Minigames.BallThrowing.Throwing;

/// <summary>An older way to throw: the finger shows where the ball shall come down, and a line how it gets there.</summary>
public sealed class BallThrower : Component
{
    private const float UsualGravity = -18;
    private const int Points = 10;
    private const float Rise = 0.1f; // above the higher end, for each unit between the two
    private const double RestartTime = 3; // game seconds

    private static readonly Color hit = new(255, 0, 0);

    /// <summary>Left where it breaks.</summary>
    public GameObject? blast;

    public required GameObject target;
    public required Body ball;
    public float speed = 1;

    /// <summary>What lies before it becomes the target.</summary>
    public GameObject? aim;

    public required Line line;

    private bool isThrown;

    private float Gravity => speed * UsualGravity;

    protected override void OnFirstFrame()
    {
        ball.gravity = 1;
        line.Enabled = false;
        target.WorldPosition = Object.WorldPosition;
    }

    protected override void OnFrame()
    {
        if (aim is not null && Run.Physics3D.FirstHit(Flat(aim), aim.WorldPlace.Outward(new Vector2(100, 0))) is { } ahead)
            target.WorldPosition = ahead.Collider.Object.WorldPosition;
        if (Run.Input.IsMouseButtonPressed(1))
            Run.Scenes.Open(Run.Scenes.Current.Name);
        if (Run.Input.IsHeld)
        {
            target.WorldPosition = new Vector3(Run.Stage.MainCamera!.ToWorld(Run.Input.Pointer), target.WorldPosition.Z);
            ShowWay();
        }
        else if (Run.Input.IsReleased && !isThrown)
        {
            isThrown = true;
            line.Enabled = false;
            Run.Physics3D.Gravity = new Vector2(0, Gravity);
            ball.movedBy = MovedBy.Physics;
            ball.Velocity = FindWay().Velocity;
        }
    }

    protected override void OnContactBegin(Contact contact)
    {
        var met = contact.Other.Object;
        if (met.Name == "target")
        {
            met.Get<Drawn>()?.colour = hit;
            Run.Newest<PitshotGameManager>()?.EndGame();
            Start(Restart());
        }
        else if (met.Tag == "Border")
        {
            blast?.Copy(Run.Scenes.Current, Object.WorldPosition);
            Object.Destroy();
        }
    }

    private static Vector2 Flat(GameObject thing) => thing.WorldPosition.Flat;

    private static IEnumerator<Wait> Restart()
    {
        yield return Wait.Seconds(RestartTime);
        PitshotSceneManager.Instance.RestartCurrentScene();
    }

    /// <summary>How fast it must start to come down on the target, and after how many seconds it is there.</summary>
    private (Vector2 Velocity, float Time) FindWay()
    {
        var (way, g) = (Flat(target) - Flat(ball.Object), Gravity);
        var height = Math.Max(way.Y, 0) + Rise * way.Length();
        var time = MathF.Sqrt(-2 * height / g) + MathF.Sqrt(2 * (way.Y - height) / g);
        return time == 0 ? default : (new Vector2(way.X / time, MathF.Sqrt(-2 * g * height)), time);
    }

    private void ShowWay()
    {
        var (from, (velocity, time)) = (Flat(ball.Object), FindWay());
        (line.Enabled, line.isInWorld) = (true, true);
        line.points.Clear();
        for (var i = 0; i < Points; i++)
        {
            var now = i * time / Points;
            line.points.Add(from + velocity * now + new Vector2(0, Gravity * now * now / 2));
        }
    }
}
