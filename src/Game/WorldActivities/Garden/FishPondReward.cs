namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A heart that swims in a pond. It beats while it can be taken.</summary>
public sealed class FishPondReward : Component
{
    private const double BeatTime = 0.8;
    private const double TakeTime = 0.3;

    /// <summary>Played when it was taken.</summary>
    public ActionList? fishPondComplete;

    private Vector3 startingScale;
    private bool isTaken;

    // The picture may hang below: then what is tapped needs not beat along.
    private GameObject Look => Object.FindBelow<Picture>()!.Object;

    /// <summary>1 lets it beat, 0 lets it vanish.</summary>
    [Callable]
    public void ResetEnergyBoost(int state)
    {
        if (state is not (0 or 1))
            return;

        Look.StopTweens();
        isTaken = false;
        Look.Scale = state == 1 ? startingScale : Vector3.Zero;
        if (state == 1)
            Look.TweenScale(startingScale * 1.3f, BeatTime).Yoyo();
    }

    [Callable]
    public void CollectReward()
    {
        if (isTaken)
            return;

        isTaken = true;
        Look.StopTweens();
        Look.TweenScale(startingScale * 1.7f, TakeTime).Then(() => fishPondComplete?.Play());
    }

    protected override void OnCreated() => startingScale = Look.Scale;

    protected override void OnDisabled()
    {
        Look.StopTweens();
        Look.Scale = Vector3.Zero;
    }
}
