/*
 * Draws one piece of art at each visible cell that still holds earth, without asking what lies
 * beside it. Paint reads the layer afresh each time, so a cell whose earth is destroyed loses its
 * rim at the next painting.
 */
namespace Delvework;

/// <summary>The lit rim below all earth that is left: so it melts into one mass, whatever is dug.</summary>
public sealed class EarthRim : Drawn
{
    private const float Height = 10;

    public required Art art;
    public required Settings settings;

    private Art? shown;

    // A level is as high as the view.
    public override Box Bounds => new(new Vector2(-1, -Height), new Vector2(settings.End + 1, 0));

    protected override void Paint(Pen pen)
    {
        if (settings.layer is not { } layer)
            return;

        // Chosen once and kept: a later change of art has no effect.
        shown ??= settings.InVersion(art);
        var view = CameraHelpers.OrthographicBounds();
        var seen = new Box(Object.WorldPlace.Inward(view.Min), Object.WorldPlace.Inward(view.Max));
        // Begins at the cell below the edge and goes one past the other, so tiles half in view get
        // their rim.
        for (var x = (int)MathF.Floor(seen.Min.X); x <= seen.Max.X + 1; x++)
            for (var y = (int)MathF.Floor(seen.Min.Y); y <= seen.Max.Y + 1; y++)
                if (layer.GetMap(x, y) is { } cell && HasEarth(cell))
                {
                    var middle = new Vector2(x, y);
                    pen.Draw(shown, new Box(middle + shown.Box.Min / Art.PixelsPerUnit, middle + shown.Box.Max / Art.PixelsPerUnit), colour);
                }
    }

    private static bool HasEarth(List<TileBehaviour> cell)
    {
        foreach (var tile in cell)
            if (!tile.IsDestroyed && Settings.IsEarth(tile.Object.Name))
                return true;

        return false;
    }
}
