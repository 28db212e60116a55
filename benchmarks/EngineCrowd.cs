/*
 * Builds the crowd out of the engine's own objects, as the counterpart that BareCrowd is compared
 * with. The constructor sets up a run with a camera, drifting pictures, a box of walls and
 * bouncing balls, and hooks the painter to the run's Drawing event. After that Frame only has to
 * advance the run. The shared counts, walls and ball formulas are public because BareCrowd builds
 * its world from them.
 */
using System.Text;
using Lumenwise.App.Painting;
using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.Benchmarks;

/// <summary>Pictures and bodies as a scene has them.</summary>
internal sealed class EngineCrowd
{
    public const int Pictures = 5_000;
    public const int Bodies = 500;
    public const float BallRadius = 0.1f;

    private const string Art = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32"><g id="ball" data-box="0 0 32 32"><circle cx="16" cy="16" r="15" fill="#ea5b43"/></g></svg>""";

    private readonly Painter painter;
    private readonly Run run;

    public EngineCrowd(IGraphicsDeviceService graphics)
    {
        run = new Run(static path => path == "art/ball.svg" ? Encoding.UTF8.GetBytes(Art) : null, new ComponentTypes(typeof(Drifter).Assembly));
        painter = new Painter(graphics, new Press(static _ => null));
        var picture = run.Content.Find<Art>("ball#ball");
        new GameObject("Camera", run.Root).Add(new Camera { background = Color.CornflowerBlue });
        // Seed and order of draws (x, y, way x, way y) match those in BareCrowd, so picture i gets
        // the same random numbers on both sides. Another draw in between would part them.
        var random = new Random(1);
        for (var i = 0; i < Pictures; i++)
        {
            var one = new GameObject("Picture", run.Root) { Position = new Vector3(random.NextSingle() * 12 - 6, random.NextSingle() * 7 - 3.5f, 0) };
            one.Add(new Picture { art = picture });
            one.Add(new Drifter { way = new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, 0) });
        }

        run.Physics.Gravity = Vector2.Zero; // nothing ever comes to rest
        new GameObject("Box", run.Root).Add(new OutlineCollider { points = [.. Walls] });
        for (var i = 0; i < Bodies; i++)
        {
            var one = new GameObject("Ball", run.Root) { Position = new Vector3(BallAt(i), 0) };
            var body = one.Add(new Body());
            one.Add(new CircleCollider { radius = BallRadius, bounce = 1, friction = 0 });
            body.Velocity = BallWay(i);
        }

        run.Drawing += () => painter.Paint(run.Stage.Painting, new Pane(new Rectangle(0, 0, 1280, 720), 1));
    }

    /// <summary>
    /// The first corner is repeated at the end: BareCrowd joins neighbouring points, and five
    /// points make four closed walls.
    /// </summary>
    public static Vector2[] Walls { get; } = [new(-6, 3), new(-6, -3), new(6, -3), new(6, 3), new(-6, 3)];

    /// <summary>
    /// Rows of 25, odd ones shifted by 0.1. Ball 26 is in row 1, column 1, at (-4.5, -2.25).
    /// Neighbours are 0.4 apart and rows 0.25, so balls 0.2 wide start without touching.
    /// </summary>
    public static Vector2 BallAt(int i) => new(i % 25 * 0.4f - 5 + i / 25 % 2 * 0.1f, i / 25 * 0.25f - 2.5f);

    /// <summary>
    /// Gives -3 to 3 across and -2 to 2 upwards. Ball 17 gets (0, 0) and stands still until another
    /// one hits it.
    /// </summary>
    public static Vector2 BallWay(int i) => new(i % 7 - 3, i % 5 - 2);

    public void Frame() => run.Frame(1 / 60d);

    public sealed class Drifter : Component
    {
        public Vector3 way;

        protected override void OnFrame()
        {
            var at = Object.Position + way * (float)Run.Clock.FrameTime;
            if (MathF.Abs(at.X) > 6)
                way.X = -way.X;
            if (MathF.Abs(at.Y) > 3.4f)
                way.Y = -way.Y;
            Object.Position = at;
        }
    }
}
