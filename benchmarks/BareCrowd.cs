/*
 * Runs the yardstick that EngineCrowd is timed against: as many drifting sprites and bouncing
 * circles, straight on the graphics and physics libraries. The constructor fills the texture, the
 * sprite arrays and the physics world once; each Frame then moves everything on by a sixtieth of a
 * second and draws the sprites. The circles are simulated but not drawn. Counts, walls and the
 * circles' starts come from EngineCrowd, so a change there alters both loads.
 */
using Microsoft.Xna.Framework.Graphics;
using nkast.Aether.Physics2D.Dynamics;

namespace Lumenwise.Benchmarks;

/// <summary>The same pictures and bodies with nothing in between.</summary>
internal sealed class BareCrowd
{
    private const float PhysicsStep = 0.02f;

    private readonly SpriteBatch batch;
    private readonly GraphicsDevice device;
    private readonly Vector2[] places = new Vector2[EngineCrowd.Pictures];
    private readonly Texture2D texture;
    private readonly Vector2[] ways = new Vector2[EngineCrowd.Pictures];
    private readonly World world = new(Vector2.Zero);
    private float owed;

    public BareCrowd(GraphicsDevice device)
    {
        this.device = device;
        batch = new SpriteBatch(device);
        texture = new Texture2D(device, 32, 32);
        var texels = new Color[32 * 32];
        // Texel centres are measured from 15.5, the middle of indices 0 to 31, which gives a disc
        // of radius 15 with clear corners.
        for (var i = 0; i < texels.Length; i++)
            texels[i] = Vector2.Distance(new Vector2(i % 32, i / 32), new Vector2(15.5f)) < 15 ? Color.OrangeRed : Color.Transparent;
        texture.SetData(texels);

        var random = new Random(1);
        for (var i = 0; i < places.Length; i++)
        {
            places[i] = new Vector2(random.NextSingle() * 1200 + 40, random.NextSingle() * 700 + 10);
            ways[i] = new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * 100;
        }

        for (var i = 1; i < EngineCrowd.Walls.Length; i++)
            world.CreateEdge(EngineCrowd.Walls[i - 1], EngineCrowd.Walls[i]);
        for (var i = 0; i < EngineCrowd.Bodies; i++)
        {
            var ball = world.CreateCircle(EngineCrowd.BallRadius, 1, EngineCrowd.BallAt(i), BodyType.Dynamic);
            ball.LinearVelocity = EngineCrowd.BallWay(i);
            (ball.FixtureList[0].Restitution, ball.FixtureList[0].Friction) = (1, 0);
        }
    }

    public void Frame()
    {
        const float seconds = 1 / 60f;

        // Physics goes in fixed steps, and owed carries the rest over. The first frame owes 0.0167
        // and takes no step; the second owes 0.0333, takes one and keeps 0.0133.
        for (owed += seconds; owed >= PhysicsStep; owed -= PhysicsStep)
            world.Step(PhysicsStep);
        for (var i = 0; i < places.Length; i++)
        {
            places[i] += ways[i] * seconds;
            if (places[i].X is < 40 or > 1240)
                ways[i].X = -ways[i].X;
            if (places[i].Y is < 20 or > 700)
                ways[i].Y = -ways[i].Y;
        }

        device.Clear(Color.CornflowerBlue);
        batch.Begin();
        foreach (var place in places)
            batch.Draw(texture, place - new Vector2(16), Color.White);
        batch.End();
    }
}
