using System.Collections.Immutable;

namespace Lumenwise.Engine.Scripts;

/// <summary>What a child's finger needs to touch a thing: more than a point.</summary>
public static class Fingertip
{
    private const float Width = 30; // view points

    private static readonly Vector2 middle = new(0.5f);

    // Of a thing that is half covered some other part can be touched: shares of its width or height, the middle first, and close to its edges last.
    private static readonly ImmutableArray<float> shares = [0.5f, 0.3f, 0.7f, 0, 1];

    // From a finger's middle, in halves of its width. On its very edge a thing may not answer.
    private static readonly ImmutableArray<Vector2> rim = [.. Enumerable.Range(0, 8).Select(i => 0.95f * new Vector2(MathF.Cos(i * MathF.PI / 4), MathF.Sin(i * MathF.PI / 4)))];

    /// <summary>In view points.</summary>
    public static Vector2 MiddleOf(GameObject thing) => PointOf(thing, middle);

    /// <summary>Where a finger has room on a thing, as near to its middle as can be; none if too little of it can be seen. It is asked of whatever would take the touch if that is meant.</summary>
    public static Vector2? Find(GameObject thing, Predicate<GameObject?> isMeant)
    {
        foreach (var share in shares)
            foreach (var height in shares)
                if (FindCover(thing, new Vector2(share, height), isMeant) is null)
                    return At(thing, new Vector2(share, height)).First();

        return null;
    }

    /// <summary>The first point below a finger on a thing's middle where a touch isn't meant for it, or out of view; none if the finger has room.</summary>
    public static Vector2? FindCover(GameObject thing, Predicate<GameObject?> isMeant) => FindCover(thing, middle, isMeant);

    private static Vector2? FindCover(GameObject thing, Vector2 share, Predicate<GameObject?> isMeant)
    {
        var view = new Box(Vector2.Zero, thing.Run.Screen.Size);
        foreach (var at in At(thing, share))
            if (!view.Contains(at) || !isMeant(thing.Run.Pointing.Find(at)))
                return at;

        return null;
    }

    /// <summary>The points below a finger: its middle, then its rim. It keeps to the thing, and on a smaller one it is no larger than that.</summary>
    private static IEnumerable<Vector2> At(GameObject thing, Vector2 share)
    {
        var corner = PointOf(thing, Vector2.Zero);
        var size = new Vector2(Vector2.Distance(corner, PointOf(thing, Vector2.UnitX)), Vector2.Distance(corner, PointOf(thing, Vector2.UnitY)));
        var half = new Vector2(Width / 2) / Vector2.Max(size, new Vector2(Width));
        var at = Vector2.Clamp(share, half, Vector2.One - half);
        return rim.Select(side => PointOf(thing, at + side * half)).Prepend(PointOf(thing, at));
    }

    private static Vector2 PointOf(GameObject thing, Vector2 share)
    {
        var box = thing.Frame?.Box ?? thing.Get<Collider>()?.Inner ?? thing.Get<Drawn>()?.Bounds ?? default;
        var point = thing.WorldPlace.Outward(box.Min + box.Size * share);
        return thing.Canvas?.ToView(point) ?? (thing.Run.Stage.MainCamera ?? throw new ScriptException("no camera looks at the world")).ToView(point);
    }
}
