/*
 * Paints a tree of shapes onto a Skia canvas. The constructor has SvgReader build the tree and its
 * tables of ids; both Draw methods lead to DrawShown, which goes down the tree and mixes each
 * element's settings with those from above. Reach tells beforehand whether a group can touch the
 * canvas, and keeps its answers in a table that still grows while drawing. Paint and Dip colour
 * single shapes, Outline makes clips, and worn pieces come from a second drawing. Dispose frees
 * the shapes, so it must wait for the last Draw.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Lumenwise.App.Svg;

/// <summary>An art file as shapes. Once read it never changes, so that several workers can draw from it at once.</summary>
internal sealed class SvgDrawing : IDisposable
{
    private readonly Dictionary<string, Element> byId;
    private readonly SvgDrawing? figure;
    private readonly Dictionary<string, Gradient> gradients;
    /// <summary>
    /// Of all that is inherited, only stroke width and miter limit change a reach, so they are in
    /// the key: copies of one element may have different strokes. Two workers may work out the same
    /// entry at once; both store the same frame.
    /// </summary>
    private readonly ConcurrentDictionary<(Element Element, float StrokeWidth, float MiterLimit), SKRect> reaches = [];
    private readonly Element root;

    /// <param name="costume">How the player looks in it. None: as the file has him.</param>
    public SvgDrawing(byte[] text, Costume? costume = null)
    {
        (root, byId, gradients) = new SvgReader(text, costume).Read();
        // Read without a costume, the figure has no figure of its own, so this ends after one
        // step.
        figure = costume is null ? null : new SvgDrawing(costume.Figure.Text);
    }

    /// <summary>Draws one of its groups, or all of it, in the file's own pixels.</summary>
    public void Draw(SKCanvas canvas, string? group)
    {
        if (group is null)
        {
            Draw(canvas, root, Style.Plain);
            return;
        }

        // A picture that starts hidden is a picture all the same.
        var element = byId[group];
        // Only the root's style is handed down; groups between it and this one have no say.
        DrawShown(canvas, element, Style.Plain.Within(root));
    }

    /// <summary>Its shapes are not the garbage collector's: left to it, those of many scenes would pile up.</summary>
    public void Dispose()
    {
        root.Dispose();
        figure?.Dispose();
    }

    private void Draw(SKCanvas canvas, Element element, in Style above)
    {
        if (!element.IsHidden)
            DrawShown(canvas, element, above);
    }

    private void DrawShown(SKCanvas canvas, Element element, in Style above)
    {
        // A large picture is drawn in pieces: most of its groups are on none but one of them.
        if ((element.Original is not null || element.Worn is not null || element.Children.Count > 0) && canvas.QuickReject(Reach(element, above)))
            return;

        var style = above.Within(element);
        var before = canvas.Save();
        if (element.Place is { } place)
            canvas.Concat(place);
        if (element.Clip is { } clip && byId.TryGetValue(clip, out var edge))
        {
            using var outline = Outline(edge);
            canvas.ClipPath(outline, antialias: true);
        }

        // In a layer the element fades as one; faded one by one, overlapping shapes would show
        // through each other.
        if (element.Opacity < 1)
        {
            using var all = new SKPaint { Color = SKColors.White.WithAlpha((byte)(element.Opacity * 255)) };
            canvas.SaveLayer(all);
        }

        if (element.Dye is { } dye)
        {
            using var filter = SKColorFilter.CreateBlendMode(dye, SKBlendMode.Modulate);
            using var all = new SKPaint { ColorFilter = filter };
            canvas.SaveLayer(all);
        }

        if (element.Worn is { } piece)
        {
            figure!.Draw(canvas, piece);
            canvas.RestoreToCount(before);
            return;
        }

        if (element.Shape is { } shape)
            Paint(canvas, shape, style);
        if (element.Original is { } id && byId.TryGetValue(id, out var original))
            Draw(canvas, original, style);
        foreach (var child in element.Children)
            Draw(canvas, child, style);
        canvas.RestoreToCount(before);
    }

    /// <summary>Beyond this nothing of it is painted, as the element above sees it.</summary>
    private SKRect Reach(Element element, in Style above)
    {
        var key = (element, above.StrokeWidth, above.MiterLimit);
        if (reaches.TryGetValue(key, out var reach))
            return reach;

        var style = above.Within(element);
        if (element.Shape is { } shape)
            reach = SKRect.Inflate(shape.Bounds, Border(style), Border(style));
        if (element.Original is { } id && byId.TryGetValue(id, out var original))
            reach = Union(reach, Reach(original, style));
        foreach (var child in element.Children)
            reach = Union(reach, Reach(child, style));
        if (element.Worn is { } piece)
            reach = figure!.Reach(figure.byId[piece], Style.Plain);
        // The place comes last because DrawShown asks before it moves the canvas. Clips and hidden
        // parts are not looked at, so the frame can be larger than what is seen.
        return reaches[key] = element.Place is { } place ? place.MapRect(reach) : reach;

        static SKRect Union(SKRect one, SKRect other) => one.IsEmpty ? other : other.IsEmpty ? one : SKRect.Union(one, other);
    }

    /// <summary>
    /// A mitred corner sticks out by at most half of width times limit, so the whole product is
    /// room enough. Plain gives 1 + 1 * 4 = 5.
    /// </summary>
    private static float Border(in Style style) => 1 + style.StrokeWidth * style.MiterLimit;

    private void Paint(SKCanvas canvas, SKPath shape, in Style style)
    {
        var reach = shape.Bounds;
        var border = style.Stroke == Fill.None ? 1 : Border(style);
        if (canvas.QuickReject(SKRect.Inflate(reach, border, border)))
            return;

        using var paint = new SKPaint { IsAntialias = true };
        if (Dip(paint, style.Fill, style.FillOpacity, reach))
            canvas.DrawPath(shape, paint);
        if (!Dip(paint, style.Stroke, style.StrokeOpacity, reach))
            return;

        paint.Style = SKPaintStyle.Stroke;
        (paint.StrokeWidth, paint.StrokeCap, paint.StrokeJoin, paint.StrokeMiter) = (style.StrokeWidth, style.Cap, style.Join, style.MiterLimit);
        using var dashes = style.Dashes is null ? null : SKPathEffect.CreateDash(style.Dashes, 0);
        paint.PathEffect = dashes;
        canvas.DrawPath(shape, paint);
    }

    /// <summary>
    /// Gets the paint ready and tells whether it would leave a mark. A full colour at half opacity
    /// gets alpha 127.5, rounded to 128; a transparent one gets 0, and the caller skips it.
    /// </summary>
    private bool Dip(SKPaint paint, Fill fill, float opacity, SKRect frame)
    {
        if (fill.Gradient is { } id && gradients.TryGetValue(id, out var gradient))
        {
            paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(opacity * 255));
            using var shader = Shade(gradient, frame);
            paint.Shader = shader;
            return true;
        }

        // When the stroke's turn comes, the paint may still hold the gradient of the fill, and a
        // shader would win over the colour.
        paint.Shader = null;
        paint.Color = fill.Colour.WithAlpha((byte)MathF.Round(fill.Colour.Alpha * opacity));
        return paint.Color.Alpha > 0;
    }

    private static SKShader Shade(Gradient gradient, SKRect frame)
    {
        // Stretches the unit square onto the frame: with Left 10 and Width 40, an x of 0.5 lands
        // at 0.5 * 40 + 10 = 30.
        var place = gradient.IsAbsolute ? SKMatrix.Identity : new SKMatrix(frame.Width, 0, frame.Left, 0, frame.Height, frame.Top, 0, 0, 1);
        // A round gradient starts at To, its focus with radius 0, and ends on the circle around
        // From.
        return gradient.IsRound
            ? SKShader.CreateTwoPointConicalGradient(gradient.To, 0, gradient.From, gradient.Radius, gradient.Colours, gradient.Stops, SKShaderTileMode.Clamp, place)
            : SKShader.CreateLinearGradient(gradient.From, gradient.To, gradient.Colours, gradient.Stops, SKShaderTileMode.Clamp, place);
    }

    /// <summary>
    /// Gathers the shapes of edge and all below it, copies included, each moved by its places.
    /// IsHidden is not asked, since the reader hides clip groups. The caller disposes of the
    /// result.
    /// </summary>
    private SKPath Outline(Element edge)
    {
        var outline = new SKPath();
        Add(edge, SKMatrix.Identity);
        return outline;

        void Add(Element element, SKMatrix above)
        {
            var place = element.Place is { } own ? above.PreConcat(own) : above;
            if (element.Shape is { } shape)
            {
                // Works on a copy, because Transform changes a path in place and the shape is
                // shared by all who draw. Its fill type is the one for clipping, not the one for
                // painting.
                var part = new SKPath(shape) { FillType = element.HasHolesAsClip ? SKPathFillType.EvenOdd : SKPathFillType.Winding };
                part.Transform(place);
                outline = Join(outline, part);
            }

            if (element.Original is { } id && byId.TryGetValue(id, out var original))
                Add(original, place);
            foreach (var child in element.Children)
                Add(child, place);
        }
    }

    // As a rule there is only one part.
    private static SKPath Join(SKPath outline, SKPath part)
    {
        // Takes over both paths: outline is always disposed of, part only when it isn't itself the
        // result.
        using (outline)
        {
            if (outline.IsEmpty)
                return part;

            using (part)
                return outline.Op(part, SKPathOp.Union);
        }
    }
}
