namespace Lumenwise.Game.Media;

/// <summary>A screen that has a tune of its own. Once it is closed, the one from before returns.</summary>
public sealed class OwnTune : Component
{
    public required Clip tune;

    private Clip? before;

    protected override void OnEnabled()
    {
        before = Run.Sound.Music?.Clip;
        Run.Sound.PlayMusic(tune);
    }

    // In another place another tune plays by now.
    protected override void OnDisabled()
    {
        if (Run.Sound.Music?.Clip == tune)
            Run.Sound.PlayMusic(before);
    }
}
