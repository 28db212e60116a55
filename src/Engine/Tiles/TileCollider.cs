/*
 * Gives the physics the map's solid tiles as closed outlines, and asks the one tile under a point
 * whether that point lies inside.
 */
using nkast.Aether.Physics2D.Collision.Shapes;

namespace Lumenwise.Engine.Tiles;

/// <summary>The shapes of all tiles of the map on its object, joined: along whole walls nothing trips.</summary>
public sealed class TileCollider : Collider
{
    private protected override Box Extent => new(Map.Area.Location.ToVector2(), (Map.Area.Location + Map.Area.Size).ToVector2());

    /// <summary>
    /// Differs as soon as the map's version does.
    /// </summary>
    private protected override Vector3 Measures => new(Map.Version, 0, 0);

    private TileMap Map => Object.Get<TileMap>() ?? throw new ContentException($"{Object.Name} needs a TileMap.");

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Body.World.AddOutline(this);
    }

    protected override void OnDisabled()
    {
        Body.World.RemoveOutline(this);
        base.OnDisabled();
    }

    internal override bool Surrounds(Vector2 point)
    {
        var inner = Object.WorldPlace.Inward(point) - offset;
        // Rounded down, not cut off: -0.3 belongs to cell -1, where a bare cast would give 0. What
        // remains, 0.7, is the place within the cell that Covers expects.
        var corner = Vector2.Floor(inner);
        return Map[(int)corner.X, (int)corner.Y] is { } tile && tile.Covers(inner - corner);
    }

    private protected override IEnumerable<Shape> MakeShapes(Place place) =>
        Map.FindOutlines().SelectMany(outline => Solids.Edges(place, outline, isClosed: true, offset));
}
