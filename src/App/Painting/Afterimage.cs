using System.Runtime.InteropServices;

namespace Lumenwise.App.Painting;

/// <summary>Remembers the last picture, so that the same one isn't painted again. One that hardly differs has time: who only breathes is played and painted less often.</summary>
internal sealed class Afterimage
{
    // So far can a corner be from where it was painted, and so much lighter or darker, for so many frames.
    private const float Near = 1; // view points
    private const int Alike = 10; // of 255
    private const int Patience = 3;

    private readonly List<Corner> corners = [];
    private readonly List<Fading> fadings = [];
    private readonly List<Stroke> strokes = [];
    private readonly List<View> views = [];
    private int age;
    private int versions;

    /// <summary>So many strokes at its beginning look as they did in the picture before.</summary>
    public int Same { get; private set; }

    /// <summary>As things move now, nobody would see the frames before this one: 1 is the very next.</summary>
    public int NextToSee { get; private set; } = 1;

    /// <summary>Whether the last picture still does for this painting. If not, this is the last one from now on.</summary>
    /// <param name="frames">So many later than the painting before.</param>
    public bool Matches(Engine.Drawing.Painting painting, int frames = 1)
    {
        var versionsNow = 0;
        foreach (ref readonly var stroke in painting.Strokes)
            if (stroke.Look is Pixels pixels)
                versionsNow += pixels.Version;
        age += frames;
        var change = versions == versionsNow
            && painting.Strokes.SequenceEqual(CollectionsMarshal.AsSpan(strokes))
            && painting.Fadings.SequenceEqual(CollectionsMarshal.AsSpan(fadings))
            && painting.Views.SequenceEqual(CollectionsMarshal.AsSpan(views)) ? Change(painting.Corners) : float.PositiveInfinity;
        NextToSee = (int)Math.Min(Patience, 1 + age / change);
        if (change == 0 || change <= 1 && age < Patience)
            return true;

        (age, versions, Same) = (0, versionsNow, CountSame(painting));
        Keep(corners, painting.Corners);
        Keep(fadings, painting.Fadings);
        Keep(strokes, painting.Strokes);
        Keep(views, painting.Views);
        return false;
    }

    // Only in the first view, up to pixels that the game changes and to what fades as one.
    private int CountSame(Engine.Drawing.Painting painting)
    {
        if (painting.Views is not [{ Into: null } view, ..])
            return 0;

        var end = Math.Min(view.Strokes, strokes.Count);
        if (painting.Fadings is [var fading, ..])
            end = Math.Min(end, fading.FirstStroke);
        for (var i = 0; i < end; i++)
        {
            var stroke = painting.Strokes[i];
            if (stroke != strokes[i] || stroke.Look is Pixels
                || !painting.Corners.Slice(stroke.FirstCorner, stroke.Corners).SequenceEqual(CollectionsMarshal.AsSpan(corners).Slice(stroke.FirstCorner, stroke.Corners)))
                return i;
        }

        return end;
    }

    /// <summary>None is 0; up to 1 nobody sees it at once.</summary>
    private float Change(ReadOnlySpan<Corner> now)
    {
        if (MemoryMarshal.AsBytes(now).SequenceEqual(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(corners))))
            return 0;

        var (way, shade) = (0f, 0);
        for (var i = 0; i < now.Length; i++)
        {
            var (one, other) = (now[i], corners[i]);
            if (one.On != other.On)
                return float.PositiveInfinity;

            way = Math.Max(way, Vector2.DistanceSquared(one.At, other.At));
            if (one.Colour != other.Colour)
                shade = Math.Max(shade, Difference(one.Colour, other.Colour));
        }

        return Math.Max(MathF.Sqrt(way) / Near, (float)shade / Alike);
    }

    private static int Difference(Color one, Color other) =>
        Math.Max(Math.Max(Math.Abs(one.R - other.R), Math.Abs(one.G - other.G)), Math.Max(Math.Abs(one.B - other.B), Math.Abs(one.A - other.A)));

    private static void Keep<T>(List<T> kept, ReadOnlySpan<T> now)
    {
        CollectionsMarshal.SetCount(kept, now.Length);
        now.CopyTo(CollectionsMarshal.AsSpan(kept));
    }
}
