namespace Mirewold;

/// <summary>Fits the interface to the window: it lies or stands as the window does.</summary>
public sealed class CanvasResize : Component
{
    protected override void OnCreated() => Run.Screen.IsWide = Run.Screen.CanLie = true;
}
