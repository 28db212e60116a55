namespace Lumenwise.Adventure.Saves;

public sealed class ContainerData : RememberData
{
    public List<ItemCount> entries = [];
}

/// <summary>Remembers what its container holds.</summary>
public sealed class RememberContainer : Remember<ContainerData>
{
    private List<ItemCount> unknown = []; // another version has them, and finds them again

    private Container Container => Object.Get<Container>()!;

    protected override void Save(ContainerData data) => data.entries = [.. Container.entries, .. unknown];
    protected override void Restore(ContainerData data) => (Container.entries, unknown) = RuntimeInventory.Instance.Sort(data.entries);
}
