/*
 * Brings each overload of d and e down to its string version, which writes to the log of
 * Run.Current, with e marking the line as an error.
 */
namespace Mirewold;

/// <summary>Writes to the game's log: plain lines, and errors.</summary>
public static class Logger
{
    public static void d(string message) => Run.Current.Log.Write(message);

    public static void d(object[] data) => d(Join(data));

    public static void d(DateTime time) => d($"{time}");

    public static void d(string title, IEnumerable<int> numbers) => d($"{title}: {string.Join(" - ", numbers)}");

    public static void e(string message) => Run.Current.Log.Write(message, LogType.Error);

    public static void e(object[] data) => e(Join(data));

    /// <summary>
    /// A space follows each item, the last one too: "a" and 1 give "a 1 ".
    /// </summary>
    private static string Join(object[] data) => string.Concat(data.Select(item => $"{item} "));
}
