namespace Lumenwise.Game.MinigameKit;

/// <summary>Keeps copies of what comes and goes all the time, for whoever asks for its template. One that is hidden is free.</summary>
public sealed class Pool : Component
{
    private readonly Dictionary<GameObject, List<GameObject>> kept = [];

    /// <summary>A free copy of this template, shown there.</summary>
    public GameObject Take(GameObject template, Vector3 at)
    {
        if (!kept.TryGetValue(template, out var copies))
            kept.Add(template, copies = []);
        if (copies.FindFree() is { } free)
            free.Position = at;
        else
            copies.Add(free = template.Copy(Object, at)); // sparks that fly at once begin there, too
        free.Shown = true;
        return free;
    }
}
