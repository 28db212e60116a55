/*
 * Keeps a collider off for a while after creation, then turns it on. OnCreated finds the collider
 * and the picture and turns the collider off; OnFrame then counts down in the way the mode says,
 * until End. Both countdowns use up the numbers in their settings, so they run only once.
 */
namespace Corvane.Kindling.SpriteSystem;

/// <summary>Nothing can touch it in its first moments.</summary>
public sealed class CollisionDelay : Component
{
    public enum Mode { Flicker, Stealth }

    public FlickerSettings flickerSettings = new();
    public Mode mode;

    /// <summary>None for those on the same object.</summary>
    public SpriteColliderBase? spriteColliderBase;

    public Picture? spriteRenderer;
    public StealthSettings stealthSettings = new();

    private bool _disabled;
    private float _timer;

    protected override void OnCreated()
    {
        spriteColliderBase ??= Object.Get<SpriteColliderBase>();
        spriteRenderer ??= Object.Get<Picture>();
        // Without a collider, or without a picture to flicker, it does nothing and leaves the
        // collider as it was.
        _disabled = spriteColliderBase is null || mode == Mode.Flicker && spriteRenderer is null;
        if (_disabled)
            return;

        if (mode == Mode.Flicker)
            spriteRenderer!.Enabled = false;
        spriteColliderBase!.Enabled = false;
    }

    protected override void OnFrame()
    {
        if (_disabled)
            return;

        if (mode == Mode.Stealth)
            Hide();
        else
            Flicker();
    }

    private void Hide()
    {
        stealthSettings.delay -= (float)Run.Clock.FrameTime;
        if (stealthSettings.delay < 0)
            End();
    }

    private void Flicker()
    {
        _timer -= (float)Run.Clock.FrameTime;
        if (_timer >= 0)
            return;

        _timer += flickerSettings.sustain;
        flickerSettings.count--;
        // The last step shows the picture whatever came before: starting from hidden, the
        // thirtieth of 30 changes would hide it.
        spriteRenderer!.Enabled = flickerSettings.count <= 0 || !spriteRenderer.Enabled;
        if (flickerSettings.count <= 0)
            End();
    }

    /// <summary>
    /// Setting _disabled as well stops the work in OnFrame.
    /// </summary>
    private void End() => _disabled = spriteColliderBase!.Enabled = true;

    public sealed class FlickerSettings
    {
        public int count = 30;

        /// <summary>Seconds from one to the next.</summary>
        public float sustain = 0.1f;
    }

    public sealed class StealthSettings
    {
        /// <summary>In seconds.</summary>
        public float delay = 0.3f;
    }
}
