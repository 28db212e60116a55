using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>A look at one size, on its way to textures or there already. Large ones are cut into cells: what the view shows comes first, and clear ones cost nothing.</summary>
internal sealed class Print
{
    private const int LargestWhole = 1018; // on a page there is room for it beside the white corner
    private const int CellSide = 254;

    private int unfinished;

    /// <param name="density">Texels in a pixel of art, or in a view point of letters.</param>
    public Print(Look look, float density, bool isSilhouette)
    {
        if (look is Letter { Box.Size: var box }) // one as high as a large screen is a little blurred
            density = Math.Min(density, (LargestWhole - 2) / Math.Max(box.X, box.Y));
        (Look, Density, IsSilhouette) = (look, density, isSilhouette);
        Cells = look is Letter letter ? [CellOf(letter)] : [.. Cut(((Art)look).Size)];
        unfinished = Cells.Length;
    }

    /// <summary>Pixels are a print already.</summary>
    public Print(Pixels pixels, Texture2D texture) => (Look, Density, Cells) = (pixels, 1, [new Cell(this, texture)]);

    /// <summary>Texels in a pixel of art or a view point of letters, exactly: pictures fill whole texels, or there would be a seam where two of them meet.</summary>
    public Vector2 Scale { get; private set; }

    public Look Look { get; }
    public float Density { get; }

    public bool IsSilhouette { get; }
    public Cell[] Cells { get; }

    /// <summary>Where a letter's point on the baseline is from its upper left corner, in texels. It is drawn on whole pixels, or it would blur.</summary>
    public Vector2? Anchor { get; private set; }

    /// <summary>In which it was last painted.</summary>
    public int LastEra { get; set; }

    /// <summary>It was only expected.</summary>
    public bool IsUnseen => unfinished == Cells.Length;

    public bool IsFinished => unfinished == 0;

    public void CountFinished() => unfinished--;

    private Cell CellOf(Letter letter)
    {
        var (min, max) = (new Vector2(letter.Box.Min.X, -letter.Box.Max.Y) * Density, new Vector2(letter.Box.Max.X, -letter.Box.Min.Y) * Density);
        (Anchor, Scale) = (-min, new Vector2(Density));
        var corner = new Point((int)MathF.Floor(min.X), (int)MathF.Floor(min.Y));
        var size = new Point((int)MathF.Ceiling(max.X), (int)MathF.Ceiling(max.Y)) - corner;
        return new Cell(this, new Rectangle(corner, size), min - corner.ToVector2(), max - min, Vector2.Zero, Vector2.One);
    }

    private IEnumerable<Cell> Cut(Vector2 picture)
    {
        var size = new Point(Math.Max(1, (int)MathF.Round(picture.X * Density)), Math.Max(1, (int)MathF.Round(picture.Y * Density)));
        Scale = size.ToVector2() / picture;
        var side = size.X <= LargestWhole && size.Y <= LargestWhole ? LargestWhole : CellSide;
        for (var y = 0; y < size.Y; y += side)
            for (var x = 0; x < size.X; x += side)
            {
                var part = new Rectangle(x, y, Math.Min(side, size.X - x), Math.Min(side, size.Y - y));
                yield return new Cell(this, part, Vector2.Zero, part.Size.ToVector2(), part.Location.ToVector2() / size.ToVector2(), (part.Location + part.Size).ToVector2() / size.ToVector2());
            }
    }
}
