using SkiaSharp;

namespace Lumenwise.App.Svg;

/// <summary>How shapes are painted at one place of the tree: what an element says, and for the rest what those above it say.</summary>
internal readonly record struct Style(
    Fill Fill, Fill Stroke, float FillOpacity, float StrokeOpacity, float StrokeWidth, float MiterLimit, SKStrokeCap Cap, SKStrokeJoin Join, float[]? Dashes)
{
    public static readonly Style Plain = new(new Fill(SKColors.Black), Fill.None, 1, 1, 1, 4, SKStrokeCap.Butt, SKStrokeJoin.Miter, null);

    public Style Within(Element element) => new(
        element.Fill ?? Fill,
        element.Stroke ?? Stroke,
        element.FillOpacity ?? FillOpacity,
        element.StrokeOpacity ?? StrokeOpacity,
        element.StrokeWidth ?? StrokeWidth,
        element.MiterLimit ?? MiterLimit,
        element.Cap ?? Cap,
        element.Join ?? Join,
        element.Dashes ?? Dashes);
}
