/*
 * Moves its object each frame by a velocity that friction wears down, or turns it at a steady
 * rate. The mode picks one of the two, and frame time scales both, so speeds are per second.
 */
namespace Corvane.Kindling.SpriteSystem;

/// <summary>Lets a thing drift, or turn round.</summary>
public sealed class MotionEffects : Component
{
    public enum Mode { Linear, Rotate }

    public LinearSettings linearSettings = new();
    public Mode mode;
    public RotateSettings rotateSettings = new();

    protected override void OnCreated()
    {
        // Adds 0 to 358 whole degrees to the turn it already has.
        if (mode == Mode.Rotate && rotateSettings.startRandom)
            Object.Turn += Run.Random.Next(359);
    }

    protected override void OnFrame()
    {
        var passed = (float)Run.Clock.FrameTime;
        if (mode == Mode.Linear && linearSettings.enabled)
        {
            Object.WorldPosition += linearSettings.velocity * passed;
            // Dividing by 1 or more slows it but can't turn it back: with friction 1 and 0.1
            // seconds, 11 becomes 10.
            linearSettings.velocity /= 1 + passed * linearSettings.friction;
        }
        else if (mode == Mode.Rotate && rotateSettings.enabled)
            Object.Turn += rotateSettings.rotation.Z * passed;
    }

    public sealed class LinearSettings
    {
        public bool enabled = true;
        public float friction;
        public Vector3 velocity;
    }

    public sealed class RotateSettings
    {
        public bool enabled = true;

        /// <summary>In degrees a second. Only the last number counts in a flat world.</summary>
        public Vector3 rotation = new(0, 0, 100);

        public bool startRandom;
    }
}
