using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Lumenwise.Game.Accounts;

/// <summary>Keys that are mailed to grown-ups: a word of a list and two digits, like "acorn42".</summary>
public static class KeyWords
{
    private const int FirstNumber = 10;
    private const int NumbersEnd = 100;
    private const char FirstWide = '\uFF01'; // "!", and so on as in ASCII
    private const char LastWide = '\uFF5E';

    /// <summary>Draws a key from a file with a word a line.</summary>
    public static string Draw(string file)
    {
        var text = Encoding.UTF8.GetString(Run.Current.Content.Read(file) ?? throw new ContentException($"There are no words for keys in {file}."));
        var words = text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        return Plain($"{words[RandomNumberGenerator.GetInt32(words.Length)]}{RandomNumberGenerator.GetInt32(FirstNumber, NumbersEnd)}");
    }

    /// <summary>A key as it was mailed, however it is typed: in capitals, with blanks, with letters that look like its digits, on a keyboard with other digits or with the wide letters of Japan.</summary>
    public static string Plain(string typed)
    {
        var letters = string.Concat(typed.Where(letter => !char.IsWhiteSpace(letter)).Select(ToAscii)).ToLowerInvariant();
        var digits = Math.Max(letters.Length - 2, 0);
        return letters[..digits] + letters[digits..].Replace('o', '0').Replace('l', '1').Replace('i', '1');
    }

    private static char ToAscii(char letter) =>
        CharUnicodeInfo.GetDecimalDigitValue(letter) is >= 0 and var digit ? (char)('0' + digit)
        : letter is >= FirstWide and <= LastWide ? (char)(letter - FirstWide + '!')
        : letter;
}
