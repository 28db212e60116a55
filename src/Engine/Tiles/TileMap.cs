namespace Lumenwise.Engine.Tiles;

/// <summary>A grid of tiles, one unit each. The first row of its text lies right below its object: its cells have y = -1, and x begins with 0.</summary>
public sealed class TileMap : Drawn
{
    /// <summary>Each stands in the rows as its letter.</summary>
    public List<Tile> tiles = [];

    /// <summary>From top to bottom. A blank is an empty cell.</summary>
    public List<string> rows = [];

    /// <summary>Pixels of its pictures in a cell.</summary>
    public float pixels = Art.PixelsPerUnit;

    private readonly Dictionary<Point, Art[]> looks = [];
    private Rectangle? area;
    private Dictionary<Point, Tile>? cells;

    /// <summary>The smallest area that holds all tiles. Its upper row is the last one.</summary>
    public Rectangle Area => area ??= FindArea();

    /// <summary>Leaves and the like may hang over by half a cell.</summary>
    public override Box Bounds => new(
        new Vector2(Area.Left - 0.5f, Area.Top - 0.5f),
        new Vector2(Area.Right + 0.5f, Area.Bottom + 0.5f));

    /// <summary>Counts the changes.</summary>
    internal int Version { get; private set; }

    private Dictionary<Point, Tile> Cells => cells ??= Read();

    /// <summary>None for an empty cell.</summary>
    public Tile? this[int x, int y]
    {
        get => Cells.GetValueOrDefault(new Point(x, y));
        set
        {
            var cell = new Point(x, y);
            if (this[x, y] == value)
                return;

            if (value is null)
                Cells.Remove(cell);
            else
                Cells[cell] = value;
            Version++;
            area = null;
            for (var i = 0; i < 9; i++)
                looks.Remove(new Point(x - 1 + i % 3, y - 1 + i / 3));
        }
    }

    /// <summary>What is seen of a tile there: one of its looks. None for an empty cell.</summary>
    public Art? ArtAt(int x, int y) => LooksOf(new Point(x, y)) is [var look, ..] ? look : null;

    /// <summary>Looks at all its tiles anew, after their pictures have changed.</summary>
    public void Repaint() => looks.Clear();

    /// <summary>Puts one tile in the place of another, everywhere.</summary>
    public void Swap(Tile tile, Tile? other)
    {
        foreach (var (cell, held) in Cells.ToArray())
            if (held == tile)
                this[cell.X, cell.Y] = other;
    }

    /// <summary>Copies some cells to another map or another place, empty ones too. There the lower left one comes to this cell.</summary>
    public void Copy(Rectangle from, TileMap to, Point at)
    {
        List<Tile?> copied = []; // both places may overlap
        for (var y = from.Top; y < from.Bottom; y++)
            for (var x = from.Left; x < from.Right; x++)
                copied.Add(this[x, y]);
        for (var i = 0; i < copied.Count; i++)
            to[at.X + i % from.Width, at.Y + i / from.Width] = copied[i];
    }

    /// <summary>The cell that holds a point of the world.</summary>
    public Point CellAt(Vector2 world)
    {
        var inner = Object.WorldPlace.Inward(world);
        return new Point((int)MathF.Floor(inner.X), (int)MathF.Floor(inner.Y));
    }

    /// <summary>The lower left corner of a cell, in the world.</summary>
    public Vector2 CornerOf(Point cell) => Object.WorldPlace.Outward(cell.ToVector2());

    /// <summary>The middle of a cell, in the world.</summary>
    public Vector2 MiddleOf(Point cell) => Object.WorldPlace.Outward(cell.ToVector2() + new Vector2(0.5f));

    /// <summary>The closed lines around all that stops things, within the map, each with the solid side on its left.</summary>
    public List<List<Vector2>> FindOutlines() => TileOutlines.Of(Cells);

    /// <summary>Below the count, always the same for a cell, without any order to be seen.</summary>
    public static int Chance(Point cell, int count) =>
        (int)(((uint)(cell.X * 73856093) ^ (uint)(cell.Y * 19349663)) * 2654435761u >> 8) % count;

    /// <summary>An unknown letter is found at once, not when the map is first seen.</summary>
    protected override void OnCreated() => cells ??= Read();

    // The upper rows come last, for what grows on them hangs over the lower ones.
    protected internal override void Paint(Pen pen)
    {
        var seen = pen.Seen;
        var (left, right) = (Math.Max(Area.Left, (int)MathF.Floor(seen.Min.X - 0.5f)), Math.Min(Area.Right, (int)MathF.Ceiling(seen.Max.X + 0.5f)));
        var (low, high) = (Math.Max(Area.Top, (int)MathF.Floor(seen.Min.Y - 0.5f)), Math.Min(Area.Bottom, (int)MathF.Ceiling(seen.Max.Y + 0.5f)));
        for (var y = low; y < high; y++)
            for (var x = left; x < right; x++)
                foreach (var look in LooksOf(new Point(x, y)))
                {
                    var middle = new Vector2(x + 0.5f, y + 0.5f);
                    pen.Draw(look, new Box(middle + look.Box.Min / pixels, middle + look.Box.Max / pixels), colour);
                }
    }

    private Art[] LooksOf(Point cell)
    {
        if (looks.TryGetValue(cell, out var known))
            return known;

        List<Art> chosen = [];
        if (this[cell.X, cell.Y] is { } tile)
        {
            if (tile.art is { } art)
                chosen.Add(tile.others.Count > 0 && Chance(cell, 5) == 0 ? tile.others[Chance(cell, 5 * tile.others.Count) / 5] : art);
            tile.rules?.Choose(this, cell, chosen);
        }

        return looks[cell] = [.. chosen];
    }

    private Dictionary<Point, Tile> Read()
    {
        Dictionary<Point, Tile> read = [];
        for (var row = 0; row < rows.Count; row++)
            for (var x = 0; x < rows[row].Length; x++)
                if (rows[row][x] != ' ')
                    read.Add(
                        new Point(x, -1 - row),
                        tiles.Find(tile => tile.letter == $"{rows[row][x]}") ?? throw new ContentException($"{Object.Name} has no tile \"{rows[row][x]}\"."));
        return read;
    }

    private Rectangle FindArea()
    {
        var (min, max) = (new Point(int.MaxValue), new Point(int.MinValue));
        foreach (var cell in Cells.Keys)
        {
            min = new Point(Math.Min(min.X, cell.X), Math.Min(min.Y, cell.Y));
            max = new Point(Math.Max(max.X, cell.X), Math.Max(max.Y, cell.Y));
        }

        return Cells.Count == 0 ? Rectangle.Empty : new Rectangle(min, max - min + new Point(1));
    }
}
