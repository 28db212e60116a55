/*
 * Paints the view of a level anew at each call, keeping only the scratch grid and the chosen rim
 * art between calls. Paint first has LookAround sort the visible cells into open, solid and earth
 * through Look, then draws tunnels, then rims. A rim needs IsAtRim to find open ground among the
 * eight neighbours, so the grid must be filled before either pass.
 */
namespace Delvework;

/// <summary>Paints what lies behind a level: the tunnel wherever no earth covers it, and the lit rim below all earth beside it. So earth melts into one mass, whatever is dug.</summary>
public sealed class Cave : Drawn
{
    // A level is as high as the view.
    private const int Height = 10;

    /// <summary>Of the earth.</summary>
    public required Art rim;

    public required Settings settings;

    private Ground[,] ground = new Ground[0, 0];
    private Art? shownRim;

    private enum Ground { Open, Solid, Earth }

    public override Box Bounds => new(new Vector2(-1, -Height), new Vector2(settings.End, 0));

    protected override void Paint(Pen pen)
    {
        if (settings is not { layer: { } layer, tilemap: { } map })
            return;

        shownRim ??= settings.InVersion(rim);
        var view = CameraHelpers.OrthographicBounds();
        var (low, high) = (Object.WorldPlace.Inward(view.Min), Object.WorldPlace.Inward(view.Max));
        // From 3.4 to 19.4 the first column is 3 and there are 16 + 3 = 19, up to 21, so cells cut
        // by the view's edge are painted too.
        var (left, lowest, columns, rows) = ((int)MathF.Floor(low.X), (int)MathF.Floor(low.Y), (int)(high.X - low.X) + 3, (int)(high.Y - low.Y) + 3);
        // One cell more on each side: IsAtRim looks at neighbours without checking bounds. So
        // painted cell 0 lies at index 1.
        LookAround(layer, left - 1, lowest - 1, columns + 2, rows + 2);

        for (var x = 0; x < columns; x++)
            for (var y = 0; y < rows; y++)
                if (ground[x + 1, y + 1] != Ground.Earth && map.ArtAt(left + x, lowest + y) is { } tunnel)
                    Paint(pen, tunnel, left + x, lowest + y);
        // A second pass, so that no tunnel covers a rim.
        for (var x = 0; x < columns; x++)
            for (var y = 0; y < rows; y++)
                if (ground[x + 1, y + 1] == Ground.Earth && IsAtRim(x + 1, y + 1))
                    Paint(pen, shownRim, left + x, lowest + y);
    }

    private void Paint(Pen pen, Art art, int x, int y)
    {
        var middle = new Vector2(x, y);
        pen.Draw(art, new Box(middle + art.Box.Min / Art.PixelsPerUnit, middle + art.Box.Max / Art.PixelsPerUnit), colour);
    }

    private void LookAround(Tilelayer layer, int left, int lowest, int columns, int rows)
    {
        // Kept while the size stays the same; each cell is overwritten below, so nothing old
        // remains.
        if (ground.GetLength(0) != columns || ground.GetLength(1) != rows)
            ground = new Ground[columns, rows];
        for (var x = 0; x < columns; x++)
            for (var y = 0; y < rows; y++)
                ground[x, y] = layer.GetMap(left + x, lowest + y) is { } cell ? Look(cell) : Ground.Open;
    }

    // Blocks cover the rim beside them.
    private bool IsAtRim(int x, int y)
    {
        for (var i = -1; i <= 1; i++)
            for (var j = -1; j <= 1; j++)
                if (ground[x + i, y + j] == Ground.Open)
                    return true;

        return false;
    }

    private Ground Look(List<TileBehaviour> cell)
    {
        // The first tile that is not destroyed and is earth or solid decides; others are passed
        // over.
        foreach (var tile in cell)
            if (!tile.IsDestroyed && Settings.IsEarth(tile.Object.Name))
                return Ground.Earth;
            else if (!tile.IsDestroyed && settings.IsSolid(tile.Object.Name))
                return Ground.Solid;

        return Ground.Open;
    }
}
