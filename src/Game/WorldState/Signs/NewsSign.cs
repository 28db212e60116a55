namespace Lumenwise.Game.WorldState.Signs;

/// <summary>A bubble over a friend. It can be seen while he has something to say that leads the story on; then he hops now and then.</summary>
public sealed class NewsSign : Component
{
    private const double TimeBetweenHops = 5; // game seconds

    private double nextHop;

    protected override void OnFrame()
    {
        var friend = Object.Parent!;
        var hasNews = !ActionRunner.Instance.IsBlocked && friend.Get<LinearDialogueSystem>() is { HasNews: true } && friend.Get<Hotspot>() is { Enabled: true };
        var picture = Object.Get<Picture>()!;
        if (picture.Enabled != hasNews)
            picture.Enabled = hasNews;
        if (!hasNews || Run.Clock.GameTime < nextHop)
            return;

        nextHop = Run.Clock.GameTime + TimeBetweenHops;
        friend.Get<Animator>()?.Play("hop", anew: true);
    }
}
