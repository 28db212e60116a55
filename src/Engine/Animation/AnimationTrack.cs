namespace Lumenwise.Engine.Animation;

/// <summary>
/// How one part changes during a state. All numbers are pairs of a moment and a value, and go softly from one to the next.
/// They are added to how the part stands by itself; scales and opacity are multiplied with its own.
/// </summary>
public sealed class AnimationTrack : IChecked
{
    /// <summary>The name of an object below; the animated object itself if it isn't given. A figure that lacks it does without.</summary>
    public string? part;

    /// <summary>More parts that do the same.</summary>
    public List<string> parts = [];

    /// <summary>In units, on a canvas in view points.</summary>
    public List<Vector2> x = [];

    public List<Vector2> y = [];

    /// <summary>In degrees, counter-clockwise.</summary>
    public List<Vector2> turn = [];

    public List<Vector2> scale = [];
    public List<Vector2> scaleX = [];
    public List<Vector2> scaleY = [];
    public List<Vector2> opacity = [];

    /// <summary>Colours one after the other, evenly spread over the state, each melting into the next.</summary>
    public List<Color> colours = [];

    /// <summary>Pictures one after the other, and again from the first.</summary>
    public List<Art> pictures = [];

    /// <summary>Seconds for each picture.</summary>
    public float each = 0.1f;

    /// <summary>From when to when it can be seen: never if the list is empty.</summary>
    public List<Vector2>? shown;

    /// <summary>How it goes from key to key. If it isn't given: in one soft line through all of them.</summary>
    public Ease? ease;

    /// <summary>It does everything so many seconds later, as what hangs loose does. Only for states that loop.</summary>
    public float lag;

    private List<Vector2>[] Keys => [x, y, turn, scale, scaleX, scaleY, opacity];

    internal float End
    {
        get
        {
            var end = pictures.Count * each;
            foreach (var keys in Keys)
                if (keys.Count > 0)
                    end = Math.Max(end, keys[^1].X);
            foreach (var span in shown ?? [])
                end = Math.Max(end, span.Y);
            return end;
        }
    }

    public IEnumerable<string> FindMistakes()
    {
        foreach (var keys in Keys)
            for (var i = 1; i < keys.Count; i++)
                if (keys[i].X <= keys[i - 1].X)
                    yield return $"a key at {keys[i].X} stands after one at {keys[i - 1].X}";
    }

    internal void AddTo(ref Stance stance, float time, float length)
    {
        var late = lag == 0 ? time : (time - lag % length + length) % length;
        stance.Position += new Vector2(At(x, late, 0), At(y, late, 0));
        stance.Turn += At(turn, late, 0);
        stance.Scale *= At(scale, late, 1) * new Vector2(At(scaleX, late, 1), At(scaleY, late, 1));
        stance.Opacity *= At(opacity, late, 1);
        if (colours.Count > 0)
            stance.Colour = ColourAt(length == 0 ? 0 : late / length);
        if (pictures.Count > 0)
            stance.Art = pictures[(int)(Math.Min(late, length * 0.9999f) / each + 0.0001f) % pictures.Count];
        if (shown is not null)
            stance.IsShown = IsShownAt(late, length);
    }

    private float At(List<Vector2> keys, float time, float otherwise) => keys.Count == 0 ? otherwise : Curve.At(keys, time, ease);

    private Vector4 ColourAt(float share)
    {
        var along = share * (colours.Count - 1);
        var last = Math.Min((int)along, Math.Max(0, colours.Count - 2));
        return Vector4.Lerp(colours[last].ToVector4(), colours[Math.Min(last + 1, colours.Count - 1)].ToVector4(), along - last);
    }

    // What can be seen up to the end stays so when the state is over.
    private bool IsShownAt(float time, float length)
    {
        foreach (var span in shown!)
            if (time >= span.X && (time < span.Y || span.Y >= length))
                return true;

        return false;
    }
}
