namespace Lumenwise.Engine.Drawing;

/// <summary>A picture in an art file. Frame, pivot and slices are read with no window; only the program rasterises it.</summary>
public sealed class Art : Look
{
    /// <summary>Pixels of a file in a unit of the world.</summary>
    public const float PixelsPerUnit = 100;

    private Art? dressed;
    private Box? worldBox;

    public required ArtFile File { get; init; }

    /// <summary>None for the whole file.</summary>
    public string? Group { get; init; }

    /// <summary>Upper left corner and size, in the file's pixels, y down.</summary>
    public required Vector2 Corner { get; init; }

    public required Vector2 Size { get; init; }

    /// <summary>Its joint or foot, in the file's pixels, y down.</summary>
    public required Vector2 Pivot { get; init; }

    /// <summary>What stays as wide as it is when the picture is stretched: left, top, right and bottom. None if all of it stretches.</summary>
    public Vector4? Edges { get; init; }

    /// <summary>The lines around what is painted, one for each part that stands alone: from its pivot, y up, in units. None for most pictures.</summary>
    public List<List<Vector2>> Outlines { get; init; } = [];

    /// <summary>What the player has on in it. None while he is drawn as the file has him.</summary>
    public Costume? Costume { get; private set; }

    /// <summary>Around its pivot, y up, in the file's pixels.</summary>
    public Box Box => new(new Vector2(Corner.X - Pivot.X, Pivot.Y - Corner.Y - Size.Y), new Vector2(Corner.X - Pivot.X + Size.X, Pivot.Y - Corner.Y));

    /// <summary>The same in units of the world.</summary>
    internal Box WorldBox => worldBox ??= new Box(Box.Min / PixelsPerUnit, Box.Max / PixelsPerUnit);

    /// <summary>The same picture with the player as he looks now, if it shows him.</summary>
    public Art In(Costume? costume)
    {
        if (costume == null || !File.ShowsPlayer)
            return this;
        if (dressed?.Costume is { } last && ReferenceEquals(last, costume))
            return dressed;

        var art = (Art)MemberwiseClone();
        art.Costume = costume;
        return dressed = art;
    }

    public override string ToString() => Group is null ? File.Name : $"{File.Name}#{Group}";
}
