/*
 * Plays the music and the short sounds through the one Source on its object, and keeps the
 * player's choices in the preferences. TakeClips fills the Sound objects with the clips of the
 * current minigame version, on enabling and when OnFrame notices another version. PlaySound starts
 * Play, whose count of running sounds limits and softens the next ones. For music, musicState
 * decides whether pausing or resuming does anything. The choosing methods swap the Sound that
 * stands behind gameStart, gameOver and minionDestroy.
 */
namespace Tallpine;

public enum PlayingState { Playing, Paused, Stopped }

/// <summary>All sounds and the music, from one source. It outlives the scenes, and whoever asked for a sound.</summary>
public sealed class SoundManager : Component
{
    private const string MUTE_PREF_KEY = "MutePreference";
    private const int MUTED = 1;
    private const int UN_MUTED = 0;
    /// <summary>
    /// The two preferences run in opposite senses: 1 means silence under the first key, but music
    /// under this one. With nothing stored, both sound and music are on.
    /// </summary>
    private const string MUSIC_PREF_KEY = "MusicPreference";
    private const int MUSIC_OFF = 0;
    private const int MUSIC_ON = 1;

    private static readonly PerVisit<Action<bool>?> muteStatusChanged = new();
    private static readonly PerVisit<Action<bool>?> musicStatusChanged = new();

    /// <summary>So many of one sound at once.</summary>
    public int maxSimultaneousSounds = 7;

    private readonly Sound minionArrive = new();
    private readonly Sound ArriveVariation1 = new();
    private readonly Sound ArriveVariation2 = new();
    private readonly Sound ArriveVariation3 = new();
    private readonly Sound baddieArrive = new();
    private readonly Sound gameOverVariation1 = new();
    private readonly Sound gameOverVariation2 = new();
    private readonly Sound gameStartVariation1 = new();
    private readonly Sound gameStartVariation2 = new();
    private readonly Sound minionDestroyVariation1 = new();
    private readonly Sound minionDestroyVariation2 = new();
    private int minigameVersion;
    private int enemyDestroySoundCount;

    /// <summary>Told true when all is silent from now on.</summary>
    public static ref Action<bool>? MuteStatusChanged => ref muteStatusChanged.Value;

    /// <summary>Told true when there is music again.</summary>
    public static ref Action<bool>? MusicStatusChanged => ref musicStatusChanged.Value;

    public Sound background { get; } = new();
    public Sound background2 { get; } = new();
    public Sound button { get; } = new();
    public Sound coin { get; } = new();
    public Sound protector { get; } = new();
    /// <summary>
    /// soundChoice replaces this object with one of the variations, so read the property anew for
    /// each use.
    /// </summary>
    public Sound gameOver { get; private set; } = new();
    public Sound rewarded { get; } = new();
    public Sound unlock { get; } = new();
    public Sound tick { get; } = new();
    public Sound enemyDestroy { get; } = new();
    public Sound minionDestroy { get; private set; } = new();
    public Sound gameStart { get; private set; } = new();
    public Sound baddieDisappear { get; } = new();
    public PlayingState musicState { get; private set; } = PlayingState.Stopped;

    private Source audioSource => Object.Get<Source>()!;

    // In the order in which a version lists its clips, from its second one on.
    private Sound[] Slots =>
    [
        background, background2, button, coin, protector, gameOver, gameOverVariation1, gameOverVariation2, rewarded, unlock, tick, enemyDestroy,
        minionArrive, ArriveVariation1, ArriveVariation2, ArriveVariation3, minionDestroy, minionDestroyVariation1, minionDestroyVariation2,
        gameStart, gameStartVariation1, gameStartVariation2, baddieArrive, baddieDisappear,
    ];

    /// <param name="sound">What is to be heard. Too many of one at once are left out.</param>
    /// <param name="autoScaleVolume">The more of it there are, the softer is the next.</param>
    /// <param name="maxVolumeScale">How loud one alone is.</param>
    public void PlaySound(Sound sound, bool autoScaleVolume = true, float maxVolumeScale = 1)
    {
        // With a limit of 7, an eighth is dropped until one of the seven has ended. Play relies on
        // the check for a clip.
        if (sound.clip is not null && sound.simultaneousPlayCount < maxSimultaneousSounds)
            Start(Play(sound, autoScaleVolume, maxVolumeScale));
    }

    public void PlayMusic(Sound sound, bool loop)
    {
        // Leaves musicState alone, so ResumeMusic can't start this tune later.
        // UIManager.ToggleMusic therefore looks for Stopped and turns to the game for music.
        if (IsMusicOff())
            return;

        audioSource.loop = loop;
        if (sound.clip is { } clip)
            audioSource.Play(clip);
        musicState = PlayingState.Playing;
    }

