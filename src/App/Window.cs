using System.Diagnostics;
using Lumenwise.App.Painting;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Lumenwise.App;

/// <summary>Shows a run and lets the player into it.</summary>
internal sealed class Window : Microsoft.Xna.Framework.Game
{
    private readonly Run run;
    private readonly string? shot;
    private readonly Stopwatch clock = new();
    private Painter? painter;
    private TimeSpan last;

    public Window(Run run, string? shot)
    {
        (this.run, this.shot) = (run, shot);
        _ = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = 1280,
            PreferredBackBufferHeight = 720,
            PreferredDepthStencilFormat = DepthFormat.None,
        };
        (Window.Title, Window.AllowUserResizing) = ("Lumenwise", true);
        (IsMouseVisible, IsFixedTimeStep) = (true, false);
    }

    protected override void LoadContent()
    {
        painter = new Painter(GraphicsDevice);
        run.Drawing += Paint;
        clock.Start();
    }

    protected override void Draw(GameTime gameTime)
    {
        var now = clock.Elapsed;
        run.Frame((now - last).TotalSeconds);
        last = now;
        if (shot is not null && now.TotalSeconds > 1)
        {
            SavePicture(shot);
            Exit();
        }
    }

    private void Paint()
    {
        painter!.Fit(new Point(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight), run.Screen.Size);
        painter.Paint(run.Stage.Painting);
    }

    private void SavePicture(string path)
    {
        var size = GraphicsDevice.PresentationParameters;
        var pixels = new byte[size.BackBufferWidth * size.BackBufferHeight * 4];
        GraphicsDevice.GetBackBufferData(pixels);
        using var picture = SKImage.FromPixelCopy(new SKImageInfo(size.BackBufferWidth, size.BackBufferHeight, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
        using var file = File.Create(path);
        picture.Encode(SKEncodedImageFormat.Png, 100).SaveTo(file);
    }
}
