namespace Corvane.SimpleGameUI;

/// <summary>The music of a scene.</summary>
public sealed class MusicPlayer : Component
{
    public Clip? audioClip;

    /// <summary>Only where there is no shell.</summary>
    public Source? audioSource;

    protected override void OnFirstFrame()
    {
        var source = SimpleGameUI.instance?.musicSettings.audioSource ?? audioSource ?? Object.Get<Source>() ?? Object.Add(new Source { kind = SoundKind.Music, loop = true });
        source.clip = audioClip;
        if (audioClip is not null && Run.Preferences.GetInt(SimpleGameUI.MusicKey) == 0)
            source.Play();
    }
}
