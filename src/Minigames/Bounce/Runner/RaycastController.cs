/*
 * Works out where collision rays start and how far apart they lie, for derived classes to use.
 * OnCreated must have found the box collider before either method runs. UpdateRaycastOrigins has
 * to be called again after the collider moves, CalculateRaySpacing after its size or the ray
 * counts change.
 */
namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Feels with rays for what is around it.</summary>
public abstract class RaycastController : Component
{
    /// <summary>So far within its edges the rays begin, in units.</summary>
    protected const float skinWidth = 0.055f;

    /// <summary>What stops it.</summary>
    public LayerMask collisionMask;

    public int horizontalRayCount = 4;
    public int verticalRayCount = 4;

    protected float horizontalRaySpacing;
    protected float verticalRaySpacing;
    protected RaycastOrigins raycastOrigins;

    protected BoxCollider collider { get; private set; } = null!;

    private Box Inner
    {
        get
        {
            var (min, max) = collider.Bounds;
            return new Box(min + new Vector2(skinWidth), max - new Vector2(skinWidth));
        }
    }

    public void CalculateRaySpacing()
    {
        (horizontalRayCount, verticalRayCount) = (Math.Max(2, horizontalRayCount), Math.Max(2, verticalRayCount));
        // The rays have one gap fewer than their number, hence at least two. A collider 1 unit
        // high is 0.89 within the skin, so 4 rays lie 0.89 / 3, about 0.3 units, apart.
        horizontalRaySpacing = Inner.Size.Y / (horizontalRayCount - 1);
        verticalRaySpacing = Inner.Size.X / (verticalRayCount - 1);
    }

    public void UpdateRaycastOrigins()
    {
        var (min, max) = Inner;
        raycastOrigins = new RaycastOrigins(new Vector2(min.X, max.Y), max, min, new Vector2(max.X, min.Y));
    }

    protected override void OnCreated() => collider = Object.Get<BoxCollider>()!;

    protected readonly record struct RaycastOrigins(Vector2 topLeft, Vector2 topRight, Vector2 bottomLeft, Vector2 bottomRight);
}
