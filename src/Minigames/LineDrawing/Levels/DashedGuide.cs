/*
 * Place turns the way into evenly spaced dashes, and Paint draws each as a picture turned along
 * its stretch. The dashes are worked out once, at first use, so later changes to the way move
 * Bounds but not them.
 */
namespace om.driftwing.minigames.inkreachphysics.Levels;

/// <summary>Dashes along a way: a line there wins.</summary>
public sealed class DashedGuide : Drawn
{
    /// <summary>In units, from one to the next.</summary>
    private const float DashDistance = 0.12f;

    public required Art dash;

    /// <summary>How large the picture of a dash is shown.</summary>
    public float scale = 1;

    public List<Vector2> way = [];

    private List<(Vector2 At, Vector2 Along)>? dashes;

    public override Box Bounds
    {
        // Needs at least one point in the way, whereas Place gives an empty list for fewer than
        // two.
        get
        {
            var (min, max) = (way[0], way[0]);
            foreach (var point in way)
                (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
            return new Box(min - new Vector2(DashDistance), max + new Vector2(DashDistance));
        }
    }

    /// <summary>
    /// GameController counts these for the ink limit too, so their spacing affects more than the
    /// look.
    /// </summary>
    internal List<(Vector2 At, Vector2 Along)> Dashes => dashes ??= Place();

    protected override void Paint(Pen pen)
    {
        var half = dash.Size / Art.PixelsPerUnit / 2 * scale;
        var paint = pen.Mix(colour);
        foreach (var (at, along) in Dashes)
        {
            // The second vector is the first direction turned a quarter; both have length one, so
            // the half sizes hold at any angle.
            var (right, up) = (along * half.X, new Vector2(-along.Y, along.X) * half.Y);
            var corners = pen.Begin(dash, 4);
            corners[0] = new Corner(pen.ToView(at - right + up), Vector2.Zero, paint);
            corners[1] = new Corner(pen.ToView(at + right + up), Vector2.UnitX, paint);
            corners[2] = new Corner(pen.ToView(at - right - up), Vector2.UnitY, paint);
            corners[3] = new Corner(pen.ToView(at + right - up), Vector2.One, paint);
        }
    }

    private List<(Vector2, Vector2)> Place()
    {
        List<(Vector2, Vector2)> placed = [];
        var ahead = 0f; // from the last corner to the next dash
        for (var i = 0; i + 1 < way.Count; i++)
        {
            var (length, along) = (Vector2.Distance(way[i], way[i + 1]), Vector2.Normalize(way[i + 1] - way[i]));
            for (; ahead <= length; ahead += DashDistance)
                placed.Add((way[i] + along * ahead, along));
            // Carries the spacing round the corner: a stretch of 0.3 gets dashes at 0, 0.12 and
            // 0.24, leaving 0.36 - 0.3 = 0.06 before the first on the next.
            ahead -= length;
        }

        return placed;
    }
}
