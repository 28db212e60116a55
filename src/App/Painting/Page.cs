using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>A large texture that holds many pictures. Its first corner is white.</summary>
internal sealed class Page : IDisposable
{
    /// <summary>Little more than the largest cell. A page takes all its memory from the beginning.</summary>
    public static readonly Vector2 Size = new(1024, 1024);

    /// <summary>For all that has a plain colour, so that it needs no other texture.</summary>
    public static readonly Vector2 White = new Vector2(1.5f) / Size;

    // As large as they can be, so they overlap.
    private readonly List<Rectangle> free = [];

    public Page(GraphicsDevice device)
    {
        Texture = new Texture2D(device, (int)Size.X, (int)Size.Y);
        var white = new Rectangle(0, 0, 3, 3);
        Texture.SetData(0, white, Enumerable.Repeat(Color.White, 9).ToArray(), 0, 9);
        Keep([]);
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

        var corner = free[best].Location;
        Take(new Rectangle(corner, room));
        return corner;
    }

    /// <summary>Everything but these is free again.</summary>
    public void Keep(IEnumerable<Rectangle> taken)
    {
        free.Clear();
        free.Add(new Rectangle(Point.Zero, Size.ToPoint()));
        Take(new Rectangle(0, 0, 3, 3)); // the white corner
        foreach (var one in taken)
            Take(one);
    }

    public void Dispose() => Texture.Dispose();

    private void Take(Rectangle taken)
    {
        var cut = free.FindAll(taken.Intersects);
        free.RemoveAll(taken.Intersects);
        foreach (var one in cut)
        {
            Free(one.X, one.Y, taken.X, one.Bottom);
            Free(taken.Right, one.Y, one.Right, one.Bottom);
            Free(one.X, one.Y, one.Right, taken.Y);
            Free(one.X, taken.Bottom, one.Right, one.Bottom);
        }
    }

    private void Free(int left, int top, int right, int bottom)
    {
        var room = new Rectangle(left, top, right - left, bottom - top);
        if (room.Width <= 0 || room.Height <= 0 || free.Exists(other => other.Contains(room)))
            return;

        free.RemoveAll(room.Contains);
        free.Add(room);
    }
}
