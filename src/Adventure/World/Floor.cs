using System.Globalization;

namespace Lumenwise.Adventure.World;

/// <summary>Where characters can walk in a place. Without one they walk wherever they want.</summary>
public sealed class Floor : Component
{
    /// <summary>Its corners as the place's drawing has them: "70,524 1026,516 1880,610", in pixels, y down.</summary>
    public required string outline;

    /// <summary>Of the drawing, in pixels.</summary>
    public float height = 720;

    /// <summary>The point itself, or the nearest one where somebody can stand.</summary>
    public Vector2 Nearest(Vector2 point) => new Ground(Corners, []).Nearest(point);

    internal Vector2[] Corners =>
    [
        .. from corner in outline.Split(' ', StringSplitOptions.RemoveEmptyEntries)
           let numbers = corner.Split(',')
           let x = float.Parse(numbers[0], CultureInfo.InvariantCulture)
           let y = float.Parse(numbers[1], CultureInfo.InvariantCulture)
           select Object.WorldPlace.Outward(new Vector2(x, height - y) / Art.PixelsPerUnit),
    ];
}
