using System.Runtime.InteropServices;

namespace Lumenwise.Engine.Drawing;

/// <summary>Paints a band along points: lines, dashes and trails. Its ends and sharp bends are round, and it never covers itself where it bends, so it can be seen through.</summary>
internal readonly ref struct Ribbon(Pen pen, float startWidth, float endWidth, Color startColour, Color endColour)
{
    // From here on a bend is rounded: the cosine of its angle.
    private const float SharpBend = 0.7f;

    /// <summary>The points in the space of the object that is painted.</summary>
    public void Paint(ReadOnlySpan<Vector2> points, bool isClosed = false)
    {
        if (points.Length > 0)
            Paint(points, isClosed, 0, Length(points, isClosed));
    }

    /// <summary>Cuts the band into dashes, with gaps between them.</summary>
    public void Dash(ReadOnlySpan<Vector2> points, bool isClosed, float dash, float gap, List<Vector2> room)
    {
        var length = Length(points, isClosed);
        var (passed, left, isDash, start) = (0f, dash, true, 0f);
        room.Clear();
        room.Add(points[0]);
        for (var i = 1; i < points.Length + (isClosed ? 1 : 0); i++)
        {
            var (from, to) = (points[i - 1], points[i % points.Length]);
            var stretch = Vector2.Distance(from, to);
            var done = 0f;
            while (stretch - done > left)
            {
                done += left;
                passed += left;
                room.Add(Vector2.Lerp(from, to, done / stretch));
                if (isDash)
                    Paint(CollectionsMarshal.AsSpan(room), false, start / length, length);
                room.RemoveRange(0, room.Count - 1);
                (isDash, start) = (!isDash, passed);
                left = isDash ? dash : gap;
            }

            left -= stretch - done;
            passed += stretch - done;
            room.Add(to);
        }

        if (isDash && room.Count > 1)
            Paint(CollectionsMarshal.AsSpan(room), false, start / length, length);
    }

    private static float Length(ReadOnlySpan<Vector2> points, bool isClosed)
    {
        var length = isClosed ? Vector2.Distance(points[^1], points[0]) : 0;
        for (var i = 1; i < points.Length; i++)
            length += Vector2.Distance(points[i - 1], points[i]);
        return length;
    }

    /// <param name="share">How much of the whole band lies before these points.</param>
    private void Paint(ReadOnlySpan<Vector2> points, bool isClosed, float share, float length)
    {
        var sections = pen.Sections;
        sections.Clear();
        var (from, along) = (points[0], Vector2.UnitX);
        var first = Next(points, 0, isClosed);
        if (first is { } start)
            along = Vector2.Normalize(points[start] - from);
        if (!isClosed || first is null)
            End(from, along, share, -1);

        for (var next = first; next is { } i; next = Next(points, i, isClosed))
        {
            var to = points[i % points.Length];
            along = Vector2.Normalize(to - from);
            share += Vector2.Distance(from, to) / length;
            from = to;
            var after = Next(points, i, isClosed) ?? (isClosed ? first : null);
            if (after is { } bend)
                Bend(from, along, Vector2.Normalize(points[bend % points.Length] - from), share);
        }

        if (isClosed && first is not null)
            sections.Insert(0, sections[^1] with { Share = 0 });
        else
            End(from, along, share, 1);
        PaintSections();
    }

    /// <summary>The number of the next point that lies elsewhere. In a ring the first comes again after the last.</summary>
    private static int? Next(ReadOnlySpan<Vector2> points, int at, bool isClosed)
    {
        for (var next = at + 1; next < points.Length + (isClosed ? 1 : 0); next++)
            if (points[next % points.Length] != points[at % points.Length])
                return next;

        return null;
    }

    // Half a circle, cut across.
    private void End(Vector2 at, Vector2 along, float share, int way)
    {
        var radius = Radius(share);
        var steps = Steps(radius);
        for (var i = 0; i <= steps; i++)
        {
            // Its tip is a little blunt: what has no width isn't drawn.
            var step = way < 0 ? i : steps - i;
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * Math.Max(step, 0.3f) / steps);
            Add(at + along * (cos * radius * way), Across(along) * (sin * radius), share);
        }
    }

    private void Bend(Vector2 at, Vector2 before, Vector2 after, float share)
    {
        var radius = Radius(share);
        var middle = Across(before) + Across(after);
        var isSharp = Vector2.Dot(before, after) < SharpBend;
        if (!isSharp)
        {
            middle.Normalize();
            Add(at, middle * (radius / Vector2.Dot(middle, Across(before))), share);
            return;
        }

        // The inner side stands still while the outer one goes round.
        var turnsLeft = before.Cross(after) > 0;
        var (from, to) = (Across(before) * (turnsLeft ? -radius : radius), Across(after) * (turnsLeft ? -radius : radius));
        var inner = at - (from + to) / Math.Max(0.3f, 1 + Vector2.Dot(before, after));
        var angle = MathF.Acos(Math.Clamp(Vector2.Dot(before, after), -1, 1)) * (turnsLeft ? 1 : -1);
        var steps = Steps(radius);
        for (var i = 0; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos(angle * i / steps);
            var outer = at + new Vector2(from.X * cos - from.Y * sin, from.X * sin + from.Y * cos);
            pen.Sections.Add(turnsLeft ? new Section(inner, outer, share) : new Section(outer, inner, share));
        }
    }

    private void PaintSections()
    {
        var sections = pen.Sections;
        var corners = pen.Begin(null, (sections.Count - 1) * 4);
        for (var i = 0; i < corners.Length; i++)
        {
            // Where one side stands still the other has to be the upper one: a quad has no width without it.
            var (section, isUpper) = (sections[i / 4 + i % 2], i % 4 < 2);
            var isLeft = isUpper != (sections[i / 4].Left == sections[i / 4 + 1].Left);
            var colour = pen.Mix(Color.Lerp(startColour, endColour, Math.Clamp(section.Share, 0, 1)));
            corners[i] = new Corner(pen.ToView(isLeft ? section.Left : section.Right), default, colour);
        }
    }

    private void Add(Vector2 at, Vector2 side, float share) => pen.Sections.Add(new Section(at + side, at - side, share));

    private static Vector2 Across(Vector2 along) => new(-along.Y, along.X);

    private float Radius(float share) => MathHelper.Lerp(startWidth, endWidth, Math.Clamp(share, 0, 1)) / 2;

    // As many as make a curve of this size look round.
    private int Steps(float radius) => Math.Clamp((int)MathF.Sqrt(radius * pen.Scale * 2), 1, 12);

    /// <summary>A cut across the band.</summary>
    internal readonly record struct Section(Vector2 Left, Vector2 Right, float Share);
}
