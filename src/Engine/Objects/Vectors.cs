namespace Lumenwise.Engine.Objects;

/// <summary>What a flat world asks of vectors all the time.</summary>
public static class Vectors
{
    extension(Vector3 place)
    {
        /// <summary>Without its depth.</summary>
        public Vector2 Flat => new(place.X, place.Y);
    }

    /// <summary>Above 0 if the other way turns to the left of this one. It is as large as the area between both.</summary>
    public static float Cross(this Vector2 way, Vector2 other) => way.X * other.Y - way.Y * other.X;

    /// <summary>The area within a closed line. Above 0 if its points go round counter-clockwise, below 0 otherwise.</summary>
    public static float Area(this IReadOnlyList<Vector2> outline)
    {
        var area = 0f;
        for (var i = 0; i < outline.Count; i++)
            area += outline[i].Cross(outline[(i + 1) % outline.Count]) / 2;
        return area;
    }

    /// <summary>Whether a point lies within a closed line.</summary>
    public static bool Surrounds(this ReadOnlySpan<Vector2> outline, Vector2 point)
    {
        var isInside = false;
        var last = outline.Length - 1;
        for (var i = 0; i < outline.Length; last = i++)
        {
            var (one, other) = (outline[i], outline[last]);
            if (one.Y > point.Y != other.Y > point.Y && point.X < one.X + (other.X - one.X) * (point.Y - one.Y) / (other.Y - one.Y))
                isInside = !isInside;
        }

        return isInside;
    }
}
