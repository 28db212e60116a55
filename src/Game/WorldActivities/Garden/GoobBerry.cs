namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A berry that wants to be picked.</summary>
public sealed class GoobBerry : Component
{
    private const double PopTime = 0.5;
    private const double SproutTime = 0.35;

    /// <summary>Played when it was picked. It is told the berry.</summary>
    public ActionList? energyInteraction;

    /// <summary>How it looks as it bursts.</summary>
    public Art? burst;

    /// <summary>How large it is at its largest, while it waits and as it bursts.</summary>
    public float pulseScale = 1.5f;
    public float popScale = 2;

    internal GoobBerryTree? tree;

    private bool isPicked;

    // It may hang below: then what is tapped needs not beat along.
    private Picture Look => Object.FindBelow<Picture>()!;

    [Callable]
    public void BerryClicked()
    {
        if (isPicked)
            return;

        isPicked = true;
        Look.Object.StopTweens();
        Look.Object.TweenScale(popScale, PopTime).Eased(Ease.Linear);
        Start(Pop());
    }

    protected override void OnFirstFrame()
    {
        Look.Object.TweenScale(0, SproutTime).Eased(Ease.OutBack).Inward();
        Start(Pulse());
    }

    private IEnumerator<Wait> Pulse()
    {
        yield return Wait.Seconds(SproutTime + 0.1 + Run.Random.NextDouble() * 0.8);
        if (!isPicked)
            Look.Object.TweenScale(pulseScale, 1).Eased(Ease.Linear).Yoyo();
    }

    private IEnumerator<Wait> Pop()
    {
        yield return Wait.Seconds(PopTime * 0.7);
        Look.art = burst ?? Look.art;
        Look.TweenOpacity(0, PopTime * 0.3).Eased(Ease.InQuad);
        yield return Wait.Seconds(PopTime * 0.3);
        if (tree is not null)
            tree.BerryCount++;
        energyInteraction?.Play([Object]);
        Object.Destroy();
    }
}
