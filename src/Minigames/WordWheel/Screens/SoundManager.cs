namespace Lumenwise.Minigames.WordWheel.Screens;

/// <summary>All that sounds in the game, with two switches. It stays from scene to scene.</summary>
public sealed class SoundManager : Component
{
    private const float MusicStep = 0.005f; // of its volume, in a usual frame
    private const float UsualFrames = 60; // in a second

    private static readonly PerVisit<int> music = new(() => 1);
    private static readonly PerVisit<int> sound = new(() => 1);

    public required Source buttonClick;
    public required Source menuMusic;
    public required Source gameplayMusic;
    public required Source showPopup;
    public required Source hidePopup;
    public required Source shopItemBought;
    public required Source loadingArrive;
    public required Source loadingDepart;
    public required Source letterSelected;
    public required Source wordSolved;
    public required Source wrongWord;
    public required Source bonuscoin;
    public required Source hint;
    public required Source shuffle;
    public required Source claimExtraCoins;
    public required Source levelFinished;

    private readonly Dictionary<Source, (Step Step, float Volume)> fades = [];

    /// <summary>1 for on, 0 for off.</summary>
    public static ref int musicOn => ref music.Value;

    public static ref int soundOn => ref sound.Value;

    public void Play_Sound(Source source)
    {
        if (source.clip is not null && soundOn == 1)
            source.Play();
    }

    /// <summary>The more of them came before, the higher.</summary>
    public void PlayHigher(Source source, int before)
    {
        source.pitch = source.clip?.PitchAfter(before) ?? 1;
        Play_Sound(source);
    }

    [Callable]
    public void Play_ButtonClick() => Play_Sound(buttonClick);

    public void Play_MenuMusic() => PlayMusic(menuMusic);
    public void Play_GameplayMusic() => PlayMusic(gameplayMusic);

    // Music that is switched off goes on unheard. It ends as well, or both tunes would be heard when it is switched on.
    public void Stop_MenuMusic() => menuMusic.Stop();

    public void Stop_GameplayMusic()
    {
        if (gameplayMusic.IsPlaying)
            FadeOut(gameplayMusic, MusicStep);
    }

    /// <summary>Less by so much in a sixtieth of a second, then silent. The next time it is as loud as before.</summary>
    public void FadeOut(Source source, float step)
    {
        if (!fades.ContainsKey(source))
            fades[source] = (Start(Fade(source, step)), source.volume);
    }

    public void MuteAllSounds() => Mute(_ => true);
    public void UnmuteAllSounds() => Mute(_ => false);

    /// <summary>Music and effects together.</summary>
    public void SwitchAll()
    {
        musicOn = soundOn = musicOn == 1 ? 0 : 1;
        KeepSwitches();
    }

    /// <summary>As they were left.</summary>
    public void ReadSwitches()
    {
        if (Run.Preferences.Has("SoundOn"))
            (musicOn, soundOn) = (Run.Preferences.GetInt("MusicOn"), Run.Preferences.GetInt("SoundOn"));
    }

    /// <summary>Remembers them, and silences what is off.</summary>
    public void KeepSwitches()
    {
        Run.Preferences.Set("SoundOn", soundOn);
        Run.Preferences.Set("MusicOn", musicOn);
        Run.Preferences.Save();
        Mute(source => (source.kind == SoundKind.Music ? musicOn : soundOn) == 0);
        Run.Sound.AreEffectsOff = soundOn == 0;
    }

    protected override void OnCreated()
    {
        ReadSwitches();
        KeepSwitches();
    }

    // A fade that is still going on would stop it.
    private void PlayMusic(Source source)
    {
        if (source.clip is null || musicOn == 0)
            return;

        if (fades.Remove(source, out var fade))
        {
            fade.Step.Stop();
            source.volume = fade.Volume;
        }

        if (!source.IsPlaying)
            source.Play();
    }

    private IEnumerator<Wait> Fade(Source source, float step)
    {
        do
        {
            yield return Wait.Frame;
            source.volume = Math.Max(0, source.volume - step * UsualFrames * (float)Run.Clock.RealFrameTime);
        }
        while (source.volume > 0);

        source.Stop();
        source.volume = fades[source].Volume;
        fades.Remove(source);
    }

    private void Mute(Func<Source, bool> isMute)
    {
        foreach (var child in Object.Children)
            if (child.Get<Source>() is { } source)
                source.mute = isMute(source);
    }
}
