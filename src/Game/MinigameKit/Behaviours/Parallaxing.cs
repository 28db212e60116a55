namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Stands on the camera of a runner: what lies behind follows him, and the deeper it lies, the more it gives way.</summary>
public sealed class Parallaxing : Component
{
    public List<GameObject> backgrounds = [];

    /// <summary>The more, the calmer.</summary>
    public required float smoothing;

    private float[] parallaxScales = [];
    private Vector3 previousCameraPosition;

    /// <summary>How far the runner has come, in units. Whoever runs says it.</summary>
    public Func<float> DistanceTravelled { get; set; } = () => 0;

    protected override void OnFirstFrame()
    {
        previousCameraPosition = Object.WorldPosition;
        parallaxScales = [.. backgrounds.Select(background => background.WorldPosition.Z)];
    }

    protected override void OnLateFrame()
    {
        var moved = previousCameraPosition - Object.WorldPosition;
        for (var i = 0; i < backgrounds.Count; i++)
        {
            var way = moved * (parallaxScales[i] / smoothing);
            backgrounds[i].WorldPosition = backgrounds[i].WorldPosition with { X = DistanceTravelled() } - way;
        }

        previousCameraPosition = Object.WorldPosition;
    }
}
