using System.Runtime.InteropServices;

namespace Lumenwise.App.Painting;

/// <summary>Remembers the last picture, so that the same one isn't painted again. One that hardly differs has time: who only breathes is painted less often.</summary>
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

    /// <summary>Whether the last picture still does for this painting. If not, this is the last one from now on.</summary>
    public bool Matches(Engine.Drawing.Painting painting)
    {
        var versionsNow = 0;
        foreach (ref readonly var stroke in painting.Strokes)
            if (stroke.Look is Pixels pixels)
                versionsNow += pixels.Version;
        age++;
        if (versions == versionsNow
            && painting.Strokes.SequenceEqual(CollectionsMarshal.AsSpan(strokes))
            && painting.Fadings.SequenceEqual(CollectionsMarshal.AsSpan(fadings))
            && painting.Views.SequenceEqual(CollectionsMarshal.AsSpan(views))
            && (age < Patience ? AreNear(painting.Corners) : AreSame(painting.Corners)))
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

    private bool AreSame(ReadOnlySpan<Corner> now) => MemoryMarshal.AsBytes(now).SequenceEqual(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(corners)));

    private bool AreNear(ReadOnlySpan<Corner> now)
    {
        for (var i = 0; i < now.Length; i++)
        {
            var (one, other) = (now[i], corners[i]);
            if (one != other && (one.On != other.On || Vector2.DistanceSquared(one.At, other.At) > Near * Near || !AreAlike(one.Colour, other.Colour)))
                return false;
        }

        return true;
    }

    private static bool AreAlike(Color one, Color other) =>
        Math.Abs(one.R - other.R) <= Alike && Math.Abs(one.G - other.G) <= Alike && Math.Abs(one.B - other.B) <= Alike && Math.Abs(one.A - other.A) <= Alike;

    private static void Keep<T>(List<T> kept, ReadOnlySpan<T> now)
    {
        CollectionsMarshal.SetCount(kept, now.Length);
        now.CopyTo(CollectionsMarshal.AsSpan(kept));
    }
}
