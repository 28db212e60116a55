namespace Lumenwise.Platformer.Screens;

/// <summary>Lets the hand show the one gesture to a child who does nothing.</summary>
public sealed class TapHint : Component
{
    /// <summary>What it taps; the runner if nothing is named.</summary>
    public GameObject? place;

    protected override void OnFirstFrame() => Object.Get<HelpingHand>()!.Watch(
        () => (place ?? Run.Newest<TQPlayer>()?.Object) is { } tapped ? (tapped, null) : null,
        atOnce: true);
}
