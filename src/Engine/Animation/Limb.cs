/*
 * Brings one object's blended stance onto its pose, paint and visibility. Limbs lets the tracks
 * add to Next, then calls Take, which blends, empties Next and writes the result. When the state
 * changes, Leave comes first, so that the blend starts from what was last shown, even halfway
 * through another one. Kept holds the game's own values meanwhile.
 */
namespace Lumenwise.Engine.Animation;

/// <summary>An object that an animator moves. It remembers how that one looked by itself, and notices if the game has changed that.</summary>
internal sealed class Limb
{
    private readonly Drawn? drawn;
    private readonly Figure? figure;
    private readonly Group? group;
    private readonly Pose pose;
    private Kept<Color> colour;
    private Kept<float> opacity;
    private Kept<Art?> art;
    private Kept<bool> shown;
    private Stance before = new();
    private Stance now = new();

    /// <summary>How it shall stand. Tracks add to it.</summary>
    public Stance Next = new();

    public Limb(GameObject thing)
    {
        Thing = thing;
        drawn = thing.Get<Drawn>();
        figure = thing.Get<Figure>();
        group = thing.Get<Group>();
        thing.Pose = pose = thing.Pose ?? new Pose();
    }

    public GameObject Thing { get; }

    /// <summary>From now on it goes over to something else.</summary>
    public void Leave() => before = now;

    public void Take(float share)
    {
        now = share >= 1 ? Next : Stance.Between(before, Next, share);
        // Tracks add to it, so it must be neutral again, or the next sum would hold this one too.
        Next = new Stance();
        if (pose.Take(now.Position, now.Turn, now.Scale))
            Thing.TellMoved();
        Paint();
        var isShown = now.IsShown is { } seen ? shown.Replace(Thing.Shown, seen) : shown.GiveBack(Thing.Shown);
        if (isShown != Thing.Shown)
            Thing.Shown = isShown;
    }

    private void Paint()
    {
        if (group is not null)
            group.opacity = OpacityFor(group.opacity);
        else if (figure is not null)
            figure.opacity = OpacityFor(figure.opacity);
        if (drawn is null)
            return;

        // A group or figure already carries the opacity; the colour must not fade a second time.
        var solidity = group is null && figure is null ? now.Opacity : 1;
        var paint = now.Colour is { } other ? new Color(other) : colour.Own(drawn.colour);
        drawn.colour = now.Colour is null && solidity == 1
            ? colour.GiveBack(drawn.colour)
            : colour.Replace(drawn.colour, paint.Fade(paint.A / 255f * solidity));
        switch (drawn)
        {
            case Picture picture: picture.art = ArtFor(picture.art); break;
            case Image image: image.art = ArtFor(image.art); break;
        }
    }

    /// <summary>
    /// Works from the game's value, not the shown one: 0.8 at opacity 0.5 is written as 0.4, and
    /// next time Own turns that 0.4 back into 0.8 instead of halving it again.
    /// </summary>
    private float OpacityFor(float current) =>
        now.Opacity == 1 ? opacity.GiveBack(current) : opacity.Replace(current, opacity.Own(current) * now.Opacity);

    private Art? ArtFor(Art? current) => now.Art is { } other ? art.Replace(current, other) : art.GiveBack(current);

    /// <summary>A value of the game's that an animation replaces for a while.</summary>
    private struct Kept<T>
    {
        private T own;
        private T written;

        private bool isReplaced;

        /// <summary>What the game last gave it.</summary>
        public readonly T Own(T current) => isReplaced && EqualityComparer<T>.Default.Equals(current, written) ? own : current;

        /// <summary>
        /// The tuple is worked out before it is assigned, so Own still compares with the last
        /// written value. If the game has set another since, that becomes the own one.
        /// </summary>
        public T Replace(T current, T value)
        {
            (own, written, isReplaced) = (Own(current), value, true);
            return value;
        }

        public T GiveBack(T current)
        {
            current = Own(current);
            isReplaced = false;
            return current;
        }
    }
}
