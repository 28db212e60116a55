namespace Mirewold;

/// <summary>Keeps small things that come and go all the time. One that is hidden is free.</summary>
public sealed class ObjectPooler : Singleton<ObjectPooler>
{
    public List<ObjectPoolItem> itemsToPool = [];

    private readonly List<GameObject> pooledObjects = [];

    /// <summary>A hidden one of this kind; none if all are in use and the kind doesn't grow.</summary>
    public GameObject? GetPooledObject(string tag)
    {
        foreach (var pooled in pooledObjects)
            if (!pooled.IsActive && pooled.Tag == tag)
                return pooled;

        return itemsToPool.Find(item => item.objectToPool.Tag == tag && item.shouldExpand) is { } growing ? Make(growing) : null;
    }

    protected override void OnFirstFrame()
    {
        foreach (var item in itemsToPool)
            for (var i = 0; i < item.amountToPool; i++)
                Make(item);
    }

    private GameObject Make(ObjectPoolItem item)
    {
        var made = item.objectToPool.Copy(Object);
        made.Shown = false;
        pooledObjects.Add(made);
        return made;
    }
}

/// <summary>A kind of thing to keep.</summary>
public sealed class ObjectPoolItem
{
    public required GameObject objectToPool;
    public int amountToPool;

    /// <summary>If all are in use, one more is made.</summary>
    public bool shouldExpand;
}
