/*
 * Turns a script of key=value lines into objects under the box's content. Write takes the lines in
 * order and gives them to Obey, which either changes the pen (colour, size, scale, place and so
 * on) or adds texts and pictures with the pen as it is then, so a setting counts only for what
 * follows it. The pen's y begins at half the box's height and sinks. GoDown adds the same way to
 * the box's contentHeight, on which scrolling relies.
 */
using System.Globalization;

namespace Corvane.SimpleGameUI;

/// <summary>Writes a page from its top to its end.</summary>
internal sealed class PageWriter(ScrollBox box)
{
    private const int UsualSize = 32;

    private Color colour = Color.White;
    private string font = "";
    private int fontSize = UsualSize;
    private int imageRowSpacing = 8;
    private float lineSpacing = 1;
    private float rotation;
    private float scale = 1;
    private int textBorders;
    private bool textCropping = true;
    private bool verticalSpacing = true;
    private float x;
    private float y = box.Size.Y / 2;

    public void Write(string script)
    {
        foreach (var line in script.Trim().Replace('\r', '\n').Split('\n'))
            try
            {
                // The place, the font and the spacings outlast a reset.
                if (line == "reset")
                    (fontSize, rotation, colour, scale) = (UsualSize, 0, Color.White, 1);
                else if (line.Split('=') is [var key, var value] && !Obey(key, value))
                    return;
            }
            catch (Exception fault) when (fault is FormatException or OverflowException)
            {
                // What was written before this line stays on the page.
                box.Run.Log.Write($"{box.script} ends where it can't be read: {line}");
                return;
            }
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private static int Whole(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>False where a picture is missing: there the page ends.</summary>
    private bool Obey(string key, string value)
    {
        var parts = value.Split(box.dataBreak[0]);
        // With more than one break in the value there is no link, and only the first part is used.
        var link = parts.Length == 2 ? parts[1] : null;
        // A key that isn't listed changes nothing, and the page goes on.
        switch (key)
        {
            // Scaled once, here: with a scale of 2, "x=10" gives 20, and a later scale leaves that
            // as it is.
            case "x": x = Number(value) * scale; break;
            // Moves the pen without touching contentHeight, unlike "y+".
            case "y": y = Number(value) * scale; break;
            case "y+": GoDown(Number(value) * scale); break;
            case "color": TakeColour([.. value.Split(',').Select(Number)]); break;
            case "font": font = value; break;
            case "fontSize": fontSize = Whole(value); break;
            case "imageRowSpacing": imageRowSpacing = Whole(value); break;
            case "lineSpacing": lineSpacing = Number(value); break;
            case "rotation": rotation = Number(value); break;
            case "scale": scale = Number(value); break;
            case "textBorders": textBorders = Whole(value); break;
            case "textCropping": textCropping = value == "true"; break;
            case "verticalSpacing": verticalSpacing = value == "true"; break;
            case "text": AddText(parts[0], link); break;
            case "textAsset": AddText(box.assetBank?.GetTextAsset(parts[0]) ?? "", link); break;
            case "image": return TryAddImage(parts[0], link);
            case "backgroundImage": return TryAddBackground(value);
            case "imageRow": AddRow(value.Split(',')); break;
        }

        return true;
    }

    /// <summary>
    /// Up is positive, so going down lowers y while the page grows. A way below 0 does the reverse.
    /// </summary>
    private void GoDown(float way)
    {
        y -= way;
        box.contentHeight += way;
    }

    /// <summary>
    /// Three numbers keep the present opacity, a fourth one sets it, and with another count the
    /// colour stays.
    /// </summary>
    private void TakeColour(float[] numbers) => colour = numbers switch
    {
        [var red, var green, var blue] => new Color(red, green, blue).Fade(colour.A / 255f),
        [var red, var green, var blue, var opacity] => new Color(red, green, blue).Fade(opacity),
        _ => colour,
    };

    private void AddText(string text, string? link)
    {
        text = text.Replace(box.lineBreak, "\n").Replace("\\n", "\n");
        if (box.allCaps)
            text = text.ToUpperInvariant();
        // Flow parts at blanks only, so a line break within a word stays inside one label. Without
        // cropping, each break begins an entry of its own.
        foreach (var line in textCropping ? Flow(text) : [.. text.Split('\n')])
        {
            var entry = Add(line, link);
            var label = entry.Add(new Label { text = line, size = fontSize, isBold = IsBold, colour = colour, wraps = false, isPlain = true });
            var size = label.Measure();
            if (link is not null)
                entry.Frame!.Size = size;
            Place(entry, size.Y);
        }
    }

    /// <summary>
    /// The font decides only whether letters are bold; an unknown one is plain.
    /// </summary>
    private bool IsBold => box.assetBank?.GetFont(font) is { isBold: true };

    /// <summary>Parts a text into lines that fit, blank by blank.</summary>
    private List<string> Flow(string text)
    {
        var (limit, line) = (box.Size.X - textBorders, "");
        List<string> lines = [];
        foreach (var word in text.Split(' '))
        {
            // With a limit of 100, a line of 60 and a word of 40 make 100, so the word begins the
            // next line. A single word that is too wide isn't cut.
            if (WidthOf(line + word) >= limit)
            {
                lines.Add(line);
                line = "";
            }

            line += word + " ";
        }

        if (line != "")
            lines.Add(line);
        return lines;
    }

    private float WidthOf(string text)
    {
        var width = 0f;
        // By runes, so that a letter made of two chars is measured once.
        foreach (var letter in text.EnumerateRunes())
            width += box.Run.Typeface.Advance(letter.Value, fontSize, IsBold);
        return width;
    }

    private bool TryAddImage(string name, string? link)
    {
        if (box.assetBank?.GetSprite(name) is not { } art)
            return false;

        Place(AddPicture(name, art, link), art.Size.Y);
        return true;
    }

    private bool TryAddBackground(string name)
    {
        if (box.assetBank?.GetSprite(name) is not { } art)
            return false;

        // Not placed, and y stays, so whatever comes next is written as if it weren't there.
        AddPicture(name, art, null);
        return true;
    }

    private void AddRow(string[] names)
    {
        var pictures = names.Select(name => box.assetBank?.GetSprite(name)).OfType<Art>().ToArray();
        // All or none: if one picture is missing, the row is left out and only the line spacing is
        // added.
        if (pictures.Length == names.Length)
        {
            var (sum, height) = (pictures.Sum(art => art.Size.X + imageRowSpacing), pictures.Max(art => art.Size.Y));
            // The centre of the first picture. Two of 100 with a spacing of 8 and a scale of 1
            // make a sum of 216, so they stand at x - 62 and x + 54, with 16 between them.
            var at = pictures.Length > 1 ? x + (pictures[0].Size.X - imageRowSpacing - sum) / 2 * scale : x;
            for (var i = 0; i < pictures.Length; i++)
            {
                // Here y is the top of the row, and all pictures share the middle of the highest
                // one.
                AddPicture(names[i], pictures[i], null).Position = new Vector3(at, y - height / 2 * scale, 0);
                if (i + 1 < pictures.Length)
                    at += (pictures[i].Size.X / 2 + 2 * imageRowSpacing + pictures[i + 1].Size.X / 2) * scale;
            }

            GoDown(height * scale);
        }

        GoDown(lineSpacing * scale);
    }

    private GameObject AddPicture(string name, Art art, string? link)
    {
        var entry = Add(name, link);
        entry.Frame!.Size = art.Size;
        entry.Add(new Image { art = art, colour = colour });
        return entry;
    }

    private GameObject Add(string name, string? link)
    {
        // ScrollBox.SetPosition looks for this name: the line of a text, or the name of a picture.
        GameObject entry = new(name, box.content) { Scale = new Vector3(scale, scale, 1), Turn = rotation };
        entry.Add(new Frame());
        if (link is not null)
        {
            entry.Add(new Button());
            entry.Add(new Link { link = link });
        }

        return entry;
    }

    /// <summary>Half of its height before it, half of it after.</summary>
    private void Place(GameObject entry, float height)
    {
        // A height of 32 with a line spacing of 1 gives 17 before and 17 after, at a scale of 1.
        // Without vertical spacing y stays, so entries can stand side by side.
        var way = verticalSpacing ? (height / 2 + lineSpacing) * scale : 0;
        GoDown(way);
        entry.Position = new Vector3(x, y, 0);
        GoDown(way);
    }
}
