using Lumenwise.Game.Interface.Hud;

namespace Lumenwise.Game.Interface;

/// <summary>How loud the game is. It is kept with the profile.</summary>
public sealed class SoundOptionsPanel : Component
{
    private const double SampleDelay = 0.25; // real seconds without a change

    public required Slider playerVolumeSlider;
    public required Slider speechVolumeSlider;
    public required Slider musicVolumeSlider;
    public required Slider sfxVolumeSlider;

    /// <summary>What is heard when the knight's voice was set.</summary>
    public string playerLine = "";

    /// <summary>What his friend says when all other voices were set.</summary>
    public string speechLine = "";

    /// <summary>By the name of his object.</summary>
    public string friend = "";

    /// <summary>It belongs to this menu, and lies in the place of its first panel.</summary>
    public required Panel menu;

    public required Panel rest;

    private Voice? sample;

    /// <summary>Back to where the child came from: to the menu, or to the book.</summary>
    [Callable]
    public void Leave()
    {
        Object.Get<Panel>()!.Close();
        Run.Log.Write("close button clicked");
        rest.Object.Shown = true;
        if (InGameUI.Instance.book.panel.Object.IsActive)
            menu.Close();
    }

    protected override void OnEnabled()
    {
        var options = Profiles.Instance.Options;
        playerVolumeSlider.Value = speechVolumeSlider.Value = options.speechVolume;
        (musicVolumeSlider.Value, sfxVolumeSlider.Value) = (options.musicVolume, options.effectsVolume);
        playerVolumeSlider.Changed = volume =>
        {
            Store("player", () => options.speechVolume = volume, applies: false);
            Show(speechVolumeSlider, volume);
            LetHear(playerLine, "Knight");
        };
        speechVolumeSlider.Changed = volume =>
        {
            Store("speech", () => options.speechVolume = volume);
            Show(playerVolumeSlider, volume);
            LetHear(speechLine, friend);
        };
        musicVolumeSlider.Changed = volume => Store("music", () => options.musicVolume = volume);
        sfxVolumeSlider.Changed = volume => Store("sfx", () => options.effectsVolume = volume);
    }

    protected override void OnDisabled()
    {
        playerVolumeSlider.Changed = speechVolumeSlider.Changed = musicVolumeSlider.Changed = sfxVolumeSlider.Changed = null;
        sample?.Stop();
        Run.Sound.SpeechVolume = speechVolumeSlider.Value;
    }

    // All voices are equally loud: one slider takes the other along.
    private static void Show(Slider other, float volume)
    {
        var changed = other.Changed;
        other.Changed = null;
        other.Value = volume;
        other.Changed = changed;
    }

    // Once the finger rests: a voice that begins with every step would only stutter.
    private void LetHear(string line, string speaker)
    {
        sample?.Stop();
        Start(Sample(line, speaker), anew: true);
    }

    private IEnumerator<Wait> Sample(string line, string speaker)
    {
        yield return Wait.RealSeconds(SampleDelay);
        Run.Sound.SpeechVolume = speechVolumeSlider.Value;
        sample = Run.Sound.Play(Run.Content.FindLine(line, speaker), SoundKind.Speech);
    }

    private void Store(string kind, Action change, bool applies = true)
    {
        change();
        Profiles.Instance.StoreOptions(applies);
        Run.Log.Write($"{kind} volume changed");
    }
}
