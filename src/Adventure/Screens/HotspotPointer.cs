namespace Lumenwise.Adventure.Screens;

/// <summary>Makes the thing under the mouse glow, and shows its name there: below it, beside it or over all heads if it would lie on a face or an arrow above.</summary>
public sealed class HotspotPointer : Component
{
    private const float Strength = 0.22f; // of the glow
    private const float RoomAside = 116; // view points at the left and right edge, where buttons lie
    private const float RoomBeside = 56; // from the thing's middle, for an arrow over it

    private readonly List<Face> faces = [];
    private readonly List<Glow> glows = [];
    private Hotspot? hotspot;

    /// <summary>Shown at the thing.</summary>
    public required Label label;

    internal void Point(Hotspot? at)
    {
        if (at is null && hotspot is null)
            return;

        foreach (var glow in glows)
            glow.Remove();
        glows.Clear();
        faces.Clear();
        hotspot = at;
        if (at is null)
            return;

        label.text = at.label;
        foreach (var picture in at.Object.FindAll<Picture>())
            glows.Add(picture.Object.Add(new Glow { picture = picture, order = picture.order, colour = picture.colour.Fade(Strength) }));
        faces.AddRange(Run.Scenes.Current.FindAll<Face>());
        if (Run.Newest<Player>() is { } player)
            faces.AddRange(player.Object.FindAll<Face>());
        Follow();
    }

    protected override void OnLateFrame()
    {
        // While the story has the stage nothing can be tapped. A mouse that still lies there afterwards points at nothing.
        if (ActionRunner.Instance.IsBlocked || hotspot is not null && hotspot is not { IsDestroyed: false, Enabled: true, Object.IsActive: true })
            Point(null);
        var isShown = hotspot is { label.Length: > 0 } && Run.Newest<SubtitlePanel>()?.Current is null && IsInView(hotspot);
        if (label.Object.Shown != isShown)
            label.Object.Shown = isShown;
        Follow();
    }

    /// <summary>Who walks on while the mouse lies still leaves the thing behind.</summary>
    private bool IsInView(Hotspot thing) =>
        Run.Stage.MainCamera is not { } camera || camera.ToView(thing.Object.WorldPosition.Flat).X is var x && x > 0 && x < camera.Size.X;

    private void Follow()
    {
        if (hotspot is null || Run.Stage.MainCamera is not { } camera || label.Object.Canvas is not { } canvas || label.Object.Frame is not { } frame)
            return;

        var box = hotspot.Object.Get<Collider>() is BoxCollider collider
            ? Box.Around(collider.offset, collider.size).In(hotspot.Object.WorldPlace)
            : Box.Around(hotspot.Object.WorldPosition.Flat, Vector2.Zero);
        var above = camera.ToView(new Vector2(box.Middle.X, box.Max.Y));
        above.Y = Math.Max(above.Y, frame.Size.Y);
        var below = camera.ToView(new Vector2(box.Middle.X, box.Min.Y)) + new Vector2(0, frame.Size.Y);
        var aside = new Vector2(frame.Size.X / 2 + RoomBeside, 0);
        var overHeads = above;
        while (overHeads.Y > frame.Size.Y * 2 && Hides(camera, overHeads, frame.Size))
            overHeads.Y -= frame.Size.Y / 2;
        var foot = above;
        foreach (var place in (ReadOnlySpan<Vector2>)[above, below, above + aside, above - aside, overHeads])
            if (place.Y <= camera.Size.Y && !Hides(camera, place, frame.Size))
            {
                foot = place;
                break;
            }

        var reach = frame.Size.X / 2 + RoomAside;
        foot.X = Math.Clamp(foot.X, Math.Min(reach, camera.Size.X / 2), Math.Max(camera.Size.X - reach, camera.Size.X / 2));
        foot.Y = ScreenCover.FindFree(new Box(foot - new Vector2(frame.Size.X / 2, frame.Size.Y), foot + new Vector2(frame.Size.X / 2, 0))) + frame.Size.Y;
        label.Object.WorldPosition = new Vector3(canvas.FromView(foot), 0);
    }

    /// <summary>Whether a name whose lower edge is there would lie on anybody's face, on a sign that is kept clear, or under the bag.</summary>
    private bool Hides(Camera camera, Vector2 foot, Vector2 size)
    {
        if (ScreenCover.Hides(new Box(foot - new Vector2(size.X / 2, size.Y), foot + new Vector2(size.X / 2, 0))))
            return true;

        var (one, other) = (camera.ToWorld(foot - new Vector2(size.X / 2, size.Y)), camera.ToWorld(foot + new Vector2(size.X / 2, 0)));
        var name = Box.Between(one, other);
        foreach (var face in faces)
            if (face.Exists() && face.Object.IsActive && face.WorldBounds.Meets(name))
                return true;

        return KeptClear.Meets(name);
    }
}
