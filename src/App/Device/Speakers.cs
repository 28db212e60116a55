using Microsoft.Xna.Framework.Audio;

namespace Lumenwise.App.Device;

/// <summary>Makes the run's voices heard. The run counts their time, so nothing depends on a device being there.</summary>
internal sealed class Speakers : IDisposable
{
    // A sound that took longer to make is taken up where it should be by now.
    private const double Late = 0.1;

    // A line that can't be made by then, as where a disk hangs, goes on unheard: the story waits for its end.
    private const double Patience = 5;

    // Longer ones are tunes and tales: they would fill the memory.
    private const double LongestKept = 5;

    private const int LongestPause = 30_000; // in milliseconds, between two looks for a device

    private readonly Dictionary<Clip, Task<SoundEffect?>> effects = [];
    private readonly List<Playing> playing = [];
    private Task<bool>? device;

    /// <summary>Once a frame.</summary>
    public void Follow(Mixer mixer)
    {
        if (mixer.Voices is not [])
            device ??= Task.Run(Open);
        if (device is not { IsCompleted: true })
            return;

        mixer.HasDevice = device.Result;
        if (mixer.HasDevice && SoundCard.IsOutdated)
        {
            Hold();
            (mixer.HasDevice, device) = (false, Reopen());
            return;
        }

        if (mixer.IsAway)
        {
            Hold();
            return;
        }

        foreach (var one in playing)
            one.IsLiving = false;
        foreach (var voice in mixer.Voices)
            if (mixer.HasDevice)
                Follow(voice);
        for (var i = playing.Count - 1; i >= 0; i--)
            if (!playing[i].IsLiving)
                End(playing[i]);
    }

    public void Dispose()
    {
        EndAll();
        foreach (var effect in effects.Values)
            Drop(effect);
    }

    /// <summary>Done when there is a device. False if there never will be: the game goes on, and nothing is heard.</summary>
    private static async Task<bool> Open()
    {
        try
        {
            if (OperatingSystem.IsLinux())
                SoundCard.ChooseServer();

            for (var pause = 1000; !SoundCard.IsThere; pause = Math.Min(2 * pause, LongestPause)) // some have none, and the library complains each time
                await Task.Delay(pause);
            SoundEffect.Initialize();
            SoundCard.HoldWhenGone();
            if (!OperatingSystem.IsLinux()) // there the sound server moves what is heard by itself
                SoundCard.Watch();
            return true;
        }
        catch (Exception e) when (e is NoAudioHardwareException or DllNotFoundException)
        {
            return false;
        }
    }

    /// <summary>Done when there is a device again.</summary>
    private static async Task<bool> Reopen()
    {
        do
            await Task.Delay(1000);
        while (!SoundCard.TryReopen());
        return true;
    }

    private void Follow(Voice voice)
    {
        var one = playing.Find(known => known.Voice == voice);
        if (one is null && voice.IsSounding)
            playing.Add(one = new Playing(voice));
        if (one is null)
            return;

        one.IsLiving = true;
        if (one.Instance is not { } instance)
        {
            if (voice.IsSounding)
                Begin(one);
            return;
        }

        if (!voice.IsSounding)
        {
            if (instance.State == SoundState.Playing)
                instance.Pause();
            return;
        }

        Adjust(instance, voice);
        if (instance.State == SoundState.Paused)
            instance.Resume();
    }

    private static void Adjust(SoundEffectInstance instance, Voice voice)
    {
        (instance.Volume, instance.Pan) = (voice.Loudness, voice.Side);
        instance.Pitch = Math.Clamp(MathF.Log2(Math.Max(voice.Speed, 0.01f)), -4, 4);
    }

