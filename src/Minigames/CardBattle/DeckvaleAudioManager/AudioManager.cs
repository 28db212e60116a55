namespace Brightfold.Lumenwise.Minigames.Deckvale.DeckvaleAudioManager;

/// <summary>Music and effects of the version that is played, and the one switch for both. It goes on from scene to scene.</summary>
public sealed class AudioManager : Component
{
    private const float MusicVolume = 0.5f;

    private static readonly PerVisit<int> version = new();

    public required Art sprSoundOn;
    public required Art sprSoundOff;
    public required Art sprMusicOn;
    public required Art sprMusicOff;

    /// <summary>Each version's clips stand in the same order.</summary>
    public List<AudioStruct> listAudioStruct = [];

    public required Source AS_SOUND;
    public required Source AS_MUSIC;

    private Dictionary<AudioClipType, Clip> audioDic = [];

    public static AudioManager instance => Run.Current.Newest<AudioManager>()!;

    /// <summary>Whose clips are in use.</summary>
    public static ref int minigameVersion => ref version.Value;

    public void PlaySound(AudioClipType type) => AS_SOUND.PlayOneShot(audioDic[type]);

    public void PlayMusic(AudioClipType type)
    {
        AS_MUSIC.Stop();
        AS_MUSIC.Play(audioDic[type]);
    }

    /// <param name="time">In real seconds.</param>
    public void PlaySoundDelay(AudioClipType type, double time) => Start(PlayLater(type, time));

    /// <summary>Plays a part of a sound, from one second of it to another.</summary>
    public void PlaySoundTime(AudioClipType type, double startTime, double stopTime) => Start(PlayPart(type, startTime, stopTime));

    public bool IsPlaying(AudioClipType music) => AS_MUSIC.IsPlaying && AS_MUSIC.clip == audioDic[music];

    public Art GetSoundStatus() => dataSave.isSoundOn ? sprSoundOn : sprSoundOff;

    public Art GetMusicStatus() => dataSave.isMusicOn ? sprMusicOn : sprMusicOff;

    public void SetSoundStatus(bool isOn)
    {
        AS_SOUND.volume = isOn ? 1 : 0;
        Run.Sound.AreEffectsOff = !isOn;
        dataSave.isSoundOn = isOn;
    }

    public void SetMusicStatus(bool isOn)
    {
        AS_MUSIC.volume = isOn ? MusicVolume : 0;
        dataSave.isMusicOn = isOn;
    }

    /// <summary>Switches both, and tells how the effects stand then.</summary>
    public Art ChangeSoundStatus()
    {
        Run.Log.Write("aaa");
        SwitchAll();
        return GetSoundStatus();
    }

    /// <summary>Switches both, and tells how the music stands then.</summary>
    public Art ChangeMusicStatus()
    {
        SwitchAll();
        return GetMusicStatus();
    }

    protected override void OnCreated() => TakeClips();

    protected override void OnFrame()
    {
        if (minigameVersion != (int)MinigamesManager.MinigameVersion)
            TakeClips();
    }

    private void SwitchAll()
    {
        SetSoundStatus(!dataSave.isSoundOn);
        SetMusicStatus(!dataSave.isMusicOn);
        SaveData();
    }

    private void TakeClips()
    {
        minigameVersion = (int)MinigamesManager.MinigameVersion;
        foreach (var (sound, clip) in listAudioStruct.Zip(Object.Get<MinigamesMediaManager>()?.Clips ?? []))
            sound.clip = clip;
        audioDic = listAudioStruct.DistinctBy(sound => sound.type).ToDictionary(sound => sound.type, sound => sound.clip);
    }

    private IEnumerator<Wait> PlayLater(AudioClipType type, double time)
    {
        yield return Wait.RealSeconds(time);
        PlaySound(type);
    }

    private IEnumerator<Wait> PlayPart(AudioClipType type, double startTime, double stopTime)
    {
        var clip = audioDic[type];
        yield return clip.Samples;

        // Of two channels the left one is enough.
        var (samples, size) = (clip.Samples.Result, sizeof(short) * clip.Channels);
        var part = new byte[(int)((stopTime - startTime) * clip.Rate) * sizeof(short)];
        for (int at = 0, from = (int)(startTime * clip.Rate) * size; at < part.Length && from < samples.Length; at += sizeof(short), from += size)
            samples.AsSpan(from, sizeof(short)).CopyTo(part.AsSpan(at));
        AS_SOUND.PlayOneShot(Recording.FromPcm(part, clip.Rate));
    }
}
