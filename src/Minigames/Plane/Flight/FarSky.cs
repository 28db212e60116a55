namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>What lies far below the clouds, wherever one flies. It goes only part of the way.</summary>
public sealed class FarSky : Drawn
{
    public required List<Art> pictures;

    /// <summary>The share of the camera's way that they are left behind.</summary>
    public float speed = 0.5f;

    /// <summary>From one picture to the next.</summary>
    public Vector2 distance = new(9, 3.2f);

    /// <summary>How far each may be off its place: 1 lets neighbours overlap.</summary>
    public float scatter = 1;

    /// <summary>How solid they are over the sky of each version: some colours don't get on.</summary>
    public List<float> strengths = [1];

    public override Box Bounds => View;

    private Box View => Run.Stage.MainCamera?.WorldBounds ?? default;

    protected override void Paint(Pen pen)
    {
        var view = View;
        var ink = colour.Fade(strengths[Math.Min((int)MinigamesManager.MinigameVersion, strengths.Count - 1)]);
        var shift = view.Middle * (1 - speed);
        var (low, high) = ((view.Min - shift) / distance, (view.Max - shift) / distance);
        for (var row = (int)MathF.Floor(low.Y); row <= (int)MathF.Ceiling(high.Y); row++)
            for (var column = (int)MathF.Floor(low.X); column <= (int)MathF.Ceiling(high.X); column++)
            {
                // Each row begins elsewhere, and nobody sees where the sky repeats itself.
                var chance = (uint)(row * 73856093 ^ column * 19349663) * 2654435761u >> 8;
                var art = pictures[(int)((uint)(row * 3 + column) % pictures.Count)]; // none is its own neighbour
                var at = shift + (new Vector2(column, row) + new Vector2(chance % 97 / 97f - 0.5f, chance % 31 / 62f) * scatter) * distance;
                pen.Draw(art, new Box(at + art.Box.Min / Art.PixelsPerUnit, at + art.Box.Max / Art.PixelsPerUnit), ink);
            }
    }
}
