namespace Lumenwise.Adventure.World;

/// <summary>A way to another place: a door, a path, stairs.</summary>
public sealed class Way : Component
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
}
