using System.Text.Json;

namespace Lumenwise.Game.Saves;

/// <summary>One piece of progress that is kept beside the save slots, as a text of its own for each profile and slot.</summary>
/// <param name="Name">The end of its key.</param>
/// <param name="Kind">What its copy in the cloud is; some have none.</param>
/// <param name="Save">Gives what is there now, as text.</param>
/// <param name="Load">Puts it back. An empty text is a profile that has done nothing of it yet.</param>
internal sealed record KeptList(string Name, FirestoreData? Kind, Func<string> Save, Action<string> Load)
{
    /// <summary>How a list is stored that has nothing in it.</summary>
    public const string Nothing = """{"Items":[]}""";

    /// <summary>The name of its document in the cloud, if it has one of its own.</summary>
    public string? Document => Kind switch
    {
        null => null,
        FirestoreData.GoalsData => "goalsRememberData",
        FirestoreData.BackPackData => "backpackData",
        var kind => JsonNamingPolicy.CamelCase.ConvertName($"{kind}"),
    };

    /// <summary>Whether a stored text can be read.</summary>
    public Func<string, bool> IsWhole { get; private init; } = _ => true;

    /// <summary>A list of records. Loading replaces all of it.</summary>
    public static KeptList Of<T>(string name, FirestoreData? kind, Func<List<T>> get, Action<List<T>> set) =>
        new(name, kind, () => TextOf(get()), text => set(ListOf<T>(text)))
        {
            IsWhole = text => Records.Read<Wrapped<T>>(text) is not null,
        };

    /// <summary>The same for a list that grows with the game. Loading gives back what isn't known here: it is kept for the version that has written it.</summary>
    public static KeptList Growing<T>(string name, FirestoreData? kind, Func<List<T>> get, Func<List<T>, List<T>> set)
    {
        List<T> unknown = [];
        return Of<T>(name, kind, () => [.. get(), .. unknown], saved => unknown = set(saved));
    }

    /// <summary>A single record.</summary>
    public static KeptList One<T>(string name, FirestoreData? kind, Func<T> get, Action<T> set) where T : class, new() =>
        new(name, kind, () => Records.ToText(get()), text => set(Records.Read<T>(text) ?? new T()))
        {
            IsWhole = text => Records.Read<T>(text) is not null,
        };

    /// <summary>The records of a text; none if it is no such text.</summary>
    public static List<T> ListOf<T>(string text) => ReadAll<T>(text) ?? [];

    /// <summary>The same, but without even an empty list if it is no such text.</summary>
    public static List<T>? ReadAll<T>(string text) => Records.Read<Wrapped<T>>(text)?.Items;

    public static string TextOf<T>(List<T> items) => Records.ToText(new Wrapped<T> { Items = items });

    /// <summary>How lists are stored: {"Items":[...]}.</summary>
    private sealed class Wrapped<T>
    {
        public List<T> Items = [];
    }
}
