namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>Gives a button the sound of this version.</summary>
public sealed class PlaySoundOnClick : Component
{
    public Clip? sound;

    protected override void OnCreated() => Object.Get<Button>()?.Clicked += () => MusicManager.Instance.PlayOneShot(sound);

    protected override void OnEnabled() => sound = VersionClips.Of(Object, 0, sound);
}