    public void PauseMusic()
    {
        if (musicState != PlayingState.Playing)
            return;

        audioSource.Pause();
        musicState = PlayingState.Paused;
    }

    public void ResumeMusic()
    {
        if (musicState != PlayingState.Paused)
            return;

        audioSource.Resume();
        musicState = PlayingState.Playing;
    }

    public void StopMusic()
    {
        audioSource.Stop();
        musicState = PlayingState.Stopped;
    }

    public bool IsMuted() => Run.Preferences.GetInt(MUTE_PREF_KEY, UN_MUTED) == MUTED;

    /// <summary>
    /// Stores nothing: ToggleMute writes the preference, and OnFirstFrame applies it. Music shares
    /// the source, so it is muted too, while musicState stays as it is.
    /// </summary>
    public void SetMute(bool isMuted) => audioSource.mute = Run.Sound.AreEffectsOff = isMuted;

    public bool IsMusicOff() => Run.Preferences.GetInt(MUSIC_PREF_KEY, MUSIC_ON) == MUSIC_OFF;

    public void ToggleMute()
    {
        var isMuted = !IsMuted();
        Run.Preferences.Set(MUTE_PREF_KEY, isMuted ? MUTED : UN_MUTED);
        MuteStatusChanged?.Invoke(isMuted);
        SetMute(isMuted);
    }

    public void ToggleMusic()
    {
        // What was off is to be on: this is the new state, so it must be read before the
        // preference is written.
        var isOn = IsMusicOff();
        Run.Preferences.Set(MUSIC_PREF_KEY, isOn ? MUSIC_ON : MUSIC_OFF);
        if (isOn)
            ResumeMusic();
        else
            PauseMusic();
        MusicStatusChanged?.Invoke(isOn);
    }

    /// <summary>Chooses how the next flight starts.</summary>
    public void startSoundVariation() => gameStart = Choose("gameStart", gameStartVariation1, gameStartVariation2);

    /// <summary>Chooses how the next flight ends.</summary>
    public void soundChoice() => gameOver = Choose("gameOver", gameOverVariation1, gameOverVariation2);

    /// <summary>Chooses how the next missile bursts.</summary>
    public void painSoundChange() => minionDestroy = Choose("Ending", minionDestroyVariation1, minionDestroyVariation2);

    protected override void OnEnabled()
    {
        enemyDestroySoundCount = 0;
        TakeClips();
    }

    protected override void OnFirstFrame()
    {
        SetMute(IsMuted());
        soundChoice();
    }

    protected override void OnFrame()
    {
        if (minigameVersion != (int)MinigamesManager.MinigameVersion)
            TakeClips();
    }

    private void TakeClips()
    {
        minigameVersion = (int)MinigamesManager.MinigameVersion;
        // Zip pairs in order and stops at the shorter list: Clips[1] goes to background, Clips[6]
        // to gameOver, Clips[7] to its first variation. Once gameOver is that variation, the same
        // Sound stands in Slots twice and the later clip wins, so a base sound must stay ahead of
        // its variations there.
        if (Object.Get<MinigamesMediaManager>() is { mediaInfo.MediaType: MediaType.Audio } media)
            foreach (var (sound, clip) in Slots.Zip(media.Clips.Skip(1)))
                sound.clip = clip;
    }

    private Sound Choose(string what, Sound one, Sound other)
    {
        // An odd number such as 37 picks the second variation, an even one such as 42 the first.
        var number = Run.Random.Next(1, 100);
        var isOdd = number % 2 == 1;
        Run.Log.Write($"{(isOdd ? "Odd" : "Even")} Number, Playing {what} Sound {(isOdd ? 2 : 1)} your number is.....{number}");
        return isOdd ? other : one;
    }

    private IEnumerator<Wait> Play(Sound sound, bool autoScaleVolume, float maxVolumeScale)
    {
        // The flag is read once, so that changing it during the wait can't unbalance
        // enemyDestroySoundCount.
        var (clip, isEnemyDestroySound) = (sound.clip!, sound.isEnemyDestroySound);
        sound.simultaneousPlayCount++;
        if (isEnemyDestroySound)
            enemyDestroySoundCount++;
        // The count already includes this one: at a scale of 1 the first plays at 1, the second at
        // 1/2, the third at 1/3. A marked sound that comes while another marked one runs stays
        // silent, but is still counted for its clip's length.
        if (!isEnemyDestroySound || enemyDestroySoundCount == 1)
            audioSource.PlayOneShot(clip, autoScaleVolume ? maxVolumeScale / sound.simultaneousPlayCount : maxVolumeScale);
        yield return Wait.Seconds(clip.Length);
        sound.simultaneousPlayCount--;
        if (isEnemyDestroySound)
            enemyDestroySoundCount--;
    }
}
