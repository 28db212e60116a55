using System.Text;

namespace Lumenwise.Engine.Content.Checks;

/// <summary>All numbers that saves know something by, with what bore them ever since: one that was given up can't be given to something else.</summary>
public sealed class Numbers
{
    /// <summary>In the content folder: one line each, such as "object 1201 Broiler".</summary>
    internal const string File = "numbers.txt";

    private readonly Dictionary<(string Kind, int Number), string> given = [];
    private readonly HashSet<(string Kind, int Number)> taken = [];

    internal Numbers(byte[]? file)
    {
        foreach (var line in Encoding.UTF8.GetString(file ?? []).Split('\n', StringSplitOptions.RemoveEmptyEntries))
            if (line.Split(' ', 3) is [var kind, var number, var name])
                given.Add((kind, int.Parse(number)), name.Trim());
    }

    /// <summary>Those that the file doesn't have yet.</summary>
    internal SortedSet<string> New { get; } = new(StringComparer.Ordinal);

    /// <summary>What is wrong with it, or none.</summary>
    internal string? Take(string kind, int number, string name)
    {
        if (!taken.Add((kind, number)))
            return $"{kind} {number} is there twice: give one of them a number of its own";

        if (!given.TryGetValue((kind, number), out var before))
            New.Add($"{kind} {number} {name}");
        else if (before != name)
            return $"{kind} {number} was {before}: give {name} a number of its own, or, if it is the same thing, change its name in {File}";
        return null;
    }
}
