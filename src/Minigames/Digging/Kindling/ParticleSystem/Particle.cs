namespace Corvane.Kindling.ParticleSystem;

/// <summary>A small picture that flies, turns and fades. Then it goes back into its pool, or is gone.</summary>
public sealed class Particle : Component
{
    /// <summary>Seconds until it is seen and moves.</summary>
    public float delay;

    /// <summary>Seconds that it lives from then on.</summary>
    public float ttl;

    public Vector3 velocity;

    /// <summary>Comes on top of its flight, always the same.</summary>
    public Vector3 constant;

    public float friction;
    public float gravity;

    /// <summary>Degrees in a second.</summary>
    public Vector3 spin;

    public Color startColor = Color.White;
    public Color targetColor;
    public Vector3 startScale = Vector3.One;
    public Vector3 targetScale = Vector3.One;

    /// <summary>When it is over, nobody carries it any more.</summary>
    public bool removeFromParent;

    private bool _running;
    private float _ttl;
    private Picture? renderer;

    protected override void OnCreated() => renderer = Object.Get<Picture>();

    protected override void OnEnabled()
    {
        if (renderer is null || _running)
            return;

        (_ttl, _running) = (ttl, true);
        renderer.colour = startColor;
        Object.Scale = startScale;
    }

    protected override void OnDisabled() => _running = false;

    protected override void OnFrame()
    {
        var time = (float)Run.Clock.FrameTime;
        if (renderer is null || time == 0)
            return;

        delay -= time;
        if (delay > 0)
            return;

        renderer.Enabled = true;
        Object.Position += (constant + velocity) * time;
        Object.Turn += spin.Z * time;
        if (friction != 0)
            velocity /= 1 + time * friction;
        velocity.Y -= gravity * time;
        if (ttl > 0 && _ttl > 0)
        {
            var left = ttl / _ttl;
            renderer.colour = Color.Lerp(targetColor, startColor, left);
            Object.Scale = Vector3.Lerp(targetScale, startScale, left);
            ttl -= time;
            return;
        }

        if (removeFromParent)
            Object.MoveTo(Run.Scenes.Current);
        Object.Retire();
    }
}
