/*
 * Turns the running components of a Run into one Painting per frame, and answers what is in view
 * and what lies in front. Paint gathers the canvases, has SortWorld fill the item list once, then
 * goes through that list for each running camera, and lays the on-screen canvases over it last.
 * The lists, the pen and the painting are kept and refilled each time, so their content holds only
 * until the next Paint. Sees, Depth and MainCamera read the components directly and don't need a
 * Paint before them.
 */
namespace Lumenwise.Engine.Drawing;

/// <summary>All there is to see. It knows what each camera sees, window or not.</summary>
public sealed class Stage
{
    private readonly List<Camera> cameras = [];
    private readonly List<Canvas> canvases = [];
    private readonly Painting painting = new();
    private readonly Pen pen;
    private readonly Run run;
    private readonly List<Item> items = [];

    internal Stage(Run run) => (this.run, pen) = (run, new Pen(painting));

    /// <summary>For what is only to be seen: the game's own draws don't depend on it.</summary>
    public Random Chance { get; } = new(Seed: 1);

    /// <summary>How the player looks in pictures of him. None: as they are.</summary>
    public Costume? Costume
    {
        get => pen.Costume;
        set => pen.Costume = value;
    }

    /// <summary>This frame, ready to be painted.</summary>
    public Painting Painting => painting;

    /// <summary>The shown one with the lowest order; none while there is no scene to look at.</summary>
    public Camera? MainCamera
    {
        get
        {
            Camera? main = null;
            // Cameras that paint into something else are left out. The comparison is strict, so of
            // two with the same order the one met first stays.
            foreach (var component in run.Components.All(typeof(Camera)))
                if (component is Camera { IsRunning: true, Into: null } camera && (main is null || camera.order < main.order))
                    main = camera;
            return main;
        }
    }

    /// <summary>Whether a camera has it in view.</summary>
    internal bool Sees(Drawn thing)
    {
        var bounds = thing.WorldBounds;
        foreach (var component in run.Components.All(typeof(Camera)))
            if (component is Camera { IsRunning: true } camera && camera.Sees(thing.Object) && camera.WorldBounds.Meets(bounds))
                return true;

        return false;
    }

    /// <summary>What lies in front has more of it: its order first, then how near it is.</summary>
    internal (int Order, float Nearness) Depth(GameObject thing)
    {
        // A figure counts as a whole, so each of its parts gets the same answer. Depth is negated
        // because a smaller one is nearer: 2 gives -2, which beats -5.
        if (thing.Figure is { } figure)
            return (figure.order, -figure.Depth);

        // Its own drawn component counts even if it isn't running; only without one is the branch
        // searched for the first that runs.
        var front = thing.Get<Drawn>() ?? thing.Branch().Select(member => member.Get<Drawn>()).FirstOrDefault(drawn => drawn is { IsRunning: true });
        return (front?.order ?? 0, -thing.WorldPosition.Z);
    }

    /// <summary>Layers take their places for where the camera now is.</summary>
    internal void Settle()
    {
        var layers = run.Components.All(typeof(Parallax));
        if (layers.Count == 0 || MainCamera is not { } camera)
            return;

        var way = camera.WorldBounds.Min.X;
        foreach (var layer in layers)
            if (layer.IsRunning)
                ((Parallax)layer).Follow(way);
    }

    internal void Paint()
    {
        painting.Clear();
        canvases.Clear();
        foreach (var component in run.Components.All(typeof(Canvas)))
            if (component is Canvas { IsRunning: true, IsOnScreen: true } canvas)
                canvases.InsertBy(canvas, static canvas => canvas.order);
        // The topmost canvas that covers all, or -1. With four canvases and a cover at 2, only 2
        // and 3 are painted; with -1 all are.
        var cover = canvases.FindLastIndex(static canvas => canvas.coversAll);

        SortWorld();
        cameras.Clear();
        foreach (var component in run.Components.All(typeof(Camera)))
            if (component is Camera { IsRunning: true } camera)
                cameras.InsertBy(camera, static camera => camera.order);
        // A camera with a target of its own is painted in full even under a cover, since the cover
        // hides only the screen.
        foreach (var camera in cameras)
            PaintWorld(camera, isCovered: cover >= 0 && camera.Into is null);
        for (var number = Math.Max(cover, 0); number < canvases.Count; number++)
            PaintOnScreen(canvases[number]);
    }

