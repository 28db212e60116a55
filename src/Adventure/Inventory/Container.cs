namespace Lumenwise.Adventure.Inventory;

/// <summary>A cupboard or a chest that holds items. If it has pictures for "open" and "shut", they change with it.</summary>
public sealed class Container : Component
{
    private static readonly PerRun<Action<Container>?> opened = new();
    private static readonly PerRun<Action<Container>?> closed = new();
    private static readonly PerRun<Action<Container>?> changed = new();
    private static readonly PerRun<Action<int>?> taken = new();

    public List<ItemCount> entries = [];

    public static ref Action<Container>? Opened => ref opened.Value;
    public static ref Action<Container>? Closed => ref closed.Value;

    /// <summary>Something was put in or taken out.</summary>
    public static ref Action<Container>? Changed => ref changed.Value;

    /// <summary>Told the item that the player takes out, while it is still counted.</summary>
    public static ref Action<int>? Taken => ref taken.Value;

    public bool IsOpen { get; private set; }

    /// <summary>Raises the count of the first entry with this item, or adds one.</summary>
    public void Add(int id)
    {
        if (entries.Find(entry => entry.id == id) is { } known)
            known.count++;
        else
            entries.Add(new ItemCount { id = id });
        Changed?.Invoke(this);
    }

    /// <summary>Takes one out, if there is one.</summary>
    public void Take(int id)
    {
        if (entries.Find(entry => entry.id == id) is not { } entry)
            return;

        Taken?.Invoke(id);
        if (--entry.count <= 0)
            entries.Remove(entry);
        Changed?.Invoke(this);
    }

    [Callable]
    public void Open()
    {
        if (IsOpen)
            return;

        IsOpen = true;
        Show("open");
        Opened?.Invoke(this);
    }

    [Callable]
    public void Close()
    {
        if (!IsOpen)
            return;

        IsOpen = false;
        Show("shut");
        Closed?.Invoke(this);
    }

    protected override void OnDisabled() => Close();

    private void Show(string state)
    {
        if (Object.Get<Guise>() is { } guise && guise.Has(state))
            guise.Become(state);
    }
}
