using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>A large texture that holds many pictures. Its first corner is white.</summary>
internal sealed class Page : IDisposable
{
    /// <summary>Two of the largest cells. A page takes all its memory from the beginning.</summary>
    public static readonly Vector2 Size = new(2048, 1024);

    /// <summary>For all that has a plain colour, so that it needs no other texture.</summary>
    public static readonly Vector2 White = new Vector2(1.5f) / Size;

    private readonly List<Rectangle> free = [new(Point.Zero, Size.ToPoint())];

    public Page(GraphicsDevice device)
    {
        Texture = new Texture2D(device, (int)Size.X, (int)Size.Y);
        var white = new Rectangle(Find(new Point(3))!.Value, new Point(3));
        Texture.SetData(0, white, Enumerable.Repeat(Color.White, 9).ToArray(), 0, 9);
    }

    public Texture2D Texture { get; }

    /// <summary>Takes the free rectangle that fits best. None if there is none.</summary>
    public Point? Find(Point room)
    {
        var (best, least) = (-1, int.MaxValue);
        for (var i = 0; i < free.Count; i++)
        {
            var (right, below) = (free[i].Width - room.X, free[i].Height - room.Y);
            if (right >= 0 && below >= 0 && Math.Min(right, below) < least)
                (best, least) = (i, Math.Min(right, below));
        }

        if (best < 0)
            return null;

        var found = free[best];
        free.RemoveAt(best);
        Split(found, room);
        return found.Location;
    }

    public void Dispose() => Texture.Dispose();

    // The larger of the two rests stays in one piece.
    private void Split(Rectangle found, Point room)
    {
        var (right, below) = (found.Width - room.X, found.Height - room.Y);
        var isTall = right > below;
        if (right > 0)
            free.Add(new Rectangle(found.X + room.X, found.Y, right, isTall ? found.Height : room.Y));
        if (below > 0)
            free.Add(new Rectangle(found.X, found.Y + room.Y, isTall ? room.X : found.Width, below));
    }
}
