namespace Lumenwise.Game.MinigameKit;

/// <summary>A button that switches the effects of a mini-game, or its music: { "SoundSwitch": { "on": "ui/glyphs#sound", "off": "ui/glyphs#sound-off" } }.</summary>
public sealed class SoundSwitch : Component
{
    public bool isForMusic;

    /// <summary>What the button bears.</summary>
    public required Art on;

    public required Art off;

    private static GameSounds Sounds => GameSounds.Instance;

    protected override void OnEnabled()
    {
        Object.Get<Button>()!.Clicked += Switch;
        Refresh();
    }

    protected override void OnDisabled() => Object.Get<Button>()!.Clicked -= Switch;

    private void Switch()
    {
        if (isForMusic)
            Sounds.SwitchMusic();
        else
            Sounds.SwitchSound();
        Refresh();
    }

    private void Refresh() => Object.Get<Sign>()!.art = (isForMusic ? Sounds.IsMusicOn : Sounds.IsSoundOn) ? on : off;
}
