/*
 * Plays the flying game as a child would, by press, move and release events. Play steers and then
 * runs a frame; Steer does nothing without a craft or while the shell is busy. Push keeps a goal
 * for a random while, which makes the child late, and Choose finds the next one. The seed decides
 * these delays.
 */
using Corvane.Flying;
using Corvane.Kindling.SpriteSystem;

namespace Lumenwise.Tests.Minigames;

/// <summary>Pushes the craft with a finger: below whoever comes, and away from what is too near. It sees everything late.</summary>
internal sealed class FlyingChild(int seed, double soonest = 0.3, double latest = 0.6)
{
    // In units.
    private const float Near = 2;

    // The finger doesn't go faster, in view points a second.
    private const float Fastest = 700;

    private static readonly Vector2 rest = new(640, 420);

    private readonly Random chance = new(seed);
    private Vector2 finger = rest;
    private Vector2 goal;
    private bool isDown;
    private double when;

    /// <summary>Plays one frame.</summary>
    public void Play(DigGame game)
    {
        Steer(game);
        game.Frame();
    }

    /// <summary>Moves the finger for the next frame.</summary>
    public void Steer(DigGame game)
    {
        if (game.Run.Newest<Craft>() is { } craft && !game.Shell.isBusy)
            Push(game.Run, craft.Object.WorldPosition);
    }

    private void Push(Run run, Vector3 craft)
    {
        if (run.Clock.GameTime >= when)
        {
            goal = Choose(craft);
            when = run.Clock.GameTime + soonest + chance.NextDouble() * (latest - soonest);
        }

        // From units to view points, 100 to a unit; Y is turned round because it grows downwards
        // in the view.
        var way = (goal - new Vector2(craft.X, craft.Y)) * new Vector2(1, -1) * 100;
        // Near an edge the finger lifts and starts again from the middle. It also lifts within 20
        // points of the goal and returns beyond 60; the gap keeps it from tapping on and off.
        var isAtEdge = finger.X is < 60 or > 1220 || finger.Y is < 100 or > 690;
        if (isDown && (isAtEdge || way.Length() < 20))
        {
            run.Take(new ReleaseEvent(0, finger));
            isDown = false;
        }
        else if (!isDown && way.Length() > 60)
        {
            run.Take(new PressEvent(0, finger = rest));
            // Counts on 60 frames a second: 700 / 60 is some 11.7 points a frame. The way is at
            // least 20 long here, so the division holds.
            isDown = true;
        }
        else if (isDown)
            run.Take(new MoveEvent(0, finger += way * MathF.Min(1, Fastest / 60 / way.Length())));
    }

    private static Vector2 Choose(Vector3 craft)
    {
        var flight = Vector2.Zero;
        var (nearest, target) = (float.MaxValue, new Vector2(0, -2));
        foreach (var foe in SpriteColliderBase.Group.Get("Enemy")?.collider ?? [])
        {
            var way = craft - foe.Object.WorldPosition;
            var distance = way.Length();
            // The nearer, the stronger: a foe 1.5 units to the left adds 0.5 to the right, which
            // puts the goal 1 unit to the right.
            if (distance < Near)
                flight += new Vector2(way.X, way.Y) / distance * (Near - distance);
            if (distance < nearest && foe.Object.Get<Targetable>() is not null)
                (nearest, target) = (distance, new Vector2(foe.Object.WorldPosition.X, -2));
        }

        return flight == Vector2.Zero ? target : new Vector2(craft.X, craft.Y) + flight * 2;
    }
}
