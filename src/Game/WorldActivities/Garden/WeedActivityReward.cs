using Lumenwise.Game.WorldActivities.PowerAndHeat;

namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A heart that beats until it is taken. It gives energy.</summary>
public sealed class WeedActivityReward : Component
{
    private const double BeatTime = 0.8;
    private const double TakeTime = 0.3;
    private const double LeaveTime = 0.25;

    public int energyGainValue;
    public ActionList? actionlistToRun;

    private Vector3 startingScale;

    // The picture may hang below: then what is tapped needs not beat along.
    private GameObject Look => Object.FindBelow<Picture>()!.Object;

    [Callable]
    public void CollectReward()
    {
        Object.Get<Hotspot>()!.Enabled = false;
        Look.StopTweens();
        Look.TweenScale(startingScale * 1.7f, TakeTime).Then(Give);
    }

    protected override void OnCreated() => startingScale = Look.Scale;

    protected override void OnEnabled()
    {
        Object.Get<Hotspot>()!.Enabled = true;
        Look.TweenScale(startingScale * 1.3f, BeatTime).Yoyo();
    }

    private void Give()
    {
        Player.Instance.Object.FindBelow<EnergyDisplay>()?.EnergyGain(energyGainValue);
        actionlistToRun?.Play();
        Look.TweenScale(0, LeaveTime).Then(Object.Destroy);
    }
}
