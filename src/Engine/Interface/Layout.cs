using System.Runtime.InteropServices;

namespace Lumenwise.Engine.Interface;

/// <summary>Puts the shown things below its object in order, whenever one of them has come, gone or grown.</summary>
public abstract class Layout : Component
{
    /// <summary>Kept free in the frame: left, top, right and bottom.</summary>
    public Vector4 padding;

    public Vector2 spacing;

    /// <summary>Where the things stand in a frame with more room: 0, 0 is its upper left corner, 1, 1 the lower right one.</summary>
    public Vector2 align;

    /// <summary>Things in a row are as high as the frame, things in a column as wide.</summary>
    public bool stretches;

    private readonly List<Item> items = [];
    private int seen;

    /// <summary>Puts all in order now, without waiting for the end of the frame.</summary>
    [Callable]
    public void Rebuild()
    {
        seen = 0;
        SettleBranch(Object);
    }

    /// <summary>All layouts take into account what has changed. That happens by itself at the end of each frame.</summary>
    public static void SettleAll(Run run)
    {
        foreach (var component in run.Components.All(typeof(Fit)))
            if (component is { IsRunning: true } && component.Object.Get<Label>() is not null)
                SettleBranch(component.Object);
        foreach (var component in run.Components.All(typeof(Layout)))
            if (component is { IsRunning: true } && component.Object.Parent?.Get<Layout>() is null)
                SettleBranch(component.Object);
    }

    /// <summary>Finds a place for every item, from the upper left corner on, and tells how large the whole is.</summary>
    /// <param name="room">The width and height that there are.</param>
    protected abstract Vector2 Arrange(Span<Item> items, Vector2 room);

    // First what is within: a thing may be as large as its content.
    private static void SettleBranch(GameObject branch)
    {
        var layout = branch.Get<Layout>();
        if (layout is not null)
            foreach (var child in branch.Children)
                if (child.IsActive)
                    SettleBranch(child);
        if (branch.Frame is not { } frame)
            return;

        if (layout is { IsRunning: true })
            layout.Settle(frame);
        else if (branch.Get<Fit>() is { IsRunning: true } fit && branch.Get<Label>() is { } label)
            fit.To(frame, label.Measure(fit.width ? float.PositiveInfinity : frame.Size.X));
    }

    private void Settle(Frame frame)
    {
        var fit = Object.Get<Fit>() is { IsRunning: true } running ? running : null;
        var now = new HashCode();
        items.Clear();
        foreach (var child in Object.Children)
        {
            if (!child.IsActive || child.Frame is null || child.Get<LayoutItem>() is { isFree: true })
                continue;

            items.Add(new Item(child));
            now.Add(child);
            now.Add(items[^1].Size);
        }

        now.Add((frame.Size, padding, spacing, align, stretches, fit is null));
        if (now.ToHashCode() == seen)
            return;

        seen = now.ToHashCode();
        var sides = new Vector2(padding.X + padding.Z, padding.Y + padding.W);
        var content = Arrange(CollectionsMarshal.AsSpan(items), frame.Size - sides);
        fit?.To(frame, content + sides);
        var box = frame.Box.Without(padding);
        var spare = Vector2.Max(box.Size - content, Vector2.Zero) * align;
        foreach (var item in items)
            item.Stand(new Vector2(box.Min.X + spare.X, box.Max.Y - spare.Y));
    }

    /// <summary>One of its things.</summary>
    protected struct Item
    {
        private readonly GameObject thing;

        internal Item(GameObject thing)
        {
            var (own, wanted) = (thing.Frame!.Size, thing.Get<LayoutItem>()?.size ?? default);
            (this.thing, Size) = (thing, new Vector2(wanted.X > 0 ? wanted.X : own.X, wanted.Y > 0 ? wanted.Y : own.Y));
        }

        public Vector2 Size { get; set; }

        /// <summary>From the upper left corner, to the right and down.</summary>
        public Vector2 At { get; set; }

        internal readonly void Stand(Vector2 corner)
        {
            var frame = thing.Frame!;
            frame.Size = Size;
            thing.Position = new Vector3(
                corner.X + At.X + frame.pivot.X * Size.X,
                corner.Y - At.Y - (1 - frame.pivot.Y) * Size.Y,
                thing.Position.Z);
        }
    }
}
