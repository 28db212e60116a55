/*
 * Enabled objects enter their CollisionData in a shared list and take it out when disabled, so
 * Nuke reaches only those enabled.
 */
namespace Corvane.Kindling.SpriteSystem;

/// <summary>One call ends all that have it.</summary>
public sealed class Nukeable : Component
{
    private static readonly PerVisit<List<CollisionData>> all = new(() => []);

    /// <summary>
    /// Kept so that disabling removes the same entry that enabling added; null if the object has no
    /// CollisionData.
    /// </summary>
    private CollisionData? listed;

    public static List<CollisionData> list => all.Value;

    /// <summary>Without points, and without a bang.</summary>
    public static void Nuke()
    {
        foreach (var thing in list)
            if (thing.Exists() && !thing.indestructible)
                thing.Destroy();
    }

    protected override void OnEnabled()
    {
        if ((listed = Object.Get<CollisionData>()) is not null)
            list.Add(listed);
    }

    protected override void OnDisabled()
    {
        if (listed is not null)
            list.Remove(listed);
    }
}
