namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>All music and effects of both ball games. The first one stays for the whole visit; later ones go by themselves.</summary>
public sealed class MusicManager : Component
{
    public const string MASTER_KEY = "MASTER_KEY";
    public const string MUSIC_KEY = "MUSIC_KEY";
    public const string SOUND_KEY = "SOUND_KEY";

    /// <summary>The two levels that the game knows.</summary>
    public const float On = 1;

    public const float Off = -80;

    private static readonly PerVisit<MusicManager?> kept = new();

    public required Source effectSource;
    public required Source musicSource;
    public float lowPitchRange = 0.95f;
    public float highPitchRange = 1.05f;

    /// <summary>Real seconds before music begins.</summary>
    public float delayTime = 0.5f;

    /// <summary>Those that follow the master level.</summary>
    public List<Source> Sources = [];

    /// <summary>1 is full, -80 is silent.</summary>
    public float MasterVolume { get => Kept(MASTER_KEY); set => SetMasterVolume(value); }

    /// <summary>Kept, but nothing sounds otherwise for it.</summary>
    public float MusicVolume { get => Kept(MUSIC_KEY); set => SetMusicVolume(value); }

    /// <summary>Kept, but nothing sounds otherwise for it.</summary>
    public float SoundVolume { get => Kept(SOUND_KEY); set => SetSoundVolume(value); }

    [Callable]
    public void SetMasterVolume(float volume)
    {
        Run.Log.Write($"set master {volume}");
        foreach (var source in Sources)
            source.volume = Math.Clamp((volume - Off) / (On - Off), 0, 1);
        Run.Sound.AreEffectsOff = volume <= 0;
        Run.Preferences.Set(MASTER_KEY, (double)volume);
    }

    public void SetMusicVolume(float volume) => Run.Preferences.Set(MUSIC_KEY, (double)volume);

    public void SetSoundVolume(float volume) => Run.Preferences.Set(SOUND_KEY, (double)volume);

    /// <summary>On top of all that plays.</summary>
    public void PlayOneShot(Clip? clip)
    {
        effectSource.volume = Math.Clamp(MasterVolume, 0, 1);
        if (clip is not null)
            effectSource.PlayOneShot(clip);
    }

    /// <summary>In place of the effect that plays.</summary>
    public void PlaySingle(Clip? clip)
    {
        effectSource.clip = clip;
        if (clip is not null)
            effectSource.Play();
    }

    /// <summary>One of them, a little higher or lower each time.</summary>
    public void RandomizeSfx(params IReadOnlyList<Clip?> clips)
    {
        effectSource.pitch = float.Lerp(lowPitchRange, highPitchRange, Run.Random.NextSingle());
        PlaySingle(OneOf(clips));
    }

    /// <summary>From its beginning, after a moment.</summary>
    public void PlayMusic(Clip? clip)
    {
        ApplyLevels();
        Begin(clip);
    }

    public void RandomizeMusic(params IReadOnlyList<Clip?> clips) => Begin(OneOf(clips));

    public void StopMusic()
    {
        Run.Log.Write("SSSSSTOP");
        musicSource.Stop();
    }

    public void PauseMusic() => musicSource.Pause();

    public void UnPauseMusic() => musicSource.Resume();

    protected override void OnCreated()
    {
        if (kept.Value.Exists())
        {
            Object.Destroy();
            return;
        }

        kept.Value = this;
        ApplyLevels();
    }

    private float Kept(string key) => (float)Math.Clamp(Run.Preferences.GetDecimal(key, On), Off, On);

    private void ApplyLevels() => (MasterVolume, MusicVolume, SoundVolume) = (MasterVolume, MusicVolume, SoundVolume);

    private Clip? OneOf(IReadOnlyList<Clip?> clips) => clips.Count == 0 ? null : Run.Random.Pick(clips);

    private void Begin(Clip? clip)
    {
        musicSource.Stop();
        musicSource.clip = clip;
        musicSource.PlayDelayed(delayTime);
    }
}
