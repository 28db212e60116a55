namespace Corvane.Kindling.Framework;

/// <summary>Somebody's own copies of one template.</summary>
public sealed class SimpleObjectPooler
{
    /// <summary>How many there are from the start.</summary>
    public int initialize;

    public GameObject? template;

    private readonly List<GameObject> _pool = [];

    /// <summary>Makes the copies. Whoever doesn't call it has them with the first one that he takes.</summary>
    public void Init()
    {
        template?.PutAway();
        for (var i = 0; template is not null && i < initialize; i++)
            _pool.Keep(template.MakeHidden(isPooled: true));
    }

    /// <summary>A hidden copy; none if all are in use and there can't be more.</summary>
    public GameObject? GetAvailableObject(bool allowGrowth)
    {
        if (_pool.Count == 0 && initialize > 0)
            Init();
        return _pool.FindFree() ?? (allowGrowth && template is not null ? _pool.Keep(template.MakeHidden(isPooled: true)) : null);
    }
}
