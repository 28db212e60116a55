namespace Lumenwise.Engine.Animation;

/// <summary>
/// Many small pictures that fly, fall and fade: sparks, leaves, dust. All sizes and speeds are in the units of its object.
/// What has two numbers lies anywhere between them.
/// </summary>
public sealed class Particles : Drawn
{
    /// <summary>Each takes one of them.</summary>
    public List<Art> pictures = [];

    /// <summary>Each takes one of them; all are white if the list is empty. White leaves a picture as it is.</summary>
    public List<Color> colours = [];

    /// <summary>So many at once when it starts.</summary>
    public int burst;

    /// <summary>And so many in a second, as long as it goes on.</summary>
    public float rate;

    /// <summary>How long it goes on. 0: until it is stopped.</summary>
    public float duration;

    public bool startsItself = true;

    /// <summary>Ends its object when the last one is gone, or it is hidden. For effects that are copied from a template where they happen.</summary>
    public bool endsObject;

    public bool isRealTime;

    /// <summary>They move with the object. Otherwise they stay behind in the world.</summary>
    public bool followsObject;

    public Ink ink;

    /// <summary>Seconds that each lives.</summary>
    public Vector2 life = new(0.6f, 1);

    /// <summary>They begin somewhere in a box of this size around the object.</summary>
    public Vector2 area;

    /// <summary>Where they fly to, in degrees: 0 is right, 90 up.</summary>
    public float direction = 90;

    /// <summary>How far their ways may differ. 360 is all round.</summary>
    public float spread = 360;

    public Vector2 speed = new(1, 2);

    /// <summary>How much of its speed each loses in a second, 0 to 1.</summary>
    public float drag;

    /// <summary>What pulls them, however the object is turned.</summary>
    public Vector2 gravity;

    /// <summary>How high they are.</summary>
    public Vector2 size = new(0.2f, 0.3f);

    /// <summary>Their size over their life: pairs of a share of it and a factor.</summary>
    public List<Vector2> growth = [];

    /// <summary>How solid they are over their life. If it isn't given, they fade in its last third.</summary>
    public List<Vector2> opacity = [new(0, 1), new(0.65f, 1), new(1, 0)];

    /// <summary>How they lie at first, in degrees.</summary>
    public Vector2 turn = new(0, 360);

    /// <summary>How fast they turn, in degrees a second.</summary>
    public Vector2 spin = new(-90, 90);

    private Box bounds;
    private int count;
    private float owed;
    private Particle[] particles = new Particle[16];
    private double streamed;

    /// <summary>New ones still come.</summary>
    public bool IsStreaming { get; private set; }

    /// <summary>How many can be seen now.</summary>
    public int Count => count;

    public override Box Bounds
    {
        get
        {
            if (followsObject || count == 0)
                return bounds;

            var place = Object.WorldPlace;
            var (a, b) = (place.Inward(bounds.Min), place.Inward(bounds.Max));
            var (c, d) = (place.Inward(new Vector2(bounds.Min.X, bounds.Max.Y)), place.Inward(new Vector2(bounds.Max.X, bounds.Min.Y)));
            return Box.Between(a, b).With(Box.Between(c, d));
        }
    }

    private Place Source => followsObject ? new Place(default, 0, Vector3.One) : Object.WorldPlace;

    /// <summary>Begins, or begins anew. Those that are there stay.</summary>
    [Callable]
    public void Play()
    {
        (IsStreaming, streamed, owed) = (true, 0, 0);
        Burst(burst);
    }

    /// <summary>No new ones come. Those that are there live on.</summary>
    [Callable]
    public void StopStream() => IsStreaming = false;

    /// <summary>Takes all away at once.</summary>
    [Callable]
    public void Clear() => (count, IsStreaming) = (0, false);

    /// <summary>So many at once.</summary>
    [Callable]
    public void Burst(int many)
    {
        var place = Source;
        for (var i = 0; i < many; i++)
            Add(place);
    }

    protected override void OnEnabled()
    {
        if (startsItself)
            Play();
    }

    // An effect of the moment doesn't come back with the screen it was on.
    protected override void OnDisabled()
    {
        Clear();
        if (endsObject)
            Object.Destroy();
    }

