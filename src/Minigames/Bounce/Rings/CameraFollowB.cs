namespace Lumenwise.Minigames.Bounce.Rings;

/// <summary>Follows the ball within the map.</summary>
public sealed class CameraFollowB : Component
{
    /// <summary>More of what is above the ball than below.</summary>
    private const float Above = 0.5f;

    /// <summary>So much is always free above the middle of the ball, in units: blue ground throws it far beyond the map, and nobody can steer what he doesn't see. The signs above the level take more than half of it.</summary>
    private const float FreeAbove = 2;

    /// <summary>Seconds that it is behind.</summary>
    public float moveSpeed = 0.2f;

    public required GameObject target;

    /// <summary>So much of what lies below the map is shown: there the buttons are, and not on the ball.</summary>
    public float roomBelow;

    /// <summary>Lies there.</summary>
    public GameObject? depth;

    /// <summary>The walls on both sides, as they go on above the map.</summary>
    public GameObject? leftWall;

    public GameObject? rightWall;

    /// <summary>What its middle can reach.</summary>
    public float minX { get; private set; }
    public float maxX { get; private set; }
    public float minY { get; private set; }
    public float maxY { get; private set; }

    private FollowCamera Follower => Object.Get<FollowCamera>() ?? Object.Add(new FollowCamera());

    /// <param name="half">From its middle to the upper right corner of what it shows.</param>
    public void Ini(float left, float bottom, float right, float top, Vector2 half)
    {
        Run.Log.Write($"INI with camsize = {half}");
        (minX, maxX, minY, maxY) = (left + half.X, right - half.X, bottom + half.Y, top - half.Y);

        var camera = Follower;
        (camera.time, camera.ahead, camera.Hero, camera.Above) = (moveSpeed, new Vector2(0, Above), target, FreeAbove);
        camera.Level = new Box(new Vector2(left, bottom - roomBelow), new Vector2(right, top));
        camera.Jump();
        depth?.WorldPosition = new Vector3(left, bottom, 0);
        leftWall?.WorldPosition = new Vector3(left, top, 0);
        rightWall?.WorldPosition = new Vector3(right, top, 0);
    }
}
