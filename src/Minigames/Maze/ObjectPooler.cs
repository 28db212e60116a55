namespace Mirewold;

/// <summary>Keeps small things of several kinds, asked for by their tags.</summary>
public sealed class ObjectPooler : Singleton<ObjectPooler>
{
    public List<ObjectPoolItem> itemsToPool = [];

    private readonly List<GameObject> pooledObjects = [];

    /// <summary>A hidden one of this kind; none if all are in use and the kind doesn't grow.</summary>
    public GameObject? GetPooledObject(string tag) => pooledObjects.FindFree(static pooled => pooled.Tag, tag) ?? MakeMore(tag);

    protected override void OnFirstFrame()
    {
        foreach (var item in itemsToPool)
            for (var i = 0; i < item.amountToPool; i++)
                Make(item);
    }

    private GameObject? MakeMore(string tag) => itemsToPool.Find(item => item.shouldExpand && item.objectToPool.Tag == tag) is { } growing ? Make(growing) : null;

    private GameObject Make(ObjectPoolItem item) => pooledObjects.Keep(item.objectToPool.Copy(Object));
}

/// <summary>A kind of thing to keep.</summary>
public sealed class ObjectPoolItem
{
    public required GameObject objectToPool;
    public int amountToPool;

    /// <summary>If all are in use, one more is made.</summary>
    public bool shouldExpand;
}
