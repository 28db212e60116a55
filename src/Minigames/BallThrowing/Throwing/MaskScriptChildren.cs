namespace Lumenwise.Minigames.BallThrowing.Throwing;

/// <summary>Stands on each dot of the ball's way, and tells the ball what comes between them.</summary>
public sealed class MaskScriptChildren : Component
{
    private const float Radius = 0.1f;

    private static readonly LayerMask ground = new((int)Game.MinigameHost.Layer.Ground);

    private bool isMasked;

    /// <summary>Looks along the way that leads here.</summary>
    /// <param name="from">The dot before this one.</param>
    internal void LookBack(Vector2 from)
    {
        var (wasMasked, ball) = (isMasked, Run.Newest<trajectoryScript>()!);
        var at = Object.WorldPosition.Flat;
        isMasked = Run.Physics3D.FirstHit(from, at + Vector2.Normalize(at - from) * Radius, ground) is not null;
        if (isMasked)
            ball.collided(this);
        else if (wasMasked)
            ball.uncollided(this);
    }
}
