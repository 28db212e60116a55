namespace Lumenwise.Adventure.Speech;

/// <summary>On a thing high up that lines are about. Where the speech panel would cover some of it, that comes to the lower edge.</summary>
public sealed class SpokenOf : Component
{
    private static readonly PerRun<List<SpokenOf>> things = new(() => []);

    /// <summary>Whether one of them can be seen within this part of the view.</summary>
    internal static bool IsIn(Box place, Camera camera) => things.Value.Exists(thing => thing.FindBox(camera) is { } seen && seen.Meets(place));

    protected override void OnEnabled() => things.Value.Add(this);
    protected override void OnDisabled() => things.Value.Remove(this);

    private Box? FindBox(Camera camera)
    {
        if (!Object.IsActive || Object.FindAll<Drawn>().Find(drawn => drawn.Enabled)?.WorldBounds is not { } bounds)
            return null;

        var (one, other) = (camera.ToView(bounds.Min), camera.ToView(bounds.Max));
        return Box.Between(one, other);
    }
}
