/*
 * Checks an SVG picture against fixed lists of elements and attributes and against the colours of
 * the palette. The constructor reads the palette once into a list, and FindMistakes then only
 * reads it, so one instance can check many pictures. A picture is parsed first; if that works, its
 * ids are gathered, and then rules run over the whole tree, over the root's direct children and
 * over the named groups among them. Mistakes come back as text, ordered by rule and not by line.
 */
using System.Collections.Frozen;
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Lumenwise.Engine.Content.Checks;

/// <summary>Finds what in a picture would look different from renderer to renderer, or not like the rest of the game.</summary>
internal sealed partial class ArtCheck
{
    /// <summary>The pots of colours, in the content folder.</summary>
    public const string Palette = "art/palette.json";

    /// <summary>
    /// Compared by local name and case-sensitively, so a namespace prefix makes no difference.
    /// </summary>
    private static readonly FrozenSet<string> elements = ["svg", "g", "defs", "use", "path", "ellipse", "circle", "rect", "clipPath", "linearGradient", "radialGradient", "stop"];

    // The game skips all others, or two renderers show them in two ways. Those that begin with "data-" are notes for the game itself.
    private static readonly FrozenSet<string> attributes =
    [
        "id", "href", "display", "viewBox", "width", "height", "x", "y", "rx", "ry", "cx", "cy", "r", "d", "transform",
        "opacity", "fill", "fill-opacity", "fill-rule", "clip-path", "clip-rule",
        "stroke", "stroke-opacity", "stroke-width", "stroke-linecap", "stroke-linejoin", "stroke-miterlimit", "stroke-dasharray",
        "gradientUnits", "x1", "y1", "x2", "y2", "fx", "fy", "offset", "stop-color", "stop-opacity",
    ];

    /// <summary>
    /// Red, green and blue on the scale of 0 to 255. Blends may end in a half.
    /// </summary>
    private readonly List<Vector3> colours = [];

    public ArtCheck(byte[] palette)
    {
        using var file = new ContentFile(Palette, palette);
        foreach (var pot in file.Keys(file.Root))
        {
            // One entry that is no colour makes the constructor throw, so no check runs with half
            // a palette.
            List<Vector3> own = [.. file.List(pot.Value).Select(colour => ColourOf(file.Text(colour)) ?? throw file.Expected("a colour", colour))];
            colours.AddRange(own);
            // The midpoint of each two neighbours in a pot is allowed too, so the order within a
            // pot matters. Three colours give two blends; a single one gives none, and pots never
            // blend with each other.
            colours.AddRange(own.Zip(own.Skip(1), (one, next) => (one + next) / 2));
        }
    }

