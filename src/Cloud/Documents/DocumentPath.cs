namespace Lumenwise.Cloud.Documents;

/// <summary>Where a document is, whether it exists or not.</summary>
public sealed class DocumentPath
{
    private readonly CollectionPath collection;

    internal DocumentPath(CollectionPath collection, string id)
    {
        this.collection = collection;
        Id = PathPart.Checked(id);
    }

    public string Id { get; }

    /// <summary>As it stands in an address, with a slash before it.</summary>
    internal string Address => $"{collection.Address}/{Uri.EscapeDataString(Id)}";

    public CollectionPath Collection(string name) => new(this, name);

    public override string ToString() => $"{collection}/{Id}";
}
