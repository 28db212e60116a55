using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>Room for what fades as one: it is painted on a sheet of its own, which is then laid over the rest.</summary>
internal sealed class Sheets(GraphicsDevice device) : IDisposable
{
    private readonly List<RenderTarget2D> sheets = [];
    private readonly Stack<RenderTargetBinding[]> below = [];

    /// <summary>A texture that keeps what is on it while others are painted.</summary>
    public static RenderTarget2D Make(GraphicsDevice device, int width, int height) =>
        new(device, width, height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);

    /// <summary>From now on all is painted on a sheet, in the same place as before. It is clear in this area.</summary>
    public void Begin(Rectangle place, Rectangle area)
    {
        below.Push(device.GetRenderTargets());
        if (sheets.Count < below.Count)
            sheets.Add(Make(device, place.Right, place.Bottom));
        var sheet = sheets[below.Count - 1];
        if (sheet.Width < place.Right || sheet.Height < place.Bottom)
        {
            sheet.Dispose();
            sheet = sheets[below.Count - 1] = Make(device, Math.Max(sheet.Width, place.Right), Math.Max(sheet.Height, place.Bottom));
        }

        device.SetRenderTarget(sheet);
        device.Viewport = new Viewport(area);
        device.Clear(Color.Transparent);
    }

    /// <summary>Goes back to what lies below. Gives the sheet.</summary>
    public Texture2D End()
    {
        var sheet = sheets[below.Count - 1];
        device.SetRenderTargets(below.Pop());
        return sheet;
    }

    public void Dispose()
    {
        foreach (var sheet in sheets)
            sheet.Dispose();
    }
}
