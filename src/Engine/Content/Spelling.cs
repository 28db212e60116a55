namespace Lumenwise.Engine.Content;

/// <summary>Guesses what an author meant.</summary>
internal static class Spelling
{
    /// <summary>The name that is most like this one, to end a message with; nothing if none is much like it.</summary>
    public static string Guess(string name, IEnumerable<string> known)
    {
        var best = known.MinBy(other => Distance(name, other));
        return best is not null && Distance(name, best) <= Math.Max(1, name.Length / 3) ? $": perhaps \"{best}\"" : "";
    }

    /// <summary>How many letters must be put in, taken out or changed. Capitals count for nothing.</summary>
    private static int Distance(string one, string other)
    {
        var costs = Enumerable.Range(0, other.Length + 1).ToArray();
        for (var i = 0; i < one.Length; i++)
        {
            var before = costs[0]++;
            for (var j = 0; j < other.Length; j++)
            {
                var change = before + (char.ToLowerInvariant(one[i]) == char.ToLowerInvariant(other[j]) ? 0 : 1);
                before = costs[j + 1];
                costs[j + 1] = Math.Min(change, Math.Min(before, costs[j]) + 1);
            }
        }

        return costs[^1];
    }
}