    protected internal override void OnLateFrame()
    {
        if (count == 0 && !IsStreaming)
            return;

        var seconds = (float)(isRealTime ? Run.Clock.RealFrameTime : Run.Clock.FrameTime);
        Move(seconds);
        if (IsStreaming)
            Stream(seconds);
        if (endsObject && count == 0 && !IsStreaming)
            Object.Destroy();
    }

    protected internal override void Paint(Pen pen)
    {
        // From where they fly into the space of the object, as a point and two directions.
        var place = Source;
        var origin = place.Inward(Vector2.Zero);
        var (right, up) = (place.Inward(new Vector2(1, 0)) - origin, place.Inward(new Vector2(0, 1)) - origin);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var art = pictures.Count == 0 ? null : pictures[particle.Picture];
            if (art is { IsFreed: true })
                continue;

            var share = particle.Age / particle.Life;
            var height = particle.Size * (growth.Count == 0 ? 1 : Curve.At(growth, share)) / 2;
            var shape = art is null ? 1 : art.Size.X / art.Size.Y;
            var (sin, cos) = MathF.SinCos(MathHelper.ToRadians(particle.Turn));
            var (across, along) = (new Vector2(cos, sin) * height * shape, new Vector2(-sin, cos) * height);
            var paint = pen.Mix(particle.Colour.Fade(particle.Colour.A / 255f * (opacity.Count == 0 ? 1 : Curve.At(opacity, share))));
            var corners = pen.Begin(art, 4, ink);
            corners[0] = new Corner(At(particle.At - across + along), Vector2.Zero, paint);
            corners[1] = new Corner(At(particle.At + across + along), new Vector2(1, 0), paint);
            corners[2] = new Corner(At(particle.At - across - along), new Vector2(0, 1), paint);
            corners[3] = new Corner(At(particle.At + across - along), Vector2.One, paint);
        }

        Vector2 At(Vector2 point) => pen.ToView(origin + right * point.X + up * point.Y);
    }

    private void Stream(float seconds)
    {
        streamed += seconds;
        owed += rate * seconds;
        var place = Source;
        for (; owed >= 1; owed--)
            Add(place);
        if (duration > 0 && streamed >= duration - Clock.Tolerance || duration == 0 && rate == 0)
            IsStreaming = false;
    }

    private void Move(float seconds)
    {
        var pull = gravity * MathF.Abs(Source.Scale.Y);
        var kept = MathF.Pow(1 - Math.Clamp(drag, 0, 1), seconds);
        for (var i = count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particles.AsSpan(i + 1, count - i - 1).CopyTo(particles.AsSpan(i));
                count--;
                continue;
            }

            particle.Speed = (particle.Speed + pull * seconds) * kept;
            particle.At += particle.Speed * seconds;
            particle.Turn += particle.Spin * seconds;
            Surround(particle);
        }
    }

    private void Add(Place place)
    {
        if (count == particles.Length)
            Array.Resize(ref particles, count * 2);

        var chance = Run.Stage.Chance;
        var way = new Vector2(Between(speed), 0);
        var from = new Vector2(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f) * area;
        var aim = new Place(default, direction + (chance.NextSingle() - 0.5f) * spread, Vector3.One);
        particles[count] = new Particle
        {
            At = place.Outward(from),
            Speed = place.Outward(aim.Outward(way)) - place.Outward(Vector2.Zero),
            Life = Math.Max(Between(life), 0.001f),
            Size = Between(size) * MathF.Abs(place.Scale.Y),
            Turn = Between(turn) + place.Turn,
            Spin = Between(spin),
            Colour = colours.Count == 0 ? colour : colours[chance.Next(colours.Count)],
            Picture = chance.Next(Math.Max(1, pictures.Count)),
        };
        if (count++ == 0)
            bounds = Box.Around(particles[0].At, Vector2.Zero);
        Surround(particles[count - 1]);

        float Between(Vector2 range) => range.X + chance.NextSingle() * (range.Y - range.X);
    }

    // It only grows until all are gone: nobody notices a box that is too large.
    private void Surround(in Particle particle)
    {
        var reach = new Vector2(particle.Size * 2);
        bounds = bounds.With(new Box(particle.At - reach, particle.At + reach));
    }

    private struct Particle
    {
        public Vector2 At;
        public Vector2 Speed;
        public float Age;
        public float Life;
        public float Size;
        public float Turn;
        public float Spin;
        public Color Colour;
        public int Picture;
    }
}
