namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Whatever hangs below its object is here only while that friend is: he himself, and what he has with him. <see cref="Whereabouts"/> knows when.</summary>
public sealed class Visitor : Component, IChecked
{
    public required string friend;

    public IEnumerable<string> FindMistakes() => Run.Current.Content.Template("whereabouts")!.Get<Whereabouts>()!.friends.Exists(way => way.friend == friend)
        ? []
        : [$"nobody knows where {friend} is: give him a row in templates/whereabouts.json. Whoever is always here needs no Visitor"];
}
