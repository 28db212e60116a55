namespace Lumenwise.Minigames.WordWheel.Letters;

/// <summary>All words that a child may find: those that aren't on the board go into the jar.</summary>
public sealed class ExtraWordUtil : Component
{
    private static readonly PerRun<string[]?> words = new();

    private readonly Lock lockHelper = new();

    public static ExtraWordUtil instance => ExtraWordUtil.Instance;

    /// <summary>In capitals, in the order of their letters' numbers. Read once.</summary>
    public static ref string[]? extraWordList => ref words.Value;

    public bool isExtraWord(string word) => BinarySearch(0, extraWordList!.Length - 1, word.ToUpperInvariant()) >= 0;

    /// <summary>Where the word is, or -1.</summary>
    public int BinarySearch(int left, int right, string value)
    {
        while (left <= right)
        {
            var mid = left + (right - left) / 2;
            switch (string.CompareOrdinal(extraWordList![mid], value))
            {
                case > 0: right = mid - 1; break;
                case < 0: left = mid + 1; break;
                default: return mid;
            }
        }

        return -1;
    }

    public void setExtraWordList()
    {
        if (extraWordList is not null)
            return;

        lock (lockHelper)
            extraWordList ??= loadExtraWords("levels/extra_word.txt");
    }

    public static string[] loadExtraWords(string path) =>
        System.Text.Encoding.UTF8.GetString(Run.Current.Content.Read(path) ?? throw new ContentException($"{path}: it is missing."))
            .Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);

    protected override void OnCreated() => setExtraWordList();
}
