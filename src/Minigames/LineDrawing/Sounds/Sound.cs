namespace om.driftwing.minigames.inkreachphysics.Sounds;

/// <summary>Their places in the list of clips.</summary>
public enum Sound { Background, Drawing, Win, Lose, Score, Pen, Thread, Thud }

public static class Sounds
{
    public static void Play(this Sound sound, int streak = 0) => GameSounds.Instance.Play((int)sound, streak);

    /// <summary>A tune that plays already goes on.</summary>
    public static void PlayMusic(this Sound tune) => GameSounds.Instance.PlayMusic((int)tune);
}
