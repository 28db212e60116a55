namespace Lumenwise.Minigames.Bounce.Shell.Tools;

/// <summary>Follows somebody who is too far from the middle, within bounds.</summary>
public sealed class CameraFollow2 : Component
{
    /// <summary>How far it always looks to the right, also beyond its bounds.</summary>
    private const float Ahead = 0.8f;

    // So far he may go before it follows, and the share of the way that it goes in a second.
    public float xMargin = 1;
    public float yMargin = 1;
    public float xSmooth = 8;
    public float ySmooth = 8;

    public Vector2 maxXAndY;
    public Vector2 minXAndY;
    public required GameObject Player;

    protected override void OnPhysicsStep()
    {
        var (at, player, seconds) = (Object.Position, Player.WorldPosition, (float)Run.Clock.PhysicsStep);
        var (x, y) = (at.X, at.Y);
        if (MathF.Abs(at.X - player.X) > xMargin)
            x = float.Lerp(x, player.X, Math.Clamp(xSmooth * seconds, 0, 1));
        if (MathF.Abs(at.Y - player.Y) is var away && away > yMargin)
        {
            ySmooth = away > 2 ? 5 : 1;
            y = float.Lerp(y, player.Y, Math.Clamp(ySmooth * seconds, 0, 1));
        }

        Object.Position = new Vector3(Math.Clamp(x, minXAndY.X, maxXAndY.X) + Ahead, Math.Clamp(y, minXAndY.Y, maxXAndY.Y), at.Z);
    }
}

/// <summary>Always as far beside somebody.</summary>
public sealed class CameraFollowing : Component
{
    public required GameObject Player;

    /// <summary>In units to the right of him.</summary>
    public float position;

    protected override void OnPhysicsStep() => Object.Position = Object.Position with { X = Player.WorldPosition.X + position };
}

/// <summary>Every window of the game has this shape already.</summary>
public sealed class CameraScale : Component
{
    public float aspect = 16 / 9f;
}
