namespace Lumenwise.Engine.Sound;

/// <summary>Where an object's sounds come from. It falls silent when its object is hidden or gone; music fades.</summary>
public sealed class Source : Component
{
    public Clip? clip;
    public SoundKind kind;
    public float volume = 1;

    /// <summary>Factor for speed and pitch: 2 is an octave higher.</summary>
    public float pitch = 1;

    /// <summary>-1 is left, 1 is right.</summary>
    public float pan;

    public bool loop;
    public bool mute;

    /// <summary>Begins each time its object is shown.</summary>
    public bool playOnWake;

    public bool ignoresListenerPause;
    public bool ignoresListenerVolume;

    private Voice? main;

    /// <summary>Its clip, or anything on top of it. Not while it is paused.</summary>
    public bool IsPlaying
    {
        get
        {
            foreach (var voice in Run.Sound.Voices)
                if (voice.Source == this && voice is { IsPaused: false, IsGoing: false })
                    return true;

            return false;
        }
    }

    /// <summary>Seconds into its clip.</summary>
    public double Time => main is { HasEnded: false } ? main.Position : 0;

    /// <summary>Plays its clip from the start, in place of whatever it played so.</summary>
    [Callable]
    public void Play() => PlayDelayed(0);

    /// <summary>Changes to this clip and plays it.</summary>
    public void Play(Clip other)
    {
        clip = other;
        Play();
    }

    /// <summary>Begins in so many real seconds. A second call takes the place of the first.</summary>
    public void PlayDelayed(double seconds)
    {
        main?.Stop();
        main = clip is null || !IsRunning ? null : Run.Sound.Add(new Voice(Run.Sound, clip, kind, seconds) { Source = this, IsMain = true });
    }

    /// <summary>Plays another sound on top, over music an effect. None if the object is hidden.</summary>
    /// <param name="streak">How many of these came just before: some sounds climb the scale.</param>
    public Voice? PlayOneShot(Clip other, float volume = 1, int streak = 0)
    {
        if (!IsRunning)
            return null;

        var onTop = kind == SoundKind.Music ? SoundKind.Effect : kind;
        return Run.Sound.Add(new Voice(Run.Sound, other, onTop, delay: 0) { Source = this, Volume = volume, Pitch = other.PitchAfter(streak) });
    }

    [Callable]
    public void Stop() => Run.Sound.StopAll(this);

    [Callable]
    public void Pause() => SetPaused(true);

    [Callable]
    public void Resume() => SetPaused(false);

    protected override void OnEnabled()
    {
        if (playOnWake)
            Play();
    }

    // A tune that broke off would be heard as a fault.
    protected override void OnDisabled()
    {
        main = null;
        Run.Sound.LetGo(this);
    }

    private void SetPaused(bool isPaused)
    {
        foreach (var voice in Run.Sound.Voices)
            if (voice.Source == this)
                voice.IsPaused = isPaused;
    }
}
