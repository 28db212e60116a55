namespace Corvane.Kindling.SpriteSystem;

/// <summary>Ends its object, or gives it back to its pool, when it has flown out of the view. Whatever comes in may.</summary>
public sealed class SpriteBorders : Component
{
    public ScreenSettings additionalSettings = new();

    private Vector3? _previousPosition;

    protected override void OnCreated() => additionalSettings.Get(Object);

    protected override void OnDisabled() => _previousPosition = null;

    protected override void OnFrame()
    {
        var now = Object.WorldPosition;
        var moved = now - (_previousPosition ?? now);
        _previousPosition = now;
        if (additionalSettings.camera is not { } camera)
            return;

        var (away, half) = (now - camera.Object.WorldPosition, (additionalSettings.screenBounds.Size + additionalSettings.size) / 2);
        if (IsOut(moved.X, away.X, half.X) || IsOut(moved.Y, away.Y, half.Y))
            Object.Retire();
    }

    private static bool IsOut(float moved, float away, float most) => moved > 0 && away > most || moved < 0 && away < -most;
}
