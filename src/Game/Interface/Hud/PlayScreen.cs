namespace Lumenwise.Game.Interface.Hud;

/// <summary>What lies over the world while the player can act there. When somebody speaks, a menu is open or the story goes on by itself, it makes room.</summary>
public sealed class PlayScreen : Component
{
    // In real seconds. It stays away between two lines of a talk.
    private const double FadeTime = 0.2;
    private const double Patience = 0.3;

    public required Group group;

    private double lastBusy;

    public bool IsOpen { get; private set; }

    // A small game has a screen of its own, and shares none of it.
    private bool IsInWorld => Run.Scenes.Current.Get<SceneSettings>() is not null;

    // He may lie in bed, unseen: the child can act all the same.
    private bool CanPlayerAct => IsInWorld
        && !ActionRunner.Instance.IsBlocked
        && Run.Newest<SubtitlePanel>()?.Current is null
        && !Run.Clock.IsHeld
        && !Run.Story.IsContainerOpen;

    protected override void OnLateFrame()
    {
        var now = Run.Clock.RealTime;
        if (!CanPlayerAct)
            lastBusy = now;
        if (IsOpen == now >= lastBusy + Patience)
            return;

        IsOpen = group.takesTouches = !IsOpen;
        group.StopTweens();
        if (IsOpen)
            group.Object.Shown = true;
        group.TweenOpacity(IsOpen ? 1 : 0, IsInWorld ? FadeTime : 0).InRealTime().Then(() => group.Object.Shown = IsOpen);
    }
}
