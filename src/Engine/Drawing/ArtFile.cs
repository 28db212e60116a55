using System.Globalization;
using System.Xml;

namespace Lumenwise.Engine.Drawing;

/// <summary>An SVG file. Each of its top-level groups is a picture of its own.</summary>
public sealed class ArtFile
{
    private readonly Dictionary<string, Piece> byName;
    private readonly bool isChecked;

    /// <summary>With the content check beside it, which tells of wrong numbers, it reads on without them.</summary>
    internal ArtFile(string name, byte[] text, bool isChecked = false)
    {
        (Name, Text, this.isChecked) = (name, text, isChecked);
        try
        {
            (Whole, Pieces) = Read();
        }
        catch (Exception e) when (e is XmlException or FormatException)
        {
            throw new ContentException($"art/{name}.svg:{(e as XmlException)?.LineNumber ?? 1}: {e.Message}");
        }

        byName = Pieces.ToDictionary(piece => piece.Name);
        ShowsPlayer = text.AsSpan().IndexOf("data-worn"u8) >= 0;
    }

    /// <summary>The path within the art folder, without its ending.</summary>
    public string Name { get; }

    public byte[] Text { get; }

    /// <summary>Parts of it are drawn as he looks: <see cref="Costume"/>.</summary>
    public bool ShowsPlayer { get; }

    /// <summary>All of it in one picture.</summary>
    public Art Whole { get; }

    /// <summary>In the order of drawing: the first lies behind.</summary>
    public IReadOnlyList<Piece> Pieces { get; }

    /// <summary>Where an object stands that shows this file in its pieces: a figure on its shadow, a scene on its lower left corner.</summary>
    public Vector2 Foot => Find("shadow")?.Art.Pivot ?? new Vector2(Whole.Corner.X, Whole.Corner.Y + Whole.Size.Y);

    public Piece? Find(string group) => byName.GetValueOrDefault(group);

    private (Art Whole, List<Piece> Pieces) Read()
    {
        List<Piece> pieces = [];
        using var xml = XmlReader.Create(new MemoryStream(Text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore, IgnoreWhitespace = true, IgnoreComments = true });
        xml.MoveToContent();
        var view = Box(xml, "viewBox") ?? throw new FormatException("The file needs a viewBox.");
        var size = new Vector2(view[2], view[3]);
        var whole = new Art { File = this, Corner = new Vector2(view[0], view[1]), Size = size, Pivot = new Vector2(view[0], view[1]) + size / 2 };
        var isOpen = !xml.IsEmptyElement;
        xml.Read();
        while (isOpen && xml.NodeType != XmlNodeType.EndElement)
        {
            if (xml is { NodeType: XmlNodeType.Element, Name: "g" } && xml.GetAttribute("id") is { } id && Box(xml, "data-box") is { } box)
                pieces.Add(ReadPiece(xml, id, box));
            xml.Skip();
        }

        return (whole, pieces);
    }

    private Piece ReadPiece(XmlReader xml, string id, float[] box)
    {
        var (corner, size) = (new Vector2(box[0], box[1]), new Vector2(box[2], box[3]));
        var joint = Numbers(xml, "data-pivot", 2);
        var edges = Numbers(xml, "data-slice", 4);
        var pivot = joint is null ? corner + size / 2 : new Vector2(joint[0], joint[1]);
        return new Piece(
            new Art
            {
                File = this,
                Group = id,
                Corner = corner,
                Size = size,
                Pivot = pivot,
                Edges = edges is null ? null : new Vector4(edges[0], edges[1], edges[2], edges[3]),
                Outlines = Outlines(xml, pivot),
            },
            xml.GetAttribute("data-parent"),
            Numbers(xml, "data-speed", 1)?[0] ?? 1,
            xml.GetAttribute("display") == "none");
    }

    private float[]? Box(XmlReader xml, string attribute) => Numbers(xml, attribute, 4) ?? (isChecked ? new float[4] : null);

    private float[]? Numbers(XmlReader xml, string attribute, int count)
    {
        if (xml.GetAttribute(attribute) is not { } text || isChecked && !ArtCheck.AreNumbers(text, count))
            return null;

        var numbers = Numbers(text);
        return numbers.Length == count ? numbers : throw new FormatException($"The {attribute} \"{text}\" is not {count} numbers.");
    }

    private static float[] Numbers(string text) =>
        [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(number => float.Parse(number, CultureInfo.InvariantCulture))];

    private static List<List<Vector2>> Outlines(XmlReader xml, Vector2 pivot) =>
    [
        .. (xml.GetAttribute("data-outline") ?? "").Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => Numbers(line).Chunk(2).Select(point => new Vector2(point[0] - pivot.X, pivot.Y - point[1]) / Art.PixelsPerUnit).ToList()),
    ];

    /// <summary>One of the pictures, as it stands in the whole.</summary>
    /// <param name="Parent">The piece that it moves with.</param>
    /// <param name="Speed">How much of the camera's way it goes: 0 for the sky, more than 1 for what is near.</param>
    public sealed record Piece(Art Art, string? Parent, float Speed, bool IsHidden)
    {
        public string Name => Art.Group!;
    }
}
