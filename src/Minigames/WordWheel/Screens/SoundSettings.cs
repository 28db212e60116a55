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

    // Each time that its panel opens: the large switch may have changed both meanwhile.
    protected override void OnEnabled() => InitialiseSoundSettings();

    private void Keep()
    {
        Refresh();
        Sounds.KeepSwitches();
    }

    private void Refresh()
    {
        Show("SoundOnOff", SoundManager.soundOn == 1);
        Show("MusicOnOff", SoundManager.musicOn == 1);
        LevelSelectManager.levelSelectManager.ShowSwitch();
    }

    private void Show(string mark, bool isOn)
    {
        var off = Run.Root.Find(mark)!;
        off.Get<Image>()!.Enabled = !isOn;
        off.Parent!.Find("On")!.Shown = isOn;
    }
}
