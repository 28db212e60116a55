namespace Corvane.Kindling.SpriteSystem;

/// <summary>One call ends all that have it.</summary>
public sealed class Nukeable : Marker
{
    private static readonly PerVisit<List<CollisionData>> all = new(() => []);

    public static List<CollisionData> list => all.Value;

    private protected override List<CollisionData> Marked => list;

    /// <summary>Without points, and without a bang.</summary>
    public static void Nuke()
    {
        foreach (var thing in list)
            if (thing.Exists() && !thing.indestructible)
                thing.Destroy();
    }
}
