namespace Corvane.Kindling.Tiler;

/// <summary>Knows what lies where. A cell is one unit; that of 0, 0 has its middle on this object.</summary>
public sealed class Tilelayer : Component
{
    private const int Unmeasured = 640;

    // So far beyond the view tiles are still awake.
    private const float Rim = 2;

    /// <summary>So many cells more to each side.</summary>
    public Vector2 overhead;

    private List<TileBehaviour>?[,] map = new List<TileBehaviour>?[Unmeasured, Unmeasured];

    private int Width => map.GetLength(0);
    private int Height => map.GetLength(1);

    /// <summary>All that lies in a cell; none if nothing ever did.</summary>
    public List<TileBehaviour>? GetMap(int x, int y) => IsInside(x, y) ? map[x + Width / 2, y + Height / 2] : null;

    /// <summary>The first one that is there, at a place of the world.</summary>
    public TileBehaviour? GetTile(float x, float y)
    {
        var (column, row) = CellAt(x, y);
        if (GetMap(column, row) is { } cell)
            foreach (var tile in cell)
                if (tile is { IsDestroyed: false, Enabled: true, Object.IsActive: true })
                    return tile;

        return null;
    }

    /// <summary>Begins anew, with nothing in it.</summary>
    public void SetMap(int width, int height) => map = new List<TileBehaviour>?[width, height];

    /// <summary>Lays a tile into a cell, on top of what lies there. It leaves the one where it was.</summary>
    public void SetMap(int x, int y, TileBehaviour? tile)
    {
        if (tile is null || !IsInside(x, y))
            return;

        var cell = map[x + Width / 2, y + Height / 2] ??= [];
        if (cell is [.., var last] && last == tile)
            return;

        tile.tiles?.Remove(tile);
        cell.Add(tile);
        tile.tiles = cell;
    }

    /// <summary>The same at a place of the world.</summary>
    public void SetTile(float x, float y, TileBehaviour? tile)
    {
        var (column, row) = CellAt(x, y);
        SetMap(column, row, tile);
    }

    // In steps of physics, so that a stone falls alike on every device.
    protected override void OnPhysicsStep()
    {
        if (Run.Stage.MainCamera is not { } camera)
            return;

        var (middle, half) = (camera.WorldBounds.Middle, camera.WorldBounds.Size / 2);
        var (wide, high) = ((int)(half.X + Rim + overhead.X), (int)(half.Y + Rim + overhead.Y));
        for (var i = -wide; i < wide; i++)
            for (var j = -high; j < high; j++)
                if (GetMap(i + (int)middle.X, j + (int)middle.Y) is { } cell)
                    for (var number = 0; number < cell.Count; number++)
                        if (cell[number].Exists())
                            cell[number].OnTileUpdate(this);
    }

    private bool IsInside(int x, int y) => x >= -(Width / 2) && y >= -(Height / 2) && x + Width / 2 < Width && y + Height / 2 < Height;

    private (int Column, int Row) CellAt(float x, float y)
    {
        var own = Object.WorldPosition;
        return ((int)Math.Round((double)(x - own.X)), (int)Math.Round((double)(y - own.Y)));
    }
}
