namespace Lumenwise.Adventure.Saves;

public sealed class ContainerData : RememberData
{
    public List<ItemCount> entries = [];
}

/// <summary>Remembers what its container holds.</summary>
public sealed class RememberContainer : Remember<ContainerData>
{
    private Container Container => Object.Get<Container>()!;

    protected override void Save(ContainerData data) => data.entries = Container.entries;
    protected override void Restore(ContainerData data) => Container.entries = data.entries;
}
