namespace Lumenwise.Game.Media;

/// <summary>Shows the next move to a child who does nothing for a while. Any touch or key sends it away.</summary>
public sealed class HelpingHand : Component
{
    // In game seconds.
    private const double UsualPatience = 10;
    private const double FirstPatience = 1.5;
    private const double MoveTime = 0.9;
    private const double PauseTime = 0.6;
    private const float TapScale = 0.8f;

    public required GameObject hand;

    private Func<List<GameObject>?>? nextWay;
    private double quietSince;
    private double patience;
    private double laterPatience;
    private double watchesSince; // in real seconds, as touches are counted
    private Vector2 screen;

    /// <summary>From now on it knows what to show.</summary>
    /// <param name="move">What to touch, and where to drag it to if it is not only tapped; none while there is nothing to do.</param>
    /// <param name="atOnce">Nobody has ever seen such a lock.</param>
    public void Watch(Func<(GameObject From, GameObject? To)?> move, bool atOnce) =>
        Watch(() => move() is not var (from, to) ? null : to is null ? [from] : [from, to], atOnce);

    /// <summary>The same for a stroke over several things.</summary>
    /// <param name="patience">How long it lets a child think, in game seconds.</param>
    public void Watch(Func<List<GameObject>?> way, bool atOnce, double patience = UsualPatience)
    {
        Rest();
        (nextWay, quietSince, watchesSince) = (way, Run.Clock.GameTime, Run.Clock.RealTime);
        (this.patience, laterPatience) = (atOnce ? FirstPatience : patience, patience);
    }

    /// <summary>It takes a thing from there to the middle of its parent. If a touch sends it away, the thing goes on alone.</summary>
    public void Carry(GameObject thing, Vector3 from)
    {
        var goal = thing.Parent!;
        thing.WorldPosition = from;
        thing.TweenPosition(Vector3.Zero, MoveTime).After(MoveTime / 3).Eased(Ease.InOutSine);
        Watch(() => thing.Parent == goal && thing.Position != Vector3.Zero ? [thing, goal] : null, atOnce: false, patience: 0);
    }

    /// <summary>There is nothing to show any more.</summary>
    public void Rest()
    {
        nextWay = null;
        Hide();
    }

    protected override void OnDisabled() => Rest();

    protected override void OnFrame()
    {
        if (Run.Input.IsAnythingHeld)
        {
            quietSince = Run.Clock.GameTime;
            if (HasBegun())
                patience = laterPatience;
            Hide();
        }

        // The window has another shape, and things are about to go to other places in it.
        if (screen != Run.Screen.Size)
        {
            screen = Run.Screen.Size;
            Hide();
            return;
        }

        if (!hand.Shown && Run.Clock.GameTime > quietSince + patience && nextWay?.Invoke() is { Count: > 0 } way)
            Start(Show(way));
    }

    // The finger or the key that has led here is not meant.
    private bool HasBegun()
    {
        foreach (var touch in Run.Input.Touches)
            if (touch.StartedTime > watchesSince)
                return true;

        return Run.Input.Touches.Count == 0 && Run.Clock.RealTime > watchesSince && Run.Input.Events.Exists(static happened => happened is KeyEvent { IsDown: true });
    }

    private void Hide()
    {
        if (!hand.Shown)
            return;

        Stop(nameof(Show));
        hand.StopTweens();
        hand.Shown = false;
    }

    private IEnumerator<Wait> Show(List<GameObject> way)
    {
        (hand.Shown, hand.Scale, hand.WorldPosition) = (true, Vector3.One, way[0].WorldPosition);
        yield return hand.TweenScale(TapScale, MoveTime / 3);
        foreach (var stop in way.Skip(1))
            yield return hand.TweenWorldPosition(stop.WorldPosition, MoveTime).Eased(Ease.InOutSine);
        yield return hand.TweenScale(1, MoveTime / 3);
        yield return Wait.Seconds(PauseTime);
        Hide();
        quietSince = Run.Clock.GameTime - patience + PauseTime;
    }
}
