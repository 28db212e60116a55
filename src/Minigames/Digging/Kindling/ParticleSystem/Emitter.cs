/*
 * Throws bursts of small pictures from a pool that each emitter keeps for itself. Emitters are
 * listed from creation to destruction, and the static Play starts a burst on each one with the
 * given id. A burst fills the pool if needed, takes a free object for each picture and hands it to
 * Launch, which draws its values, sets them on its Particle and shows it.
 */
namespace Corvane.Kindling.ParticleSystem;

/// <summary>A kind of burst: so many small pictures, each on its own way. Texts with two numbers leave room for chance.</summary>
public sealed class Emitter : Component
{
    private const int UsualParticles = 8;
    private const float UsualLife = 3000;

    private static readonly PerVisit<List<Emitter>> _emitters = new(() => []);

    public string id = "";

    /// <summary>How many are kept ready.</summary>
    public int initialize = 16;

    /// <summary>If all of them fly, one more is made.</summary>
    public bool autoGrow;

    /// <summary>Only tools ask for this.</summary>
    public bool hideInHierarchy = true;

    public Art? sprite;

    /// <summary>How the pictures are laid on what is behind them.</summary>
    public Ink shader;

    [NumberText] public string delay = "";

    /// <summary>Seconds that each lives.</summary>
    [NumberText] public string ttl = "1";

    [NumberText(IsWhole = true)] public string particles = "8";

    /// <summary>So far from the middle each begins.</summary>
    [NumberText] public string origin = "0";

    /// <summary>Of the whole burst.</summary>
    [NumberText] public string scale = "1";

    /// <summary>Whole degrees: 0 is right, 90 up.</summary>
    [NumberText(IsWhole = true)] public string angle = "0,359";

    [NumberText] public string startScale = "1";
    [NumberText] public string targetScale = "1";

    /// <summary>What isn't 0 stays as it is, from birth to end.</summary>
    public Vector2 fixedScale;

    public Vector2 constant;
    [NumberText] public string speed = "1";

    /// <summary>They fly into the middle.</summary>
    public bool implode;

    [NumberText] public string friction = "0";
    [NumberText(IsAlone = true)] public string gravity = "0";
    [NumberText] public string spin = "0";
    public Color startColor = Color.White;
    public Color targetColor = Color.Transparent;

    /// <summary>Each has colours of its own between the two.</summary>
    public bool randomColorRange;

    [NumberText(IsWhole = true)] public string orderInLayer = "0";

    private readonly List<GameObject> _pool = [];
    private int _initialized;

    private Random Chance => Run.Stage.Chance;

    public static void Play(string id, Vector3 position, float scale, int sortingOrder)
    {
        foreach (var emitter in _emitters.Value)
            if (emitter.id == id)
                emitter.Play(position, scale, sortingOrder);
    }

    public static Emitter? Find(string id) => _emitters.Value.Find(emitter => emitter.id == id);

    /// <summary>
    /// The first match in order of creation, or -1. The index shifts when an earlier emitter is
    /// destroyed.
    /// </summary>
    public static int FindIndex(string id) => _emitters.Value.FindIndex(emitter => emitter.id == id);

    /// <summary>One burst. With nothing left in the pool it is a smaller one.</summary>
    public void Play(Vector3 position, float scale, int sortingOrder)
    {
        FillPool();
        // Drawn once, so all pictures of a burst share it; it multiplies their size, speed and
        // distance from the middle.
        var factor = NumberRange.Draw(this.scale, 1f, Chance) * scale;
        // The limit is drawn again before each picture, so with a range the burst ends at the
        // first draw that isn't above count.
        for (var count = 0; count < NumberRange.Draw(particles, UsualParticles, Chance); count++)
        {
            if ((_pool.FindFree() ?? (autoGrow && sprite is not null ? _pool.Keep(Make()) : null)) is not { } free)
                return;

            Launch(free, position, factor, sortingOrder);
        }
    }

