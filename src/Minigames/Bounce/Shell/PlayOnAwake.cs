namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>Sounds each time it is shown.</summary>
public sealed class PlayOnAwake : Component
{
    public Clip? audioClip;

    protected override void OnEnabled() => MusicManager.Instance.PlayOneShot(audioClip = VersionClips.Of(Object, 0, audioClip));
}
