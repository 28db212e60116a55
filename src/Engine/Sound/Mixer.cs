using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Lumenwise.Engine.Sound;

/// <summary>All that sounds in a run. It counts on with no device, so that whatever waits for a sound's end goes on.</summary>
public sealed class Mixer
{
    private const double CrossFade = 1;
    private const double Farewell = 0.5;
    private const double SinkTime = 0.15;
    private const double MusicReturnTime = 0.6;
    private const double EffectsReturnTime = 0.05; // or a reward, which waits for the voice's end, would begin softly
    private const float MusicUnderSpeech = 0.25f; // 12 dB less

    // Effects that are louder than this keep to it while somebody speaks. In LUFS; a voice has -16.
    private const float NoCeiling = -16;
    private const float UnderSpeech = -28;
    private const float UnderWord = -34;

    private const double Interruption = 0.05;

    private readonly Clock clock;
    private readonly Random random = new(Seed: 1); // not the game's: what is heard changes nothing else
    private readonly List<Voice> voices = [];
    private Fade ceiling = new(NoCeiling, NoCeiling, 0, 0);
    private Fade ducking = new(1, 1, 0, 0);

    internal Mixer(Clock clock) => this.clock = clock;

    /// <summary>For the device: all that lives, oldest first. Look at it once a frame: what has gone from it is silent.</summary>
    public ReadOnlySpan<Voice> Voices => CollectionsMarshal.AsSpan(voices);

    /// <summary>Set by the device. Then effects are made as soon as something names them, not only when they are played.</summary>
    public bool HasDevice { get; set; }

    /// <summary>For everything but sources that ignore it.</summary>
    public float ListenerVolume { get; set; } = 1;

    /// <summary>Holds everything but sources that ignore it.</summary>
    public bool IsPaused { get; set; }

    /// <summary>For the device: the player looks at another window. Nothing is heard, and no voice moves on, until he is back.</summary>
    public bool IsAway => clock.IsAway;

    /// <summary>For a mini-game's own switch: no effect that begins is heard, whoever plays it, not even a button's. What sounds already is not cut.</summary>
    public bool AreEffectsOff { get; set; }

    public float EffectsVolume { get; set; } = 1;
    public float MusicVolume { get; set; } = 1;
    public float SpeechVolume { get; set; } = 1;

    /// <summary>The tune that goes on from scene to scene, if there is one.</summary>
    public Voice? Music { get; private set; }

    /// <summary>Whether a line is heard at this moment.</summary>
    public bool IsAnyoneSpeaking => IsSounding(SoundKind.Speech) || IsSounding(SoundKind.Word);

    internal double Now => clock.RealTime;

    /// <summary>Plays a sound; nothing, where an author has named none.</summary>
    /// <param name="streak">How many of these came just before: some sounds climb the scale.</param>
    [return: NotNullIfNotNull(nameof(clip))]
    public Voice? Play(Clip? clip, SoundKind kind = SoundKind.Effect, int streak = 0) =>
        clip is null ? null : Add(new Voice(this, clip, kind, delay: 0) { Pitch = clip.PitchAfter(streak) });

    /// <summary>Fades over to this tune, or to silence. A tune that plays already goes on.</summary>
    public void PlayMusic(Clip? tune)
    {
        if (Music is { HasEnded: false } && Music.Clip == tune)
            return;

        Music?.FadeOut(CrossFade);
        Music = null;
        if (tune is null)
            return;

        Music = Add(new Voice(this, tune, SoundKind.Music, delay: 0) { IsLooping = true });
        Music.FadeIn(CrossFade);
    }

    internal Voice Add(Voice voice)
    {
        voice.Begin();
        voices.Add(voice);
        return voice;
    }

    internal void Remove(Voice voice) => voices.Remove(voice);

    internal void StopAll(Source source)
    {
        for (var i = voices.Count - 1; i >= 0; i--)
            if (voices[i].Source == source)
                voices[i].Stop();
    }

