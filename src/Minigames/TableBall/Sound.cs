namespace com.driftwing.minigames.pingpongball;

/// <summary>All that is heard at the table.</summary>
public sealed class Sound : Component
{
    /// <summary>1 where all is silent.</summary>
    public const string Key = "sound";

    public const int HitClip = 0;
    public const int StageClip = 1;
    public const int EndClip = 2;
    public const int GoalClip = 3;
    public const int StartClip = 5;

    public required Source source;
    public required Source music;
    public required List<Clip> clip;

    private static Sound? instance => Run.Current.Newest<Sound>();

    public static void PlayClip(int index)
    {
        if (instance is { } sound && Run.Current.Preferences.GetInt(Key) == 0)
            sound.source.PlayOneShot(sound.clip[index]);
    }

    /// <summary>The music goes by the switch, too, and so do the buttons.</summary>
    public static void Refresh() => instance?.music.mute = Run.Current.Sound.AreEffectsOff = Run.Current.Preferences.GetInt(Key) != 0;

    protected override void OnFirstFrame() => Refresh();
}
