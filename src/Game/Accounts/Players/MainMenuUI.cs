using Lumenwise.Game.Media;

namespace Lumenwise.Game.Accounts.Players;

/// <summary>The title's music. It takes the place of a game's tune.</summary>
public sealed class MainMenuUI : Component
{
    /// <summary>It brings its tune along: before the first game a loader gives nothing.</summary>
    public required Source audioSource;

    /// <summary>In place of a tune that it brings: one that a loader finds.</summary>
    public string audioClipName = "";

    private MediaLoader mediaLoader = null!;

    /// <summary>The next start begins like the first one.</summary>
    [Callable]
    public void ResetFirstTime() => Run.Preferences.Set("IsFirstTime", 0);

    protected override void OnCreated() => mediaLoader = Object.Get<MediaLoader>()!;

    protected override void OnEnabled() => Start(PlayMusic());

    private IEnumerator<Wait> PlayMusic()
    {
        Run.Sound.PlayMusic(null);
        if (audioSource.clip is null)
            yield return Start(mediaLoader.LoadAudioClip(audioClipName, audioSource));
        audioSource.ignoresListenerPause = true;
        audioSource.Play();
    }
}
