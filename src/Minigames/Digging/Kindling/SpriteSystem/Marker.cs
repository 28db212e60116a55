namespace Corvane.Kindling.SpriteSystem;

/// <summary>Puts what can be hit on a list, as long as it is shown.</summary>
public abstract class Marker : Component
{
    private CollisionData? listed;

    private protected abstract List<CollisionData> Marked { get; }

    protected override void OnEnabled()
    {
        if ((listed = Object.Get<CollisionData>()) is not null)
            Marked.Add(listed);
    }

    protected override void OnDisabled()
    {
        if (listed is not null)
            Marked.Remove(listed);
    }
}
