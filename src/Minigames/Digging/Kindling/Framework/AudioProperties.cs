namespace Corvane.Kindling.Framework;

/// <summary>A sound, and how it is played.</summary>
public sealed class AudioProperties
{
    private static readonly PerRun<bool> isMute = new();

    public Clip? audioClip;
    public bool enabled = true;
    public float panStereo;
    public float pitch = 1;
    public float volumeScale = 1;

    /// <summary>Sound effects are switched off, until the game is closed.</summary>
    public static ref bool mute => ref isMute.Value;

    public static void Copy(AudioProperties source, AudioProperties target) =>
        (target.audioClip, target.enabled, target.panStereo, target.pitch, target.volumeScale) = (source.audioClip, source.enabled, source.panStereo, source.pitch, source.volumeScale);

    /// <param name="streak">How many of these came just before: some sounds climb the scale.</param>
    public void Play(int streak = 0)
    {
        if (!mute && enabled)
            AudioChannels.Play(audioClip, volumeScale, panStereo, pitch * (audioClip?.PitchAfter(streak) ?? 1));
    }

    public AudioProperties Clone()
    {
        AudioProperties clone = new();
        Copy(this, clone);
        return clone;
    }
}
