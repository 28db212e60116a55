namespace Mirewold.CryptPaint;

/// <summary>Plays the maze's music and effects, those of the version that is played.</summary>
public sealed class SoundManager : Singleton<SoundManager>
{
    public required Source m_SFXSource;
    public required Source m_MusicSource;

    private MinigamesMediaManager minigamesMediaManager = null!;

    /// <summary>In the order of each version's clips.</summary>
    public enum AudioType
    {
        MusicClip, ClickClip, BatClip, BuyClip, CannonShotClip, CoinClip, DeathClip, BigHeadAttackClip, BigHeadOffClip, HitWallClip,
        StartGameClip, PortalClip, RescueNoClip, RescueYesClip, ReviveClip, WinClip, ShifterClip, SpikeOnClip, SpikeOffClip,
    }

    public bool IsSoundOn() => PrefsUtils.GetBool(Consts.PREFS_SOUND_SWITCH, true);
    public bool IsMusicOn() => PrefsUtils.GetBool(Consts.PREFS_MUSIC_SWITCH, true);

    public void SwitchSound() => PrefsUtils.SetBool(Consts.PREFS_SOUND_SWITCH, !IsSoundOn());

    public void SwitchMusic()
    {
        var wasOn = IsMusicOn();
        PrefsUtils.SetBool(Consts.PREFS_MUSIC_SWITCH, !wasOn);
        if (wasOn)
            PauseBackground();
        else
            PlayBackground();
    }

    /// <summary>A tune that plays already goes on: it lasts from stage to stage.</summary>
    public void PlayBackground()
    {
        var tune = GetAudioClip(AudioType.MusicClip);
        if (IsMusicOn() && !(m_MusicSource.IsPlaying && m_MusicSource.clip == tune))
            m_MusicSource.Play(tune);
    }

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

    public Clip GetAudioClip(AudioType audioType) =>
        minigamesMediaManager.mediaInfo.soundVersions[(int)MinigamesManager.MinigameVersion].audioClips[(int)audioType];

    protected override void OnCreated()
    {
        base.OnCreated();
        minigamesMediaManager = Object.Get<MinigamesMediaManager>()!;
    }

    private void Play(AudioType audioType)
    {
        if (IsSoundOn())
            m_SFXSource.PlayOneShot(GetAudioClip(audioType));
    }
}