    /// <summary>Not yet, if the sound is still being made.</summary>
    private void Begin(Playing one)
    {
        var voice = one.Voice;
        if (MustWait(one))
        {
            one.Waited += voice.Position;
            voice.BeginAnew();
        }

        var isLate = voice.Position > Late && !voice.IsLooping;
        if ((isLate ? one.Own ??= MakeRest(voice) : Find(voice.Clip)) is not { } effect)
            return;

        var instance = effect.CreateInstance();
        instance.IsLooped = voice.IsLooping;
        Adjust(instance, voice);
        one.IsKnown = true;
        try
        {
            instance.Play();
            one.Instance = instance;
        }
        catch (InstancePlayLimitException)
        {
            instance.Dispose(); // among so many nobody misses it
        }
    }

    /// <summary>Who learns to read needs the beginning of each word, also where a frame takes long. Of a line that can't be made nothing comes.</summary>
    private bool MustWait(Playing one) =>
        !one.IsKnown && one.Waited < Patience && one.Voice.Kind is SoundKind.Speech or SoundKind.Word
        && (!effects.TryGetValue(one.Voice.Clip, out var effect) || !effect.IsCompleted || effect is { IsCompletedSuccessfully: true, Result: not null });

    // To hand a tune over takes as long as a frame: a worker does it.
    private SoundEffect? Find(Clip clip)
    {
        if (!effects.TryGetValue(clip, out var effect))
            effects.Add(clip, effect = clip.Samples.ContinueWith(samples => Make(clip, samples, 0), TaskScheduler.Default));
        if (!effect.IsCompleted)
            return null;

        clip.LetGo();
        return effect.IsCompletedSuccessfully ? effect.Result : null;
    }

    private static SoundEffect? MakeRest(Voice voice) => voice.Clip.Samples.IsCompleted ? Make(voice.Clip, voice.Clip.Samples, voice.Position) : null;

    /// <summary>From this second on; none if there is nothing to hear.</summary>
    private static SoundEffect? Make(Clip clip, Task<byte[]> made, double from)
    {
        if (!made.IsCompletedSuccessfully || made.Result is not { Length: > 0 } samples)
            return null;

        var frame = clip.Channels * sizeof(short);
        var start = Math.Min((int)(from * clip.Rate) * frame, samples.Length - frame);
        return new SoundEffect(start > 0 ? samples[start..] : samples, clip.Rate, clip.Channels == 2 ? AudioChannels.Stereo : AudioChannels.Mono);
    }

    /// <summary>Until there is a device again, or the player. Tunes go on there; all else is taken up where it should be by then.</summary>
    private void Hold()
    {
        for (var i = playing.Count - 1; i >= 0; i--)
            if (playing[i] is { Voice.IsLooping: true, Instance: { } tune })
                tune.Pause();
            else if (playing[i] is { Instance: not null } heard) // a line that was not heard so far still has its beginning before it
            {
                End(heard);
                playing.Add(new Playing(heard.Voice) { IsKnown = true });
            }
    }

    private void EndAll()
    {
        while (playing is [.., var last])
            End(last);
    }

    private void End(Playing one)
    {
        playing.Remove(one);
        one.Instance?.Stop();
        one.Instance?.Dispose();
        one.Own?.Dispose();
        var clip = one.Voice.Clip;
        if ((clip.IsFreed || clip.Length > LongestKept) && !playing.Exists(other => other.Voice.Clip == clip) && effects.Remove(clip, out var effect))
            Drop(effect);
    }

    // Nobody waits for one that is still being made.
    private static void Drop(Task<SoundEffect?> effect) =>
        effect.ContinueWith(static made => made.Result?.Dispose(), default, TaskContinuationOptions.OnlyOnRanToCompletion | TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);

    private sealed class Playing(Voice voice)
    {
        public Voice Voice => voice;

        /// <summary>None while its sound is still being made.</summary>
        public SoundEffectInstance? Instance { get; set; }

        /// <summary>An effect that was made for it alone.</summary>
        public SoundEffect? Own { get; set; }

        /// <summary>Some of it was heard already, before the device went.</summary>
        public bool IsKnown { get; set; }

        /// <summary>For its sound, in seconds.</summary>
        public double Waited { get; set; }

        public bool IsLiving { get; set; }
    }
}
