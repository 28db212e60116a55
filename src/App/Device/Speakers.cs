using Microsoft.Xna.Framework.Audio;

namespace Lumenwise.App.Device;

/// <summary>Makes the run's voices heard. The run counts their time, so nothing depends on a device being there.</summary>
internal sealed class Speakers : IDisposable
{
    // A sound that took longer to make is taken up where it should be by now.
    private const double Late = 0.1;

    // Longer ones are tunes and tales: they would fill the memory.
    private const double LongestKept = 5;

    private readonly Dictionary<Clip, SoundEffect> effects = [];
    private readonly List<Playing> playing = [];
    private bool isAbsent;

    /// <summary>Once a frame.</summary>
    public void Follow(Mixer mixer)
    {
        mixer.HasDevice = !isAbsent;
        foreach (var one in playing)
            one.IsLiving = false;
        foreach (var voice in mixer.Voices)
            if (!isAbsent)
                Follow(voice);
        for (var i = playing.Count - 1; i >= 0; i--)
            if (!playing[i].IsLiving)
                End(playing[i]);
    }

    public void Dispose()
    {
        while (playing is [.., var last])
            End(last);
        foreach (var effect in effects.Values)
            effect.Dispose();
    }

    private void Follow(Voice voice)
    {
        var one = playing.Find(known => known.Voice == voice);
        if (one is null && (!voice.IsSounding || (one = Begin(voice)) is null))
            return;

        one.IsLiving = true;
        var instance = one.Instance;
        if (!voice.IsSounding)
        {
            if (instance.State == SoundState.Playing)
                instance.Pause();
            return;
        }

        (instance.Volume, instance.Pan) = (voice.Loudness, voice.Side);
        instance.Pitch = Math.Clamp(MathF.Log2(Math.Max(voice.Speed, 0.01f)), -4, 4);
        if (instance.State == SoundState.Paused)
            instance.Resume();
    }

    /// <summary>None while the sound is still being made.</summary>
    private Playing? Begin(Voice voice)
    {
        try
        {
            var isLate = voice.Position > Late && !voice.IsLooping;
            if ((isLate ? Make(voice.Clip, voice.Position) : Find(voice.Clip)) is not { } effect)
                return null;

            var instance = effect.CreateInstance();
            (instance.IsLooped, instance.Volume) = (voice.IsLooping, voice.Loudness);
            instance.Play();
            var one = new Playing(voice, instance, isLate ? effect : null);
            playing.Add(one);
            return one;
        }
        catch (NoAudioHardwareException)
        {
            isAbsent = true; // the game goes on without a sound
            return null;
        }
        catch (InstancePlayLimitException)
        {
            return null; // among so many nobody misses it
        }
    }

    private SoundEffect? Find(Clip clip)
    {
        if (!effects.TryGetValue(clip, out var effect) && (effect = Make(clip, 0)) is not null)
        {
            effects.Add(clip, effect);
            clip.LetGo();
        }

        return effect;
    }

    /// <summary>From this second on; none if there is nothing yet.</summary>
    private static SoundEffect? Make(Clip clip, double from)
    {
        if (!clip.Samples.IsCompletedSuccessfully || clip.Samples.Result is not { Length: > 0 } samples)
            return null;

        var frame = clip.Channels * sizeof(short);
        var start = Math.Min((int)(from * clip.Rate) * frame, samples.Length - frame);
        return new SoundEffect(start > 0 ? samples[start..] : samples, clip.Rate, clip.Channels == 2 ? AudioChannels.Stereo : AudioChannels.Mono);
    }

    private void End(Playing one)
    {
        playing.Remove(one);
        one.Instance.Stop();
        one.Instance.Dispose();
        one.Own?.Dispose();
        var clip = one.Voice.Clip;
        if ((clip.IsFreed || clip.Length > LongestKept) && !playing.Exists(other => other.Voice.Clip == clip) && effects.Remove(clip, out var effect))
            effect.Dispose();
    }

    /// <param name="Own">An effect that was made for it alone.</param>
    private sealed record Playing(Voice Voice, SoundEffectInstance Instance, SoundEffect? Own)
    {
        public bool IsLiving { get; set; }
    }
}
