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
    public override GameObject? GetAnyPooledObject() =>
        _pooledObjects.FindAll(static pooled => pooled.IsFree) is { Count: > 0 } free ? Run.Random.Pick(free)
        : PoolCanExpand ? AddObjectToPool(Run.Random.Pick(PoolTemplates))
        : null;

    public virtual GameObject AddObjectToPool(GameObject template) => _pooledObjects.Keep(template.Copy(_poolParent));

    /// <summary>The first free one of this name; none if the pool has none and doesn't grow, or doesn't know it.</summary>
    public virtual GameObject? GetPooledObjectOfType(string type) => _pooledObjects.FindFree(static pooled => pooled.Name, type) ?? (PoolCanExpand ? MakeMore(type) : null);

    private GameObject? MakeMore(string type) => _pooledObjects.FindLast(pooled => pooled.Name == type) is { } last ? _pooledObjects.Keep(last.Copy(last.Parent!)) : null;
}
