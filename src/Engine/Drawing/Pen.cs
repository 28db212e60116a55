using System.Runtime.CompilerServices;

namespace Lumenwise.Engine.Drawing;

/// <summary>Puts what is drawn into the painting, from the space of its object into view points.</summary>
public sealed class Pen
{
    private static readonly Box all = new(Vector2.Zero, Vector2.One);

    private readonly Painting painting;
    private Color? flash;
    private Vector2 origin;
    private Vector2 right;
    private Vector2 up;

    internal Pen(Painting painting) => this.painting = painting;

    /// <summary>In view points; none for all.</summary>
    public Rectangle? Clip { get; internal set; }

    /// <summary>What the player has on in pictures of him.</summary>
    internal Costume? Costume { get; set; }

    /// <summary>Room for the band that is being painted.</summary>
    internal List<Ribbon.Section> Sections { get; } = [];

    /// <summary>View points in one unit of the object's space.</summary>
    public float Scale => MathF.Sqrt(MathF.Abs(right.Cross(up)));

    /// <summary>The part of the object's space that the view can show.</summary>
    internal Box Seen
    {
        get
        {
            var size = painting.Views[^1].Size;
            var (a, b, c, d) = (Inward(Vector2.Zero), Inward(size), Inward(new Vector2(size.X, 0)), Inward(new Vector2(0, size.Y)));
            return Box.Between(a, b).With(Box.Between(c, d));

            Vector2 Inward(Vector2 view)
            {
                var (way, spread) = (view - origin, right.Cross(up));
                return new Vector2(way.Cross(up), right.Cross(way)) / spread;
            }
        }
    }

    /// <summary>A point of the object's space, in view points.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector2 ToView(Vector2 point) => new(
        origin.X + point.X * right.X + point.Y * up.X,
        origin.Y + point.X * right.Y + point.Y * up.Y);

    /// <summary>Whether anything of a box can be seen in a clip.</summary>
    internal bool Meets(Box box, Rectangle clip)
    {
        var middle = ToView(box.Middle);
        var reach = (Abs(right) * box.Size.X + Abs(up) * box.Size.Y) / 2;
        return middle.X + reach.X > clip.Left && middle.X - reach.X < clip.Right && middle.Y + reach.Y > clip.Top && middle.Y - reach.Y < clip.Bottom;

        static Vector2 Abs(Vector2 vector) => new(MathF.Abs(vector.X), MathF.Abs(vector.Y));
    }

    /// <summary>The whole look in a box.</summary>
    public void Draw(Look? look, Box box, Color colour, Ink ink = Ink.Paint, bool isFlipped = false) =>
        Draw(look, box, isFlipped ? new Box(new Vector2(1, 0), new Vector2(0, 1)) : all, colour, ink);

    /// <summary>Part of a look in a box: 0, 0 is the look's upper left corner, 1, 1 the lower right one.</summary>
    public void Draw(Look? look, Box box, Box part, Color colour, Ink ink = Ink.Paint)
    {
        if (look is { IsFreed: true })
            return;

        var ink4 = Mix(colour);
        var corners = Begin(look, 4, ink);
        corners[0] = new Corner(ToView(new Vector2(box.Min.X, box.Max.Y)), part.Min, ink4);
        corners[1] = new Corner(ToView(box.Max), new Vector2(part.Max.X, part.Min.Y), ink4);
        corners[2] = new Corner(ToView(box.Min), new Vector2(part.Min.X, part.Max.Y), ink4);
        corners[3] = new Corner(ToView(new Vector2(box.Max.X, box.Min.Y)), part.Max, ink4);
    }

    /// <summary>Room for so many corners: four are a quad (upper left, upper right, lower left, lower right), and each further four another one. Fill all of them, with <see cref="ToView"/> and <see cref="Mix"/>.</summary>
    public Span<Corner> Begin(Look? look, int corners, Ink ink = Ink.Paint) => painting.Add(look is Art art ? art.In(Costume) : look, corners, Clip, flash is null || look is null ? ink : Ink.Silhouette);

    /// <summary>A colour as corners need it: premultiplied.</summary>
    public Color Mix(Color colour)
    {
        colour = flash ?? colour;
        if (colour.A == 255)
            return colour;

        var alpha = colour.A / 255f;
        return new Color((byte)(colour.R * alpha), (byte)(colour.G * alpha), (byte)(colour.B * alpha), colour.A);
    }

    /// <summary>From now on it draws in this place, seen so: view point = middle + (place - from) * points, with y turned over.</summary>
    internal void Take(Place place, Vector2 from, Vector2 middle, float points)
    {
        var (sin, cos) = place.Turn == 0 ? (0, 1) : MathF.SinCos(MathHelper.ToRadians(place.Turn));
        origin = new Vector2(middle.X + (place.Position.X - from.X) * points, middle.Y - (place.Position.Y - from.Y) * points);
        right = new Vector2(cos * place.Scale.X, -sin * place.Scale.X) * points;
        up = new Vector2(-sin * place.Scale.Y, -cos * place.Scale.Y) * points;
    }

    /// <summary>All that it paints until the end fades as one. Gives a number for that end.</summary>
    internal int BeginFading(float opacity) => opacity < 1 ? painting.BeginFading(opacity) : -1;

    internal void EndFading(int number)
    {
        if (number >= 0)
            painting.EndFading(number);
    }

    /// <summary>From now on it paints parts of this figure; or of none. Gives the number for <see cref="EndFading"/>.</summary>
    internal int Begin(Figure? figure)
    {
        flash = figure?.Flashing;
        return BeginFading(figure?.opacity ?? 1);
    }
}
