namespace om.driftwing.minigames.inkreachphysics.Sounds;

/// <summary>The game's tunes and effects, and the switch for each. It goes on from scene to scene.</summary>
public sealed class InkreachAudioManager : Component
{
    public required Source audioBG;
    public required Source audioEffect;

    /// <summary>By the names that the game has for them.</summary>
    public required Dictionary<string, Clip> clips;

    public bool isBGMute => audioBG.mute;
    public bool isEffectMute => audioEffect.mute;

    /// <summary>A tune that plays already goes on.</summary>
    public void PlayAudioBG(string audioName, bool isLoop, float volume)
    {
        if (Find(audioName) is not { } clip || clip == audioBG.clip && audioBG.IsPlaying)
            return;

        (audioBG.loop, audioBG.volume) = (isLoop, volume);
        audioBG.Stop();
        audioBG.Play(clip);
    }

    /// <param name="streak">How many of these came just before.</param>
    public void PlayAudioEffect(string audioName, float volume, int streak = 0)
    {
        if (Find(audioName) is { } clip)
            audioEffect.PlayOneShot(clip, volume)?.Pitch = clip.PitchAfter(streak);
    }

    public void SwitchMusic()
    {
        audioBG.mute = !isBGMute;
        GameDataManager.setGameMusic(!isBGMute);
    }

    public void SwitchEffects()
    {
        audioEffect.mute = !isEffectMute;
        GameDataManager.setGameSound(!isEffectMute);
    }

    protected override void OnCreated() => (audioBG.mute, audioEffect.mute) = (!GameDataManager.getGameMusic(), !GameDataManager.getGameSound());

    private Clip? Find(string name)
    {
        if (clips.GetValueOrDefault(name) is { } clip)
            return clip;

        Run.Log.Write($"Cant find the clip,please check the audioName. {name}", LogType.Warning);
        return null;
    }
}