    /// <summary>Its place is left: music fades, all else is silent.</summary>
    internal void LetGo(Source source)
    {
        for (var i = voices.Count - 1; i >= 0; i--)
            if (voices[i].Source != source)
                continue;
            else if (voices[i] is { Kind: SoundKind.Music, IsSounding: true } tune)
                tune.FadeOut(Farewell);
            else
                voices[i].Stop();
    }

    internal void Advance(double seconds)
    {
        if (IsAway)
            return;

        // The newest first: any of them may end and leave.
        for (var i = voices.Count - 1; i >= 0; i--)
            voices[i].Advance(seconds);

        var (music, effects) = IsSounding(SoundKind.Word) ? (0, UnderWord) : IsSounding(SoundKind.Speech) ? (MusicUnderSpeech, UnderSpeech) : (1, NoCeiling);
        GiveWay(ref ducking, IsPlayingAlone() ? 0 : music, MusicReturnTime);
        GiveWay(ref ceiling, effects, EffectsReturnTime);
    }

    /// <summary>Nobody talks over somebody else: whoever spoke before falls silent.</summary>
    internal void TakeTheWord(Voice speaker)
    {
        foreach (var other in voices)
            if (other != speaker && other.IsSpoken && other.IsSounding)
                other.FadeOut(Interruption);
    }

    /// <summary>The same sound, begun before, fades: all of them together would be as loud as a voice.</summary>
    internal void Replace(Voice newest, double seconds)
    {
        foreach (var other in voices)
            if (other != newest && other.Clip == newest.Clip && other is { Kind: SoundKind.Effect, IsLooping: false, IsSounding: true, IsGoing: false })
                other.FadeOut(seconds);
    }

    internal float VolumeOf(Voice voice) => (voice.Source is { ignoresListenerVolume: true } ? 1 : ListenerVolume) * voice.Kind switch
    {
        SoundKind.Effect => EffectsVolume * UnderCeiling(voice.Clip),
        SoundKind.Music => MusicVolume * ducking.At(Now),
        _ => SpeechVolume,
    };

    internal bool HasJustBegun(Clip clip, double after)
    {
        foreach (var voice in voices)
            if (voice.Clip == clip && voice.BeganAfter(after))
                return true;

        return false;
    }

    internal float Stray(float semitones) => Score.Semitones(semitones * (2 * random.NextSingle() - 1));

    /// <summary>The way back to how it is now. What began since then ends, and the tune that played returns.</summary>
    internal Action Remember()
    {
        var (listenerVolume, isPaused, areOff, effects, music, speech) = (ListenerVolume, IsPaused, AreEffectsOff, EffectsVolume, MusicVolume, SpeechVolume);
        var (before, tune) = (voices.ToHashSet(), Music?.Clip);
        return () =>
        {
            (ListenerVolume, IsPaused, AreEffectsOff, EffectsVolume, MusicVolume, SpeechVolume) = (listenerVolume, isPaused, areOff, effects, music, speech);
            foreach (var voice in voices.ToArray())
                if (!before.Contains(voice))
                    voice.Stop();
            PlayMusic(tune);
        };
    }

    private void GiveWay(ref Fade fade, float level, double returnTime)
    {
        if (level != fade.To)
            fade = new Fade(fade.At(Now), level, Now, level < fade.To ? SinkTime : returnTime);
    }

    private float UnderCeiling(Clip clip) => clip is Score score ? MathF.Min(1, MathF.Pow(10, (ceiling.At(Now) - (float)score.loudness) / 20)) : 1;

    private bool IsPlayingAlone()
    {
        foreach (var voice in voices)
            if (voice is { IsSounding: true, Clip: Score { standsAlone: true } } && voice.Loudness > 0)
                return true;

        return false;
    }

    private bool IsSounding(SoundKind kind)
    {
        foreach (var voice in voices)
            if (voice.Kind == kind && voice.IsSounding)
                return true;

        return false;
    }
}
