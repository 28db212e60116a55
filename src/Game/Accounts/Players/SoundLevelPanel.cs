/*
 * Showing this panel loops a clip until OK is tapped, which resets the source and calls
 * ProfileManager.StartGame; on an iPhone, BeginGame shows the panel instead of starting at once.
 */
namespace Lumenwise.Game.Accounts.Players;

/// <summary>Plays until the child hears it. Then the game begins.</summary>
public sealed class SoundLevelPanel : Component
{
    public required Button okButton;
    public required Source audioSource;
    public required Clip audioClip;

    protected override void OnEnabled()
    {
        (audioSource.loop, audioSource.ignoresListenerPause, audioSource.ignoresListenerVolume) = (true, true, true);
        // The flags above come first, so the clip sounds even while the listener is paused or
        // turned down.
        audioSource.Play(audioClip);
        okButton.Clicked = () =>
        {
            audioSource.Stop();
            (audioSource.clip, audioSource.loop, audioSource.ignoresListenerPause, audioSource.ignoresListenerVolume) = (null, false, false, false);
            Object.Shown = false;
            ProfileManager.Instance.StartGame();
        };
    }
}
