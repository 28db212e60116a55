using Lumenwise.Adventure.Actions;

namespace Lumenwise.Adventure.World;

/// <summary>A way to another place: a door, a path, stairs.</summary>
public sealed class Way : Component, IChecked
{
    [SceneName] public required string leadsTo;

    /// <summary>Name of the marker there where the player comes in; none for the place's own.</summary>
    [MarkerName(nameof(leadsTo))] public string arriveAt = "";

    /// <summary>Takes him there. Parameters: 0 the place, 1 the marker.</summary>
    public required ActionList travel;

    [Callable]
    public void Go()
    {
        travel.parameters.Set(0, leadsTo);
        travel.parameters.Set(1, arriveAt);
        travel.Play();
    }

    // Whoever shows the way reads it from the buttons.
    public IEnumerable<string> FindMistakes() =>
        from button in Object.Get<Hotspot>()?.use ?? []
        let steps = button.run is { } list ? StepsOf(list, []) : []
        where steps.Exists(step => step is ActionCall { method: nameof(Go) } call && call.target == Object) && steps.Exists(step => step is ActionCheckVariable { orMore: true } question && question.variable == Progress)
        select $"{button.run!.Object.Name} asks for the goal: a way that opens later says so with \"fromGoal\" on its button";

    private int? Progress => Run.Content.Template("adventure")?.Get<GlobalVariables>()?.goal;

    private static List<AdventureAction> StepsOf(ActionList list, HashSet<ActionList> known) =>
        known.Add(list) ? [.. from step in ListCheck.AllOf(list.actions) from one in step is ActionPlayList next ? StepsOf(next.list, known) : [step] select one] : [];
}
