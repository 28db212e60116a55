namespace Lumenwise.Adventure.Inventory;

/// <summary>All things that can be carried or stored.</summary>
[Folder("tables")]
public sealed class ItemTable : Asset
{
    public required List<Item> items;

    /// <summary>None if there is no such item.</summary>
    public Item? Find(int id) => items.Find(item => item.id == id);
}

public sealed class Item : IChecked
{
    /// <summary>Stored in saves: unique, and never given to another item.</summary>
    [Number("item", nameof(label))] public required int id;

    public required string label;
    public int category;
    public Art? picture;

    /// <summary>What it is, for a game that tells kinds of things apart.</summary>
    public string handableType = "";

    /// <summary>For a game whose things don't all go into one bag: where this one goes.</summary>
    public string belongsTo = "";

    /// <summary>What there is to say about it.</summary>
    public string details = "";

    /// <summary>The story will ask for it: the player can't drop it.</summary>
    public bool isKept;

    /// <summary>There are letters on its picture: it is never seen in a mirror.</summary>
    public bool hasLetters;

    public IEnumerable<string> FindMistakes() => Run.Current.Content.NamesOf("HandableType")?.Contains(handableType) != false
        ? []
        : [$"{label} needs a \"handableType\" of its own: \"{handableType}\" is none. Add it to HandableType.cs, as the last"];
}

/// <summary>So many of one item.</summary>
public sealed class ItemCount
{
    [KnownNumber("item")] public int id;
    public int count = 1;
}
