using System.Text;

namespace Lumenwise.Engine.Content.Checks;

/// <summary>All numbers that saves know something by, with what bore them ever since: one that was given up can't be given to something else.</summary>
public sealed class Numbers
{
    private readonly Dictionary<(string Kind, int Number), string> given = [];
    private readonly HashSet<(string Kind, int Number)> taken = [];

    private readonly Numbers? below;

    /// <param name="file">A line for each, such as "object 1201 Broiler".</param>
    /// <param name="below">Those of the content that lies below.</param>
    internal Numbers(byte[]? file, Numbers? below = null)
    {
        this.below = below;
        foreach (var line in Encoding.UTF8.GetString(file ?? []).Split('\n', StringSplitOptions.RemoveEmptyEntries))
            if (line.Split(' ', 3) is [var kind, var number, var name])
                given.Add((kind, int.Parse(number)), name.Trim());
    }

    /// <summary>The lines that the file lacks.</summary>
    internal List<string> New { get; } = [];

    /// <summary>The file as it should be.</summary>
    public override string ToString() =>
        string.Concat(given.OrderBy(line => line.Key).Select(line => $"{line.Key.Kind} {line.Key.Number} {line.Value}\n"));

    /// <summary>Whether something that was read bears it, not only something that is gone.</summary>
    internal bool Knows(string kind, int number) => taken.Contains((kind, number)) || below?.Knows(kind, number) == true;

    /// <summary>What is wrong with it, or none.</summary>
    /// <param name="keepsName">Saves know it by its name, too.</param>
    internal string? Take(string kind, int number, string name, bool keepsName = false)
    {
        if (!taken.Add((kind, number)))
            return $"{kind} {number} is there twice: give one of them a number of its own";

        if (given.TryAdd((kind, number), name))
            New.Add($"{kind} {number} {name}");
        if (given[(kind, number)] is var before && before == name)
            return null;

        return keepsName
            ? $"{kind} {number} was {before}, and saves know it by that name, too: it keeps it. If {name} is something else, give it a number of its own"
            : $"{kind} {number} was {before}: give {name} a number of its own, or, if it is the same thing, change its name in {ContentCheck.NumbersFile}";
    }
}
