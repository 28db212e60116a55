namespace Lumenwise.Engine.Interface;

/// <summary>Carries the interface: all below it is laid out in view points, y up from its middle, and painted in the order of the tree. Its object's scale is a unit's hundredth, so that bodies and rays see what lies on it in units.</summary>
public sealed class Canvas : Drawn
{
    /// <summary>Over everything that cameras see, the size of the screen. Otherwise it stands in the world, the size of its frame.</summary>
    public bool isOnScreen = true;

    /// <summary>Nothing shows through it or beside it: what lies below needs no painting.</summary>
    public bool coversAll;

    private readonly List<(Drawn Thing, Place Place)> parts = []; // of one figure, the farthest first

    public bool IsOnScreen => isOnScreen;

    public override Box Bounds => Object.Frame?.Box ?? default;

    /// <summary>A view point in the space where this canvas and its bodies lie.</summary>
    public Vector2 FromView(Vector2 point)
    {
        if (!isOnScreen)
            return Run.Stage.MainCamera?.ToWorld(point) ?? default;

        var size = Run.Screen.Size;
        return new Vector2(point.X - size.X / 2, size.Y / 2 - point.Y) / Screen.PointsPerUnit;
    }

    public Vector2 ToView(Vector2 point)
    {
        if (!isOnScreen)
            return Run.Stage.MainCamera?.ToView(point) ?? default;

        var size = Run.Screen.Size;
        return new Vector2(size.X / 2 + point.X * Screen.PointsPerUnit, size.Y / 2 - point.Y * Screen.PointsPerUnit);
    }

    public Box ToView(Box box) => Box.Between(ToView(box.Min), ToView(box.Max));

    protected override void OnCreated()
    {
        if (!isOnScreen)
            return;

        Object.Position = Vector3.Zero;
        Object.Scale = new Vector3(1 / Screen.PointsPerUnit, 1 / Screen.PointsPerUnit, 1);
        Fit();
        Run.Screen.Reshaped += Fit;
    }

    protected internal override void OnDestroyed() => Run.Screen.Reshaped -= Fit;

    /// <summary>The canvas itself shows nothing.</summary>
    protected internal override void Paint(Pen pen) { }

    internal void PaintAll(Pen pen, Vector2 from, Vector2 middle, float points)
    {
        PaintBranch(Object, Object.WorldPlace, null);
        pen.Clip = null;

        void PaintBranch(GameObject branch, Place place, Rectangle? clip)
        {
            if (branch.OwnFigure is { IsRunning: true } figure)
            {
                PaintFigure(figure, place, clip);
                return;
            }

            var opacity = branch.Get<Group>() is { IsRunning: true } group ? group.opacity : 1;
            if (opacity <= 0)
                return;

            var fade = pen.BeginFading(opacity);
            pen.Take(place, from, middle, points);
            foreach (var component in branch.Components)
            {
                if (!component.IsRunning)
                    continue;
                if (component is Mask mask)
                    clip = mask.Cut(clip, pen);
                else if (component is Drawn drawn && drawn != this && (clip is null || pen.Meets(drawn.Bounds, clip.Value)))
                {
                    pen.Clip = clip;
                    drawn.Paint(pen);
                    if (drawn is Widget { Sunk: not 0 and var sunk })
                    {
                        place = place.ToOuter(new Place(new Vector3(0, -sunk, 0), 0, Vector3.One));
                        pen.Take(place, from, middle, points);
                    }
                }
            }

            foreach (var child in branch.Children)
                if (child.IsActive)
                    PaintBranch(child, place.ToOuter(child.SeenPlace), clip);
            pen.EndFading(fade);
        }

        void PaintFigure(Figure figure, Place place, Rectangle? clip)
        {
            if (figure.opacity <= 0)
                return;

            parts.Clear();
            Gather(figure.Object, place);
            pen.Clip = clip;
            var fade = pen.Begin(figure);
            foreach (var (thing, at) in parts)
            {
                pen.Take(at, from, middle, points);
                thing.Paint(pen);
            }

            pen.EndFading(fade);
            pen.Begin(figure: null);
        }
    }

    /// <summary>Takes all parts of a figure in their own order: a cape hangs behind whoever wears it.</summary>
    private void Gather(GameObject branch, Place place)
    {
        foreach (var component in branch.Components)
            if (component is Drawn { IsRunning: true } drawn)
                parts.InsertBy((Thing: drawn, Place: place), static part => part.Thing.order);
        foreach (var child in branch.Children)
            if (child.IsActive)
                Gather(child, place.ToOuter(child.SeenPlace));
    }

    private void Fit()
    {
        var frame = Object.Frame ?? Object.Add(new Frame());
        frame.Size = Run.Screen.Size;
    }
}
