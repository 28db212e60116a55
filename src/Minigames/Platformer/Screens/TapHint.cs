namespace Lumenwise.Platformer.Screens;

/// <summary>Lets the hand show the one gesture, where nobody runs yet.</summary>
public sealed class TapHint : Component
{
    protected override void OnFirstFrame() => Object.Get<HelpingHand>()!.Watch(
        () => Run.Newest<TQPlayer>() is { Started: false } player ? (player.Object, null) : null,
        atOnce: true);
}
