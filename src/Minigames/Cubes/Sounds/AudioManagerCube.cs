/*
 * Plays sounds by name. OnCreated gives each entry of the list its own Source, which Play and
 * Pause later reach through Find. Before each start Play sets volume and pitch anew from the
 * entry's base values, so the variations do not add up.
 */
namespace Lumenwise.Minigames.Cubes.Sounds;

/// <summary>The game's sounds, each a little different every time.</summary>
public sealed class AudioManagerCube : Component
{
    /// <summary>What it goes through, if a sound does not say it.</summary>
    public SoundKind mixerGroup;

    public List<Sound> sounds = [];

    public static AudioManagerCube instance => Run.Current.Newest<AudioManagerCube>()!;

    public void Play(string sound)
    {
        // Find comes first, so an unknown name is logged even while sound is off.
        if (Find(sound) is not { source: { } source } found || !GameSounds.Instance.IsSoundOn)
            return;

        (source.volume, source.pitch) = (found.volume * Vary(found.volumeVariance), found.pitch * Vary(found.pitchVariance));
        source.Play();
    }

    public void Pause(string sound) => Find(sound)?.source?.Pause();

    public void popsoundplay() => Play("pop");

    protected override void OnCreated()
    {
        // A sound's own mixerGroup wins over the common one.
        foreach (var sound in sounds)
            sound.source = Object.Add(new Source { clip = sound.clip, loop = sound.loop, kind = sound.mixerGroup ?? mixerGroup });
    }

    private Sound? Find(string name)
    {
        var found = sounds.Find(sound => sound.name == name);
        if (found is null)
            Run.Log.Write($"Sound: {name} not found!", LogType.Warning);
        return found;
    }

    /// <summary>
    /// A factor around 1, with variance as its full width: 0.1 gives 0.95 up to just under 1.05.
    /// </summary>
    private float Vary(float variance) => 1 + (Run.Random.NextSingle() - 0.5f) * variance;
}

public sealed class Sound
{
    public required string name;
    public required Clip clip;
    public float volume = 0.75f;

    /// <summary>From the quietest to the loudest, as a share of its volume.</summary>
    public float volumeVariance = 0.1f;

    public float pitch = 1;
    public float pitchVariance = 0.1f;
    public bool loop;
    public SoundKind? mixerGroup;

    internal Source? source;
}
