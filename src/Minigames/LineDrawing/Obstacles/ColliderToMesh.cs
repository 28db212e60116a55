namespace om.driftwing.minigames.inkreachphysics.Obstacles;

/// <summary>Shows a form as if it were cut out of thick paper: its face, and its lower edge.</summary>
public sealed class ColliderToMesh : Component
{
    private const int Order = 20;

    // In units.
    private const float Thickness = 0.05f;
    private const float Roundness = 0.05f;

    private const float Shaded = 0.7f;

    // The obstacles' colours are those of light that falls on it.
    private static readonly Color paper = Colours.Of(0xffe7c0ff);

    public required List<Vector2> outline;
    public Color color;

    private GameObject? edge;

    protected override void OnCreated()
    {
        edge = new GameObject("Edge", Object) { Position = new Vector3(0, -Thickness, 0) };
        var lit = new Color(color.ToVector4() * paper.ToVector4());
        Cut(edge, new Color(lit.ToVector4() * new Vector4(Shaded, Shaded, Shaded, 1)), Order);
        Cut(new GameObject("Face", Object), lit, Order + 1);
    }

    // The light falls from above, whatever way it turns.
    protected override void OnLateFrame()
    {
        if (Object.Turn != 0)
            edge!.WorldPosition = Object.WorldPosition + new Vector3(0, -Thickness * Object.WorldPlace.Scale.Y, 0);
    }

    private void Cut(GameObject thing, Color colour, int order)
    {
        thing.Add(new CutOut { outline = outline, colour = colour, order = order });
        thing.Add(new Line { points = outline, isClosed = true, width = Roundness, colour = colour, order = order });
    }
}
