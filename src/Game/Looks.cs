namespace Lumenwise.Game;

/// <summary>How things come, go and answer on the screens of lessons, locks and the like.</summary>
internal static class Looks
{
    private const float PulseScale = 1.3f;
    private const double PulseTime = 0.25;
    private const double PopTime = 0.25;
    private const double TurnTime = 0.13;
    private const string Effects = "Effects";

    private static readonly Vector3 edgeOn = new(0, 1, 1);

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

    /// <summary>A card turns up, and shows its face.</summary>
    public static void TurnUp(this GameObject card)
    {
        card.StopTweens();
        card.Scale = Vector3.One;
        card.TweenScale(edgeOn, 2 * TurnTime).Eased(Ease.OutBack).Inward();
    }

    /// <summary>One side goes, the other comes.</summary>
    /// <param name="write">What stands on the other side.</param>
    public static IEnumerator<Wait> TurnOver(this GameObject card, Action write)
    {
        card.StopTweens();
        yield return card.TweenScale(edgeOn, TurnTime).Eased(Ease.InQuad);
        write();
        card.TurnUp();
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
