namespace Corvane.SimpleGameUI;

/// <summary>The music of a scene. If the one before had the same, it goes on where it was.</summary>
public sealed class MusicPlayer : Component
{
    public Clip? audioClip;

    /// <summary>Only where there is no shell.</summary>
    public Source? audioSource;

    protected override void OnFirstFrame()
    {
        var source = SimpleGameUI.instance?.musicSettings.audioSource ?? audioSource ?? Object.Get<Source>() ?? Object.Add(new Source { kind = SoundKind.Music, loop = true });
        if (source.clip != audioClip)
            source.Stop();
        source.clip = audioClip;
        if (audioClip is null || Run.Preferences.GetInt(SimpleGameUI.MusicKey) != 0)
            return;

        source.Resume();
        if (!source.IsPlaying)
            source.Play();
    }
}
