/*
 * Runs the pause, win and fail panels of a level, and the ways out of it. The back event and a
 * loss of focus both bring up the pause panel through ShowPanel, but not while a result is open.
 * Results go through Show, which opens their panel and plays its clip.
 */
namespace Lumenwise.Minigames.Bounce.Rings.Menus;

/// <summary>What comes down over a level: a rest, the stars, or another try.</summary>
public sealed class UIMainGameMenu : Component
{
    public required DropPanel PausePanel;
    public required DropPanel winPanel;
    public required DropPanel failPanel;

    /// <summary>Two ways to one more life.</summary>
    public GameObject? buttonVideo;

    public GameObject? buttonFacebook;

    /// <summary>Says what such a life costs.</summary>
    public Label? textLose;

    public Clip? winAudioClip;
    public Clip? loseAudioClip;

    /// <summary>Shows whether the game sounds.</summary>
    public required Sign MusicStatus;

    public required Art soundOn;
    public required Art soundOff;

    private bool hadFocus = true;
    /// <summary>
    /// Set by LeadTo and not cleared here, so a loss of focus while the next scene loads doesn't
    /// open the pause panel.
    /// </summary>
    private bool isLeaving;

    private static MusicManager Sounds => MusicManager.Instance;

    [Callable]
    public void ShowPanel()
    {
        if (!PausePanel.IsOpen)
            PausePanel.Open();
    }

    [Callable]
    public void HidePanel() => PausePanel.Close();

    /// <summary>To a rest, and back from it.</summary>
    [Callable]
    public void BackEvent()
    {
        if (winPanel.IsOpen || failPanel.IsOpen)
            return;
        if (PausePanel.IsOpen)
            HidePanel();
        else
            ShowPanel();
    }

    [Callable]
    public void Restart() => LeadTo("Play");

    [Callable]
    public void BackToMenu() => LeadTo("Main_Menu");

    [Callable]
    public void OnMusicButtonClickEvent()
    {
        Sounds.SetMasterVolume(Sounds.MasterVolume > 0 ? MusicManager.Off : MusicManager.On);
        // Has to follow the change of volume, because the sign is chosen from the volume itself.
        UpdateMusicStatus();
    }

    public void UpdateMusicStatus() => MusicStatus.art = Sounds.MasterVolume > 0 ? soundOn : soundOff;

    public void LeadTo(string scene)
    {
        isLeaving = true;
        Context.LoadLevelAsyn(scene, false);
    }

    public void ShowWinPanel() => Show(winPanel, winAudioClip);

    public void ShowFailPanel() => Show(failPanel, loseAudioClip);

    public void HideFailPanel() => failPanel.Close();

    protected override void OnEnabled() =>
        (winAudioClip, loseAudioClip) = (VersionClips.Of(Object, 0, winAudioClip), VersionClips.Of(Object, 1, loseAudioClip));

    protected override void OnFirstFrame()
    {
        UpdateMusicStatus();
        Start(MoreGameContext.LoadJSON());
        // If both flags are equal, buttons and text stay as they are. Otherwise one way is left:
        // with isEnableOnline true and isFacebook false, buttonFacebook is hidden and the text
        // offers the video.
        if (Context.isFacebook == Context.isEnableOnline)
            return;

        (Context.isEnableOnline ? buttonFacebook : buttonVideo)?.Shown = false;
        textLose?.text = Context.isEnableOnline ? "WATCH A VIDEO TO HAVE 1 MORE LIFE" : "SHARE ON FACEBOOK TO HAVE 1 MORE LIFE";
    }

    // Whoever is called away finds the game at rest.
    protected override void OnFrame()
    {
        // True only in the frame in which focus goes, so it has to be worked out before hadFocus
        // takes the new value.
        var hasLeft = hadFocus && !Run.Input.HasFocus;
        hadFocus = Run.Input.HasFocus;
        if (hasLeft && !isLeaving && !winPanel.IsOpen && !failPanel.IsOpen)
            ShowPanel();
    }

    private static void Show(DropPanel panel, Clip? clip)
    {
        panel.Open();
        Sounds.PlayOneShot(clip);
    }
}
