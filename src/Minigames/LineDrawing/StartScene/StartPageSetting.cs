namespace om.driftwing.minigames.inkreachphysics.StartScene;

/// <summary>The gear: the switches for music and effects fold out below it, and in again.</summary>
public sealed class StartPageSetting : Component
{
    private const double FoldTime = 0.25; // real seconds

    public required GameObject switches;

    /// <summary>Only there while they are folded in.</summary>
    public required GameObject voteBtn;

    private bool isUnfold;

    [Callable]
    public void OnSettingBtnClick()
    {
        isUnfold = !isUnfold;
        switches.StopTweens();
        switches.Shown = true;
        switches.TakeTouches(false); // whoever taps twice on the gear doesn't mean what comes under his finger
        if (isUnfold)
            voteBtn.Shown = false;
        switches.TweenScale(new Vector3(1, isUnfold ? 1 : 0, 1), FoldTime).Eased(isUnfold ? Ease.OutBack : Ease.InQuad).InRealTime().Then(() =>
        {
            switches.TakeTouches(true);
            if (!isUnfold)
                (switches.Shown, voteBtn.Shown) = (false, true);
        });
    }

    protected override void OnFirstFrame() => (switches.Shown, switches.Scale) = (false, new Vector3(1, 0, 1));
}
