namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Glows softly as long as it is enabled, so that a child finds it.</summary>
public sealed class AnnounceObject : Component
{
    private const double BreathTime = 0.75;

    public required Picture objectSpriteRenderer;
    public Color glowColor = Color.White;

    private Color ownColour;
    private Tween? currentTween;

    protected override void OnEnabled()
    {
        ownColour = objectSpriteRenderer.colour;
        currentTween = objectSpriteRenderer.TweenColour(glowColor, BreathTime).Yoyo();
    }

    protected override void OnDisabled()
    {
        currentTween?.Stop();
        objectSpriteRenderer.colour = ownColour;
    }
}
