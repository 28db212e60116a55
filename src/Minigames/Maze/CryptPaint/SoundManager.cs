/*
 * Gives each sound of the maze a method of its own, so that the rest of the game needs no clip
 * numbers. The effects go through Play, which turns the AudioType into a number for GameSounds;
 * that one holds the switches and finds the clip. OnCreated builds it on the same object, and
 * nearly everything here needs it to have run.
 */
namespace Mirewold.CryptPaint;

/// <summary>Plays the maze's music and effects, those of the version that is played.</summary>
public sealed class SoundManager : Singleton<SoundManager>
{
    public required Source m_SFXSource;
    public required Source m_MusicSource;

    private GameSounds sounds = null!;

    /// <summary>In the order of each version's clips.</summary>
    public enum AudioType
    {
        /// <summary>
        /// The place in this list is the number that GameSounds gets: MusicClip is 0, CoinClip 5,
        /// SpikeOffClip 18. A name put in the middle moves all behind it on to other clips, unless
        /// the clips move too.
        /// </summary>
        MusicClip, ClickClip, BatClip, BuyClip, CannonShotClip, CoinClip, DeathClip, BigHeadAttackClip, BigHeadOffClip, HitWallClip,
        StartGameClip, PortalClip, RescueNoClip, RescueYesClip, ReviveClip, WinClip, ShifterClip, SpikeOnClip, SpikeOffClip,
    }

    public bool IsSoundOn() => sounds.IsSoundOn;
    public bool IsMusicOn() => sounds.IsMusicOn;
    public void SwitchSound() => sounds.SwitchSound();
    public void SwitchMusic() => sounds.SwitchMusic();
    public void PlayBackground() => sounds.PlayMusic((int)AudioType.MusicClip);
    /// <summary>
    /// Goes straight to the source, the same one that GameSounds was given for its music.
    /// </summary>
    public void PauseBackground() => m_MusicSource.Stop();

    public void PlayClick() => Play(AudioType.ClickClip);
    public void PlayBat() => Play(AudioType.BatClip);
    public void PlayBuy() => Play(AudioType.BuyClip);
    public void PlayCannonShot() => Play(AudioType.CannonShotClip);
    public void PlayCoin() => Play(AudioType.CoinClip);
    public void PlayDeath() => Play(AudioType.DeathClip);
    public void PlayBigHeadAttack() => Play(AudioType.BigHeadAttackClip);
    public void PlayBigHeadOff() => Play(AudioType.BigHeadOffClip);
    public void PlayHitWall() => Play(AudioType.HitWallClip);
    public void PlayStartGame() => Play(AudioType.StartGameClip);
    public void PlayPortal() => Play(AudioType.PortalClip);
    public void PlayRescueNo() => Play(AudioType.RescueNoClip);
    public void PlayRescueYes() => Play(AudioType.RescueYesClip);
    public void PlayRevive() => Play(AudioType.ReviveClip);
    public void PlayWin() => Play(AudioType.WinClip);
    public void PlayShifter() => Play(AudioType.ShifterClip);
    public void PlaySpikeOn() => Play(AudioType.SpikeOnClip);
    public void PlaySpikeOff() => Play(AudioType.SpikeOffClip);

    public Clip GetAudioClip(AudioType audioType) => sounds.ClipOf((int)audioType);

    protected override void OnCreated()
    {
        base.OnCreated();
        // The sources and the two preference keys are handed over here, once; before this the
        // field is null.
        sounds = Object.Add(new GameSounds
        {
            effects = m_SFXSource, music = m_MusicSource, media = Object.Get<MinigamesMediaManager>()!,
            soundKey = Consts.PREFS_SOUND_SWITCH, musicKey = Consts.PREFS_MUSIC_SWITCH, isOwn = true,
        });
    }

    private void Play(AudioType audioType) => sounds.Play((int)audioType);
}
