namespace Lumenwise.Engine.Text;

/// <summary>A text. On a canvas it stands in its object's frame and breaks its lines there; in the world 100 of its points are one unit, and without a frame it stands around its object.</summary>
public sealed class Label : Drawn
{
    private const float Underline = 0.06f;

    /// <summary>With tags: b, u, br, color, size, link, sprite, voffset, line-height. None shows nothing.</summary>
    public string? text;

    /// <summary>Of the letters, in view points. No text is smaller than 26.</summary>
    public float size = 26;

    /// <summary>If the text does not fit its frame, its letters shrink down to this; 0 keeps their size.</summary>
    public float smallestSize;

    public bool isBold;
    public Align align = Align.Middle;
    public Rise rise = Rise.Middle;

    /// <summary>From line to line, in letter sizes.</summary>
    public float lineHeight = 1.4f;

    /// <summary>Kept free in the frame: left, top, right and bottom.</summary>
    public Vector4 margin;

    /// <summary>Whether lines break where the frame ends.</summary>
    public bool wraps = true;

    /// <summary>Shown as it is written, whatever a child types.</summary>
    public bool isPlain;

    private TextLayout? layout;
    private State laidOut;
    private State measured;
    private Vector2 measuredSize;

    public Label() => colour = Colours.Ink;

    /// <summary>Every letter in its place. Whatever has changed since is taken into account.</summary>
    public TextLayout Layout
    {
        get
        {
            var now = StateIn(Space);
            if (layout is null || now != laidOut)
                (layout, laidOut) = (LayOut(now.Space), now);
            return layout;
        }
    }

    public override Box Bounds => Object.Frame is { } frame ? Scaled(frame.Box) : Scaled(Around(Layout));

    /// <summary>Units of its object in a view point.</summary>
    private float Scale => Object.Canvas is null ? 1 / Screen.PointsPerUnit : 1;

    private Box Space => Object.Frame is { } frame ? frame.Box.Without(margin) : default;

    /// <summary>How large the text is with lines of this width at most, in view points.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        var sides = new Vector2(margin.X + margin.Z, margin.Y + margin.W);
        var space = float.IsPositiveInfinity(width) ? default : new Box(Vector2.Zero, new Vector2(Math.Max(width - sides.X, 1), 0));
        var now = StateIn(space);
        if (now != measured)
            (measured, measuredSize) = (now, LayOut(space, size).Size);
        return measuredSize + sides;
    }

    /// <summary>The link at this view point, as the screen shows it; or none.</summary>
    public TextLink? LinkAt(Vector2 view) => LetterAt(view) is { Link: >= 0 } letter ? Layout.Links[letter.Link] : null;

    /// <summary>The letter at this view point, as the screen shows it; or none.</summary>
    public PlacedLetter? LetterAt(Vector2 view)
    {
        var world = Object.Canvas is { } canvas ? canvas.FromView(view) : Run.Stage.MainCamera?.ToWorld(view) ?? default;
        var point = Object.WorldPlace.Inward(world) / Scale;
        foreach (var letter in Layout.Letters)
            if (letter.Box.Contains(point))
                return letter;

        return null;
    }

    protected internal override void Paint(Pen pen)
    {
        if (string.IsNullOrEmpty(text))
            return;

        foreach (var letter in Layout.Letters)
        {
            var ink = letter.Look is Art ? Color.White.Fade(colour.A / 255f) : letter.Colour ?? colour;
            if (letter.Look is not null)
                pen.Draw(letter.Look, Scaled(letter.Ink), ink);
            if (letter.IsUnderlined)
                pen.Draw(null, Scaled(new Box(letter.At - new Vector2(0, letter.Size * Underline * 3), new Vector2(letter.Box.Max.X, letter.At.Y - letter.Size * Underline * 2))), ink);
        }
    }

    private State StateIn(Box space) => new(text, size, smallestSize, isBold, align, rise, lineHeight, wraps, isPlain, space);

    private TextLayout LayOut(Box space)
    {
        var whole = LayOut(space, size);
        if (smallestSize <= 0 || Object.Frame is null || Fits(whole, space))
            return whole;

        // The largest whole size that fits.
        var (small, large) = (smallestSize, MathF.Ceiling(size));
        while (large - small > 1)
        {
            var middle = MathF.Floor((small + large) / 2);
            if (Fits(LayOut(space, middle), space))
                small = middle;
            else
                large = middle;
        }

        return LayOut(space, small);
    }

    private TextLayout LayOut(Box space, float letterSize)
    {
        var style = new TextStyle { Size = letterSize, IsBold = isBold, Link = -1, LineHeight = lineHeight };
        var read = TextReader.Read(text ?? "", Run.Content, style, !isPlain);
        return TextLayout.Of(read, Run.Typeface, space, align, rise, wraps);
    }

    private static bool Fits(TextLayout layout, Box space) => !layout.HasCutWord && layout.Size.X <= space.Size.X && layout.Size.Y <= space.Size.Y;

    private Box Scaled(Box box) => Scale == 1 ? box : new Box(box.Min * Scale, box.Max * Scale);

    private static Box Around(TextLayout layout)
    {
        var box = default(Box?);
        foreach (var letter in layout.Letters)
            box = box?.With(letter.Box) ?? letter.Box;
        return box ?? default;
    }

    private readonly record struct State(
        string? Text, float Size, float SmallestSize, bool IsBold, Align Align, Rise Rise, float LineHeight, bool Wraps, bool IsPlain, Box Space);
}
