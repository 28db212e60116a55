namespace Corvane.Kindling.ParticleSystem;

/// <summary>Plays all emitters of its object together, and is called by its name.</summary>
public sealed class EmitterGroup : Component
{
    private static readonly PerVisit<List<EmitterGroup>> _emitterGroups = new(() => []);

    public string id = "";
    public float scale = 1;

    /// <summary>In pixels: how large a thing it was made for.</summary>
    public int size;

    private Emitter[] _emitters = [];

    public static EmitterGroup? Get(string id) => _emitterGroups.Value.Find(group => group.id == id);

    public static void Play(string id, Vector3 position, float scale, int sortingOrder)
    {
        foreach (var group in _emitterGroups.Value)
            if (group.id == id)
                group.Play(position, scale, sortingOrder);
    }

    public void Play(Vector3 position, float scale, int sortingOrder)
    {
        foreach (var emitter in _emitters)
            emitter.Play(position, scale * this.scale, sortingOrder);
    }

    protected override void OnCreated()
    {
        _emitters = [.. Object.Components.OfType<Emitter>()];
        _emitterGroups.Value.Add(this);
    }

    protected override void OnDestroyed() => _emitterGroups.Value.Remove(this);
}
