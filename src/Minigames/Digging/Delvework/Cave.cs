namespace Delvework;

/// <summary>Paints what lies behind a level: the tunnel wherever no earth covers it, and the lit rim below all earth beside it. So earth melts into one mass, whatever is dug.</summary>
public sealed class Cave : Drawn
{
    // A level is as high as the view.
    private const int Height = 10;

    /// <summary>Of the earth.</summary>
    public required Art rim;

    public required Settings settings;

    private bool[,] hasEarth = new bool[0, 0];
    private Art? shownRim;

    public override Box Bounds => new(new Vector2(-1, -Height), new Vector2(settings.End, 0));

    protected override void Paint(Pen pen)
    {
        if (settings is not { layer: { } layer, tilemap: { } map })
            return;

        shownRim ??= settings.InVersion(rim);
        var view = CameraHelpers.OrthographicBounds();
        var (low, high) = (Object.WorldPlace.Inward(view.Min), Object.WorldPlace.Inward(view.Max));
        var (left, lowest, columns, rows) = ((int)MathF.Floor(low.X), (int)MathF.Floor(low.Y), (int)(high.X - low.X) + 3, (int)(high.Y - low.Y) + 3);
        LookAround(layer, left - 1, lowest - 1, columns + 2, rows + 2);

        for (var x = 0; x < columns; x++)
            for (var y = 0; y < rows; y++)
                if (!hasEarth[x + 1, y + 1] && map.ArtAt(left + x, lowest + y) is { } tunnel)
                    Paint(pen, tunnel, left + x, lowest + y);
        for (var x = 0; x < columns; x++)
            for (var y = 0; y < rows; y++)
                if (hasEarth[x + 1, y + 1] && IsAtRim(x + 1, y + 1))
                    Paint(pen, shownRim, left + x, lowest + y);
    }

    private void Paint(Pen pen, Art art, int x, int y)
    {
        var middle = new Vector2(x, y);
        pen.Draw(art, new Box(middle + art.Box.Min / Art.PixelsPerUnit, middle + art.Box.Max / Art.PixelsPerUnit), colour);
    }

    private void LookAround(Tilelayer layer, int left, int lowest, int columns, int rows)
    {
        if (hasEarth.GetLength(0) != columns || hasEarth.GetLength(1) != rows)
            hasEarth = new bool[columns, rows];
        for (var x = 0; x < columns; x++)
            for (var y = 0; y < rows; y++)
                hasEarth[x, y] = layer.GetMap(left + x, lowest + y) is { } cell && IsEarthIn(cell);
    }

    private bool IsAtRim(int x, int y)
    {
        for (var i = -1; i <= 1; i++)
            for (var j = -1; j <= 1; j++)
                if (!hasEarth[x + i, y + j])
                    return true;

        return false;
    }

    private static bool IsEarthIn(List<TileBehaviour> cell)
    {
        foreach (var tile in cell)
            if (!tile.IsDestroyed && Settings.IsEarth(tile.Object.Name))
                return true;

        return false;
    }
}
