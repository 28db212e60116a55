namespace Lumenwise.Minigames.Balloons.Sounds;

/// <summary>All sounds of the game. It comes with the first scene, and stays.</summary>
public sealed class SoundController : Component
{
    /// <summary>1 where all is silent.</summary>
    public const string SoundKey = "Sound";

    public List<SoundClass> m_SoundClass = [];

    public static SoundController Instacne => Run.Current.Newest<SoundController>()!;

    /// <summary>From the start of its clip.</summary>
    public void PlaySound(string name) => m_SoundClass.Find(sound => sound.soundName == name)!.audioSource.Play();

    /// <summary>All of it goes by the switch in the menu.</summary>
    internal static void Refresh(Run run) => run.Sound.ListenerVolume = run.Preferences.GetInt(SoundKey) > 0 ? 0 : 1;

    protected override void OnCreated()
    {
        if (Run.Root.FindAll<SoundController>().Exists(other => other != this))
            Object.Destroy();
    }

    protected override void OnFirstFrame()
    {
        foreach (var sound in m_SoundClass)
            sound.audioSource = Object.Add(new Source
            {
                clip = sound.audioClip, volume = sound.volume, pitch = sound.pitch, loop = sound.loop, kind = sound.loop ? SoundKind.Music : SoundKind.Effect,
            });
        Refresh(Run);
        PlaySound("BGMusic");
    }
}
