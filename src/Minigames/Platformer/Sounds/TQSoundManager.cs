/*
 * Plays sounds by name. OnCreated gives each entry of the list a source of its own, and the other
 * methods look the entry up by its name; an unknown name does nothing. The switches live in
 * TQGameSettings, and playingMusic remembers which tune was begun last, so that only one is kept
 * at a time.
 */
namespace Lumenwise.Platformer.Sounds;

/// <summary>A sound by the name that the game has for it.</summary>
public sealed class TQSound
{
    public required string name;
    public required Clip clip;
    public bool loop;
    public float volume = 1;

    internal Source source = null!;

    /// <summary>
    /// False also before OnCreated has set the source, since the pattern fails on null.
    /// </summary>
    public bool isPlaying => source is { IsPlaying: true };
}

/// <summary>All sounds of the game. The child's two switches count when one begins.</summary>
public sealed class TQSoundManager : Component
{
    public List<TQSound> sounds = [];

    private string playingMusic = "";

    public static TQSoundManager instance => Run.Current.Newest<TQSoundManager>()!;

    public bool sound { get => TQGameSettings.instance.sound; set => TQGameSettings.instance.sound = value; }
    public bool music { get => TQGameSettings.instance.music; set => TQGameSettings.instance.music = value; }

    public void Play(string effect)
    {
        if (sound)
            Find(effect)?.source.Play();
    }

    public void Play(string effect, float pitch)
    {
        if (!sound || Find(effect) is not { } found)
            return;

        found.source.pitch = pitch;
        found.source.Play();
    }

    /// <summary>Once more on top of all that plays, from there.</summary>
    public void PlayGlobalSound(string effect, Vector3 position)
    {
        if (!sound || Find(effect) is not { } found)
            return;

        var view = Run.Stage.MainCamera!.WorldBounds;
        // Half the view's width from the middle gives 0.5. With the middle at 10 and a width of
        // 16, a sound at 14 gets 0.25.
        Run.Sound.Play(found.clip).Pan = (position.X - view.Middle.X) / view.Size.X;
    }

    public new void Stop(string effect) => Find(effect)?.source.Stop();

    public void Pause(string effect) => Find(effect)?.source.Pause();

    /// <summary>A tune that plays already goes on.</summary>
    public void PlayMusic(string name)
    {
        if (!music || name == playingMusic)
            return;

        // Must come before the new name is stored, as StopMusic finds the old tune by it.
        StopMusic();
        playingMusic = name;
        // Play asks for the sound switch too, so a tune is heard only with both on.
        Play(name);
    }

    public void StopMusic()
    {
        if (playingMusic != "")
            Stop(playingMusic);
        playingMusic = "";
    }

    public void Tap() => Play("click");

    protected override void OnCreated()
    {
        foreach (var entry in sounds)
            entry.source = Object.Add(new Source { clip = entry.clip, loop = entry.loop, volume = entry.volume, kind = entry.loop ? SoundKind.Music : SoundKind.Effect });
    }

    protected override void OnFrame() => Run.Sound.AreEffectsOff = !sound;

    private TQSound? Find(string effect) => sounds.Find(entry => entry.name == effect);
}
