/*
 * Splits a text into items in one pass from left to right, each stamped with the style in force
 * where it stands. Read offers every stretch from a '<' to the next '>' to TakeTag, and what that
 * refuses goes in letter by letter. An opening tag puts the style before it on a stack, and its
 * closing tag brings that style back. Links wait in one list and are finished into another, whose
 * count tells which is closed next.
 */
using System.Globalization;
using System.Text;

namespace Lumenwise.Engine.Text;

/// <summary>Takes a text with tags apart: letters and little pictures, each with its style.</summary>
internal sealed class TextReader
{
    private readonly Bundle content;
    private readonly List<(string Tag, TextStyle Before)> open = [];
    /// <summary>
    /// Start counts in the shown text, not in the written one, so tags and pictures don't shift it.
    /// </summary>
    private readonly List<(string Id, int Start)> links = [];
    private readonly StringBuilder shown = new();
    private TextStyle style;

    private TextReader(Bundle content, TextStyle style) => (this.content, this.style) = (content, style);

    public List<TextItem> Items { get; } = [];
    public List<TextLink> Links { get; } = [];

    public static TextReader Read(string text, Bundle content, TextStyle style, bool hasTags)
    {
        var reader = new TextReader(content, style);
        for (var i = 0; i < text.Length;)
        {
            if (hasTags && text[i] == '<' && text.IndexOf('>', i) is var end and > 0 && reader.TakeTag(text[(i + 1)..end], i))
            {
                i = end + 1;
                continue;
            }

            // A pair of surrogates becomes one letter and takes two steps; a lone half passes as
            // it is, for Add to replace.
            var letter = char.IsSurrogatePair(text, i) ? char.ConvertToUtf32(text, i) : text[i];
            if (letter != '\r')
                reader.Add(letter, null, i);
            i += letter > char.MaxValue ? 2 : 1;
        }

        while (reader.links.Count > reader.Links.Count) // a last one that nobody closed
            reader.CloseLink();
        return reader;
    }

    private void Add(int letter, Art? picture, int index)
    {
        // Without this the Rune below would throw.
        if (!Rune.IsValid(letter))
            letter = Rune.ReplacementChar.Value; // half an emoji
        // A picture comes as a blank with a picture and stays out of the shown text, so a link's
        // text leaves it out.
        Items.Add(new TextItem(letter, picture, style, index));
        if (picture is null)
            shown.Append(new Rune(letter));
    }

    // What only looks like a tag is text.
    private bool TakeTag(string tag, int index)
    {
        if (tag is ['/', .. var ended])
            return Close(ended);

        // For sprite name="x" the name is sprite and the value name="x, as the last quote is
        // trimmed here and the first one only in the case below.
        var (name, value) = tag.IndexOfAny(['=', ' ']) is var cut and > 0 ? (tag[..cut], tag[(cut + 1)..].Trim(' ', '"', '/')) : (tag.TrimEnd('/', ' '), "");
        switch (name)
        {
            case "br":
                Add('\n', null, index);
                return true;
            case "sprite" when value.StartsWith("name="):
                Add(' ', FindPicture(value["name=".Length..].Trim('"')), index);
                return true;
            case "b":
                return Open(name, style with { IsBold = true });
            case "u":
                return Open(name, style with { IsUnderlined = true });
            case "color" when Colours.Parse(value) is { } colour:
                return Open(name, style with { Colour = colour });
            case "size" when Measure(value, style.Size) is { } size:
                return Open(name, style with { Size = size });
            case "voffset" when Measure(value, style.Size) is { } rise:
                return Open(name, style with { Rise = rise });
            // A percentage is of the line height in force, all else of the letters: at size 20 and
            // line height 1.4, "150%" gives 42 and is kept as 2.1, "1.5em" gives 30 and is kept as
            // 1.5.
            case "line-height" when Measure(value, value.EndsWith('%') ? style.LineHeight * style.Size : style.Size) is { } height:
                return Open(name, style with { LineHeight = height / style.Size });
            case "link":
                links.Add((value, shown.Length));
                return Open(name, style with { Link = links.Count - 1 });
            default:
                return false;
        }
    }

    private bool Open(string tag, TextStyle next)
    {
        open.Add((tag, style));
        style = next;
        return true;
    }

    private bool Close(string tag)
    {
        var last = open.FindLastIndex(opened => opened.Tag == tag);
        // With nothing to close, a known tag is swallowed and an unknown one, such as "</i>",
        // stays as text.
        if (last < 0)
            return tag is "b" or "u" or "color" or "size" or "voffset" or "line-height" or "link";

        if (tag == "link")
            CloseLink();
        // Tags opened within this one end with it: after "<b><u></b>" neither holds.
        style = open[last].Before;
        open.RemoveRange(last, open.Count - last);
        return true;
    }

    private void CloseLink()
    {
        // Finished in the order they were opened, so a link's place in Links is the number its
        // letters carry.
        var (id, start) = links[Links.Count];
        Links.Add(new TextLink(Links.Count, id, shown.ToString(start, shown.Length - start)));
    }

    // "ui/glyphs#home" is any picture; those made for texts need only their own name.
    private Art FindPicture(string name) =>
        content.Find<Art>(name.Contains('#') ? name : $"ui/text#{name}") ?? throw new ContentException($"There is no picture \"{name}\" for a text.");

    /// <summary>"40", "50%" or "1.45em".</summary>
    private static float? Measure(string value, float whole)
    {
        // Of 40, "50%" is 20 and "1.5em" is 60. What is no number gives null, and its tag is then
        // shown as text.
        var number = value.TrimEnd('%', 'e', 'm');
        return !float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out var amount) ? null
            : value.EndsWith('%') ? amount / 100 * whole
            : value.EndsWith("em") ? amount * whole
            : amount;
    }
}

/// <summary>A letter, or a picture as large as one.</summary>
/// <param name="Index">Where it stands in the written text, tags included.</param>
internal readonly record struct TextItem(int Letter, Art? Picture, TextStyle Style, int Index);
