using System.Text;
using System.Text.RegularExpressions;

namespace Lumenwise.Cloud.Documents;

internal static partial class PathPart
{
    private const int LongestInBytes = 1500;

    /// <summary>Names come from players and from other accounts. One must never lead to another place.</summary>
    public static string Checked(string name) => CanBe(name) ? name : throw CloudException.Invalid($"\"{name}\" can't be the name of a document.");

    public static bool CanBe(string name) =>
        name is not ("" or "." or "..") && !name.Contains('/') && !Reserved().IsMatch(name) && Encoding.UTF8.GetByteCount(name) <= LongestInBytes;

    [GeneratedRegex(@"^__.*__\z", RegexOptions.Singleline)]
    private static partial Regex Reserved();
}
