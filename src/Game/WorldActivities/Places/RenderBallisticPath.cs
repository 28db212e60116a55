namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Shows the way that something thrown from here would take, up to where it hits.</summary>
public sealed class RenderBallisticPath : Component
{
    /// <summary>Units a second, the way the object looks.</summary>
    public float initialVelocity = 10;

    /// <summary>Seconds from point to point.</summary>
    public float timeResolution = 0.02f;

    /// <summary>Seconds after which the line ends.</summary>
    public float maxTime = 10;

    public LayerMask layerMask;

    /// <summary>Shown where it hits.</summary>
    public GameObject? explosionDisplay;

    private GameObject? explosionDisplayInstance;

    protected override void OnFrame()
    {
        if (Object.Get<Line>() is not { } line)
            return;

        var (physics, place) = (Run.Physics3D, Object.WorldPlace);
        var from = place.Position.Flat;
        var (sin, cos) = MathF.SinCos(MathHelper.ToRadians(place.Turn));
        line.isInWorld = true;
        var hit = physics.Flight(line.points, from, new Vector2(cos, sin) * initialVelocity, physics.Gravity, timeResolution, maxTime, layerMask);
        if (explosionDisplayInstance is null && hit is not null)
            explosionDisplayInstance = explosionDisplay?.Copy(Run.Scenes.Current);
        if (explosionDisplayInstance is null)
            return;

        explosionDisplayInstance.Shown = hit is not null;
        if (hit is { Point: var point })
            explosionDisplayInstance.WorldPosition = new Vector3(point, explosionDisplayInstance.WorldPosition.Z);
    }
}
