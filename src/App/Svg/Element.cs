using SkiaSharp;

namespace Lumenwise.App.Svg;

/// <summary>A shape or a group of them, as an art file has it. What it leaves open, it takes over from those above it.</summary>
internal sealed class Element : IDisposable
{
    public List<Element> Children { get; } = [];
    public SKPath? Shape { get; set; }

    /// <summary>The id of what is shown here once more.</summary>
    public string? Original { get; set; }

    /// <summary>The player's own piece, shown in place of all that is in here.</summary>
    public string? Worn { get; set; }

    /// <summary>Colours all that it shows, as a picture in the world is coloured.</summary>
    public SKColor? Dye { get; set; }

    public SKMatrix? Place { get; set; }

    /// <summary>The id of the shapes beyond which nothing shows.</summary>
    public string? Clip { get; set; }

    /// <summary>Where its outline runs twice around something, nothing shows through: when others are clipped to it.</summary>
    public bool HasHolesAsClip { get; set; }

    /// <summary>Of all together.</summary>
    public float Opacity { get; set; } = 1;

    public bool IsHidden { get; set; }
    public Fill? Fill { get; set; }
    public Fill? Stroke { get; set; }
    public float? FillOpacity { get; set; }
    public float? StrokeOpacity { get; set; }
    public float? StrokeWidth { get; set; }
    public float? MiterLimit { get; set; }
    public SKStrokeCap? Cap { get; set; }
    public SKStrokeJoin? Join { get; set; }
    public float[]? Dashes { get; set; }

    public void Dispose()
    {
        Shape?.Dispose();
        foreach (var child in Children)
            child.Dispose();
    }
}

/// <param name="Gradient">The id of one that takes the place of the colour.</param>
internal sealed record Fill(SKColor Colour, string? Gradient = null)
{
    public static readonly Fill None = new(SKColors.Transparent);
}

/// <summary>Goes from colour to colour, across the frame of whatever it fills.</summary>
/// <param name="IsRound">From a middle outwards, not along a line.</param>
/// <param name="IsAbsolute">Measured in the file's pixels, not in widths and heights of what it fills.</param>
internal sealed record Gradient(bool IsRound, bool IsAbsolute, SKPoint From, SKPoint To, float Radius, SKColor[] Colours, float[] Stops);
