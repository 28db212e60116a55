/*
 * Keeps its own alpha as a float, moves it by speed times frame time in each frame, and writes it
 * into the picture's colour. The mode decides what happens at the end: pulsing turns round, fading
 * in stops at 1, and fading out destroys the object. Without a picture it does nothing.
 */
namespace Corvane.Kindling.SpriteSystem;

/// <summary>Lets a picture pulse, fade away or appear.</summary>
public sealed class AlphaEffects : Component
{
    public enum Mode { PingPong, FadeOut, FadeIn }

    public FadeSettings fadeInSettings = new();
    public FadeSettings fadeOutSettings = new();
    public Mode mode;
    public PingPongSettings pingPongSettings = new();

    /// <summary>None for the one on the same object.</summary>
    public Picture? spriteRenderer;

    // A colour knows 256 steps: too few for slow changes.
    private float alpha;

    protected override void OnCreated()
    {
        spriteRenderer ??= Object.Get<Picture>();
        if (spriteRenderer is null)
            return;

        // Fading out, or pulsing without a random start, goes on from the alpha that the picture
        // already has.
        alpha = mode switch
        {
            Mode.FadeIn => 0,
            Mode.PingPong when pingPongSettings.startRandom => MathHelper.Lerp(pingPongSettings.min, pingPongSettings.max, Run.Random.NextSingle()),
            _ => spriteRenderer.colour.A / 255f,
        };
        spriteRenderer.colour = spriteRenderer.colour.Fade(alpha);
    }

    protected override void OnFrame()
    {
        if (spriteRenderer is null)
            return;

        var passed = (float)Run.Clock.FrameTime;
        alpha = mode switch
        {
            Mode.PingPong => pingPongSettings.Next(alpha, passed),
            Mode.FadeOut => alpha - fadeOutSettings.speed * passed,
            _ => MathF.Min(alpha + fadeInSettings.speed * passed, 1),
        };
        spriteRenderer.colour = spriteRenderer.colour.Fade(alpha);
        // Only below 0, so an alpha of exactly 0 lasts one more frame.
        if (mode == Mode.FadeOut && alpha < 0)
            Object.Destroy();
    }

    public sealed class FadeSettings
    {
        /// <summary>In a second.</summary>
        public float speed = 1;
    }

    public sealed class PingPongSettings
    {
        public float max = 1;
        public float min = 0.25f;

        /// <summary>In a second. Below 0 it fades now.</summary>
        public float speed = 1;

        public bool startRandom;

        /// <summary>
        /// Turns speed round at either end and returns that end. With max 1 and speed 1, 0.98 and
        /// 0.05 seconds give 1.03: speed becomes -1 and 1 is returned.
        /// </summary>
        internal float Next(float alpha, float passed)
        {
            alpha += speed * passed;
            if (alpha >= min && alpha <= max)
                return alpha;

            speed = alpha < min ? MathF.Abs(speed) : -MathF.Abs(speed);
            return alpha < min ? min : max;
        }
    }
}
