using Lumenwise.Game.Media;

namespace Lumenwise.Game.Accounts.Players;

/// <summary>The title's music.</summary>
public sealed class MainMenuUI : Component
{
    public required Source audioSource;
    public string audioClipName = "";

    private MediaLoader mediaLoader = null!;

    /// <summary>The next start begins like the first one.</summary>
    [Callable]
    public void ResetFirstTime() => Run.Preferences.Set("IsFirstTime", 0);

    protected override void OnCreated() => mediaLoader = Object.Get<MediaLoader>()!;

    protected override void OnEnabled() => Start(PlayMusic());

    private IEnumerator<Wait> PlayMusic()
    {
        yield return Start(mediaLoader.LoadAudioClip(audioClipName, audioSource));
        audioSource.ignoresListenerPause = true;
        audioSource.Play();
    }
}
