namespace Lumenwise.Adventure.Inventory;

/// <summary>What the player carries.</summary>
public sealed class RuntimeInventory : Component
{
    /// <summary>The number of no item.</summary>
    public const int None = -1;

    public required ItemTable items;

    private List<ItemCount> carried = [];
    private List<ItemCount> unknown = []; // another version has them, and finds them again

    /// <summary>Told after each addition: which item, and how many.</summary>
    public event Action<int, int>? Added;

    /// <summary>What he carries, the first one first.</summary>
    public IReadOnlyList<ItemCount> Carried => carried;

    /// <summary>The item that he uses on the next hotspot.</summary>
    public int Selected { get; set; } = None;

    public int Count(int id) => carried.Find(item => item.id == id)?.count ?? 0;

    /// <summary>There is one player: -1 and 0 both mean him.</summary>
    public void Add(int id, int amount = 1, bool selectAfter = false, int playerID = -1, bool addToFront = false)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(playerID, 0);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(amount);
        if (items.Find(id) is null)
            throw new ArgumentException($"There is no item {id}.");

        if (carried.Find(item => item.id == id) is { } known)
            known.count += amount;
        else
            carried.Insert(addToFront ? 0 : carried.Count, new ItemCount { id = id, count = amount });
        if (selectAfter)
            Selected = id;
        Added?.Invoke(id, amount);
    }

    /// <summary>Takes away so many, or as many as there are.</summary>
    public void Remove(int id, int amount = 1)
    {
        if (carried.Find(item => item.id == id) is not { } known)
            return;

        known.count -= amount;
        if (known.count > 0)
            return;

        carried.Remove(known);
        if (Selected == id)
            Selected = None;
    }

    internal List<ItemCount> Save() => [.. carried.Concat(unknown).Select(item => new ItemCount { id = item.id, count = item.count })];

    internal void Restore(List<ItemCount> saved)
    {
        (carried, unknown) = Sort(saved);
        Selected = None;
    }

    /// <summary>Saved items: those that there are, and those that only another version has.</summary>
    internal (List<ItemCount> Known, List<ItemCount> Unknown) Sort(List<ItemCount> saved) =>
        (saved.FindAll(item => items.Find(item.id) is not null), saved.FindAll(item => items.Find(item.id) is null));
}
