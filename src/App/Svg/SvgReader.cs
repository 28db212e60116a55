/*
 * Turns the XML of an art file into a tree of elements, with tables of named elements and
 * gradients beside it, in one pass forwards. ReadElement makes the shape, takes in the attributes
 * and calls itself for the children, while ReadGradient fills its own table. They share one
 * XmlReader, so each has to leave it just behind what it has read. Ids are only noted, not looked
 * up, so a copy may stand before what it shows. Read closes the reader, so it works once.
 */
using System.Globalization;
using System.Xml;
using SkiaSharp;

namespace Lumenwise.App.Svg;

/// <summary>Reads what art files are made of: paths and simple shapes, groups, copies, clips, gradients. Anything else is a mistake of its author, and is told.</summary>
internal sealed class SvgReader(byte[] text, Costume? costume)
{
    private readonly Dictionary<string, Element> byId = [];
    private readonly Dictionary<string, Gradient> gradients = [];
    private readonly XmlReader xml = XmlReader.Create(
        new MemoryStream(text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore, IgnoreWhitespace = true, IgnoreComments = true });

    public (Element Root, Dictionary<string, Element> ById, Dictionary<string, Gradient> Gradients) Read()
    {
        xml.MoveToContent();
        var root = ReadElement();
        xml.Dispose();
        return (root, byId, gradients);
    }

    private Element ReadElement()
    {
        var element = new Element { Shape = ReadShape() };
        // Kept before the attributes are visited: standing on one of them, the reader gives the
        // attribute's name instead.
        var (kind, isEmpty) = (xml.Name, xml.IsEmptyElement);
        element.IsHidden = kind is "defs" or "clipPath";
        if (kind == "use")
            element.Place = SKMatrix.CreateTranslation(Number("x"), Number("y"));
        while (xml.MoveToNextAttribute())
            ReadAttribute(element, xml.Name, xml.Value);
        xml.MoveToElement();

        xml.Read();
        // An empty tag has no end tag; the loop below would run on into the siblings and take the
        // parent's.
        if (isEmpty)
            return element;

        // Children leave the reader behind their own end, so only text and the like is stepped
        // over here.
        while (xml.NodeType != XmlNodeType.EndElement)
            if (xml.NodeType != XmlNodeType.Element)
                xml.Read();
            else if (xml.Name is "linearGradient" or "radialGradient")
                ReadGradient();
            else
                element.Children.Add(ReadElement());
        xml.Read();
        return element;
    }

    private SKPath? ReadShape()
    {
        using var simple = new SKPathBuilder();
        switch (xml.Name)
        {
            case "svg" or "g" or "defs" or "clipPath" or "use":
                return null;
            case "path":
                break;
            case "circle":
                simple.AddCircle(Number("cx"), Number("cy"), Number("r"));
                break;
            case "ellipse":
                var (x, y, width, height) = (Number("cx"), Number("cy"), Number("rx"), Number("ry"));
                simple.AddOval(new SKRect(x - width, y - height, x + width, y + height));
                break;
            case "rect":
                var corner = Number("rx");
                var frame = SKRect.Create(Number("x"), Number("y"), Number("width"), Number("height"));
                simple.AddRoundRect(frame, corner, Number("ry", corner));
                break;
            default:
                throw new FormatException($"art files have no <{xml.Name}>");
        }

        var shape = xml.GetAttribute("d") is { } path
            ? SKPath.ParseSvgPathData(path) ?? throw new FormatException($"no path: {path}")
            : simple.Detach();
        if (xml.GetAttribute("fill-rule") == "evenodd")
            shape.FillType = SKPathFillType.EvenOdd;
        _ = shape.Bounds; // found out now, not by several workers at once
        return shape;
    }

    /// <summary>
    /// Attributes that aren't listed are passed over in silence, while unknown tags stop the
    /// reading.
    /// </summary>
    private void ReadAttribute(Element element, string name, string value)
    {
        switch (name)
        {
            case "id":
                if (!byId.TryAdd(value, element))
                    throw new FormatException($"two things are called {value}"); // a copy could show itself for ever
                break;
            case "href": element.Original = value[1..]; break;
            // Without a costume neither this case nor the next applies, and the file's own shapes
            // stay as they are. Where a tag has both attributes, the later one decides the dye.
            case "data-worn" when costume is not null: (element.Worn, element.Dye) = (costume.Find(value).Piece, DyeOf(costume, value)); break;
            case "data-worn-colour" when costume is not null: element.Dye = DyeOf(costume, value); break;
            case "display": element.IsHidden = value == "none"; break;
            // Only a copy has a place by now, from its x and y. That shift applies first, then the
            // transform: an x of 10 under scale(2) puts the copy's zero point at 20.
            case "transform": element.Place = element.Place is { } shift ? ReadPlace(value).PreConcat(shift) : ReadPlace(value); break;
            case "clip-rule": element.HasHolesAsClip = value == "evenodd"; break;
            case "clip-path": element.Clip = Reference(value); break;
            case "opacity": element.Opacity = Number(value.AsSpan()); break;
            case "fill": element.Fill = ReadFill(value); break;
            case "fill-opacity": element.FillOpacity = Number(value.AsSpan()); break;
            case "stroke": element.Stroke = ReadFill(value); break;
            case "stroke-opacity": element.StrokeOpacity = Number(value.AsSpan()); break;
            case "stroke-width": element.StrokeWidth = Number(value.AsSpan()); break;
            case "stroke-miterlimit": element.MiterLimit = Number(value.AsSpan()); break;
            case "stroke-dasharray": element.Dashes = ReadDashes(value); break;
            case "stroke-linecap": element.Cap = Enum.Parse<SKStrokeCap>(value, ignoreCase: true); break;
            case "stroke-linejoin": element.Join = Enum.Parse<SKStrokeJoin>(value, ignoreCase: true); break;
        }
    }

