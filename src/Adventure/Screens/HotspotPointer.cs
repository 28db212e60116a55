namespace Lumenwise.Adventure.Screens;

/// <summary>Makes the thing under the mouse glow, and shows its name there.</summary>
public sealed class HotspotPointer : Component
{
    private const float Strength = 0.22f; // of the glow
    private const float RoomAbove = 70; // view points, for the name of a thing that reaches higher

    private readonly List<Glow> glows = [];
    private Hotspot? hotspot;

    /// <summary>Shown above the thing.</summary>
    public required Label label;

    internal void Point(Hotspot? at)
    {
        foreach (var glow in glows)
            glow.Remove();
        glows.Clear();
        hotspot = at;
        if (at is null)
            return;

        label.text = at.label;
        foreach (var picture in at.Object.FindAll<Picture>())
            glows.Add(picture.Object.Add(new Glow { picture = picture, order = picture.order, colour = picture.colour.Fade(Strength) }));
        Follow();
    }

    protected override void OnLateFrame()
    {
        if (hotspot is not null && hotspot is not { IsDestroyed: false, Enabled: true, Object.IsActive: true })
            Point(null);
        var isShown = hotspot is not null && Run.Newest<SubtitlePanel>()?.Current is null;
        if (label.Object.Shown != isShown)
            label.Object.Shown = isShown;
        Follow();
    }

    private void Follow()
    {
        if (hotspot is null || Run.Stage.MainCamera is not { } camera || label.Object.Canvas is not { } canvas)
            return;

        var box = hotspot.Object.Get<Collider>() is BoxCollider collider
            ? Box.Around(collider.offset, collider.size).In(hotspot.Object.WorldPlace)
            : Box.Around(new Vector2(hotspot.Object.WorldPosition.X, hotspot.Object.WorldPosition.Y), Vector2.Zero);
        var top = camera.ToView(new Vector2(box.Middle.X, box.Max.Y));
        top.Y = Math.Max(top.Y, RoomAbove);
        label.Object.WorldPosition = new Vector3(canvas.FromView(top), 0);
    }
}