    private void PaintOnScreen(Canvas canvas)
    {
        var size = run.Screen.Size;
        // No background here, so what the cameras painted stays beneath.
        painting.Begin(size, null, null);
        canvas.PaintAll(pen, Vector2.Zero, size / 2, Screen.PointsPerUnit);
    }

    private void PaintWorld(Camera camera, bool isCovered)
    {
        var (from, middle, points) = (camera.Object.WorldPosition.Flat, camera.Size / 2, camera.Points);
        var seen = camera.WorldBounds;
        painting.Begin(camera.Size, camera.background, camera.Into);
        // Comes after Begin, so a covered camera still gives its size and background, only no
        // items.
        if (isCovered)
            return;

        var (figure, fade) = (default(Figure), pen.Begin(figure: null));
        foreach (var item in items)
        {
            if (item.Figure is { opacity: <= 0 } || !camera.Sees(item.Thing.Object))
                continue;
            // Fading is opened and closed once per run of items with the same figure. This relies
            // on the sorting to keep a figure's parts together.
            if (item.Figure != figure)
            {
                pen.EndFading(fade);
                (figure, fade) = (item.Figure, pen.Begin(item.Figure));
            }

            // A canvas in the world places its own content from the camera's values, so it skips
            // the bounds test and Take below.
            if (item.Thing is Canvas canvas)
            {
                canvas.PaintAll(pen, from, middle, points);
                continue;
            }

            if (!item.Thing.Bounds.In(item.Place).Meets(seen))
                continue;

            pen.Take(item.Place, from, middle, points);
            item.Thing.Paint(pen);
        }

        pen.EndFading(fade);
        pen.Begin(figure: null);
    }

    // Those that stand on a canvas are painted with it.
    private void SortWorld()
    {
        items.Clear();
        var isSorted = true;
        GameObject? parent = null;
        var (parentPlace, parentCanvas, parentFigure) = (default(Place), default(Canvas), default(Figure));
        foreach (var component in run.Components.All(typeof(Drawn)))
        {
            if (!component.IsRunning)
                continue;

            var (thing, owner) = ((Drawn)component, component.Object);
            if (owner.Parent != parent) // as a rule the next one hangs on the same parent
                (parent, parentPlace, parentCanvas, parentFigure) = (owner.Parent, owner.Parent!.WorldPlace, owner.Parent.Canvas, owner.Parent.Figure);
            // Of an object with a canvas of its own only the canvas itself becomes an item, and
            // only if it isn't on screen; PaintAll brings the rest.
            if (parentCanvas is not null || owner.OwnCanvas is { } own && (own != thing || own.IsOnScreen))
                continue;

            var figure = owner.OwnFigure ?? parentFigure;
            // The first part met in a frame stamps the figure, so all its parts compare with the
            // same age and depth.
            if (figure is not null && figure.Frame != run.Clock.Frame)
                (figure.Frame, figure.Age, figure.DepthNow) = (run.Clock.Frame, items.Count, figure.Depth);
            var item = new Item(thing, parentPlace.ToOuter(owner.SeenPlace), figure, items.Count);
            // Comparing neighbours is enough to know that the whole list is in order, which saves
            // the sort in frames where nothing changed places.
            isSorted &= items.Count == 0 || items[^1].CompareTo(item) < 0;
            items.Add(item);
        }

        if (!isSorted)
            items.Sort();
    }

    /// <param name="Age">Its number among all drawn things, oldest first.</param>
    private readonly record struct Item(Drawn Thing, Place Place, Figure? Figure, int Age) : IComparable<Item>
    {
        /// <summary>
        /// Lower order first, then the farther one, so later items cover earlier ones. Age settles
        /// every tie, which matters because List.Sort doesn't keep equal items in order.
        /// </summary>
        public int CompareTo(Item other)
        {
            var (order, depth) = Standing;
            var (otherOrder, otherDepth) = other.Standing;
            if (order != otherOrder)
                return order.CompareTo(otherOrder);
            if (depth != otherDepth)
                return otherDepth.CompareTo(depth);
            // Keeps a figure in one piece: with parts aged 3 and 7 its age is 3, so both come
            // before a lone item aged 5.
            if (Figure != other.Figure)
                return (Figure?.Age ?? Age).CompareTo(other.Figure?.Age ?? other.Age);

            return Figure is null || Thing.order == other.Thing.order ? Age.CompareTo(other.Age) : Thing.order.CompareTo(other.Thing.order);
        }

        private (int Order, float Depth) Standing => Figure is null ? (Thing.order, Place.Position.Z) : (Figure.order, Figure.DepthNow);
    }
}