    protected override void OnCreated() => _emitters.Value.Add(this);

    protected override void OnDestroyed() => _emitters.Value.Remove(this);

    private void FillPool()
    {
        // Builds only at the first burst or after initialize has changed. At 0 the pool starts
        // empty, and only autoGrow adds to it.
        if (initialize == _initialized)
            return;

        _pool.Clear();
        for (var i = 0; i < initialize; i++)
            _pool.Keep(Make());
        _initialized = initialize;
    }

    /// <summary>
    /// The mark in the name makes Retire hide the object instead of destroying it, so it can fly
    /// again.
    /// </summary>
    private GameObject Make()
    {
        var made = new GameObject($"{sprite?.Group}{Templates.PoolMark}", Run.Scenes.Current) { Shown = false };
        made.Add(new Picture { art = sprite });
        made.Add(new Particle());
        return made;
    }

    private void Launch(GameObject thing, Vector3 position, float factor, int sortingOrder)
    {
        var (picture, particle) = (thing.Get<Picture>()!, thing.Get<Particle>()!);
        picture.Enabled = false;
        picture.order = sortingOrder + NumberRange.Draw(orderInLayer, 0, Chance);
        picture.ink = shader;

        particle.delay = NumberRange.Draw(delay, 0f, Chance);
        particle.startScale = SizeOf(factor, startScale);
        particle.targetScale = SizeOf(factor, targetScale);
        particle.friction = NumberRange.Draw(friction, 1f, Chance);
        particle.gravity = NumberRange.Draw(gravity, 0f, Chance);
        particle.constant = new Vector3(constant, 0);
        particle.startColor = randomColorRange ? DrawColour(startColor.A) : startColor;
        particle.targetColor = randomColorRange ? DrawColour(targetColor.A) : targetColor;
        particle.ttl = NumberRange.Draw(ttl, UsualLife, Chance);

        var degrees = NumberRange.Draw(angle, 0, Chance);
        var (sin, cos) = MathF.SinCos(MathHelper.ToRadians(degrees));
        // The factor is already in here, so it stretches both speed and origin. With 90 degrees,
        // factor 2, speed 3 and origin 0.5, the picture begins 1 above position and rises at 6.
        // With implode it begins at the same place but moves at -6, back through the middle.
        var way = new Vector3(cos, sin, 0) * factor;
        particle.velocity = way * NumberRange.Draw(speed, 0f, Chance) * (implode ? -1 : 1);
        particle.spin = new Vector3(0, 0, NumberRange.Draw(spin, 0f, Chance));
        thing.Position = position + way * NumberRange.Draw(origin, 0f, Chance);
        thing.Turn = degrees;
        // Comes last, so the object appears only with its new values and place.
        thing.Shown = true;
    }

    /// <summary>
    /// One draw serves both axes, which keeps the proportions. An axis set in fixedScale ignores
    /// the draw but not the factor: factor 2, range 1.5 and fixedScale (0.5, 0) give (1, 3, 0).
    /// </summary>
    private Vector3 SizeOf(float factor, string range)
    {
        var size = factor * NumberRange.Draw(range, 0f, Chance);
        return new Vector3(fixedScale.X != 0 ? factor * fixedScale.X : size, fixedScale.Y != 0 ? factor * fixedScale.Y : size, 0);
    }

    /// <summary>
    /// Red, green and blue are each drawn separately, so the result can be a mix that lies on no
    /// straight blend of the two colours. Alpha comes from the caller, which keeps the fade from
    /// start to target.
    /// </summary>
    private Color DrawColour(byte alpha)
    {
        var (from, to) = (startColor.ToVector4(), targetColor.ToVector4());
        return new Color(Between(from.X, to.X), Between(from.Y, to.Y), Between(from.Z, to.Z), alpha / 255f);

        float Between(float one, float other) => float.Lerp(one, other, Chance.NextSingle());
    }
}
