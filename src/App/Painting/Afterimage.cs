using System.Runtime.InteropServices;

namespace Lumenwise.App.Painting;

/// <summary>Remembers the last painting, so that the same one isn't painted again.</summary>
internal sealed class Afterimage
{
    private readonly List<Corner> corners = [];
    private readonly List<Fading> fadings = [];
    private readonly List<Stroke> strokes = [];
    private readonly List<View> views = [];
    private int versions;

    /// <summary>Whether it looks the same as the one before. From now on it is the one before.</summary>
    public bool Matches(Engine.Drawing.Painting painting)
    {
        var versionsNow = 0;
        foreach (ref readonly var stroke in painting.Strokes)
            if (stroke.Look is Pixels pixels)
                versionsNow += pixels.Version;
        if (versions == versionsNow
            && MemoryMarshal.AsBytes(painting.Corners).SequenceEqual(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(corners)))
            && painting.Strokes.SequenceEqual(CollectionsMarshal.AsSpan(strokes))
            && painting.Fadings.SequenceEqual(CollectionsMarshal.AsSpan(fadings))
            && painting.Views.SequenceEqual(CollectionsMarshal.AsSpan(views)))
            return true;

        versions = versionsNow;
        Keep(corners, painting.Corners);
        Keep(fadings, painting.Fadings);
        Keep(strokes, painting.Strokes);
        Keep(views, painting.Views);
        return false;
    }

    private static void Keep<T>(List<T> kept, ReadOnlySpan<T> now)
    {
        CollectionsMarshal.SetCount(kept, now.Length);
        now.CopyTo(CollectionsMarshal.AsSpan(kept));
    }
}
