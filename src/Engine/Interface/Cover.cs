namespace Lumenwise.Engine.Interface;

/// <summary>A picture that can be rubbed away to see what is behind. It fills its frame, in which all is measured from the lower left corner.</summary>
public sealed class Cover : Image
{
    /// <summary>View points in a cell of the grid that remembers what is rubbed away: 1 is finest, 4 quick and coarse.</summary>
    public int cellSize = 2;

    private readonly List<Patch> patches = [];
    private RubbedGrid? grid;
    private bool isChanged;

    /// <summary>How much is rubbed away: 0 nothing, 1 all of it.</summary>
    public float Rubbed => grid?.Share ?? 0;

    public RubbedGrid Grid
    {
        get
        {
            if (grid is null)
            {
                var size = Bounds.Size / cellSize;
                (grid, isChanged) = (new RubbedGrid((int)size.X, (int)size.Y), true);
            }

            return grid;
        }
    }

    /// <summary>Rubs once with a round brush.</summary>
    public void Rub(Vector2 at, float brush) => isChanged |= Grid.Rub(at * CellsPerPoint, brush / 2 / cellSize);

    /// <summary>Rubs all along from here to there.</summary>
    public void Rub(Vector2 from, Vector2 to, float brush)
    {
        var steps = Math.Max(1, (int)(Vector2.Distance(from, to) / cellSize));
        for (var i = 0; i <= steps; i++)
            Rub(Vector2.Lerp(from, to, (float)i / steps), brush);
    }

    /// <summary>Covers all again, in the frame's present size.</summary>
    [Callable]
    public void Reset() => grid = null;

    /// <summary>A point of its object's space, as it is measured here.</summary>
    public Vector2 FromOwn(Vector2 point) => point - Bounds.Min;

    protected internal override void Paint(Pen pen)
    {
        if (Rubbed == 0)
        {
            base.Paint(pen);
            return;
        }

        if (isChanged)
            Cut();
        isChanged = false;
        Look? look = (Look?)Pixels ?? art;
        if (look is { IsFreed: true } || patches.Count == 0)
            return;

        var (box, cells) = (Bounds, new Vector2(Grid.Width, Grid.Height));
        var corners = pen.Begin(look, patches.Count * 4);
        for (var i = 0; i < patches.Count; i++)
        {
            var patch = patches[i];
            corners[i * 4] = At(patch.Left, patch.Y + 1, patch.UpperLeft);
            corners[i * 4 + 1] = At(patch.Right, patch.Y + 1, patch.UpperRight);
            corners[i * 4 + 2] = At(patch.Left, patch.Y, patch.LowerLeft);
            corners[i * 4 + 3] = At(patch.Right, patch.Y, patch.LowerRight);
        }

        Corner At(int x, int y, byte left)
        {
            var share = new Vector2(x, y) / cells;
            return new Corner(pen.ToView(box.Min + share * box.Size), new Vector2(share.X, 1 - share.Y), pen.Mix(left == 255 ? colour : colour.Fade(colour.A / 255f * left / 255)));
        }
    }

    private Vector2 CellsPerPoint => new Vector2(Grid.Width, Grid.Height) / Bounds.Size;

    // What is whole becomes long strips; only cells at the edges stand alone.
    private void Cut()
    {
        patches.Clear();
        for (var y = 0; y < Grid.Height; y++)
            for (var x = 0; x < Grid.Width; x++)
            {
                var patch = new Patch(x, x + 1, y, Left(x, y + 1), Left(x + 1, y + 1), Left(x, y), Left(x + 1, y));
                if (patch.IsEmpty)
                    continue;
                if (patch.IsWhole && patches.Count > 0 && patches[^1] is { IsWhole: true } last && last.Y == y && last.Right == x)
                    patches[^1] = last with { Right = x + 1 };
                else
                    patches.Add(patch);
            }
    }

    /// <summary>What is left where four cells meet.</summary>
    private byte Left(int x, int y) =>
        (byte)((Grid.Left(x - 1, y - 1) + Grid.Left(x, y - 1) + Grid.Left(x - 1, y) + Grid.Left(x, y)) / 4);

    /// <summary>Cells side by side, with what is left at their corners.</summary>
    private readonly record struct Patch(int Left, int Right, int Y, byte UpperLeft, byte UpperRight, byte LowerLeft, byte LowerRight)
    {
        public bool IsEmpty => (UpperLeft | UpperRight | LowerLeft | LowerRight) == 0;
        public bool IsWhole => (UpperLeft & UpperRight & LowerLeft & LowerRight) == 255;
    }
}
