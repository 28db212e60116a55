using System.Text.RegularExpressions;

namespace Lumenwise.Game.Reading;

/// <summary>How texts stand on pages for those who begin to read.</summary>
internal static partial class Sentences
{
    /// <summary>Each sentence begins a line.</summary>
    public static string OnLines(this string text) => End().Replace(text, "<br>");

    /// <summary>Few words stand there in large letters: as large as they can be without another line.</summary>
    public static void Write(this Label label, string text, float usual, float largest)
    {
        (label.text, label.size) = (text, usual);
        for (var lines = Lines(); label.size < largest && Lines() <= lines && Height() <= label.Bounds.Size.Y;)
            label.size++;
        label.size = Math.Max(usual, label.size - 1);

        float Height() => label.Measure(label.Bounds.Size.X).Y;
        int Lines() => (int)MathF.Round(Height() / (label.size * label.lineHeight));
    }

    [GeneratedRegex(@"(?<=[.!?]”?) (?=[A-Z“])")]
    private static partial Regex End();
}
