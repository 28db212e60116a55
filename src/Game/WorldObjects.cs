namespace Lumenwise.Game;

/// <summary>What many things of the world do in the same way.</summary>
internal static class WorldObjects
{
    /// <summary>The first component of this class on this object or below it, hidden or not.</summary>
    public static T? FindBelow<T>(this GameObject thing) where T : Component => thing.Branch().Select(member => member.Get<T>()).FirstOrDefault(found => found is not null);

    /// <summary>Shows the picture of that state, or plays it on the first animator on this object or below it. Without a name nothing happens.</summary>
    public static void PlayState(this GameObject thing, string state)
    {
        if (thing.Get<Guise>() is { } guise && guise.Has(state))
            guise.Become(state);
        else if (state.Length > 0)
            thing.FindBelow<Animator>()?.Play(state);
    }

    /// <summary>The player holds it.</summary>
    public static bool IsWithPlayer(this GameObject thing) => thing.Parent.Above<Player>() is not null;

    /// <summary>In units, flat.</summary>
    public static float DistanceTo(this GameObject thing, Component other)
    {
        var way = thing.WorldPosition - other.Object.WorldPosition;
        return way.Flat.Length();
    }
}
