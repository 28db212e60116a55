using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>What lies behind all that moves: as a rule most of the picture. It is painted once, on a sheet of its own, and from then on only laid down.</summary>
internal sealed class Ground(GraphicsDevice device) : IDisposable
{
    // So many pictures tell what stands still.
    private const int Trial = 20;

    private int least = int.MaxValue;
    private int pictures;
    private RenderTarget2D sheet = Sheets.Make(device, device.PresentationParameters.BackBufferWidth, device.PresentationParameters.BackBufferHeight);

    /// <summary>So many strokes, the first of all, are on the sheet.</summary>
    public int Strokes { get; private set; }

    public Texture2D Sheet => sheet;

    /// <summary>Learns how many of the first strokes are the same as in the picture before. True if more of them can now be painted on the sheet.</summary>
    public bool Follow(int same)
    {
        if (same < Strokes)
            Strokes = 0;
        least = Math.Min(least, same);
        if (++pictures < Trial)
            return false;

        var isMore = least > Strokes;
        if (isMore)
            Strokes = least;
        (least, pictures) = (int.MaxValue, 0);
        return isMore;
    }

    /// <summary>From now on all is painted on the sheet, until the device gets another target.</summary>
    public void Begin(Rectangle window)
    {
        if (sheet.Bounds != window)
        {
            sheet.Dispose();
            sheet = Sheets.Make(device, window.Width, window.Height);
        }

        device.SetRenderTarget(sheet);
        device.Clear(Color.Transparent);
    }

    public void Dispose() => sheet.Dispose();
}
