namespace Lumenwise.Minigames.WordWheel.Screens;

/// <summary>A switch for the effects and one for the music. Their pictures mark what is off.</summary>
public sealed class SoundSettings : Component
{
    private static SoundManager Sounds => SoundManager.Instance;

    public void InitialiseSoundSettings()
    {
        Sounds.ReadSwitches();
        Refresh();
    }

    [Callable]
    public void SoundOnOff()
    {
        SoundManager.soundOn = 1 - SoundManager.soundOn;
        Sounds.Play_ButtonClick();
        Keep();
    }

    [Callable]
    public void MusicOnOff()
    {
        if (SoundManager.musicOn == 1)
            Sounds.Stop_MenuMusic();
        SoundManager.musicOn = 1 - SoundManager.musicOn;
        Sounds.Play_MenuMusic();
        Keep();
    }

    protected override void OnFirstFrame() => InitialiseSoundSettings();

    private void Keep()
    {
        Refresh();
        Sounds.KeepSwitches();
    }

    private void Refresh()
    {
        Run.Root.Find("SoundOnOff")!.Get<Image>()!.Enabled = SoundManager.soundOn == 0;
        Run.Root.Find("MusicOnOff")!.Get<Image>()!.Enabled = SoundManager.musicOn == 0;
    }
}
