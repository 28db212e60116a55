using Lumenwise.Adventure.Screens;

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Shows where to tap: light behind the thing, a bright rim around it, and an arrow that hops over it.</summary>
public sealed class GoalLight : Component
{
    private const double Breath = 1.8; // seconds

    // The light is so much larger than the thing, and never larger than this.
    private const float Spread = 1.7f;
    private const float Widest = 5; // units

    // Of the thing, what no name may cover.
    private const float Heart = 0.8f;
    private const float WidestHeart = 1.6f; // units

    // In units: the rim, and room for the arrow between the thing and the upper edge of the picture.
    private const float ThinRim = 0.035f;
    private const float ThickRim = 0.075f;
    private const float ArrowRoom = 2.1f;

    // In units from the arrow's tip: the middles of its head and of its tail, and how far each reaches around that when it hops.
    private const float ArrowHead = 0.45f;
    private const float ArrowTail = 1.25f;
    private const float ArrowReach = 0.4f;

    // How fast it gives way to what hangs over the picture.
    private const float ArrowSpeed = 6; // units in a second
    private const float TurnSpeed = 240; // degrees in a second

    // Below a button it would hide a small thing. There it leans towards the middle of the picture, if it then hardly has to sink.
    private const float Lean = 60; // degrees
    private const float HardlySunk = 0.3f; // units
    private const float DeeplySunk = 0.6f;

    public required Picture halo;

    /// <summary>On the light: no name lies over the thing itself.</summary>
    public required KeptClear heart;

    public required Rim rim;

    /// <summary>Its tip is on its object.</summary>
    public required GameObject arrow;

    private float highest;
    private float lean;
    private Vector2 shift;
    private float top;

    public GameObject? Thing { get; private set; }

    internal void ShowAt(GameObject thing)
    {
        Thing = thing;
        List<Picture> pictures = [.. thing.Branch().SelectMany(part => part.Components.OfType<Picture>())]; // of all its states
        rim.Pictures.AddRange(pictures);
        var seen = thing.FindAll<Picture>();
        var box = thing.Get<BoxCollider>() is { } collider ? Box.Around(collider.offset, collider.size).In(thing.WorldPlace) // a bucket, and not its rope
            : seen.Count > 0 ? seen.Select(picture => picture.WorldBounds).Aggregate((whole, one) => whole.With(one))
            : Box.Around(FootOf(thing), Vector2.One);
        (shift, top) = (box.Middle - FootOf(thing), box.Size.Y / 2);
        halo.order = rim.order = thing.Figure?.order ?? pictures.Select(picture => picture.order).DefaultIfEmpty().Min();
        halo.Object.Scale = new Vector3(Vector2.Min(box.Size * Spread, new Vector2(Widest)) / halo.Bounds.Size, 1);
        heart.size = Vector2.Min(box.Size * Heart, new Vector2(WidestHeart)) / halo.Object.Scale.Flat;
        (highest, lean) = FindRoom();
        Follow();
    }

    protected override void OnLateFrame()
    {
        if (!Thing.Exists())
            return;

        var step = ArrowSpeed * (float)Run.Clock.FrameTime;
        var (height, turn) = FindRoom();
        highest += Math.Clamp(height - highest, -step, step);
        step *= TurnSpeed / ArrowSpeed;
        lean += Math.Clamp(turn - lean, -step, step);
        Follow();
        var breath = (float)(0.5 - 0.5 * Math.Cos(Run.Clock.GameTime / Breath * Math.Tau));
        rim.width = MathHelper.Lerp(ThinRim, ThickRim, breath);
        halo.colour = halo.colour.Fade(0.5f + 0.5f * breath);
    }

    private void Follow()
    {
        var middle = FootOf(Thing!) + shift;
        halo.Object.WorldPosition = new Vector3(middle, halo.Object.WorldPosition.Z);
        arrow.WorldPosition = new Vector3(middle.X, Math.Min(middle.Y + top, highest), arrow.WorldPosition.Z);
        arrow.Turn = lean;
        arrow.Shown = Run.Stage.MainCamera is not { } camera || Guide.IsInView(Thing!, camera);
    }

    /// <summary>How high the arrow's tip can be, and how the arrow leans, so that all of it is seen.</summary>
    private (float Highest, float Lean) FindRoom()
    {
        if (Run.Stage.MainCamera is not { } camera)
            return (float.MaxValue, 0);

        var free = camera.WorldBounds.Max.Y - ArrowRoom;
        var middle = FootOf(Thing!) + shift;
        var tip = new Vector2(middle.X, Math.Min(middle.Y + top, free));
        var upright = FindDepth(camera, tip, 0);
        if (upright == 0)
            return (free, 0);

        var inward = tip.X > camera.WorldBounds.Middle.X ? Lean : -Lean;
        return upright > DeeplySunk && FindDepth(camera, tip, inward) is var leaning && leaning < HardlySunk ? (tip.Y - leaning, inward) : (tip.Y - upright, 0);
    }

    /// <summary>So far must the tip sink until nothing hangs over the arrow.</summary>
    private static float FindDepth(Camera camera, Vector2 tip, float lean)
    {
        var (sin, cos) = MathF.SinCos(MathHelper.ToRadians(lean));
        var upwards = new Vector2(-sin, cos);
        var depth = 0f;
        while (true)
        {
            var from = tip - new Vector2(0, depth);
            var step = Math.Max(FindStep(camera, from + upwards * ArrowHead), FindStep(camera, from + upwards * ArrowTail));
            if (step == 0)
                return depth;

            depth += step;
        }
    }

    private static float FindStep(Camera camera, Vector2 middle)
    {
        var place = camera.ToView(Box.Around(middle, new Vector2(2 * ArrowReach)));
        return ScreenCover.FindFree(place) is var upper && upper > place.Min.Y ? camera.ToWorld(place.Min).Y - camera.ToWorld(new Vector2(0, upper)).Y : 0;
    }

    private static Vector2 FootOf(GameObject thing) => thing.WorldPosition.Flat;
}
