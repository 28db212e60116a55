namespace Lumenwise.Game;

/// <summary>How things come, go and answer on the screens of lessons, locks and the like.</summary>
internal static class Looks
{
    private const float PulseScale = 1.3f;
    private const double PulseTime = 0.25;
    private const double PopTime = 0.25;
    private const string Effects = "Effects";

    /// <summary>Shows a button that can be used, with a little hop.</summary>
    public static void Offer(this Button button)
    {
        button.isInteractive = true;
        if (button.Object.Shown)
            return;

        button.Object.Shown = true;
        button.Object.StopTweens();
        button.Object.Scale = new Vector3(0.6f, 0.6f, 1);
        button.Object.TweenScale(Vector3.One, PopTime).Eased(Ease.OutBack);
    }

    public static void Withdraw(this Button button) => button.Object.Shown = button.isInteractive = false;

    /// <summary>Grows, and comes back.</summary>
    public static Tween Pulse(this GameObject thing)
    {
        thing.StopTweens();
        thing.Scale = Vector3.One;
        return thing.TweenScale(new Vector3(PulseScale, PulseScale, 1), PulseTime).Eased(Ease.Linear).Yoyo(2);
    }

    /// <summary>Something flies up from here, and ends by itself.</summary>
    public static void Burst(this GameObject place, string effect, Vector2 at = default)
    {
        if (place.Run.Content.Template(effect) is { } template)
            place.Burst(template, at);
    }

    public static void Burst(this GameObject place, GameObject effect, Vector2 at)
    {
        // Effects are as large as in the world.
        var holder = place.Children.FirstOrDefault(child => child.Name == Effects)
            ?? new GameObject(Effects, place) { Scale = new Vector3(Screen.PointsPerUnit, Screen.PointsPerUnit, 1) };
        effect.FlyOff(holder, new Vector3(at / Screen.PointsPerUnit, 0));
    }
}
