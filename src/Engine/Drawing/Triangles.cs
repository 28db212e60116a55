namespace Lumenwise.Engine.Drawing;

/// <summary>Cuts surfaces into triangles.</summary>
public static class Triangles
{
    /// <summary>The numbers of the points that make up each triangle, three by three. The outline goes either way round, and must not cross itself.</summary>
    public static int[] Fill(IReadOnlyList<Vector2> outline)
    {
        List<int> left = [.. Enumerable.Range(0, outline.Count)];
        if (outline.Area() < 0)
            left.Reverse();
        List<int> triangles = [];
        while (left.Count > 2)
        {
            // If it does cross itself, no ear may be left: then any corner has to do.
            var ear = Math.Max(0, left.FindIndex(corner => IsEar(outline, left, left.IndexOf(corner))));
            triangles.AddRange([left[(ear + left.Count - 1) % left.Count], left[ear], left[(ear + 1) % left.Count]]);
            left.RemoveAt(ear);
        }

        return [.. triangles];
    }

    // An ear sticks out, and no other point lies in it.
    private static bool IsEar(IReadOnlyList<Vector2> outline, List<int> left, int at)
    {
        var (before, here, after) = (left[(at + left.Count - 1) % left.Count], left[at], left[(at + 1) % left.Count]);
        var (a, b, c) = (outline[before], outline[here], outline[after]);
        if ((b - a).Cross(c - b) <= 0)
            return false;

        foreach (var other in left)
        {
            var point = outline[other];
            if (other != before && other != here && other != after && point != a && point != b && point != c
                && (b - a).Cross(point - a) >= 0 && (c - b).Cross(point - b) >= 0 && (a - c).Cross(point - c) >= 0)
                return false;
        }

        return true;
    }
}
