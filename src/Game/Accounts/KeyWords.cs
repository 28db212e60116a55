using System.Security.Cryptography;
using System.Text;

namespace Lumenwise.Game.Accounts;

/// <summary>Keys that are mailed to grown-ups: a word of a list and two digits, like "acorn42".</summary>
public static class KeyWords
{
    private const int FirstNumber = 10;
    private const int NumbersEnd = 100;

    /// <summary>Draws a key from a file with a word a line.</summary>
    public static string Draw(string file)
    {
        var text = Encoding.UTF8.GetString(Run.Current.Content.Read(file) ?? throw new ContentException($"There are no words for keys in {file}."));
        var words = text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        return $"{words[RandomNumberGenerator.GetInt32(words.Length)].Replace(" ", "")}{RandomNumberGenerator.GetInt32(FirstNumber, NumbersEnd)}";
    }
}
