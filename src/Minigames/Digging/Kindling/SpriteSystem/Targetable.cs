/*
 * Keeps a list of targets and picks one from it: the nearest, a tough one or a random one. Each
 * search walks the whole list and lets Qualifies sift it, so that dying, inactive, distant or
 * unseen targets drop out in one place. A search changes nothing in the targets and gives null
 * when none is left.
 */
namespace Corvane.Kindling.SpriteSystem;

/// <summary>Weapons of the players look for it.</summary>
public sealed class Targetable : Marker
{
    private static readonly PerVisit<List<CollisionData>> all = new(() => []);
    /// <summary>
    /// Used again by each GetRandom, which empties it first; what it holds counts only within that
    /// call.
    /// </summary>
    private static readonly PerVisit<List<CollisionData>> found = new(() => []);

    public static List<CollisionData> list => all.Value;

    private protected override List<CollisionData> Marked => list;

    /// <summary>The nearest one in view; none if nobody is in range. A range of 0 is endless.</summary>
    public static GameObject? GetClosest(GameObject? gameObject, float targetRange)
    {
        if (gameObject is not { IsActive: true })
            return null;

        CollisionData? closest = null;
        foreach (var target in list)
            if (Qualifies(gameObject, target, targetRange) && (closest is null || Distance(gameObject, target) < Distance(gameObject, closest)))
                closest = target;
        return closest?.Object;
    }

    /// <summary>With the toughest first, only one that can take more and is nearer takes the place of another.</summary>
    public static CollisionData? GetClosest(CollisionData scoreSystem, bool toughestFirst, float targetRange)
    {
        // With toughestFirst the outcome hangs on the order of the list: after one at distance 5
        // with integrity 10, one at 3 with 8 is passed over, while one at 4 with 12 takes its
        // place.
        CollisionData? closest = null;
        foreach (var target in list)
            if (Qualifies(scoreSystem.Object, target, targetRange)
                && (closest is null || Distance(scoreSystem.Object, target) < Distance(scoreSystem.Object, closest) && (!toughestFirst || target.structuralIntegrity > closest.structuralIntegrity)))
                closest = target;
        return closest;
    }

    public static GameObject? GetRandom(CollisionData scoreSystem, float targetRange)
    {
        var inRange = found.Value;
        inRange.Clear();
        foreach (var target in list)
            if (Qualifies(scoreSystem.Object, target, targetRange))
                inRange.Add(target);
        return inRange.Count > 0 ? inRange[scoreSystem.Run.Random.Next(inRange.Count)].Object : null;
    }

    /// <summary>
    /// A distance equal to the range still counts; a negative range lets nobody in.
    /// </summary>
    public static bool _InRange(GameObject a, GameObject b, float range) => range == 0 || Vector3.Distance(a.WorldPosition, b.WorldPosition) <= range;

    private static float Distance(GameObject from, CollisionData to) => Vector3.Distance(from.WorldPosition, to.Object.WorldPosition);

    private static bool Qualifies(GameObject from, CollisionData target, float range) =>
        !target.isMarkedForDeath && _InRange(from, target.Object, range) && target.Object.IsActive && target.spriteRenderer is { IsInView: true };
}
