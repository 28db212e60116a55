using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>A large texture that holds many pictures, side by side on shelves. Its first corner is white.</summary>
internal sealed class Page : IDisposable
{
    public const int Size = 2048;

    /// <summary>For all that has a plain colour, so that it needs no other texture.</summary>
    public static readonly Vector2 White = new(1.5f / Size);

    private readonly List<Shelf> shelves = [];
    private int top;

    public Page(GraphicsDevice device)
    {
        Texture = new Texture2D(device, Size, Size);
        Find(3, 3);
        Texture.SetData(0, new Rectangle(0, 0, 3, 3), Enumerable.Repeat(Color.White, 9).ToArray(), 0, 9);
    }

    public Texture2D Texture { get; }

    /// <summary>Finds room. None if there is none.</summary>
    public Point? Find(int width, int height)
    {
        // The lowest shelf that is high enough, if it isn't far too high.
        Shelf? best = null;
        foreach (var shelf in shelves)
            if (shelf.Height >= height && shelf.Height <= height * 1.4f + 8 && Size - shelf.Filled >= width && !(best?.Height <= shelf.Height))
                best = shelf;
        if (best is null)
        {
            if (top + height > Size || width > Size)
                return null;

            shelves.Add(best = new Shelf(top, height));
            top += height;
        }

        var place = new Point(best.Filled, best.Top);
        best.Filled += width;
        return place;
    }

    public void Dispose() => Texture.Dispose();

    private sealed class Shelf(int top, int height)
    {
        public int Top => top;
        public int Height => height;
        public int Filled { get; set; }
    }
}
