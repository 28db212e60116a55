namespace Lumenwise.Engine.Animation;

/// <summary>
/// Eyes, brows and mouth of a figure: the pieces "eyes-open", "brows-sad", "mouth-talk" and so on below its object. It blinks by itself, and looks
/// like the animation that is played, if there are such pieces.
/// </summary>
public sealed class Face : Component
{
    private const double ShortestLook = 3;
    private const double LongestLook = 5;
    private const double Blink = 0.13;
    private const double ShortestSound = 0.08;
    private const double LongestSound = 0.2;

    /// <summary>The names of its pieces begin with this, where a figure has two faces.</summary>
    public string whose = "";

    /// <summary>"surprised", "sad", "proud" and whatever else it has pieces for. If it isn't given, the animation tells it.</summary>
    public string? look;

    private readonly List<GameObject> brows = [];
    private readonly List<GameObject> eyes = [];
    private readonly List<GameObject> mouths = [];
    private Animator? animator;
    private bool isMouthOpen;
    private double nextBlink;
    private double nextSound;

    /// <summary>Its mouth moves. It also does in the animation "talk".</summary>
    public bool IsTalking { get; set; }

    /// <summary>What its eyes, brows and mouth cover in the world.</summary>
    public Box WorldBounds
    {
        get
        {
            Box? whole = null;
            foreach (var pieces in (ReadOnlySpan<List<GameObject>>)[eyes, brows, mouths])
                foreach (var piece in pieces)
                    if (piece.IsActive && piece.Get<Drawn>() is { } drawn)
                        whole = whole?.With(drawn.WorldBounds) ?? drawn.WorldBounds;
            return whole ?? default;
        }
    }

    /// <summary>Looks so until another look is asked for; with no name as the animation tells.</summary>
    [Callable]
    public void Look(string name = "") => look = name.Length == 0 ? null : name;

    protected override void OnCreated()
    {
        animator = Object.Get<Animator>();
        foreach (var piece in Object.Branch())
            if (piece.Name.StartsWith(whose, StringComparison.Ordinal))
                (piece.Name[whose.Length..].Split('-')[0] switch
                {
                    "eyes" => eyes,
                    "brows" => brows,
                    "mouth" => mouths,
                    _ => null,
                })?.Add(piece);
        nextBlink = Soon(ShortestLook, LongestLook) - ShortestLook;
    }

    protected internal override void OnLateFrame()
    {
        var now = Run.Clock.GameTime;
        if (now >= nextBlink + Blink)
            nextBlink = Soon(ShortestLook, LongestLook);
        var state = look ?? animator?.State ?? "";
        Show(eyes, "eyes", now >= nextBlink ? "shut" : state, "open");
        Show(brows, "brows", state, "");
        Show(mouths, "mouth", MovesMouth(now, state) ? "talk" : state == "talk" ? "" : state, "smile");
    }

    private bool MovesMouth(double now, string state)
    {
        if (!IsTalking && state != "talk")
            return isMouthOpen = false;
        if (now < nextSound)
            return isMouthOpen;

        nextSound = Soon(ShortestSound, LongestSound);
        return isMouthOpen = !isMouthOpen;
    }

    private double Soon(double shortest, double longest) =>
        Run.Clock.GameTime + shortest + Run.Stage.Chance.NextDouble() * (longest - shortest);

    // The piece of that name alone, or else the usual one.
    private void Show(List<GameObject> pieces, string kind, string name, string usual)
    {
        var isThere = false; // in every frame: a closure would be garbage
        foreach (var piece in pieces)
            isThere |= IsCalled(piece, kind, name);
        foreach (var piece in pieces)
        {
            var isShown = IsCalled(piece, kind, isThere ? name : usual);
            if (piece.Shown != isShown)
                piece.Shown = isShown;
        }
    }

    // Without a name for its look it is called by its kind alone.
    private bool IsCalled(GameObject piece, string kind, string name)
    {
        var called = piece.Name.AsSpan(whose.Length);
        return called.StartsWith(kind) && called[kind.Length..].TrimStart('-').SequenceEqual(name);
    }
}
