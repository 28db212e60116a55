using Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

namespace Lumenwise.Tests.Minigames;

/// <summary>Flies with a finger on the joystick, as well as he can.</summary>
/// <param name="chance">Where his hand slips.</param>
/// <param name="glance">Seconds from one look at the sky to the next.</param>
/// <param name="slip">How far his thumb is off, in degrees.</param>
/// <param name="foresight">How many seconds he thinks ahead. With 0 he only sees what is near.</param>
/// <param name="care">So near a missile must be until he looks at anything but coins.</param>
internal sealed class PlanePilot(Random chance, double glance, float slip, float foresight, float care)
{
    private const int Ways = 16;
    private const float MissileSpeed = 4.6f;
    private const float PlaneSpeed = 5;

    /// <summary>A small child: late, inexact, and fond of coins.</summary>
    public static PlanePilot Clumsy(int seed) => new(new Random(seed), glance: 0.7, slip: 40, foresight: 0, care: 7);

    /// <summary>Has fun with the stick, and doesn't look at the sky.</summary>
    public static PlanePilot Playful(int seed) => new(new Random(seed), glance: 0.7, slip: 180, foresight: 0, care: 0);

    /// <summary>One who has flown for a while.</summary>
    public static PlanePilot Practised(int seed) => new(new Random(seed), glance: 0.5, slip: 25, foresight: 1, care: 7);

    public static PlanePilot Good(int seed) => new(new Random(seed), glance: 0.35, slip: 15, foresight: 1.2f, care: 7);

    /// <summary>Never touches anything.</summary>
    public static PlanePilot Asleep(int seed) => new(new Random(seed), glance: double.PositiveInfinity, slip: 0, foresight: 0, care: 0);

    /// <summary>Flies until he is caught. Tells how many seconds that took.</summary>
    public double Fly(PlaneGame game, double longest)
    {
        var (begun, next, isDown) = (game.Run.Clock.GameTime, double.IsFinite(glance) ? 0 : glance, false);
        var stick = game.Run.Root.Find("Joystick")!;
        var middle = stick.Frame!.InView.Middle;
        for (var now = 0.0; game.IsFlying && now < longest; now = game.Run.Clock.GameTime - begun)
        {
            if (now >= next)
            {
                var angle = MathHelper.ToRadians(Choose(game) + (chance.NextSingle() * 2 - 1) * slip);
                var at = middle + new Vector2(MathF.Cos(angle), -MathF.Sin(angle)) * 80;
                game.Run.Take(isDown ? new MoveEvent(0, at) : new PressEvent(0, at));
                isDown = true;
                next = now + glance * (0.7 + 0.6 * chance.NextDouble());
            }

            game.Run.Frame(1 / 60.0);
        }

        if (isDown)
            game.Run.Take(new ReleaseEvent(0, middle));
        return game.Run.Clock.GameTime - begun;
    }

    /// <summary>The way that he wants, in degrees.</summary>
    private float Choose(PlaneGame game)
    {
        var plane = At(game.Plane);
        var missiles = game.InSky<MissileController>().Select(missile => (At: At(missile), missile.Object.Turn)).Where(missile => Vector2.Distance(missile.At, plane) < care).ToList();
        if (missiles.Count == 0 || game.Plane.isProtectorOn)
        {
            var items = game.InSky<ItemController>().Select(At).Where(item => Vector2.Distance(item, plane) < 8).ToList();
            return items.Count > 0 ? Angle(items.MinBy(item => Vector2.Distance(item, plane)) - plane) : Angle(game.Plane.FlyingDirection);
        }

        // Straight away from what is nearest, or to where he thinks that none will be.
        if (foresight == 0)
            return Angle(plane - missiles.MinBy(missile => Vector2.Distance(missile.At, plane)).At);

        return Enumerable.Range(0, Ways).Select(way => way * 360f / Ways).MaxBy(angle => missiles.Min(missile => Nearest(game, plane, angle, missile)));
    }

    /// <summary>How near this missile comes if he turns that way.</summary>
    private float Nearest(PlaneGame game, Vector2 plane, float angle, (Vector2 At, float Turn) missile)
    {
        const float step = 0.1f, turn = 160, homing = 10;
        var (heading, wanted, nose, at) = (game.Plane.Object.Turn + 90, angle, missile.Turn + 90, missile.At);
        var nearest = float.PositiveInfinity;
        for (var time = 0f; time < foresight; time += step)
        {
            heading += turn * MathF.Sin(MathHelper.ToRadians(wanted - heading)) * step;
            plane += Way(heading) * PlaneSpeed * step;
            var (to, up) = (plane - at, Way(nose));
            nose += homing * (up.X * to.Y - up.Y * to.X) * step;
            at += Way(nose) * MissileSpeed * step;
            nearest = MathF.Min(nearest, Vector2.Distance(plane, at));
        }

        return nearest;
    }

    private static Vector2 At(Component thing) => new(thing.Object.WorldPosition.X, thing.Object.WorldPosition.Y);
    private static Vector2 Way(float degrees) => new(MathF.Cos(MathHelper.ToRadians(degrees)), MathF.Sin(MathHelper.ToRadians(degrees)));
    private static float Angle(Vector2 way) => MathHelper.ToDegrees(MathF.Atan2(way.Y, way.X));
}