    /// <summary>Each begins with the line.</summary>
    public IEnumerable<string> FindMistakes(byte[] picture)
    {
        XElement root;
        try
        {
            // Without SetLineInfo the parts would know no line, and At could not name one.
            root = XDocument.Load(new MemoryStream(picture), LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException e)
        {
            // Nothing else can be checked without a tree, so this is then the only mistake
            // reported.
            return [$"{e.LineNumber}: {e.Message}"];
        }

        // Ids from anywhere below the root, used to tell a misplaced name from one that doesn't
        // exist.
        var ids = root.Descendants().Select(IdOf).Where(id => id != "").ToHashSet();
        // Only definitions directly below the root count as shared; a <defs> inside a group serves
        // that group alone.
        var shared = root.Elements().Where(IsDefinition).SelectMany(IdsIn).ToHashSet();
        // A picture without named groups may have its shapes directly below the root.
        var hasGroups = root.Elements().Any(IsGroup);
        return
        [
            .. AreNumbers(root, "viewBox", 4) ? [] : new[] { At(root, "the viewBox needs four numbers") },
            .. root.Descendants().Where(part => IdOf(part) != "").GroupBy(IdOf).SelectMany(same => same.Skip(1)).Select(part => At(part, $"the id {IdOf(part)} is there twice")),
            .. root.Elements().Where(part => hasGroups && !IsGroup(part) && !IsDefinition(part)).Select(part => At(part, $"<{part.Name.LocalName}> stands outside of all groups and is never drawn")),
            .. root.DescendantsAndSelf().SelectMany(CheckElement),
            .. root.Elements().SelectMany(top => CheckNames(top, shared, ids)),
            .. root.Elements().Where(IsGroup).SelectMany(group => CheckGroup(group, ids)),
        ];
    }

    private IEnumerable<string> CheckElement(XElement part)
    {
        if (!elements.Contains(part.Name.LocalName))
            yield return At(part, $"<{part.Name.LocalName}> is not allowed");
        foreach (var attribute in part.Attributes())
        {
            var (name, value) = (attribute.Name.LocalName, attribute.Value);
            // The branches exclude each other, so an attribute yields one mistake at most.
            // Touching numbers are looked for before the form of a transform, because
            // "translate(0-15)" would pass the latter.
            if (!attributes.Contains(name) && !name.StartsWith("data-") && !attribute.IsNamespaceDeclaration)
                yield return At(part, $"{name}=\"...\" is not allowed");
            else if (name is "fill" or "stroke" or "stop-color" && value != "none" && !value.StartsWith("url(") && !IsInPalette(value))
                yield return At(part, $"{name} {value} is not in the palette");
            else if (name is "fill-rule" or "clip-rule" && part.Name.LocalName != "path")
                yield return At(part, $"{name} belongs to a path");
            else if (name is "transform" && TouchingNumbers().IsMatch(value))
                yield return At(part, $"put a space between the numbers of {value}");
            else if (name is "transform" && !Moves().IsMatch(value))
                yield return At(part, $"{value} is no transform");
        }
    }

    /// <summary>Each group is drawn alone, together with the definitions.</summary>
    private static IEnumerable<string> CheckNames(XElement top, HashSet<string> shared, HashSet<string> ids)
    {
        var own = IdsIn(top).ToHashSet();
        foreach (var part in top.DescendantsAndSelf())
            foreach (var attribute in part.Attributes())
            {
                // Both "#a" in an href and "url(#a)" elsewhere give "a". The pattern must fit the
                // whole value, so other text names nothing.
                var named = attribute.Name.LocalName == "href" ? attribute.Value.TrimStart('#')
                    : attribute.Value is ['u', 'r', 'l', '(', '#', .. var id, ')'] ? id
                    : null;
                if (named is not null && !own.Contains(named) && !shared.Contains(named))
                    yield return At(part, $"uses #{named}, which is {(ids.Contains(named) ? "in another group: move it to <defs>" : "nowhere")}");
            }
    }

    private static IEnumerable<string> CheckGroup(XElement group, HashSet<string> ids)
    {
        if (!AreNumbers(group, "data-box", 4))
            yield return At(group, $"{IdOf(group)} needs a data-box=\"x y width height\"");
        // These may be left out, but once there they need their exact count.
        foreach (var (name, count) in new[] { ("data-pivot", 2), ("data-slice", 4), ("data-speed", 1) })
            if (group.Attribute(name) is not null && !AreNumbers(group, name, count))
                yield return At(group, $"the {name} of {IdOf(group)} needs {count} number{(count > 1 ? "s" : "")}");
        if (group.Attribute("data-parent")?.Value is { } parent && !ids.Contains(parent))
            yield return At(group, $"there is no {parent}, the data-parent of {IdOf(group)}");
    }

    private bool IsInPalette(string text)
    {
        if (ColourOf(text) is not { } colour)
            return false;

        // Less than 1 apart in each channel means equal for whole numbers, but lets a blend match
        // both roundings: 10 and 21 give 15.5, which accepts 15 and 16.
        foreach (var known in colours)
            if (Math.Abs(known.X - colour.X) < 1 && Math.Abs(known.Y - colour.Y) < 1 && Math.Abs(known.Z - colour.Z) < 1)
                return true;

        return false;
    }

    /// <summary>
    /// The length is tested first, so short forms such as "#fff" count as no colour.
    /// </summary>
    private static Vector3? ColourOf(string text) =>
        text.Length == "#rrggbb".Length && Colours.Parse(text) is { } colour ? new Vector3(colour.R, colour.G, colour.B) : null;

    private static bool AreNumbers(XElement part, string name, int count) => part.Attribute(name) is { Value: var text } && AreNumbers(text, count);

    /// <summary>
    /// Empty pieces are dropped, so "0, 0 64 64" is four numbers. The invariant culture keeps the
    /// point as decimal sign on every machine.
    /// </summary>
    internal static bool AreNumbers(string text, int count) =>
        text.Split([' ', ',', '\n', '\t'], StringSplitOptions.RemoveEmptyEntries) is var numbers
        && numbers.Length == count && numbers.All(number => float.TryParse(number, CultureInfo.InvariantCulture, out _));

    private static string At(XElement part, string mistake) => $"{((IXmlLineInfo)part).LineNumber}: {mistake}";

    private static string IdOf(XElement part) => part.Attribute("id")?.Value ?? "";

    private static IEnumerable<string> IdsIn(XElement part) => part.DescendantsAndSelf().Select(IdOf);

    private static bool IsDefinition(XElement part) => part.Name.LocalName == "defs";

    /// <summary>
    /// A &lt;g&gt; without an id is no group here, so beside named ones it is reported as never
    /// drawn.
    /// </summary>
    private static bool IsGroup(XElement part) => part.Name.LocalName == "g" && IdOf(part) != "";

    /// <summary>
    /// Checks only the names and brackets; what stands between the brackets is left open.
    /// </summary>
    [GeneratedRegex(@"^([ ,]*(translate|scale|rotate|skewX|skewY|matrix) *\([^()]*\))* *$")]
    private static partial Regex Moves();

    // "translate(0-15)" is legal, but not all renderers read it so.
    [GeneratedRegex(@"[\d.][-+]|\.\d+\.")]
    private static partial Regex TouchingNumbers();
}
