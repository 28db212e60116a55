using System.Text;

namespace Lumenwise.Speaking;

/// <summary>How 143,000 words sound. The list is searched as it lies in its file, so it takes no time to load.</summary>
internal static unsafe class WordList
{
    private static readonly UnmanagedMemoryStream file = Model.Open("words.tsv");

    // "read" and a tab, then the sounds; the lines are in the order of their bytes.
    private static ReadOnlySpan<byte> Lines => new(file.PositionPointer, (int)file.Length);

    /// <summary>The usual sounds; then, where they differ, those before a rest and those before a vowel. None for an unknown word.</summary>
    public static string[]? Find(string word)
    {
        var key = Encoding.UTF8.GetBytes(word + '\t');
        for (int from = 0, to = Lines.Length; from < to;)
        {
            var start = Lines[..((from + to) / 2)].LastIndexOf((byte)'\n') + 1;
            var line = Lines[start..];
            var length = line.IndexOf((byte)'\n');
            line = line[..length];
            if (line.StartsWith(key))
                return Encoding.UTF8.GetString(line[key.Length..]).Split('\t');

            if (line.SequenceCompareTo(key) < 0)
                from = start + length + 1;
            else
                to = start;
        }

        return null;
    }
}
