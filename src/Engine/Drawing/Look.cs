namespace Lumenwise.Engine.Drawing;

/// <summary>What the program turns into a texture, at the scale of its window.</summary>
public abstract class Look : Asset;

/// <summary>A letter of Andika. The text was laid out in view points, the same for every window. Whoever draws it fills its box.</summary>
public sealed class Letter : Look
{
    public required int CodePoint { get; init; }

    /// <summary>Of its em, in view points.</summary>
    public required float Size { get; init; }

    public bool IsBold { get; init; }

    /// <summary>What its quad covers: the ink and a thin rim, in view points around the point of the baseline where the letter begins, y up.</summary>
    public required Box Box { get; init; }
}

/// <summary>Pixels that the game itself reads or changes: a scratched cover, a screenshot, a downloaded icon.</summary>
public sealed class Pixels(int width, int height) : Look
{
    public int Width => width;
    public int Height => height;

    /// <summary>Premultiplied, upper row first. Clear until painted, and always with no window.</summary>
    public Color[] Colours { get; } = new Color[width * height];

    /// <summary>Count it up after a change, so that the program takes them over.</summary>
    public int Version { get; set; }
}
