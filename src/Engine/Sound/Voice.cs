namespace Lumenwise.Engine.Sound;

/// <summary>One playing of a sound. The run counts its time, in real seconds, and the device follows.</summary>
public sealed class Voice
{
    // Closer together, two of the same sound are only a louder one.
    private const double ShortestGap = 0.06;

    // What is said about a reward can begin a little after it: it comes when nobody has spoken for so long.
    private const double RewardGap = 0.05;

    // A sound as long as this doesn't pile up: the one before it fades.
    private const double LongSound = 2;
    private const double TimeToReplace = 0.3;

    private readonly Mixer mixer;
    private double begunAt;
    private double delay;
    private Fade fade = new(1, 1, 0, 0);
    private bool hasBegun;
    private bool isLostInOther;
    private bool isUnwanted;
    private float strayed = 1;

    internal Voice(Mixer mixer, Clip clip, SoundKind kind, double delay)
    {
        (this.mixer, Clip, Kind) = (mixer, clip, kind);
        this.delay = IsReward ? Math.Max(delay, RewardGap) : delay;
    }

    public Clip Clip { get; }
    public SoundKind Kind { get; }

    /// <summary>Whose faders it follows, too.</summary>
    public Source? Source { get; internal init; }

    public float Volume { get; set; } = 1;

    /// <summary>Factor for its speed, and so for its pitch: 2 is an octave higher.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>-1 is left, 1 is right.</summary>
    public float Pan { get; set; }

    public bool IsLooping { get => IsMain ? Source!.loop : field; set; }
    public bool IsPaused { get; set; }

    /// <summary>Its sound is over, or it was stopped.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Seconds into the clip, at the clip's own pitch.</summary>
    public double Position { get; private set; }

    /// <summary>For the device: whether it moves on. If not it may be paused, or its moment has still to come.</summary>
    public bool IsSounding => hasBegun && !HasEnded && !IsHeld;

    /// <summary>For the device: 0 to 1, with all faders.</summary>
    public float Loudness => isLostInOther || isUnwanted || Clip.IsFreed || Source is { mute: true }
        ? 0
        : Math.Clamp(Volume * (Source?.volume ?? 1) * fade.At(mixer.Now) * mixer.VolumeOf(this), 0, 1);

    /// <summary>For the device: how fast it plays the clip.</summary>
    public float Speed => Math.Max(0, Pitch * strayed * (Source?.pitch ?? 1));

    /// <summary>For the device: -1 to 1.</summary>
    public float Side => Math.Clamp(Pan + (Source?.pan ?? 0), -1, 1);

    /// <summary>It fades, and ends with that.</summary>
    internal bool IsGoing { get; private set; }

    internal bool IsSpoken => Kind is SoundKind.Speech or SoundKind.Word;

    /// <summary>Plays its source's own clip, not one on top of it.</summary>
    internal bool IsMain { get; init; }

    private bool IsReward => Clip is Score { isReward: true };

    private bool IsHeld => IsPaused || mixer.IsPaused && Source is not { ignoresListenerPause: true };

    /// <summary>For the device: nothing of it was heard so far. Whoever waits for its end waits as much longer.</summary>
    public void BeginAnew() => Position = 0;

    public void Stop()
    {
        HasEnded = true;
        mixer.Remove(this);
    }

    public void FadeIn(double seconds) => fade = new Fade(0, 1, mixer.Now, seconds);

    /// <summary>It ends when it can't be heard any more.</summary>
    public void FadeOut(double seconds)
    {
        fade = new Fade(fade.At(mixer.Now), 0, mixer.Now, seconds);
        IsGoing = true;
    }

    /// <summary>Begins if its moment has come.</summary>
    internal void Begin()
    {
        if (hasBegun || IsHeld || delay > Clock.Tolerance || IsReward && mixer.IsAnyoneSpeaking)
            return;

        isLostInOther = !IsLooping && mixer.HasJustBegun(Clip, mixer.Now - ShortestGap);
        isUnwanted = Kind == SoundKind.Effect && (mixer.AreEffectsOff || mixer.IsAway && !IsLooping); // or he would come back to all of them at once
        (hasBegun, begunAt) = (true, mixer.Now);
        if (Clip is Score { strays: > 0 } score)
            strayed = mixer.Stray(score.strays);
        if (IsSpoken && !isLostInOther)
            mixer.TakeTheWord(this);
        if (Kind == SoundKind.Effect && !IsLooping && !isLostInOther && Clip.Length >= LongSound)
            mixer.Replace(this, TimeToReplace);
    }

    internal bool BeganAfter(double time) => hasBegun && !isLostInOther && begunAt > time + Clock.Tolerance;

    internal void Advance(double seconds)
    {
        if (IsHeld)
            return;

        if (!hasBegun)
        {
            delay = IsReward && mixer.IsAnyoneSpeaking ? Math.Max(delay, RewardGap) : delay - seconds;
            Begin();
            return;
        }

        Position += seconds * Speed;
        if (IsGoing && mixer.Now >= fade.Start + fade.Length)
            Stop();
        else if (Position < Clip.Length - Clock.Tolerance)
            return;
        else if (IsLooping && Clip.Length > 0)
            Position %= Clip.Length;
        else
            Stop();
    }
}
