namespace Lumenwise.Engine.Text;

/// <summary>How a stretch of text is written.</summary>
internal readonly record struct TextStyle
{
    /// <summary>Of the em, in view points.</summary>
    public required float Size { get; init; }

    public bool IsBold { get; init; }
    public bool IsUnderlined { get; init; }

    /// <summary>None for the label's own.</summary>
    public Color? Colour { get; init; }

    /// <summary>Number of the link that it belongs to; -1 for none.</summary>
    public required int Link { get; init; }

    /// <summary>Over the baseline, in view points.</summary>
    public float Rise { get; init; }

    /// <summary>From line to line, in ems.</summary>
    public required float LineHeight { get; init; }
}
