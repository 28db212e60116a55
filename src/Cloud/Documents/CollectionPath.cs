using System.Security.Cryptography;

namespace Lumenwise.Cloud.Documents;

/// <summary>Where documents of one kind lie side by side.</summary>
public sealed class CollectionPath
{
    private const string IdLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    private const int IdLength = 20;

    internal CollectionPath(DocumentPath? owner, string name)
    {
        Owner = owner;
        Name = PathPart.Checked(name);
    }

    public string Name { get; }

    /// <summary>The document that the collection lies under; none at the root.</summary>
    internal DocumentPath? Owner { get; }

    /// <summary>As it stands in an address, with a slash before it.</summary>
    internal string Address => $"{Owner?.Address}/{Uri.EscapeDataString(Name)}";

    /// <summary>Whether a document here can have this id.</summary>
    public static bool CanHold(string id) => PathPart.CanBe(id);

    /// <summary>Throws a <see cref="CloudException"/> for an id that would lead elsewhere.</summary>
    public DocumentPath Document(string id) => new(this, id);

    /// <summary>A document that does not exist yet, with an id that nothing else has.</summary>
    public DocumentPath NewDocument() => new(this, RandomNumberGenerator.GetString(IdLetters, IdLength));

    public override string ToString() => $"{Owner}/{Name}".TrimStart('/');
}
