namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>A bubble over a friend. It can be seen while he has something to say that leads the story on; then he hops now and then.</summary>
public sealed class NewsSign : Component
{
    // In game seconds.
    private const double LookTime = 0.25;
    private const double TimeBetweenHops = 5;

    private double nextHop;
    private double nextLook;

    protected override void OnFrame()
    {
        var now = Run.Clock.GameTime;
        if (now < nextLook)
            return;

        nextLook = now + LookTime;
        var friend = Object.Parent!;
        var hasNews = !ActionRunner.Instance.IsBlocked && friend.Get<LinearDialogueSystem>() is { HasNews: true } && friend.Get<Hotspot>() is { Enabled: true };
        Object.Get<Picture>()!.Enabled = hasNews;
        if (!hasNews || now < nextHop || friend.Get<Walker>() is { IsWalking: true })
            return;

        nextHop = now + TimeBetweenHops;
        friend.Get<Animator>()?.Play("hop", anew: true);
    }
}
