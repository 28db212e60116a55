namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Where things are used.</summary>
internal static class ItemUse
{
    private const float Nearby = 0.8f; // units around a thing that still count as it

    /// <summary>What takes such a thing, there on the screen or right beside it.</summary>
    public static Hotspot? FindAt(Vector2 view, int item)
    {
        var run = Run.Current;
        if (run.Stage.MainCamera is not { } camera)
            return null;

        var place = camera.ToWorld(view);
        return run.Scenes.Current.FindAll<Hotspot>()
            .Where(hotspot => hotspot.Enabled && hotspot.inventory.Exists(button => button.enabled && button.item == item))
            .Select(hotspot => (Hotspot: hotspot, Distance: hotspot.DistanceTo(place)))
            .Where(found => found.Distance < Nearby)
            .OrderBy(found => found.Distance)
            .Select(found => found.Hotspot)
            .FirstOrDefault();
    }

    /// <summary>What a tap was meant for that has only met a thing in front of it.</summary>
    public static Hotspot? FindBehind(GameObject front, Vector2 view)
    {
        var run = Run.Current;
        if (run.Stage.MainCamera is not { } camera)
            return null;

        var place = camera.ToWorld(view);
        return run.Physics.At(place)
            .Where(collider => collider.Object != front && collider.Object is { Canvas: null } thing && thing.Get<Hotspot>() is { Enabled: true })
            .MaxBy(collider => (-collider.Miss(place), collider.Object.FindBelow<Drawn>()?.order ?? 0))?.Object.Get<Hotspot>();
    }
}
