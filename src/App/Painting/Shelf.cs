using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>Blank pages. To make one takes longer than to paint a picture, so what one scene gives back is there for the next.</summary>
internal sealed class Shelf(IGraphicsDeviceService graphics) : IDisposable
{
    private readonly List<Page> pages = [];

    // So many of them, the first, have lain here since the scene began.
    private int dusty;

    public Page Take()
    {
        if (pages is not [.., var page])
            return new Page(graphics.GraphicsDevice);

        pages.RemoveAt(pages.Count - 1);
        dusty = Math.Min(dusty, pages.Count);
        return page;
    }

    public void Return(Page page)
    {
        page.Keep([]);
        pages.Add(page);
    }

    /// <summary>A new scene begins. What the last one has not needed is given up.</summary>
    public void Turn()
    {
        foreach (var page in pages[..dusty])
            page.Dispose();
        pages.RemoveRange(0, dusty);
        dusty = pages.Count;
    }

    public void Dispose()
    {
        foreach (var page in pages)
            page.Dispose();
    }
}
