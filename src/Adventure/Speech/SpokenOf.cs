namespace Lumenwise.Adventure.Speech;

/// <summary>On a thing high up that lines are about. Where the speech panel would cover some of it, that comes to the lower edge.</summary>
public sealed class SpokenOf : Component
{
    private static readonly PerRun<List<SpokenOf>> things = new(() => []);

    private Box? Bounds => Object.FindAll<Drawn>().Find(drawn => drawn.Enabled)?.WorldBounds; // none while it is hidden

    /// <summary>Whether one of them can be seen within this part of the view.</summary>
    internal static bool IsIn(Box place, Camera camera) => things.Value.Exists(thing => thing.Bounds is { } bounds && camera.ToView(bounds).Meets(place));

    protected override void OnEnabled() => things.Value.Add(this);
    protected override void OnDisabled() => things.Value.Remove(this);
}
