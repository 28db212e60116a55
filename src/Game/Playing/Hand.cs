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

    private static readonly Vector2 furthestPull = new(500, 200); // view points
    private static readonly Vector2 rubbed = new(200, 150); // to each side of its middle, in view points

    /// <summary>In view points.</summary>
    public static Vector2 MiddleOf(GameObject thing) => Fingertip.MiddleOf(thing);

    /// <summary>Whether a finger on its middle would go to it: buttons are never half covered.</summary>
    public bool CanTap(GameObject button) => Fingertip.FindCover(button, taker => taker == button) is null;

    /// <summary>Where a finger has room on a thing; none if it is out of view or covered.</summary>
    public Vector2? Reach(GameObject thing) => Fingertip.Find(thing, taker => taker is not null && (taker.IsPartOf(thing) || taker.Get<ITapsThrough>() is not null));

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
}
