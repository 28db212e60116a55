namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Moves its object until ground or ceiling stops it. What is beside it doesn't.</summary>
public sealed class Controller2D : RaycastController
{
    public CollisionInfo collisions;

    /// <summary>Whatever stopped it in its last move; none if nothing did.</summary>
    public Collider? Met { get; private set; }

    /// <summary>The corner that lands first.</summary>
    public Vector2 BottomRight => raycastOrigins.bottomRight;

    public void Move(Vector2 amount, bool standingOnPlatform)
    {
        CalculateRaySpacing(); // it may have grown
        UpdateRaycastOrigins();
        collisions = default;
        Met = null;
        if (amount.Y != 0)
            VerticalCollisions(ref amount);
        Object.Position += new Vector3(amount, 0);
        collisions.below |= standingOnPlatform;
    }

    /// <summary>The same for what is beside it. The ball that runs needs no walls: their sides end the run.</summary>
    public void HorizontalCollisions(ref Vector2 amount)
    {
        var direction = amount.X >= 0 ? 1 : -1;
        var length = Math.Max(MathF.Abs(amount.X) + skinWidth, 2 * skinWidth);
        for (var i = 0; i < horizontalRayCount; i++)
        {
            var from = (direction < 0 ? raycastOrigins.bottomLeft : raycastOrigins.bottomRight) + new Vector2(0, horizontalRaySpacing * i);
            if (Run.Physics.FirstHit(from, from + new Vector2(direction * length, 0), collisionMask) is not { } hit)
                continue;

            amount.X = (hit.Distance - skinWidth) * direction;
            length = hit.Distance;
            (collisions.left, collisions.right) = (direction < 0, direction > 0);
        }
    }

    private void VerticalCollisions(ref Vector2 amount)
    {
        var direction = amount.Y >= 0 ? 1 : -1;
        var length = MathF.Abs(amount.Y) + skinWidth;
        for (var i = 0; i < verticalRayCount; i++)
        {
            var from = (direction < 0 ? raycastOrigins.bottomLeft : raycastOrigins.topLeft) + new Vector2(verticalRaySpacing * i + amount.X, 0);
            if (Run.Physics.FirstHit(from, from + new Vector2(0, direction * length), collisionMask) is not { } hit)
                continue;

            amount.Y = (hit.Distance - skinWidth) * direction;
            length = hit.Distance;
            Met = Met is PolygonCollider ? Met : hit.Collider;
            (collisions.below, collisions.above) = (direction < 0, direction > 0);
        }
    }

    public struct CollisionInfo
    {
        public bool above;
        public bool below;
        public bool left;
        public bool right;
        public bool fallingThroughPlatform;
    }
}
