namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Goes to its place and stays there, and can shake. <see cref="RunnerView"/> is the one that rolls along.</summary>
public sealed class CameraBehavior : Component
{
    public Vector3 MinimumZoom;
    public Vector3 MaximumZoom;

    /// <summary>Half of the height that it sees, in units: at first, and from then on.</summary>
    public float MinimumZoomOrthographic = 3;

    public float MaximumZoomOrthographic = 5;

    // On which axes its place counts from where the ball began. Nothing reads them: it is the same place.
    public bool FollowsPlayerX;
    public bool FollowsPlayerY = true;
    public bool FollowsPlayerZ;

    /// <summary>The share of its way that it goes in a second.</summary>
    public float CameraSpeed;

    public bool CameraCanOnlyMoveWithinBounds = true;
    public Vector2 BottomLeftBounds;
    public Vector2 TopRightBounds;

    private Vector3 initialPosition;
    private Vector3 shake; // how far, how long, and how quickly that is over

    private Camera Camera => Object.Get<Camera>()!;

    /// <param name="parameters">How far, how long, and how much of that is over in a second.</param>
    public void Shake(Vector3 parameters) => shake = parameters;

    public void ResetCamera() => (Object.Position, Camera.height) = (initialPosition, MinimumZoomOrthographic * 2);

    protected override void OnFirstFrame()
    {
        initialPosition = Object.Position;
        (Object.Position, Camera.height) = (MinimumZoom, MinimumZoomOrthographic * 2);
    }

    protected override void OnPhysicsStep()
    {
        var seconds = (float)Run.Clock.PhysicsStep;
        Camera.height = MaximumZoomOrthographic * 2;
        var next = Vector3.Lerp(Object.Position, MaximumZoom, Math.Clamp(CameraSpeed * seconds, 0, 1));
        if (CameraCanOnlyMoveWithinBounds)
        {
            var half = Camera.WorldBounds.Size / 2;
            next = new Vector3(
                MathHelper.Clamp(next.X, BottomLeftBounds.X + half.X, TopRightBounds.X - half.X),
                MathHelper.Clamp(next.Y, BottomLeftBounds.Y + half.Y, TopRightBounds.Y - half.Y),
                next.Z);
        }

        if (shake.Y > 0)
        {
            next += Anywhere() * shake.X * shake.Y;
            shake.Y -= shake.Z * seconds;
        }

        Object.Position = next;
    }

    private Vector3 Anywhere()
    {
        Vector3 point;
        do
            point = new Vector3(Side(), Side(), Side());
        while (point.LengthSquared() > 1);
        return point;

        float Side() => Run.Stage.Chance.NextSingle() * 2 - 1;
    }
}
