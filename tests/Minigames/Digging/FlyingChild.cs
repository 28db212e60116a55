/*
 * Steers the craft as a child's finger would, by press, move and release events. Every frame Steer
 * looks for the craft and passes its place to Push, which now and then asks Choose for a new goal
 * and otherwise takes the finger on towards the old one. Because the goal stays until the next
 * choice, the finger reacts late to what has changed. The finger's place and whether it is down
 * are kept from frame to frame, so one object serves one game, and the same seed gives the same
 * delays.
 */
using Corvane.Flying;
using Corvane.Kindling.SpriteSystem;

namespace Lumenwise.Tests.Minigames;

/// <summary>Takes the craft along with a finger: below whoever comes, and away from what is too near. It sees everything late.</summary>
internal sealed class FlyingChild(int seed, double soonest = 0.3, double latest = 0.6)
{
    // In units.
    private const float Near = 2;

    // The finger doesn't go faster, in view points a second.
    private const float Fastest = 700;

    private readonly Random chance = new(seed);
    private Vector2 finger = new(640, 600);
    /// <summary>
    /// In units of the world, unlike finger, which is in view points. Push converts it anew each
    /// frame.
    /// </summary>
    private Vector2 goal;
    private bool isDown;
    /// <summary>
    /// The game time of the next choice. It begins at 0, so the first frame already chooses a goal.
    /// </summary>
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
        // While there is no craft or the shell is busy, no event is sent, and a finger that is
        // down stays down.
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

        var way = run.Stage.MainCamera!.ToView(goal) - finger;
        // Within 20 points the finger counts as arrived and is lifted. This also keeps the length
        // from being 0 in the division below.
        var isThere = way.Length() < 20;
        if (isDown && isThere)
            run.Take(new ReleaseEvent(0, finger));
        else if (!isDown && !isThere)
            run.Take(new PressEvent(0, finger));
        else if (isDown)
            run.Take(new MoveEvent(0, finger += way * MathF.Min(1, Fastest / 60 / way.Length())));
        isDown = !isThere;
    }

    private static Vector2 Choose(Vector3 craft)
    {
        var flight = Vector2.Zero;
        var (nearest, target) = (float.MaxValue, new Vector2(0, -2));
        foreach (var foe in SpriteColliderBase.Group.Get("Enemy")?.collider ?? [])
        {
            var way = craft - foe.Object.WorldPosition;
            var distance = way.Length();
            // The nearer a foe, the stronger the push away from it: at distance 1 it is 1, at 1.5
            // only 0.5, and from 2 on nothing. The pushes of several foes add up.
            if (distance < Near)
                flight += new Vector2(way.X, way.Y) / distance * (Near - distance);
            // Foes without a Targetable are only avoided, never aimed at. The goal lies below the
            // nearest of the others, at height -2.
            if (distance < nearest && foe.Object.Get<Targetable>() is not null)
                (nearest, target) = (distance, new Vector2(foe.Object.WorldPosition.X, -2));
        }

        // Fleeing goes before aiming. With one foe a unit to the left, the goal is two units to
        // the right of the craft. With no foe at all it is the middle, at height -2.
        return flight == Vector2.Zero ? target : new Vector2(craft.X, craft.Y) + flight * 2;
    }
}
