/*
 * Gives a text one short life per enabling: OnEnabled winds the clock and sets the colour, then
 * OnFrame moves and fades it until the time is up and retires the object.
 */
namespace Corvane.Kindling.SpriteSystem;

/// <summary>A text that moves, fades and goes.</summary>
public sealed class TextMessage : Component
{
    internal static readonly Color Green = new(0, 255, 0);

    public Color startColor = Green;
    public Color targetColor = Green.Fade(0);

    /// <summary>None for the one on the same object.</summary>
    public Label? textMesh;

    /// <summary>How many seconds it is seen.</summary>
    public float ttl = 3;

    public Vector3 velocity;

    private Color _startColor;
    private float _ttl;

    protected override void OnCreated() => textMesh ??= Object.Get<Label>();

    protected override void OnEnabled()
    {
        (_startColor, _ttl) = (startColor, ttl);
        textMesh?.colour = startColor;
    }

    protected override void OnFrame()
    {
        if (textMesh is null)
            return;

        if (ttl <= 0 || _ttl <= 0)
        {
            Object.Retire();
            return;
        }

        var passed = (float)Run.Clock.FrameTime;
        Object.WorldPosition += velocity * passed;
        // The share of time left drives the fade: 1.5 of 3 seconds gives the colour midway. The
        // test above keeps ttl from being 0 here.
        textMesh.colour = Color.Lerp(targetColor, _startColor, _ttl / ttl);
        _ttl -= passed;
    }
}
