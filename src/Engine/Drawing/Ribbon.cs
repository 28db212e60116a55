using System.Runtime.InteropServices;

namespace Lumenwise.Engine.Drawing;

/// <summary>Paints a band along points: lines, dashes and trails. Its ends and sharp bends are round.</summary>
internal readonly ref struct Ribbon(Pen pen, float startWidth, float endWidth, Color startColour, Color endColour)
{
    // From here on a bend gets a round joint: the cosine of its angle.
    private const float SharpBend = 0.5f;
    private const int RoundCorners = 6;

    /// <summary>The points in the space of the object that is painted.</summary>
    public void Paint(ReadOnlySpan<Vector2> points, bool isClosed = false)
    {
        var length = Length(points) + (isClosed ? Vector2.Distance(points[^1], points[0]) : 0);
        if (length == 0)
        {
            if (points.Length > 0)
                Round(points[0], 0);
            return;
        }

        Paint(points, isClosed, 0, length);
    }

    /// <summary>Cuts the band into dashes, with gaps between them.</summary>
    public void Dash(ReadOnlySpan<Vector2> points, bool isClosed, float dash, float gap, List<Vector2> room)
    {
        var count = points.Length + (isClosed ? 1 : 0);
        var length = Length(points) + (isClosed ? Vector2.Distance(points[^1], points[0]) : 0);
        var (passed, left, isDash) = (0f, dash, true);
        room.Clear();
        room.Add(points[0]);
        for (var i = 1; i < count; i++)
        {
            var (from, to) = (points[i - 1], points[i % points.Length]);
            var stretch = Vector2.Distance(from, to);
            var done = 0f;
            while (stretch - done > left)
            {
                done += left;
                passed += left;
                var cut = Vector2.Lerp(from, to, done / stretch);
                room.Add(cut);
                if (isDash)
                    Paint(CollectionsMarshal.AsSpan(room), false, (passed - dash) / length, length);
                room.Clear();
                room.Add(cut);
                isDash = !isDash;
                left = isDash ? dash : gap;
            }

            left -= stretch - done;
            passed += stretch - done;
            room.Add(to);
        }

        if (isDash && room.Count > 1)
            Paint(CollectionsMarshal.AsSpan(room), false, (passed - (dash - left)) / length, length);
    }

    private static float Length(ReadOnlySpan<Vector2> points)
    {
        var length = 0f;
        for (var i = 1; i < points.Length; i++)
            length += Vector2.Distance(points[i - 1], points[i]);
        return length;
    }

    /// <param name="share">How much of the whole band lies before these points.</param>
    private void Paint(ReadOnlySpan<Vector2> points, bool isClosed, float share, float length)
    {
        var count = points.Length;
        var stretches = isClosed ? count : count - 1;
        if (!isClosed)
            Round(points[0], share);
        for (var i = 0; i < stretches; i++)
        {
            var (from, to) = (points[i], points[(i + 1) % count]);
            if (from == to)
                continue;

            var next = share + Vector2.Distance(from, to) / length;
            var along = Vector2.Normalize(to - from);
            var before = i > 0 || isClosed ? Direction(points[(i + count - 1) % count], from, along) : along;
            var after = i < stretches - 1 || isClosed ? Direction(to, points[(i + 2) % count], along) : along;
            Stretch(from, to, Side(along, before) * Width(share), Side(along, after) * Width(next), share, next);
            if (Vector2.Dot(along, after) < SharpBend || i == stretches - 1 && !isClosed)
                Round(to, next);
            share = next;
        }
    }

    private static Vector2 Direction(Vector2 from, Vector2 to, Vector2 otherwise) => from == to ? otherwise : Vector2.Normalize(to - from);

    /// <summary>From the middle of a joint to its edge, for a width of 2, so that it fits what comes before or after.</summary>
    private static Vector2 Side(Vector2 along, Vector2 neighbour)
    {
        var side = new Vector2(-along.Y, along.X);
        if (along == neighbour || Vector2.Dot(along, neighbour) < SharpBend)
            return side;

        var middle = Vector2.Normalize(side + new Vector2(-neighbour.Y, neighbour.X));
        return middle / Vector2.Dot(middle, side);
    }

    private float Width(float share) => MathHelper.Lerp(startWidth, endWidth, Math.Clamp(share, 0, 1)) / 2;

    private Color Colour(float share) => pen.Mix(Color.Lerp(startColour, endColour, Math.Clamp(share, 0, 1)));

    private void Stretch(Vector2 from, Vector2 to, Vector2 fromSide, Vector2 toSide, float fromShare, float toShare)
    {
        var corners = pen.Begin(null, 4);
        var (first, second) = (Colour(fromShare), Colour(toShare));
        corners[0] = new Corner(pen.ToView(from + fromSide), default, first);
        corners[1] = new Corner(pen.ToView(to + toSide), default, second);
        corners[2] = new Corner(pen.ToView(from - fromSide), default, first);
        corners[3] = new Corner(pen.ToView(to - toSide), default, second);
    }

    private void Round(Vector2 middle, float share)
    {
        var radius = Width(share);
        if (radius * pen.Scale < 0.75f) // too small to be seen
            return;

        var colour = Colour(share);
        var corners = pen.Begin(null, RoundCorners * 4);
        for (var i = 0; i < corners.Length; i++)
        {
            // Each quad is two slices of the round. They meet in its third corner.
            var (sin, cos) = MathF.SinCos((i / 4 * 2 + (i % 4 == 3 ? 2 : i % 4)) * MathF.Tau / (RoundCorners * 2));
            var corner = i % 4 == 2 ? middle : middle + new Vector2(cos, sin) * radius;
            corners[i] = new Corner(pen.ToView(corner), default, colour);
        }
    }
}
