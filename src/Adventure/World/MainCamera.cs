namespace Lumenwise.Adventure.World;

/// <summary>Shows the adventure's places, as the place's own cameras say. It can hide everything behind a picture.</summary>
public sealed class MainCamera : Component
{
    // Share of its way to the player that it goes in a second, roughly: soft enough for every walk.
    private const float Softness = 4;

    /// <summary>Lies over everything but the menus when the view is faded out.</summary>
    public Shade? fadePicture;

    private GameCamera? from;
    private Vector2 place;
    private float share = 1;
    private Tween? turning;

    /// <summary>How the place is seen now.</summary>
    public GameCamera? View { get; private set; }

    private Camera? Camera => Object.Get<Camera>();

    /// <summary>Goes over to another view: at once, or within so many game seconds. With none it looks at the first screen of the place.</summary>
    public Tween? LookThrough(GameCamera? view, double seconds = 0)
    {
        turning?.Stop();
        (from, View, share) = (View, view, 1);
        if (seconds > 0 && from.Exists() && view is not null)
            return turning = this.TweenNumber(0, 1, seconds, now => share = now).Eased(Ease.InOutSine);

        Jump();
        return turning = null;
    }

    /// <summary>Lets the view vanish behind the fade picture (1) or come back (0).</summary>
    public Tween? Fade(float to, double seconds)
    {
        if (fadePicture is null)
            return null;

        fadePicture.StopTweens();
        fadePicture.Object.Shown = true;
        return fadePicture.TweenOpacity(to, seconds).Then(() => fadePicture.Object.Shown = to > 0);
    }

    /// <summary>Takes the fade picture away at once.</summary>
    [Callable]
    public void ClearFade() => Fade(0, 0);

    protected override void OnLateFrame() => Follow(1 - MathF.Exp(-Softness * (float)Run.Clock.FrameTime));

    // It is there at once, without following anybody.
    private void Jump()
    {
        if (View.Exists())
        {
            place = View.Aim(SizeOf(View.height));
            Follow(0);
        }
        else if (Camera is { } camera)
        {
            var screen = Run.Screen.Size / Screen.PointsPerUnit;
            (camera.height, Object.WorldPosition) = (screen.Y, new Vector3(screen / 2, Object.WorldPosition.Z));
        }
    }

    private void Follow(float part)
    {
        if (!View.Exists() || Camera is not { } camera)
            return;

        var view = SizeOf(View.height);
        place = View.Within(place + (View.Aim(view) - place) * part, view); // the view may have grown at once
        var (height, shown) = (View.height, place);
        if (share < 1 && from.Exists())
        {
            height = MathHelper.Lerp(from.height, View.height, share);
            shown = Vector2.Lerp(from.Aim(SizeOf(from.height)), View.Aim(SizeOf(View.height)), share);
            place = shown;
        }

        camera.height = height;
        Object.WorldPosition = new Vector3(shown, Object.WorldPosition.Z);
    }

    private Vector2 SizeOf(float height) => new(height * Run.Screen.Size.X / Run.Screen.Size.Y, height);
}
