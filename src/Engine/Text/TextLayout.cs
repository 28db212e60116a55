using System.Runtime.InteropServices;

namespace Lumenwise.Engine.Text;

public enum Align { Left, Middle, Right }

public enum Rise { Top, Middle, Bottom }

/// <summary>A text with every letter in its place: what is drawn, measured and hit is one and the same.</summary>
public sealed class TextLayout
{
    // Capitals stand in the middle of their line.
    private const float BaselineBelowMiddle = 0.34f;
    private const float PictureSize = 1.2f;

    private readonly List<TextItem> items;
    private readonly List<PlacedLetter> letters = [];
    private readonly List<Line> lines = [];
    private readonly Typeface typeface;

    private TextLayout(Typeface typeface, TextReader text) => (this.typeface, items, Links) = (typeface, text.Items, text.Links);

    public IReadOnlyList<TextLink> Links { get; }
    public ReadOnlySpan<PlacedLetter> Letters => CollectionsMarshal.AsSpan(letters);

    /// <summary>From the first line's top to the last one's foot, as wide as the widest.</summary>
    public Vector2 Size { get; private set; }

    public int LineCount => lines.Count;

    /// <summary>A word was too long for its line.</summary>
    public bool HasCutWord { get; private set; }

    /// <summary>Where a letter would begin that is written before this one, or behind the last: in the middle of its line's height.</summary>
    public Vector2 PlaceBefore(int item)
    {
        var line = lines[lines.FindLastIndex(line => line.First <= item)];
        var x = line.Left;
        for (var i = line.First; i < Math.Min(item, line.End); i++)
            x += Advance(items[i]);
        return new Vector2(x, line.Top - line.Height / 2);
    }

    /// <summary>The letter before which one would be written that comes to this point.</summary>
    public int ItemAt(Vector2 point)
    {
        var line = lines[Math.Max(lines.FindLastIndex(line => line.Top > point.Y), 0)];
        var (item, x) = (line.First, line.Left);
        while (item < line.End && x + Advance(items[item]) / 2 < point.X)
            x += Advance(items[item++]);
        return item;
    }

    /// <summary>Lines may break between words where the box ends. A box without width never ends.</summary>
    internal static TextLayout Of(TextReader text, Typeface typeface, Box box, Align align, Rise rise, bool wraps)
    {
        var layout = new TextLayout(typeface, text);
        layout.Break(wraps && box.Size.X > 0 ? box.Size.X : float.PositiveInfinity);
        layout.Stand(box, align, rise);
        return layout;
    }

    private float Advance(TextItem item) => item switch
    {
        { Letter: '\n' } => 0,
        { Picture: { } picture } => item.Style.Size * PictureSize * picture.Size.X / picture.Size.Y,
        _ => typeface.Advance(item.Letter, item.Style.Size, item.Style.IsBold),
    };

    private void Break(float width)
    {
        var (first, nextWord, x) = (0, 0, 0f);
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i].Letter == '\n')
            {
                AddLine(first, i);
                (first, nextWord, x) = (i + 1, i + 1, 0);
                continue;
            }

            var isBlank = items[i] is { Letter: ' ', Picture: null };
            var advance = Advance(items[i]);
            if (x + advance > width + 0.01f && !isBlank && i > first)
            {
                HasCutWord |= nextWord == first;
                var next = nextWord == first ? i : nextWord;
                AddLine(first, next);
                (first, nextWord, x, i) = (next, next, 0, next - 1);
                continue;
            }

            x += advance;
            if (isBlank)
                nextWord = i + 1;
        }

        AddLine(first, items.Count);
    }

    private void AddLine(int first, int end)
    {
        var (width, inked, height, size) = (0f, 0f, 0f, 0f);
        for (var i = first; i < end; i++)
        {
            width += Advance(items[i]);
            if (items[i] is not { Letter: ' ', Picture: null })
                inked = width;
            size = Math.Max(size, items[i].Style.Size);
            height = Math.Max(height, items[i].Style.Size * items[i].Style.LineHeight);
        }

        if (first == end && items.Count > 0)
        {
            var style = items[Math.Min(first, items.Count - 1)].Style;
            (size, height) = (style.Size, style.Size * style.LineHeight);
        }

        lines.Add(new Line(first, end, inked, height, size));
        Size = new Vector2(Math.Max(Size.X, inked), Size.Y + height);
    }

    private void Stand(Box box, Align align, Rise rise)
    {
        var top = rise switch
        {
            Rise.Top => box.Max.Y,
            Rise.Middle => box.Middle.Y + Size.Y / 2,
            _ => box.Min.Y + Size.Y,
        };
        for (var number = 0; number < lines.Count; number++)
        {
            var line = lines[number];
            var x = align switch
            {
                Align.Left => box.Min.X,
                Align.Middle => box.Middle.X - line.Width / 2,
                _ => box.Max.X - line.Width,
            };
            lines[number] = line with { Left = x, Top = top };
            var baseline = top - line.Height / 2 - line.Size * BaselineBelowMiddle;
            for (var i = line.First; i < line.End; i++)
            {
                var (item, style, advance) = (items[i], items[i].Style, Advance(items[i]));
                var at = new Vector2(x, baseline + style.Rise);
                var letter = item.Picture is null ? typeface.Find(item.Letter, style.Size, style.IsBold) : null;
                letters.Add(new PlacedLetter(
                    item.Index,
                    item.Letter,
                    number,
                    at,
                    new Box(new Vector2(x, top - line.Height), new Vector2(x + advance, top)),
                    (Look?)letter ?? item.Picture,
                    letter is null ? PictureBox(at, advance, style.Size) : new Box(at + letter.Box.Min, at + letter.Box.Max),
                    style.Size,
                    style.Colour,
                    style.IsUnderlined,
                    style.Link));
                x += advance;
            }

            top -= line.Height;
        }
    }

    private static Box PictureBox(Vector2 at, float width, float size) =>
        Box.Around(at + new Vector2(width / 2, size * BaselineBelowMiddle), new Vector2(width, size * PictureSize));

    /// <param name="End">The item after its last.</param>
    private readonly record struct Line(int First, int End, float Width, float Height, float Size, float Left = 0, float Top = 0);
}

/// <summary>One letter of a text, or a little picture in it. All in view points, y up, as the text's object sees it.</summary>
/// <param name="Index">Where it stands in the written text, tags included.</param>
/// <param name="At">The point of the baseline where it begins.</param>
/// <param name="Box">Its share of the line: what a finger hits.</param>
/// <param name="Look">None for a blank.</param>
/// <param name="Ink">What the look fills.</param>
/// <param name="Colour">None for the label's own.</param>
/// <param name="Link">Number of its link; -1 for none.</param>
public readonly record struct PlacedLetter(
    int Index, int CodePoint, int Line, Vector2 At, Box Box, Look? Look, Box Ink, float Size, Color? Colour, bool IsUnderlined, int Link);
