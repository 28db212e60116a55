using System.Diagnostics;
using Lumenwise.App.Painting;
using Lumenwise.Engine.Scripts;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Lumenwise.App;

/// <summary>Shows a run and lets the player into it.</summary>
internal sealed class Window : Microsoft.Xna.Framework.Game
{
    private readonly ScriptPlayer? script;
    private readonly Stopwatch clock = new();
    private Painter? painter;
    private Run run;
    private string? shot;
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

    /// <summary>Shows what a script plays, and closes when it is over.</summary>
    public Window(ScriptPlayer script) : this(script.Run, null)
    {
        this.script = script;
        script.Shot += file => shot = file;
        script.Restarted += next =>
        {
            run = next;
            run.Drawing += Paint;
        };
    }

    protected override void LoadContent()
    {
        painter = new Painter(GraphicsDevice, new Press(run.Content.Read));
        run.Drawing += Paint;
        clock.Start();
    }

    protected override void Draw(GameTime gameTime)
    {
        var now = clock.Elapsed;
        PlayFrame((now - last).TotalSeconds);
        last = now;
        if (script is not null && shot is not null)
        {
            SavePicture(shot);
            shot = null;
        }
        else if (shot is not null && now.TotalSeconds > 1)
        {
            SavePicture(shot);
            Exit();
        }
    }

    private void PlayFrame(double seconds)
    {
        if (script is null)
            run.Frame(seconds);
        else
            script.Frame(seconds);
        if (script is { IsOver: true })
            Exit();
    }

    private void Paint()
    {
        var pane = Pane.Fit(new Point(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight), run.Screen.Size);
        painter!.Paint(run.Stage.Painting, pane);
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
