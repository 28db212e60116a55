using Lumenwise.Game.MinigameHost;

namespace Lumenwise.Game.MinigameKit;

/// <summary>A mini-game's music and effects, and their two switches. Clips have numbers: their places in the list of the version that is played.</summary>
public sealed class GameSounds : Component
{
    public required Source effects;
    public required Source music;

    /// <summary>Whose clips they are.</summary>
    public required MinigamesMediaManager media;

    /// <summary>Under which the switches are kept: 1 for on.</summary>
    public string soundKey = "Sound";

    public string musicKey = "Music";

    /// <summary>Each child has switches of his own.</summary>
    public bool isOwn;

    private int? tune;

    public bool IsSoundOn => Run.Preferences.GetInt(KeyOf(soundKey), 1) == 1;
    public bool IsMusicOn => Run.Preferences.GetInt(KeyOf(musicKey), 1) == 1;

    [Callable]
    public void SwitchSound()
    {
        Run.Preferences.Set(KeyOf(soundKey), IsSoundOn ? 0 : 1);
        Run.Sound.AreEffectsOff = !IsSoundOn;
    }

    [Callable]
    public void SwitchMusic()
    {
        Run.Preferences.Set(KeyOf(musicKey), IsMusicOn ? 0 : 1);
        if (!IsMusicOn)
            music.Stop();
        else if (tune is { } number)
            PlayMusic(number);
    }

    public Clip ClipOf(int number) => media.Clips[number];

    /// <param name="streak">How many of these came just before: some sounds climb the scale.</param>
    public void Play(int number, int streak = 0)
    {
        if (IsSoundOn)
            effects.PlayOneShot(ClipOf(number), streak: streak);
    }

    /// <summary>A tune that plays already goes on: it lasts from scene to scene.</summary>
    public void PlayMusic(int number)
    {
        tune = number;
        if (IsMusicOn && !(music.IsPlaying && music.clip == ClipOf(number)))
            music.Play(ClipOf(number));
    }

    protected override void OnCreated() => Run.Sound.AreEffectsOff = !IsSoundOn;

    private string KeyOf(string key) => isOwn ? Own.Key(key) : key;
}