    /// <summary>
    /// Multiplying by white changes nothing, so white means no dye and saves DrawShown a layer.
    /// </summary>
    private static SKColor? DyeOf(Costume costume, string piece) => costume.Find(piece).Colour is var colour && colour == Color.White ? null : new SKColor(colour.R, colour.G, colour.B);

    private void ReadGradient()
    {
        var (id, isRound, isAbsolute) = (xml.GetAttribute("id") ?? "", xml.Name == "radialGradient", xml.GetAttribute("gradientUnits") == "userSpaceOnUse");
        var from = isRound ? new SKPoint(Number("cx", 0.5f), Number("cy", 0.5f)) : new SKPoint(Number("x1"), Number("y1"));
        // For a round gradient this is the focus, which falls on the middle when not given; a
        // straight one runs from left to right by default.
        var to = isRound ? new SKPoint(Number("fx", from.X), Number("fy", from.Y)) : new SKPoint(Number("x2", 1), Number("y2"));
        var radius = Number("r", 0.5f);
        List<SKColor> colours = [];
        List<float> stops = [];
        var depth = xml.Depth;
        // Stops lie deeper than the gradient's own tag. Its end tag is back at the first depth and
        // ends the loop, and the Read after the loop steps over it.
        while (xml.Read() && xml.Depth > depth)
        {
            if (xml.NodeType != XmlNodeType.Element)
                continue;

            colours.Add(SKColor.Parse(xml.GetAttribute("stop-color")).WithAlpha((byte)MathF.Round(Number("stop-opacity", 1) * 255)));
            stops.Add(Number("offset"));
        }

        xml.Read();
        gradients[id] = new Gradient(isRound, isAbsolute, from, to, radius, [.. colours], [.. stops]);
    }

    /// <summary>
    /// A gradient gets a transparent colour beside it, so if its id is unknown, Dip finds nothing
    /// to paint. Plain colours must be hexadecimal: SKColor.Parse throws on a name such as red.
    /// </summary>
    private static Fill ReadFill(string value) =>
        value == "none" ? Fill.None : Reference(value) is { } gradient ? new Fill(SKColors.Transparent, gradient) : new Fill(SKColor.Parse(value));

    // An odd list of dashes and gaps counts twice.
    private static float[] ReadDashes(string value)
    {
        var dashes = Numbers(value);
        // Skia wants dashes and gaps in pairs: 5 3 2 becomes 5 3 2 5 3 2.
        return dashes.Length % 2 == 0 ? dashes : [.. dashes, .. dashes];
    }

    /// <summary>"url(#sand)" means "sand".</summary>
    private static string? Reference(string value) => value.StartsWith("url(#", StringComparison.Ordinal) ? value[5..^1] : null;

    private static SKMatrix ReadPlace(string value)
    {
        var place = SKMatrix.Identity;
        // The last move in the text reaches a point first, hence PreConcat: translate(10,0)
        // scale(2) takes an x of 1 to 2, then to 12.
        foreach (var move in value.Split(')', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var start = move.IndexOf('(');
            var n = Numbers(move[(start + 1)..]);
            // The split may leave a comma before a later name, which Trim removes. A matrix lists
            // its six numbers by columns, a b c d e f, but SKMatrix takes rows, so they go in as a
            // c e, then b d f.
            place = place.PreConcat((move[..start].Trim(' ', ','), n.Length) switch
            {
                ("translate", 1) => SKMatrix.CreateTranslation(n[0], 0),
                ("translate", 2) => SKMatrix.CreateTranslation(n[0], n[1]),
                ("scale", 1) => SKMatrix.CreateScale(n[0], n[0]),
                ("scale", 2) => SKMatrix.CreateScale(n[0], n[1]),
                ("rotate", 1) => SKMatrix.CreateRotationDegrees(n[0]),
                ("rotate", 3) => SKMatrix.CreateRotationDegrees(n[0], n[1], n[2]),
                ("skewX", 1) => SKMatrix.CreateSkew(MathF.Tan(float.DegreesToRadians(n[0])), 0),
                ("skewY", 1) => SKMatrix.CreateSkew(0, MathF.Tan(float.DegreesToRadians(n[0]))),
                ("matrix", 6) => new SKMatrix(n[0], n[2], n[4], n[1], n[3], n[5], 0, 0, 1),
                _ => throw new FormatException($"no transform: {value}"),
            });
        }

        return place;
    }

    /// <summary>
    /// Splits at spaces and commas only, so two numbers run together as 1-2 throw a
    /// FormatException.
    /// </summary>
    private static float[] Numbers(string value) =>
        [.. value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(number => Number(number.AsSpan()))];

    private float Number(string attribute, float otherwise = 0) =>
        xml.GetAttribute(attribute) is { } value ? Number(value.AsSpan()) : otherwise;

    /// <summary>
    /// The invariant culture keeps 0.5 readable where the system writes decimal commas. Units are
    /// refused: 4px or 50% throws a FormatException.
    /// </summary>
    private static float Number(ReadOnlySpan<char> value) => float.Parse(value, NumberStyles.Float, CultureInfo.InvariantCulture);
}
