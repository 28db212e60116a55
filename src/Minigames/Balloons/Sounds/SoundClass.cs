namespace Lumenwise.Minigames.Balloons.Sounds;

/// <summary>A sound by the name that the game has for it.</summary>
public sealed class SoundClass
{
    public required string soundName;
    public required Clip audioClip;
    public float volume = 1;
    public float pitch = 1;
    public bool loop;

    internal Source audioSource = null!;
}
