namespace Corvane.Kindling.Framework;

/// <summary>Keeps copies of one template for whoever asks for that template.</summary>
public sealed class AdvancedObjectPooler : Component
{
    private static readonly PerVisit<List<AdvancedObjectPooler>> poolers = new(() => []);

    /// <summary>If all are in use, one more is made.</summary>
    public bool allowGrowth;

    /// <summary>Only tools ask for this.</summary>
    public bool hideInHierarchy;

    /// <summary>How many there are from the start.</summary>
    public int initialize;

    public GameObject? template;

    private readonly SimpleObjectPooler _pool = new();

    /// <summary>A hidden copy. None if the template's pool is empty; a template without a pool is copied each time.</summary>
    public static GameObject? GetAvailableObject(GameObject? template)
    {
        if (template is null)
            return null;

        foreach (var pooler in poolers.Value)
            if (pooler.template == template)
                return pooler.Take();

        return template.MakeHidden(isPooled: false);
    }

    protected override void OnCreated()
    {
        if (template is null)
            return;

        (_pool.template, _pool.initialize) = (template, initialize);
        _pool.Init();
        poolers.Value.Add(this);
    }

    protected override void OnDestroyed() => poolers.Value.Remove(this);

    // One that was used before is where it was left.
    private GameObject? Take()
    {
        var free = _pool.GetAvailableObject(allowGrowth);
        if (free is not null)
            (free.Position, free.Scale) = (template!.WorldPosition, template.WorldPlace.Scale);
        return free;
    }
}
