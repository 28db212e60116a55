namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Where a lying thing belongs: brought near enough by a finger, it jumps there by itself.</summary>
public sealed class SnapPlace : Component
{
    [KnownNumber("item")] public required int item;

    /// <summary>Units within which it jumps.</summary>
    public float distance = 0.6f;

    /// <summary>Played then. From now on the place itself shows the thing.</summary>
    public required ActionList run;

    [Told(nameof(run))] public List<object> with = [];

    /// <summary>The one in the place on screen, shown or not.</summary>
    internal static SnapPlace? For(int item) =>
        Run.Current.Scenes.Current.Branch().Select(member => member.Get<SnapPlace>()).FirstOrDefault(place => place?.item == item);
}
