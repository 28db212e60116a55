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

    private readonly List<GameObject> _pool = [];

    /// <summary>A hidden copy. None if the template's pool is empty; a template without a pool is copied each time.</summary>
    public static GameObject? GetAvailableObject(GameObject? template)
    {
        if (template is null)
            return null;

        foreach (var pooler in poolers.Value)
            if (pooler.template == template)
                return pooler.Take(template);

        return template.MakeHidden(isPooled: false);
    }

    protected override void OnCreated()
    {
        if (template is null)
            return;

        template.PutAway();
        for (var i = 0; i < initialize; i++)
            _pool.Add(template.MakeHidden(isPooled: true));
        poolers.Value.Add(this);
    }

    protected override void OnDestroyed() => poolers.Value.Remove(this);

    private GameObject? Take(GameObject original)
    {
        if (Templates.FindFree(_pool) is { } free)
        {
            (free.Position, free.Scale) = (original.WorldPosition, original.WorldPlace.Scale);
            return free;
        }

        if (!allowGrowth)
            return null;

        _pool.Add(original.MakeHidden(isPooled: true));
        return _pool[^1];
    }
}
