using System.Globalization;

namespace Lumenwise.Engine.Scripts;

/// <summary>The words of a line, read one after another. What stands in quotes or brackets belongs together.</summary>
public sealed class Words(string line)
{
    private readonly List<string> words = Split(Uncommented(line), ' ');
    private int next;

    public bool AreOver => next == words.Count;
    public bool IsNumberNext => IsNumber(out _);

    /// <summary>The next word as it stands, with its quotes.</summary>
    public string Take(string what = "another word")
    {
        var word = Peek(what);
        next++;
        return word;
    }

    /// <summary>The next word, which stays the next one.</summary>
    public string Peek(string what = "another word") => AreOver ? throw new ScriptException($"{what} is missing") : words[next];

    public string TakeText(string what = "a text") => Unquoted(Take(what));

    public double TakeNumber(string what = "a number") =>
        TryTakeNumber(out var number) ? number : throw new ScriptException($"expected {what}, found {Peek(what)}");

    /// <summary>A number, a truth value or a text.</summary>
    public object TakeValue() => TryTakeNumber(out var number) ? number : Take("a value") switch
    {
        "true" => true,
        "false" => false,
        var text => Unquoted(text),
    };

    /// <summary>Goes on only if the next word is a number.</summary>
    public bool TryTakeNumber(out double number)
    {
        var isNumber = IsNumber(out number);
        next += isNumber ? 1 : 0;
        return isNumber;
    }

    /// <summary>Goes on only if the next word is this one.</summary>
    public bool TryTake(string word)
    {
        var isNext = !AreOver && words[next] == word;
        next += isNext ? 1 : 0;
        return isNext;
    }

    /// <summary>Leaves the rest out.</summary>
    public void Skip() => next = words.Count;

    public void End()
    {
        if (!AreOver)
            throw new ScriptException($"{words[next]} is too much");
    }

    /// <summary>Splits wherever the separator stands outside quotes and brackets.</summary>
    internal static List<string> Split(string text, char separator)
    {
        List<string> parts = [""];
        var (isQuoted, depth) = (false, 0);
        foreach (var letter in text)
        {
            isQuoted ^= letter == '"';
            depth += isQuoted ? 0 : letter switch { '[' => 1, ']' => -1, _ => 0 };
            if (letter == separator && !isQuoted && depth == 0)
                parts.Add("");
            else
                parts[^1] += letter;
        }

        return isQuoted ? throw new ScriptException("a closing quote is missing") : parts.FindAll(part => part != "");
    }

    internal static string Unquoted(string word) => word.Replace("\"", "");

    /// <summary>Whether one pair of quotes holds all of it.</summary>
    internal static bool IsQuoted(string word) => word is ['"', .. var inner, '"'] && !inner.Contains('"');

    private bool IsNumber(out double number)
    {
        number = 0;
        return !AreOver && double.TryParse(words[next], CultureInfo.InvariantCulture, out number);
    }

    // A "#" within a word or in quotes is part of it.
    private static string Uncommented(string line)
    {
        var isQuoted = false;
        for (var i = 0; i < line.Length; i++)
        {
            isQuoted ^= line[i] == '"';
            if (line[i] == '#' && !isQuoted && (i == 0 || line[i - 1] == ' '))
                return line[..i];
        }

        return line;
    }
}
