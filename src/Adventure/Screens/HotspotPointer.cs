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
        if (hotspot is null || Run.Stage.MainCamera is not { } camera || label.Object.Canvas is not { } canvas || label.Object.Frame is not { Size: var size })
            return;

        var foot = FindFoot(camera, camera.ToView(hotspot.Bounds), size);
        var reach = size.X / 2 + RoomAside;
        foot.X = Math.Clamp(foot.X, Math.Min(reach, camera.Size.X / 2), Math.Max(camera.Size.X - reach, camera.Size.X / 2));
        foot.Y = ScreenCover.FindFree(NameAt(foot, size)) + size.Y;
        label.Object.WorldPosition = new Vector3(canvas.FromView(foot), 0);
    }

    /// <summary>Where the middle of its lower edge is best: over the thing, below it, beside it, or over all heads.</summary>
    private Vector2 FindFoot(Camera camera, Box thing, Vector2 size)
    {
        var above = new Vector2(thing.Middle.X, Math.Max(thing.Min.Y, size.Y));
        var below = new Vector2(thing.Middle.X, thing.Max.Y + size.Y);
        var aside = new Vector2(size.X / 2 + RoomBeside, 0);
        var overHeads = above;
        while (overHeads.Y > size.Y * 2 && Hides(camera, overHeads, size))
            overHeads.Y -= size.Y / 2;
        foreach (var foot in (ReadOnlySpan<Vector2>)[above, below, above + aside, above - aside, overHeads])
            if (foot.Y <= camera.Size.Y && !Hides(camera, foot, size))
                return foot;

        return above;
    }

    private static Box NameAt(Vector2 foot, Vector2 size) => Box.Around(foot - new Vector2(0, size.Y / 2), size);

    /// <summary>Whether a name there would lie on anybody's face, on a sign that is kept clear, or under the bag.</summary>
    private bool Hides(Camera camera, Vector2 foot, Vector2 size)
    {
        var name = NameAt(foot, size);
        if (ScreenCover.Hides(name))
            return true;

        var place = camera.ToWorld(name);
        foreach (var face in faces)
            if (face.Exists() && face.Object.IsActive && face.WorldBounds.Meets(place))
                return true;

        return KeptClear.Meets(place);
    }
}
