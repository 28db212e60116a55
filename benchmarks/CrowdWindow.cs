using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.Benchmarks;

/// <summary>Plays two crowds in turn: one of the engine's objects, one straight on the libraries.</summary>
internal sealed class CrowdWindow : Microsoft.Xna.Framework.Game
{
    private const int Turns = 60;
    private const int FramesInTurn = 10;

    private readonly GraphicsDeviceManager graphics;
    private readonly List<double> engineTimes = [];
    private readonly List<double> bareTimes = [];
    private readonly Color[] pixel = new Color[1];
    private BareCrowd? bare;
    private EngineCrowd? engine;

    private CrowdWindow()
    {
        graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = 1280,
            PreferredBackBufferHeight = 720,
            SynchronizeWithVerticalRetrace = false,
        };
        IsFixedTimeStep = false;
    }

    public static void Measure()
    {
        var window = new CrowdWindow();
        window.Run();
        Console.Write(FormattableString.Invariant($"{window.engineTimes.Min()} {window.bareTimes.Min()}"));
    }

    protected override void LoadContent() => (engine, bare) = (new EngineCrowd(graphics), new BareCrowd(GraphicsDevice));

    // Each crowd has its own frames from one present to the next, so that the drawing itself counts as well.
    protected override void Draw(GameTime gameTime)
    {
        for (var turn = 0; turn < Turns; turn++)
        {
            engineTimes.Add(Time(engine!.Frame));
            bareTimes.Add(Time(bare!.Frame));
        }

        Exit();
    }

    /// <summary>Other programs only make a turn longer: the shortest one counts.</summary>
    private double Time(Action frame)
    {
        frame();
        GraphicsDevice.Present();
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < FramesInTurn; i++)
        {
            frame();
            GraphicsDevice.Present();
        }

        GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), pixel, 0, 1); // waits until all is drawn
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / FramesInTurn;
    }
}
