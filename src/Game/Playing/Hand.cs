using System.Collections.Immutable;
using Lumenwise.Engine.Scripts;

namespace Lumenwise.Game.Playing;

/// <summary>A child's finger: what it can reach, and what it does there.</summary>
public sealed class Hand(Run run)
{
    // In real seconds.
    private const double TapTime = 0.05;
    private const double DragTime = 0.15;
    private const double RubTime = 0.9;
    private const double RestTime = 0.1; // until it can come down again

    private const int RubRows = 8;

    // Of a thing that is half covered some other part can be tapped: shares of its width and height, the middle first.
    private static readonly ImmutableArray<float> across = [0.5f, 0.35f, 0.65f, 0.2f, 0.8f];
    private static readonly ImmutableArray<float> upwards = [0.5f, 0.3f, 0.7f, 0.15f, 0.85f];

    private static readonly Vector2 furthestPull = new(500, 200); // view points
    private static readonly Vector2 rubbed = new(200, 150); // to each side of its middle, in view points

    /// <summary>In view points.</summary>
    public static Vector2 MiddleOf(GameObject thing) => PointOf(thing, new Vector2(0.5f));

    /// <summary>Whether a tap on its middle would go to it: buttons are never half covered.</summary>
    public bool CanTap(GameObject button) => run.Pointing.Find(MiddleOf(button)) == button;

    /// <summary>Where a finger gets to a thing; none if it is out of view or covered.</summary>
    public Vector2? Reach(GameObject thing)
    {
        var view = new Box(Vector2.Zero, run.Screen.Size);
        foreach (var share in across)
            foreach (var height in upwards)
            {
                var at = PointOf(thing, new Vector2(share, height));
                if (view.Contains(at) && run.Pointing.Find(at) is { } taker && (taker.IsPartOf(thing) || taker.Get<ITapsThrough>() is not null))
                    return at;
            }

        return null;
    }

    public Deed Tap(GameObject thing) => Tap(thing.Name, MiddleOf(thing));

    public Deed Tap(string name, Vector2 at) => new(name, Draw(TapTime, () => at));

    public Deed Hold(GameObject thing, double seconds)
    {
        var at = Reach(thing) ?? MiddleOf(thing);
        return new($"hold {thing.Name}", Draw(seconds, () => at));
    }

    /// <summary>Where it goes may move meanwhile.</summary>
    public Deed Drag(GameObject thing, GameObject to) => new("drag", Draw(DragTime, () => MiddleOf(thing), () => MiddleOf(to), () => MiddleOf(to)));

    /// <summary>Pulls at a list until the thing in it can be seen.</summary>
    public Deed Scroll(ScrollView list, GameObject to)
    {
        var (middle, way) = (MiddleOf(list.Object), MiddleOf(to) - MiddleOf(list.Object));
        way = list.goesAcross ? new Vector2(Math.Clamp(way.X, -furthestPull.X, furthestPull.X), 0) : new Vector2(0, Math.Clamp(way.Y, -furthestPull.Y, furthestPull.Y));
        return new("scroll", Draw(DragTime, () => middle + way / 2, () => middle, () => middle - way / 2));
    }

    /// <summary>Up and down all over a picture.</summary>
    public Deed Rub(GameObject picture)
    {
        var middle = MiddleOf(picture);
        var way = from row in Enumerable.Range(0, RubRows)
                  let y = -rubbed.Y + 2 * rubbed.Y * row / (RubRows - 1)
                  from x in row % 2 == 0 ? new[] { -rubbed.X, rubbed.X } : [rubbed.X, -rubbed.X]
                  select (Func<Vector2>)(() => middle + new Vector2(x, y));
        return new("rub", Draw(RubTime, [.. way]));
    }

    /// <summary>The finger goes down on the first point, passes the others, and is lifted on the last.</summary>
    private IEnumerable<Func<bool>> Draw(double seconds, params Func<Vector2>[] way)
    {
        var (clock, start, at) = (run.Clock, run.Clock.RealTime, way[0]());
        run.Take(new MoveEvent(0, at)); // as a mouse does before its button goes down
        run.Take(new PressEvent(0, at));
        yield return ScriptPlayer.NextFrame;

        for (var i = 1; i <= way.Length; i++)
        {
            var due = start + seconds * i / way.Length - Clock.Tolerance;
            yield return () => clock.RealTime >= due;
            if (i < way.Length)
                run.Take(new MoveEvent(0, at = way[i]()));
        }

        run.Take(new ReleaseEvent(0, at));
        var end = clock.RealTime + RestTime - Clock.Tolerance;
        yield return () => clock.RealTime >= end;
    }

    private static Vector2 PointOf(GameObject thing, Vector2 share)
    {
        var box = thing.Frame?.Box ?? (thing.Get<BoxCollider>() is { } collider ? Box.Around(collider.offset, collider.size) : Box.Around(Vector2.Zero, Vector2.One));
        var point = thing.WorldPlace.Outward(box.Min + box.Size * share);
        return thing.Canvas?.ToView(point) ?? thing.Run.Stage.MainCamera!.ToView(point);
    }
}
