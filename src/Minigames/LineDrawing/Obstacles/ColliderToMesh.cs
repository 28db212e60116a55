namespace om.driftwing.minigames.inkreachphysics.Obstacles;

/// <summary>Shows a form as if it were cut out of thick paper: its face, its lower edge, and a light on its longest upper one.</summary>
public sealed class ColliderToMesh : Component
{
    internal const int Order = 20;

    // In units.
    private const float Thickness = 0.05f;
    private const float Roundness = 0.05f;

    private const float LightWidth = 0.035f;
    private const float LightDepth = 0.07f;
    private const float LightLength = 0.5f;

    // The obstacles' colours are those of light that falls on paper.
    private static readonly Color paper = Colours.Of(0xfce8c2ff);
    private static readonly Color paperEdge = Colours.Of(0xb98a6aff);
    private static readonly Color paperLight = Colours.Of(0xfffdf4ff);

    public required List<Vector2> outline;
    public Color color;

    private GameObject? edge;

    protected override void OnCreated()
    {
        edge = new GameObject("Edge", Object) { Position = new Vector3(0, -Thickness, 0) };
        Cut(edge, Lit(paperEdge), Order);
        var face = new GameObject("Face", Object);
        Cut(face, Lit(paper), Order + 1);
        face.Add(new Line { points = Light(), width = LightWidth, colour = Color.Lerp(Lit(paperLight), Color.White, 0.25f), order = Order + 1 });
    }

    // The light falls from above, whatever way it turns.
    protected override void OnLateFrame()
    {
        if (Object.Turn != 0)
            edge!.WorldPosition = Object.WorldPosition + new Vector3(0, -Thickness * Object.WorldPlace.Scale.Y, 0);
    }

    private Color Lit(Color part) => new(color.ToVector4() * part.ToVector4());

    /// <summary>Along the left part of the longest stretch that looks up.</summary>
    private List<Vector2> Light()
    {
        // From left to right, so that the upper side is on the left hand.
        List<Vector2> round = [.. outline.Area() > 0 ? Enumerable.Reverse(outline) : outline], best = [], now = [];
        for (var i = 0; i < 2 * round.Count; i++)
        {
            var (from, to) = (round[i % round.Count], round[(i + 1) % round.Count]);
            var way = Vector2.Normalize(to - from);
            if (way.X < 0.5f)
            {
                now = [];
                continue;
            }

            var down = new Vector2(way.Y, -way.X) * LightDepth;
            if (now.Count == 0)
                now.Add(from + down + way * LightDepth);
            now.Add(to + down);
            if (now[^1].X - now[0].X > (best.Count == 0 ? 2 * LightDepth : best[^1].X - best[0].X))
                best = [.. now];
        }

        if (best.Count == 0)
            return best;

        var end = MathHelper.Lerp(best[0].X, best[^1].X, LightLength);
        var last = best.FindIndex(point => point.X >= end);
        best[last] = Vector2.Lerp(best[last - 1], best[last], (end - best[last - 1].X) / (best[last].X - best[last - 1].X));
        return best[..(last + 1)];
    }

    private void Cut(GameObject thing, Color colour, int order)
    {
        thing.Add(new CutOut { outline = outline, colour = colour, order = order });
        thing.Add(new Line { points = outline, isClosed = true, width = Roundness, colour = colour, order = order });
    }
}
