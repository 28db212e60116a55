namespace Lumenwise.Game.MinigameKit;

/// <summary>How its object stands while an upright game lies in a wide window (`Sides`, "canLie"). What isn't written stays as it is. Nothing else may move what this moves: put that on an object within.</summary>
public sealed class WhenWide : Component
{
    private const float UsualHeight = 720; // view points

    /// <summary>Its place, or its distance from where it is held.</summary>
    public Vector2? at;

    /// <summary>The side or corner that it keeps its distance from: on a canvas that of its parent's frame, in the world that of the view.</summary>
    public Hold? hold;

    public Vector2? scale;

    /// <summary>Larger by as much as the window is higher than usual: a room grows with what stands in it.</summary>
    public bool grows;

    /// <summary>In degrees.</summary>
    public float? turn;

    /// <summary>Of its frame, as that has it: where anchors stretch it, what comes on top.</summary>
    public Vector2? size;

    /// <summary>What its camera sees of the world from bottom to top, in units. Without it all things stay as large as they are.</summary>
    public float? height;

    /// <summary>And at least so many from side to side: in a window that is nearly square things beside the world need room, too.</summary>
    public float width;

    /// <summary>What its picture shows.</summary>
    public Art? art;

    public List<GameObject> hides = [];
    public List<GameObject> shows = [];

    private (Vector2 Size, bool IsLaidDown) fitted;
    private Action? putBack;

    protected override void OnEnabled() => Fit();

    // A window can change its shape meanwhile.
    protected override void OnLateFrame() => Fit();

    private void Fit()
    {
        var screen = (Run.Screen.Size, Run.Screen.IsLaidDown); // one that was never upright can be as large
        if (screen == fitted)
            return;

        fitted = screen;
        putBack?.Invoke();
        putBack = null;
        if (screen.IsLaidDown)
            LieDown();
    }

    private void LieDown()
    {
        if (at is not null || hold is not null)
            Move();
        if (scale is not null || grows)
        {
            var wide = scale ?? Object.Scale.Flat;
            Change(Object.Scale, new Vector3(grows ? wide * Run.Screen.Size.Y / UsualHeight : wide, Object.Scale.Z), value => Object.Scale = value);
        }

        if (turn is { } degrees)
            Change(Object.Turn, degrees, value => Object.Turn = value);
        if (size is { } room && Object.Frame is { } frame)
            Change(frame.size, room, value => frame.Size += value - frame.size);
        if (height is { } seen && Object.Get<Camera>() is { } camera)
            Change(camera.height, camera.height * MathF.Max(seen / camera.WorldBounds.Size.Y, width / camera.WorldBounds.Size.X), value => camera.height = value);
        if (art is not null && Object.Get<Picture>() is { } picture)
            Change(picture.art, art, value => picture.art = value);
        if (art is not null && Object.Get<Image>() is { } image)
            Change(image.art, art, value => image.art = value);
        Change(false, true, isWide =>
        {
            hides.ForEach(thing => thing.Shown = !isWide);
            shows.ForEach(thing => thing.Shown = isWide);
        });
    }

    private void Move()
    {
        if (Object.Frame is { } frame)
        {
            var held = frame.Held;
            if (hold is { } side)
                frame.HoldTo(side, at ?? held.At);
            else
                frame.At = at!.Value;
            putBack += () => frame.Held = held;
            return;
        }

        var edge = hold is { } of && Run.Stage.MainCamera is { } camera ? (of.Point() - new Vector2(0.5f)) * camera.WorldBounds.Size : Vector2.Zero;
        Change(Object.Position, new Vector3(edge + (at ?? Vector2.Zero), Object.Position.Z), value => Object.Position = value);
    }

    /// <summary>As long as the window is wide.</summary>
    private void Change<T>(T before, T wide, Action<T> set)
    {
        set(wide);
        putBack += () => set(before);
    }
}
