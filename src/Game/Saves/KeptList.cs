namespace Lumenwise.Game.Saves;

/// <summary>One piece of progress that is kept beside the save slots, as a text of its own for each profile and slot.</summary>
/// <param name="Name">The end of its key.</param>
/// <param name="Save">Gives what is there now, as text.</param>
/// <param name="Load">Puts it back. An empty text is a profile that has done nothing of it yet.</param>
internal sealed record KeptList(string Name, Func<string> Save, Action<string> Load)
{
    /// <summary>A list of records. Loading replaces all of it.</summary>
    public static KeptList Of<T>(string name, Func<List<T>> get, Action<List<T>> set) =>
        new(name, () => TextOf(get()), text => set(ListOf<T>(text)));

    /// <summary>A single record.</summary>
    public static KeptList One<T>(string name, Func<T> get, Action<T> set) where T : class, new() =>
        new(name, () => Records.ToText(get()), text => set(Records.Read<T>(text) ?? new T()));

    /// <summary>The records of a text; none if it is no such text.</summary>
    public static List<T> ListOf<T>(string text) => Records.Read<Wrapped<T>>(text)?.Items ?? [];

    public static string TextOf<T>(List<T> items) => Records.ToText(new Wrapped<T> { Items = items });

    /// <summary>How lists are stored: {"Items":[...]}.</summary>
    private sealed class Wrapped<T>
    {
        public List<T> Items = [];
    }
}
