using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>A bubble over a friend. It can be seen while he has something to say that leads the story on; then he hops now and then.</summary>
public sealed class NewsSign : GuideSign
{
    // In game seconds.
    private const double LookTime = 0.25;
    private const double TimeBetweenHops = 5;

    private double nextHop;
    private double nextLook;

    public override bool IsLit => Thing.Get<LinearDialogueSystem>() is { HasNews: true } && Thing.Get<Hotspot>() is { Enabled: true };
    public override GameObject Thing => Object.Parent!;
    public override bool GivesWay => true;

    protected override void OnFrame()
    {
        var now = Run.Clock.GameTime;
        if (now < nextLook)
            return;

        nextLook = now + LookTime;
        var hasNews = !ActionRunner.Instance.IsBlocked && IsLit;
        Object.Get<Picture>()!.Enabled = hasNews;
        if (!hasNews || now < nextHop || Thing.Get<Walker>() is { IsWalking: true })
            return;

        nextHop = now + TimeBetweenHops;
        Thing.Get<Animator>()?.Play("hop", anew: true);
    }
}
