namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Things of several kinds, asked for by the names of their templates.</summary>
public class MultipleObjectPooler : ObjectPooler
{
    public List<GameObject> PoolTemplates = [];

    /// <summary>How many of each there are at first.</summary>
    public List<int> NumberOfObjectPooled = [];

    /// <summary>Makes another one when all are in use.</summary>
    public bool PoolCanExpand;

    private readonly List<GameObject> _pooledObjects = [];
    private GameObject _poolParent = null!;

    protected override void FillObjectPool()
    {
        _poolParent = new GameObject($"[MultipleObjectPooler]-{Object.Name}", Run.Scenes.Current);
        for (var kind = 0; kind < PoolTemplates.Count; kind++)
            for (var i = 0; i < NumberOfObjectPooled[kind]; i++)
                AddObjectToPool(PoolTemplates[kind]);
    }

    /// <summary>Any free one.</summary>
    public override GameObject? GetAnyPooledObject()
    {
        if (_pooledObjects.FindAll(static pooled => !pooled.Shown) is { Count: > 0 } free)
            return Run.Random.Pick(free);

        return PoolCanExpand ? AddObjectToPool(Run.Random.Pick(PoolTemplates)) : null;
    }

    public virtual GameObject AddObjectToPool(GameObject template)
    {
        var made = template.Copy(_poolParent);
        (made.Shown, made.Name) = (false, template.Name);
        _pooledObjects.Add(made);
        return made;
    }

    /// <summary>The first free one of this name; none if the pool has none and doesn't grow, or doesn't know it.</summary>
    public virtual GameObject? GetPooledObjectOfType(string type)
    {
        GameObject? last = null;
        foreach (var pooled in _pooledObjects)
            if (pooled.Name == type)
            {
                if (!pooled.Shown)
                    return pooled;

                last = pooled;
            }

        if (last is null || !PoolCanExpand)
            return null;

        var made = last.Copy(last.Parent!);
        made.Shown = false;
        _pooledObjects.Add(made);
        return made;
    }
}
